/*
 * Plays the practice stage through simulated keys, pointer and page events, and checks what
 * skills, blows and damage to the raft do there. The tests begin with Enter, which goes from home
 * through the help page to the stage; Stage, Self and Drifter are shortcuts to live objects and
 * are meant to be read after that. Use, Walk and Wait then let frames pass until an action has had
 * its effect, since nothing in the game moves between frames. The results are read from the game
 * objects themselves, not from pictures.
 */
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>Where players try the psychopath's skills, from the help page and back.</summary>
public sealed class PracticeTests : IDisposable
{
    /// <summary>
    /// Use passes these numbers on with HudEvents.UseSkill, so they must agree with the numbers by
    /// which the HUD knows its six skills.
    /// </summary>
    private const int SecondSight = 0, Mine = 1, Smoke = 2, LastBreath = 3, Reaper = 4, Disguise = 5;

    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static TutorialSetup Stage => TutorialSetup.instance;
    private static PlayerManager.PlayerInfo Self => PlayerManager.instance.selfPlayer;
    private static PlayerManager.PlayerInfo Drifter => PlayerManager.instance.GetPlayer(0);

    [Fact]
    public void EverySkillCanBeTried()
    {
        Enter();
        Assert.Equal(6, TutorialTop.current.skillSlot.skillSlots.Count(slot => slot.ActiveAndEnabled));

        // The skill is a switch: the first use must lift the camera by more than 5, the second
        // must bring it back to within 0.1 of this height.
        float height = CameraHeight();
        Use(SecondSight);
        Assert.True(CameraHeight() > height + 5);
        Use(SecondSight);
        Assert.Equal(height, CameraHeight(), 0.1f);

        // Nobody can tell them apart until somebody strikes.
        Use(Disguise);
        Until(() => Self.chara.modelId == Drifter.chara.modelId, "the disguise");

        // Three mines at most. Walking back over them hurts the player, and the second fells him.
        for (int i = 0; i < 4; i++)
        {
            Walk(1.2f);
            Use(Mine);
        }
        Assert.Equal(3, Mines());
        // The way back is four steps of 1.2, but the walk stops as soon as he is down. By then two
        // of the three mines are spent and one is left.
        Walk(-4.8f, () => Self.chara.isWeakness);
        Assert.Equal((1, 1), (Mines(), Self.chara.modelId));
        Use(SecondSight);
        Assert.Equal(0u, Self.data.state & (uint)PlayerStateMask.SecondSight);
        Use(LastBreath);
        Assert.Equal((false, Self.data.hpMax / 2), (Self.chara.isWeakness, Self.data.hp));
        // He goes on over the last mine. This time no skill is used, so he has to get up by
        // himself while frames pass.
        Walk(-2.4f, () => Self.chara.isWeakness);
        Until(() => !Self.chara.isWeakness, "the player on his feet");

        // The second press comes while the cloud is still loading.
        for (int i = 0; i < 2; i++)
        {
            // Use would wait a second after the tap, and the cloud would be there by then. So the
            // key is pressed by hand, twice within four frames.
            Input.Press(Key.R);
            Frame();
            Input.Release(Key.R);
            Frame();
        }
        Wait(1);
        // Counted before the third use, so that the assertion can tell one cloud after the double
        // press from one cloud after a further use.
        int smoke = Count(Stage.smokeSkillGimmickID);
        Use(Smoke);
        Assert.Equal((1, 1), (smoke, Count(Stage.smokeSkillGimmickID)));
        Wait(8);
        Assert.Equal(0, Count(Stage.smokeSkillGimmickID));

        Self.chara._position = Drifter.chara._position - Vector3.UnitX;
        Wait(0.1f);
        Use(Reaper);
        Assert.True(Drifter.isDead);
        // The drifter has to come back for further practice: alive, with 30 hp and on the layer
        // where players are hit.
        Wait(5);
        Assert.Equal((false, 30, MatchLayers.Player), (Drifter.isDead, Drifter.data.hp, Drifter.chara.Owner.Layer));
    }

    [Fact]
    public void TheMouseAloneWalksAndStrikesAtOnce()
    {
        Enter();
        var (place, press) = (Self.chara._position, new Vector2(400, 300));
        Input.Press(0, press);
        Input.Press(Key.RightMouse);
        Frame();
        Input.Move(0, press + new Vector2(30, 0)); // the stick begins where the drag does
        Frame();
        Input.Move(0, press + new Vector2(300, 0));
        int blows = 0;
        for (int i = 0; i < 60; i++)
        {
            // Compares the state before and after the frame, so that a blow counts once however
            // long it lasts. None, strike, strike, None, strike makes two.
            bool wasStriking = IsStriking();
            Frame();
            if (IsStriking() && !wasStriking) blows++;
        }
        Assert.InRange(blows, 2, 9);
        Assert.InRange(Self.chara._position.X - place.X, 2, 9);

        static bool IsStriking() => Self.chara.subAction != PlayerObject.SubAction.None;
    }

    [Fact]
    public void WhomThePlayerStrikesDownHeCanHelpUp()
    {
        Enter();
        Self.chara._position = Drifter.chara._position - Vector3.UnitX * 0.8f;
        Self.chara._forward = Vector3.UnitX;
        Input.Press(Key.Space);
        Until(() => Drifter.chara.isWeakness, "the drifter on the ground");
        Input.Release(Key.Space);
        Wait(1);
        Input.Press(Key.F);
        Until(() => !Drifter.chara.isWeakness, "the drifter on her feet");
        Input.Release(Key.F);
        Assert.Equal(15, Drifter.data.hp);

        // The raft takes harm from blows, and gains nothing from what a psychopath brings.
        Assert.Equal(80, Stage.repairRateValue);
        Assert.NotNull(SceneObject.Find("raftrolled")); // the raft stands there as far as it is built
        ItemManager.instance.UpdateItemNum(0, ItemIds.Log, 1, 0);
        Self.chara._position = new Vector3(0, 0, 15.5f);
        Until(() => ItemManager.instance.GetInventoryCount() == 0, "the empty bag");
        Assert.Equal((80, "-0"), (Stage.repairRateValue, TutorialTop.current.repairPointText.Content));
        Stage.OnDamageFacility();
        Frame();
        Assert.Equal((78, "-2"), (Stage.repairRateValue, TutorialTop.current.repairPointText.Content));
        // A call takes 2, as 80 to 78 has shown. Forty more would lead from 78 to -2, so the gauge
        // proves that the value stops at zero.
        for (int i = 0; i < 40; i++) Stage.OnDamageFacility();
        Frame();
        Assert.Equal("0 / 100", TutorialTop.current.repairGauge.txt_Points.Content);
        ReachHome();
        Assert.False(TutorialSetup.isValid);
        Assert.True(PageManager.instance.normalContext.FindPage<HomeTop>().cmp_CharaDetail.isOpened); // what his character can do
    }

    /// <summary>It doesn't come from where his last one had made room for a heart.</summary>
    [Fact]
    public void WhoSpeaksAgainHasHisBubbleOverHimAtOnce()
    {
        Enter();
        Drifter.chara._position = Self.chara._position + new Vector3(0, 0, 2.5f);
        // The order matters: the first bubble has to be moved aside by the gauge, or the second
        // could not show that nothing of that is left.
        Drifter.chara.deadGauge.Show(true);
        Assert.InRange(Speak(), 50, 200);
        Drifter.chara.deadGauge.Hide();
        Assert.Equal(0, Speak(), 1f);

        // Returns how far from its usual place the bubble begins.
        static float Speak()
        {
            var stamps = StampScreenManager.instance.stampManager;
            var stamp = new Stamp(Self.id, StampIds.Ouch);
            stamps.AddStamp(Self.id, stamp);
            Frame();
            float lift = ((StampObject)stamp.stampObject).btn.TargetGraphic.UITransform.AnchoredPosition.Length();
            Wait(0.5f);
            stamps.RemoveStamp(Self.id);
            Wait(0.1f);
            return lift;
        }
    }

    /// <summary>From home by the help page, as a player who has come far enough.</summary>
    private void Enter()
    {
        game.BeginAtHome(static player => player.User.level = 30);
        PageManager.instance.normalContext.FindPage<HomeTop>().PostEvent(Page.ToHelpEvent, (int)Help.TipsType.Psychopath);
        Reach("Help");
        Take(Help.ToPracticeEvent);
        Reach("TutorialTips");
        // The tips lie over the stage when it opens and have to be closed before the player can
        // act.
        Take(Page.ToBackEvent);
        Reach("TutorialTop");
        Until(() => PageSystemManager.isStable, "the practice");
    }

    private static void Use(int skill)
    {
        Tap(HudEvents.UseSkill, skill);
        Wait(1);
    }

    private static void Walk(float way, Func<bool> isOver = null)
    {
        float to = Self.chara._position.X + way;
        var key = way > 0 ? Key.D : Key.A;
        Input.Press(key);
        // The product turns zero or negative once the goal is reached, whichever way he walks.
        // From 2 with a way of -4.8 the goal is -2.8: at 1 it is -3.8 * -4.8, above zero, and at
        // -2.9 it is 0.1 * -4.8, below.
        Until(() => isOver?.Invoke() == true || (to - Self.chara._position.X) * way <= 0, "the end of the way");
        Input.Release(key);
        Wait(0.2f);
    }

    private static void Wait(float seconds)
    {
        // Measured by the game's clock, which the frames drive, and not by the time the test
        // takes.
        for (float end = Time.Now + seconds; Time.Now < end;) Frame();
    }

    private static float CameraHeight() => RenderManager.instance.mainCameraTransform.Position.Y;
    private static int Mines() => Count(Stage.holeSkillGimmickID);
    private static int Count(int kind) => GimmickManager.instance.All.list.Count(pair => pair.value.gimmickContainerKey == kind);
}
