using System.Reflection;
using Servers.Players;
using static Harness.GameWorld;
using SoundLog = ClientTests.Match.WholeMatchTests.SoundLog;
using State = Game.TutorialSetup.TutorialState;

namespace ClientTests.OutGame;

/// <summary>The tutorial from the name to the home screen, played by somebody who does what he sees.</summary>
public sealed class TutorialTests : IDisposable
{
    private readonly GameWorld game = new();
    private readonly HashSet<Key> held = [];
    private bool closesWindows = true;

    public void Dispose() => game.Dispose();

    private static TutorialSetup Stage => TutorialSetup.instance;
    private static PlayerObject Self => PlayerManager.instance.selfPlayer.chara;
    private Player Player => game.World.Players[UserManager.instance.userId];

    /// <summary>Windows close by themselves when the player does what they ask for.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void WhoeverFollowsTheArrowAndTheMarksComesHome(bool closesWindows)
    {
        this.closesWindows = closesWindows;
        Enter();
        var sounds = (SoundLog)DispatchProxy.Create<ISoundController, SoundLog>();
        (sounds.Inner, SoundManagerBase.controller) = (SoundManagerBase.controller, (ISoundController)(object)sounds);
        float start = Time.Now;
        PlayTo(State.End);
        Assert.InRange(Time.Now - start, 20, 240);
        // In a match they come with the server's answers.
        Assert.Contains("se_shiprepair", sounds.Heard);
        Assert.Contains("se_hitplayernoweapon", sounds.Heard);
        ReachHome();
        Assert.Equal(1u, Player.User.tutorial_flg & 1);
    }

    /// <summary>A player who ignores the steps is not stuck either.</summary>
    [Fact]
    public void WhoeverGoesHisOwnWayComesHomeAsWell()
    {
        Enter();
        PlayTo(State.GetItem);
        FillPockets(ItemIds.Log);
        HudEvents.Send(HudEvents.FieldItemGet, Stage.GetNearFieldItem().uniqID);
        for (int i = 0; i < 5; i++) Frame();
        Assert.Equal("My pockets are full", ((IStampDictionary)StampScreenManager.instance.stampManager).GetStamp(UserManager.instance.userId)?.displayText);
        FillPockets(0);
        PlayTo(State.Repair);
        // More than is asked for, and more than the bag holds
        for (int i = 0; i < 3; i++) Assert.True(Break(Stage.GetNearBreakableGimmick(Stage.GetTutorialGimmickData("Tree").gimmickID), 40));
        PlayTo(State.Escape_PreAttack);
        Assert.Contains(InGameManager.instance.boatObject.GetInChildren<RaftLook>().pieces, static piece => piece.model.Name == "raftdeck3" && piece.model.Owner.Active);
        Assert.False(Break(Stage.GetNearBreakableGimmick(GimmickIds.BigRock), 15)); // that takes the capsule
        Screen.Resize(900, 900);
        // Somebody on the ground waits for help as long as it takes.
        PlayTo(State.Rescue);
        for (float since = Time.Now; Time.Now - since < 100; Frame()) ;
        PlayTo(State.PsychopathAttack);
        Reach("TutorialTop");
        // He has run past Orla, and looks away from her.
        Self._position = Stage.guideArrow.goalObj.Position + 0.8f * Vector3.UnitX;
        Hold([Key.D]);
        Frame();
        Hold([Key.Space]);
        for (float since = Time.Now; Stage.tutorialState == State.PsychopathAttack && Time.Now - since < 3; Frame()) ;
        Assert.NotEqual(State.PsychopathAttack, Stage.tutorialState);
        PlayTo(State.End);
        ReachHome();
    }

    /// <summary>The window that explains a step opens a moment after it has begun. By then the player may have done it.</summary>
    [Fact]
    public void WhoeverIsQuickerThanTheWindowReadsNoEmptyOne()
    {
        Enter();
        PlayTo(State.PsychopathAttack_Tips);
        InGameManager.instance.SendHiPlayerFromPlayer(Self.id, false, PlayerManager.instance.GetPlayer(-1).chara, 0);
        for (float since = Time.Now; Stage.tutorialState < State.Escape2_Tips && Time.Now - since < 3; Frame())
        {
            Assert.False(TutorialTop.current.titleRoot.ActiveSelf || Stage.aimEffect.Owner.ActiveSelf || Stage.guideArrow.Owner.ActiveSelf);
            if (PageManager.instance.normalContext.FindPage<TutorialTips>() is { txt_Title.Content: var title }) Assert.Equal("Strike back", title);
        }
        Assert.Equal(State.Escape2_Tips, Stage.tutorialState);
    }

    /// <summary>The server hears that the tutorial is over before home tells any news. From then on the game starts there.</summary>
    [Fact]
    public void WhoeverQuitsBeginsItAgainAndWhoeverSkipsIsDone()
    {
        Enter();
        PlayTo(State.Escape_Tips);
        game.Start(isKilled: true);
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        Reach("TutorialTips");
        Assert.Equal((State.Walk_Tips, 0u), (Stage.tutorialState, Player.User.tutorial_flg & 1));
        Escape();
        Reach("TutorialTop");
        Escape();
        Reach("SystemYesNo");
        Tap(PageEvent.Yes);
        Reach("HomeLoginBonus");
        Assert.Equal(1u, Player.User.tutorial_flg & 1);
        game.Start(isKilled: true);
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        ReachHome();
        Assert.False(TutorialSetup.isValid);

        static void Escape()
        {
            Input.Press(Key.Escape);
            Input.Release(Key.Escape);
        }
    }

    /// <summary>The server only hears at home that the tutorial is over. Until then the game may be closed, or the servers.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void WhoeverHasComeToTheEndNeedntPlayItAgain(bool isClosed)
    {
        Enter();
        PlayTo(State.End_Tips);
        DoubleTap(Page.ToBackEvent);
        TestWorld.Wait(0.5f);
        Assert.Equal(State.End_Tips2, Stage.tutorialState); // he has still to read the last text
        if (isClosed) game.Start(isKilled: true);
        else
        {
            game.Faults.IsCutOff = true;
            PlayTo(State.End);
            Reach("SystemMessage");
            game.Faults.IsCutOff = false;
            Tap(PageEvent.Ok);
        }
        Reach("TitleTop");
        var seen = ReachHome();
        Assert.DoesNotContain("TutorialTips", seen);
        Assert.Contains("SystemEffectMessage", seen); // the reward
        Assert.Equal(1u, Player.User.tutorial_flg & 1);
    }

    /// <summary>From the name to the first tip.</summary>
    private static void Enter()
    {
        Begin();
        Reach("CreateUser");
        PageManager.instance.normalContext.FindPage<CreateUser>().input.Text = "Marisol";
        Take(CreateUser.CreateEvent);
        Reach("TutorialTips");
    }

    private void PlayTo(State step)
    {
        var (last, since) = (Stage.tutorialState, Time.Now);
        while (TutorialSetup.isValid && Stage.tutorialState < step)
        {
            if (last != Stage.tutorialState) (last, since) = (Stage.tutorialState, Time.Now);
            Assert.True(Time.Now - since < 40, $"Stuck in {last} under \"{TopPage}\"; the player stands at {Self._position}.");
            if (TopPage == "TutorialTips" && PageSystemManager.isStable && (closesWindows || Stage.tutorialState >= State.End_Tips)) Tap(Page.ToBackEvent);
            Act();
            Frame();
        }
        Hold([]);
    }

    /// <summary>
    /// Strikes a thing for some seconds, whatever the tutorial says meanwhile: the windows stay open. True when it breaks.
    /// </summary>
    private static bool Break(GimmickObject thing, float seconds)
    {
        int id = thing.id;
        for (float since = Time.Now; GimmickManager.instance.IsExists(id) && Time.Now - since < seconds; Frame())
        {
            var way = thing.Transform.Position - Self._position;
            PlayerInput.instance.onInputMove(Vector3.Normalize(way));
            if (way.Length() < 1.3f) PlayerInput.instance.OnAtkButtonDown();
        }
        PlayerInput.instance.OnAtkButtonUp();
        return !GimmickManager.instance.IsExists(id);
    }

    private static void FillPockets(int item)
    {
        for (int slot = 0; slot < ItemManager.instance.inventory.inventoryMax; slot++) ItemManager.instance.UpdateItemNum(slot, item, item == 0 ? 0 : 1, 0);
    }

    /// <summary>Does what a player would do next by what the screen shows.</summary>
    private void Act()
    {
        var page = TutorialTop.current;
        // A tap without an effect is tried again after a while.
        if (Time.FrameCount % 150 == 0 || TopPage is not ("TutorialTop" or "TutorialTips") || !PageSystemManager.isStable || UISystemManager.instance.isSystemBlocking)
        {
            Hold([]);
            return;
        }
        var keys = new HashSet<Key>();
        if (Stage.guideArrow.Owner.ActiveSelf && Stage.guideArrow.goalObj != null)
        {
            var way = Stage.guideArrow.goalObj.Position - Self._position;
            float near = page.go_AttackButtonImage.ActiveSelf || Stage.task == State.PsychopathAttack ? 0.9f : page.go_RecoverButtonImage.ActiveSelf ? 1.5f : 0.15f;
            if (way.Length() > near)
            {
                if (MathF.Abs(way.X) > 0.12f) keys.Add(way.X > 0 ? Key.D : Key.A);
                if (MathF.Abs(way.Z) > 0.12f) keys.Add(way.Z > 0 ? Key.W : Key.S);
            }
        }
        if (page.go_AttackButtonImage.ActiveSelf || Stage.task == State.PsychopathAttack) keys.Add(Key.Space);
        if (page.go_CapsuleButtonImage.ActiveSelf) keys.Add(Key.Z);
        if (page.go_StampButtonImage.ActiveSelf) keys.Add(Key.Y);
        if (page.go_RecoverButtonImage.ActiveSelf) keys.Add(Key.F);
        Hold(keys);
    }

    private void Hold(HashSet<Key> keys)
    {
        foreach (var key in held.Except(keys)) Input.Release(key);
        foreach (var key in keys.Except(held)) Input.Press(key);
        held.Clear();
        held.UnionWith(keys);
    }
}
