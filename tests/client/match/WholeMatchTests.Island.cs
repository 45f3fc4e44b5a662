/*
 * Lets the player and a bot meet the chests, traps, shelters, weapons, bee and fire of the island,
 * and waits for what follows: wounds, items, states and sounds. The helpers at the end also serve
 * the other tests of the class. BeginOnFoot starts the match and slips the sound log in front of
 * the game's sound controller, Put brings a player to a place on client and server, and Find and
 * Bot pick whom or what to act on. Plans and rules have to be set before BeginOnFoot, and nothing
 * is heard before it returns.
 */
using System.Reflection;
using Servers.Matches;

namespace ClientTests.Match;

// Chests, traps, enemies and weather of the island: how they look, what they do to a player, and how they sound.
public partial class WholeMatchTests
{
    /// <summary>
    /// The proxy is both an ISoundController for the game and a SoundLog for the tests, hence the
    /// casts. The test runner makes a new instance of the class for each test, so every log starts
    /// empty.
    /// </summary>
    private readonly SoundLog sounds = (SoundLog)DispatchProxy.Create<ISoundController, SoundLog>();

    [Fact]
    public void TwoTogetherOpenASeaChest()
    {
        BeginOnFoot();
        var chest = Find(GimmickIds.CrateForTwo);
        var points = chest.gimmickObject.GetAccessPoints();
        Put(Self, points[0].transform.Position);
        Until(() => chest.gimmickObject.GetAccessedCount() == 1 && Hud.go_NoticeCoopTween.ActiveSelf, "one on the chest's plate");
        Assert.Contains("1", Hud.txt_CoopText.Content);
        Wait(1);
        // The chest must still be there after a second, because one player alone may not open it.
        Assert.True(GimmickManager.instance.IsExists(chest.id));

        // Kept now, since the chest and its position are gone once it has opened.
        var place = chest.gimmickObject._position;
        Put(Bot, points[1].transform.Position);
        Until(() => !GimmickManager.instance.IsExists(chest.id), "the chest to open");
        // Things count as the chest's if they lie less than 2 units from where it stood.
        Until(() => ItemManager.instance.GetFieldItems().list.Any(item => Vector3.Distance(item.value.Transform.Position, place) < 2), "what was in it");
        Assert.Contains("se_breakobject", sounds.Heard);
        Until(() => !Hud.go_NoticeCoopTween.ActiveSelf, "the end of the waiting");
    }

    /// <summary>
    /// The keg has to burst with the bot one unit beside it, at X 3 instead of 2. The false
    /// treasure has to be touched, so there the bot steps right onto it.
    /// </summary>
    [Theory]
    [InlineData(CapsuleIds.PowderKeg, false)]
    [InlineData(CapsuleIds.FalseTreasure, true)]
    public void TrapsFromCapsulesBurst(int capsule, bool isTouched)
    {
        BeginOnFoot(capsule);
        Put(Self, new Vector3(2, 0, 12));
        Hud.SendEvent(HudEvents.UseCapsule, 0);
        Until(() => Thrown(capsule) is not null, "the trap");
        // Takes the player six units away, so that the bot is the one who sets off the trap.
        Put(Self, new Vector3(8, 0, 12));
        // Read before the bot comes near, or the wound could already be counted in.
        int health = Bot.data.hp;
        Put(Bot, new Vector3(isTouched ? 2 : 3, 0, 12));
        Until(() => Thrown(capsule) is null, "the burst");
        Until(() => Bot.data.hp < health, "the bot's wound");
        Until(() => sounds.Heard.Contains("explosion"), "the bang");
    }

    /// <summary>
    /// Finds the trap that belongs to the capsule, or null if none is on the island. The tests use
    /// null both for not yet laid and for burst. Every capsule but the keg is taken for the false
    /// treasure.
    /// </summary>
    private Gimmick Thrown(int capsule)
    {
        int kind = capsule == CapsuleIds.PowderKeg ? GimmickIds.PowderKeg : GimmickIds.FalseTreasure;
        return GimmickManager.instance.All.list.Select(pair => pair.value).FirstOrDefault(gimmick => gimmick.gimmickContainerKey == kind);
    }

    [Fact]
    public void ThePsychopathBuriesAMine()
    {
        game.Rooms.Rules = Quick with { Skills = [(SkillIds.Mine, SkillIds.Smoke)] };
        BeginOnFoot(isPsychopath: true);
        Put(Self, new Vector3(2, 0, 12));
        // The skill can't be used from the start, so the event would be lost if it were sent
        // earlier.
        Until(() => Self.chara.GetSkillInfoByIndex(0).remainCoolTime == 0, "the skill");
        Hud.SendEvent(HudEvents.UseSkill, 0);
        Until(() => Find(GimmickIds.Mine) is not null, "the mine");
        Put(Self, new Vector3(8, 0, 12));
        int health = Bot.data.hp;
        Put(Bot, new Vector3(2, 0, 12));
        // Both in one condition: the mine is gone and the bot is hurt, so a mine that simply
        // disappears doesn't pass.
        Until(() => Find(GimmickIds.Mine) is null && Bot.data.hp < health, "the burst");
        Until(() => sounds.Heard.Contains("explosion"), "the bang");
    }

    [Fact]
    public void WhoLiesInAShelterGetsUpWhenHeWantsToWalk()
    {
        BeginOnFoot();
        Hud.ExecNoticeGlobalEvent(new() { eventType = GlobalEventType.HeavyRain, restTime = 20 });
        var shelter = Find(GimmickIds.Shelter);
        // One unit before the shelter, where its sign comes up.
        Put(Self, shelter.gimmickObject._position + shelter.gimmickObject.Transform.Forward);
        var button = shelter.gimmickObject.accessIcon.btn;
        Until(() => button.Owner.Active, "the sign over it");
        // Two clicks in a row with no frame between them. The second must not undo the first, for
        // he has to be resting afterwards.
        for (int clicks = 0; clicks < 2; clicks++) Hud.SendEvent(button.clickEventName, button.clickEventID);
        Until(() => Self.chara.rest && Self.chara.IsPlayingMotion(CharacterObject.MotionHashs.rest, 0), "his rest");

        var bed = Self.chara._position;
        Input.Press(Key.W);
        // The flag alone is not enough. He also has to be more than one unit from his bed, so the
        // key that wakes him must move him too.
        Until(() => !Self.chara.rest && Vector3.Distance(Self.chara._position, bed) > 1, "him to walk again");
        Input.Release(Key.W);
    }

    [Fact]
    public void BraveryMakesStrongAndSpeechless()
    {
        BeginOnFoot(CapsuleIds.Bravery);
        Hud.SendEvent(HudEvents.UseCapsule, 0);
        Until(() => Self.chara.isAnger, "his fury");
        Wait(0.2f);
        Assert.Equal("Furious", Hud.playerStatus.txt_StatusText.Content);
        // The stamp is refused, and the reason appears in its place.
        Hud.SendEvent(HudEvents.Stamp, 1);
        Assert.Equal("You are too furious to talk.", Hud.txt_NoticeNotOperationCause.Content);
    }

    [Fact]
    public void ArrowsHitWhateverCanBeBroken()
    {
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Bow, -6, -4.8f)] }, StageIds.LanternCrook);
        BeginOnFoot();
        Put(Self, new Vector3(-6, 0, -4.8f));
        Until(() => Self.chara.equipmentId == ItemIds.Bow, "the bow in the hand");
        // The stage needs at least one of each kind, since Find returns null for a kind that is
        // missing.
        foreach (int kind in (int[])[GimmickIds.Tree, GimmickIds.Rock, GimmickIds.Crate, GimmickIds.Driftwood])
        {
            var gimmick = Find(kind);
            int endurance = gimmick.endurance;
            // He stands 1.4 from the target on the side of positive Z and so has to look along
            // negative Z to hit it.
            Put(Self, gimmick.gimmickObject._position + new Vector3(0, 0, 1.4f));
            Self.chara.Transform.Rotation = Rotation3.Look(-Vector3.UnitZ);
            PlayerInput.instance.OnAtkButtonDown();
            Until(() => gimmick.endurance < endurance, $"the arrow in {GimmickContainer.instance.Get(kind).name}");
            // Let go before the next target, or he would go on shooting on the way there.
            PlayerInput.instance.OnAtkButtonUp();
        }
    }

    [Fact]
    public void AnArrowFliesWithEveryDrawOfTheBow()
    {
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Bow, 0, 12)] });
        BeginOnFoot();
        Put(Self, new Vector3(0, 0, 12));
        Until(() => Self.chara.equipmentId == ItemIds.Bow, "the bow in the hand");
        // Drops what was heard while he took up the bow, so that only shots are compared below.
        sounds.Heard.Clear();
        var (arrows, flying) = (new HashSet<int>(), new System.Collections.Generic.List<BulletObject>());
        // Notes the ids of all arrows in the air in every frame. The set counts an arrow once,
        // however many frames it flies.
        everyFrame = () =>
        {
            BulletManager.instance.Owner.GetAllInChildren(flying);
            arrows.UnionWith(flying.Select(static arrow => arrow.uniqID));
        };
        PlayerInput.instance.OnAtkButtonDown();
        Wait(6);
        PlayerInput.instance.OnAtkButtonUp();
        // Between 9 and 12 arrows in 6 seconds is one every 0.5 to 0.67 seconds.
        Assert.InRange(arrows.Count, 9, 12);
        // One more or less is allowed, because the last shot can fall between its sound and its
        // arrow.
        Assert.InRange(sounds.Heard.Count(static name => name == "se_attackbow") - arrows.Count, -1, 1);
    }

    [Fact]
    public void AFullBagTakesSomethingNewOnceSomethingOldIsPutDown()
    {
        // Eight logs on one spot fill the bag in one go, and the rope lies four units further on.
        game.PlanIsland(plan => plan with { Tools = [.. Enumerable.Repeat((ItemIds.Log, 2f, 12f), 8), (ItemIds.Rope, 6, 12)] });
        BeginOnFoot();
        var items = ItemManager.instance;
        Put(Self, new Vector3(2, 0, 12));
        Until(() => items.IsInventoryFull(), "a full inventory");
        Assert.Contains("se_getitem", sounds.Heard);
        int count = items.GetInventoryCount();

        Put(Self, new Vector3(6, 0, 12));
        Wait(1);
        Assert.Equal(count, items.GetInventoryCount());
        // He puts the log down away from the rope, so that he doesn't take the log up again when
        // he comes for the rope.
        Put(Self, new Vector3(9, 0, 12));
        GameWorld.Tap(InGameTop.PutItemEvent, 0);
        Until(() => !items.IsInventoryFull(), "room in the inventory");
        Put(Self, new Vector3(6, 0, 12));
        Until(() => items.GetItem(0).id == ItemIds.Rope, "the rope in place of a log");
        // The rope took the pocket that had become free, so the number of things is the same as
        // before.
        Assert.Equal((count, ItemIds.Rope), (items.GetInventoryCount(), items.GetItem(0).id));
        Assert.Equal("Full! To the raft!", Said);
        GameWorld.Tap(InGameTop.PutItemEvent, 1);
        Until(() => !items.IsInventoryFull(), "room in the inventory");
        // The log he put down first has to lie where he left it. The second one was dropped beside
        // the rope, at X 6.
        Assert.Contains(items.GetFieldItems().list, item => item.value.itemID == ItemIds.Log && Vector3.Distance(item.value.Transform.Position, new Vector3(9, 0, 12)) < 1);
    }

    [Fact]
    public void ABeeStings()
    {
        // Only the first entry changes and the rest of the plan stays. Bee looks at the first
        // field alone.
        game.PlanIsland(plan => plan with { EnemiesAt = [0, .. plan.EnemiesAt[1..]] });
        BeginOnFoot();
        Until(() => Bee() != null, "the bee");
        int health = Self.data.hp;
        Put(Self, Bee()._position + Bee()._forward);
        Until(() => Self.data.hp < health, "its sting");
        Assert.Equal(health - 5, Self.data.hp);
        Assert.Contains("se_attackknife", sounds.Heard);

        // Whenever it stings again, it hurts again.
        for (int stings = 2; stings < 5; stings++)
        {
            // The counter has to rise above 1 and then start over, which marks exactly one new
            // sting. Waiting only for less than 1 could count the same sting twice.
            Until(() => Bee().status.attackIntervalInfo.now > 1, "the end of a sting");
            Until(() => Bee().status.attackIntervalInfo.now < 1, "the next one");
            Wait(1);
            // Each sting takes 5: after the second he has lost 10, after the fourth 20.
            Assert.Equal(health - stings * 5, Self.data.hp);
        }

        // Gives the first enemy of the first field, or null while that field has no list of
        // enemies yet.
        static EnemyModelBase Bee() => EnemyManager.instance.GetAllEnemyFields().datas.Take(1).Select(field => field.enemys?[0]).First();
    }

    [Fact]
    public void FireGlowsOverTheIslandForItsTime()
    {
        game.PlanIsland(plan => plan with { Weathers = [new(GlobalEventType.Fire, 20, 24, 5)] });
        game.Rooms.Rules = Quick with { WeatherShift = 0 };
        BeginOnFoot();
        sounds.Heard.Clear();
        Until(() => Fire() != null, "the fire");
        Assert.Contains("se_globaleventnotic", sounds.Heard);
        Wait(4);
        Assert.True(Fire().isStart);
        Until(() => Fire() == null, "the end of the fire");

        // Null as long as no weather hangs below the HUD, which is how the test sees the beginning
        // and the end.
        static GlobalEventBase Fire() => Hud.GetInChildren<GlobalEventBase>();
    }

    // The server accepts any speed, so that a test can put players where it likes.
    private static MatchRules Quick => MatchRules.Default with { WalkSpeed = 99 };

    /// <summary>
    /// The first bot in the list. There has to be one, or this throws.
    /// </summary>
    private static PlayerManager.PlayerInfo Bot => PlayerManager.instance.GetPlayer(PlayerManager.instance.botControllerList.list.datas[0].key);

    /// <summary>
    /// The first gimmick of the kind, or null if there is none. Tests also use the null to see that
    /// something is gone.
    /// </summary>
    private static Gimmick Find(int kind) => GimmickManager.instance.All.list.Select(pair => pair.value).FirstOrDefault(gimmick => gimmick.gimmickContainerKey == kind);

    private void BeginOnFoot(int capsule = 0, bool isPsychopath = false)
    {
        // Rules that a test has set itself are kept, so a test that uses Put has to build them
        // from Quick.
        if (game.Rooms.Rules == MatchRules.Default) game.Rooms.Rules = Quick;
        Begin(isPsychopath: isPsychopath, change: player => player.User.capsuleid2 = capsule); // the first that he has comes along
        AwaitControls();
        // The real controller goes into the log first, because from the next line on the log
        // passes every call to it.
        sounds.Inner = SoundManagerBase.controller;
        SoundManagerBase.controller = (ISoundController)(object)sounds;
    }

    // Puts the player beside the place first: the server has to know that he is near before he touches anything there.
    private void Put(PlayerManager.PlayerInfo player, Vector3 place)
    {
        // Each stop takes half a second, so a Put costs about a second of the match. Tests with
        // short timers have to reckon with that.
        foreach (var next in new[] { place + Vector3.UnitZ * 2, place })
        {
            player.chara._position = next;
            // The third party flag is true for everyone but the player himself, as his client also
            // reports the moves of the bots.
            InGameManager.instance.SendPlayerMove(player.id, player != Self, next, 0, 0);
            Wait(0.5f);
        }
    }

    /// <summary>Remembers the names of all clips that the game plays.</summary>
    public class SoundLog : DispatchProxy
    {
        public readonly List<string> Heard = [];
        public ISoundController Inner;

        /// <summary>
        /// Notes the clip and then hands every call on, so the game sounds as before. It relies on
        /// the clip being the second argument of Play, and on Inner being set before the first
        /// call.
        /// </summary>
        protected override object Invoke(MethodInfo method, object[] args)
        {
            if (method.Name == nameof(ISoundController.Play)) Heard.Add(((AudioClip)args[1]).Name);
            return method.Invoke(Inner, args);
        }
    }
}
