/*
 * Breaks matches off at chosen moments and checks that the player gets home, is paid once for each
 * match, or returns to the match as he left it. Go takes him from the home screen to a given
 * Moment and passes through the stages before it, with StrikeDown and Board doing the work for the
 * fallen and for those aboard. The tests set the room's rules before Go, because its steps count
 * on short and easy matches. The helpers without a class name come from GameWorld.
 */
using Servers.Matches;
using static Harness.GameWorld;

namespace ClientTests.Match;

/// <summary>Whenever a match is cut short, there is a way on, and each match is paid once.</summary>
public sealed class BrokenMatchTests : IDisposable
{
    /// <summary>
    /// Lets Go get through quickly: a single log completes the raft, and the walking speed allows
    /// for the jumps that Board makes.
    /// </summary>
    private static readonly MatchRules quick = MatchRules.Default with { RaftShare = 0.001f, Departure = 2, DrifterHealth = 8, WalkSpeed = 99, AloneUpTime = 99 };

    private readonly GameWorld game = new();

    public BrokenMatchTests()
    {
        // Board jumps to 0, 12 for this log, so the two places have to agree.
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 12)] });
        game.BeginAtHome(static player => player.User.tutorial_flg = 4095); // he has seen all tutorials, so nothing leads him elsewhere
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The order matters: Go takes everything from Aboard onwards as being on the raft, so Down and
    /// Dead have to stand before it.
    /// </summary>
    public enum Moment { Loading, Opening, Play, Down, Dead, Aboard, Farewell }

    [Fact]
    public void ThereIsAWayHomeAndEachMatchIsPaidOnce()
    {
        var player = game.World.Players.Look(UserManager.instance.userId);
        long before = player.User.exp, earned = 0;
        int matches = 0;
        // The handler already in place does the booking. It is kept and called first, so that
        // MatchExp is read after the match has been settled.
        var settle = game.Rooms.OnSettled;
        game.Rooms.OnSettled = (room, match, mine) =>
        {
            settle(room, match, mine);
            earned += player.MatchExp;
            matches++;
        };
        game.Rooms.Rules = quick with { LongestAbsence = 3 };
        foreach (var moment in new[] { Moment.Loading, Moment.Opening, Moment.Play })
        {
            Go(moment);
            LoseConnection();
            // One second longer than the longest absence of 3 set above.
            Wait(4); // the match ends without him
        }
        Go(Moment.Farewell);
        CutOff();
        Reach("InGameResult"); // the result page needs no connection
        ReachHome();

        Go(Moment.Farewell);
        game.Start(isKilled: true);
        ReachHome();
        // Five matches were begun and four settled: those left at Opening and Play, and the two
        // left at Farewell. The experience gained equals the sum of the four, so none was booked
        // twice or lost.
        Assert.Equal((4, earned), (matches, player.User.exp - before)); // the first match was never played

        // A failure in the room after the result doesn't call the match off.
        game.Rooms.OnSettled = static (_, _, _) => throw new InvalidOperationException("It can't be booked.");
        // From here the replaced handler throws and counts nothing, which is why the sums are
        // compared before it.
        Go(Moment.Farewell);
        Reach("InGameResult");
        Assert.Contains("can't be booked", LoggedErrors.TakeOne());
        ReachHome();
    }

    /// <summary>Home doesn't lead him to his first draw before the match is over.</summary>
    [Fact]
    public void WhoComesBackGoesOnAsHeWas()
    {
        // Takes back one tutorial from the full set, so that home has a reason to lead him to the
        // draw. The change is made under the server's lock.
        lock (Servers.Program.Work) game.World.Players[UserManager.instance.userId].User.tutorial_flg &= ~(uint)UserTutorialTypeMask.Gacha;
        foreach (var moment in new[] { Moment.Down, Moment.Dead, Moment.Aboard })
        {
            // Nothing else happens, however long the way back takes.
            game.Rooms.Rules = quick with { Length = 9999, LongestAbsence = 9999, Departure = 9999, DownTime = moment == Moment.Dead ? 1 : 9999 };
            // Dead is reached by way of Down, so only there is the time on the ground 1. With 9999
            // he stays down.
            Go(moment);
            // Kept to tell the page of the resumed match from the one he lost.
            var before = InGameTop.current;
            Assert.DoesNotContain("TutorialMessage", LoseConnection());
            Take(HomeTop.RankMatchEvent);
            Until(() => InGameTop.current is { isReady: true } && InGameTop.current != before, "the match");
            Assert.False(InGameManager.instance.isDirectionStartCountDown);
            Reach("InGameTop");
            Until(static () => InGameTop.current.tw_StartDirectionTween.Get<CanvasGroup>().Alpha == 1, "the controls");
            // In each round exactly one of the three is true, so this also shows that he hasn't
            // come back in one of the other two states.
            Assert.Equal(
                (moment == Moment.Down, moment == Moment.Dead, moment == Moment.Aboard),
                (Self.chara.isWeakness, Self.isDead, Self.data.escape_state == PlayerEscapeState.Ready));
            Assert.Equal(moment != Moment.Down, InGameTop.current.go_DeadPlayerButtonRoot.Active);

            // The dead leave their bodies behind.
            Assert.Equal(moment == Moment.Dead, ((SelfController)Self.controller).GetDeadBodyTransform() != null);
            InGameTop.current.SendEvent(InGameTop.RetireEvent);
            Answer("SystemConfirm", PageEvent.Yes);
            // Now that he has left the match, the tutorial held back after the lost connection
            // must appear.
            Assert.Contains("TutorialMessage", ReachHome());
        }
    }

    private static PlayerManager.PlayerInfo Self => PlayerManager.instance.selfPlayer;

    /// <summary>From the home screen into a match without other people.</summary>
    private static void Go(Moment moment)
    {
        OpenRoom();
        StartMatch();
        Until(() => InGameManager.isValid, "the match");
        if (moment == Moment.Loading) return;
        Reach("EventScene");
        if (moment == Moment.Opening) return;
        Until(() => InGameManager.instance.isGameStart, "the battle");
        // Stops the bots as soon as the battle starts, before the count-down ends, so that they
        // don't disturb the steps that follow.
        PlayerManager.instance.StopAllBot();
        Until(() => !InGameManager.instance.isDirectionStartCountDown, "the end of the count-down");
        Reach("InGameTop");
        if (moment is Moment.Down or Moment.Dead)
        {
            StrikeDown();
            Until(() => moment == Moment.Dead ? Self.isDead : Self.chara.isWeakness, "the fall");
        }
        if (moment >= Moment.Aboard) Board();
        if (moment == Moment.Farewell) Reach("EventScene");
    }

    internal static void StrikeDown()
    {
        var match = InGameManager.instance;
        var players = new Quoll.Collections.List<PlayerManager.PlayerInfo>();
        PlayerManager.instance.GetAllPlayer(players);
        int hunter = players.First(static player => player.data.type == PlayerType.Psychopath).id;
        // The hunter is put 1 unit from the player, and the short wait lets the server learn of it
        // before the blow.
        match.SendPlayerMove(hunter, true, Self.chara._position + Vector3.UnitX, 0, 0);
        Wait(0.2f);
        // The attack is first made ready and then released, and the hit is reported last.
        foreach (bool isReady in new[] { true, false }) match.SendPlayerAttackState(hunter, true, Self.chara._position, 0, isReady);
        match.SendHiPlayerFromPlayer(hunter, true, Self.chara, 0);
    }

    private static void Board()
    {
        var match = InGameManager.instance;
        Until(() => ItemManager.instance.GetFieldItems().list.count > 0, "the log");
        Self.chara.OnWarp(new Vector3(0, 0, 12));
        Wait(0.5f);
        match.SendGetItem(Self.id, false, ItemManager.instance.GetFieldItems().list.datas[0].key);
        // The log has to be in the inventory before he goes on to the raft, or there would be
        // nothing to repair it with.
        Until(() => ItemManager.instance.GetInventoryCount() == 1, "the log in the inventory");
        Self.chara.OnWarp(new Vector3(0, 0, 15));
        Wait(0.5f);
        match.SendRepairFacility(Self.id, false);
        Until(() => match.questProgress == QuestProgress.StandbyEscape, "the finished raft");
        match.SendOperationEscapeGimick(Self.id, false, isReady: true);
        Until(() => InGameTop.current.go_DeadPlayerButtonRoot.Active, "the controls of those aboard");
    }

    private static void Wait(float seconds)
    {
        for (int i = 0; i < seconds * Runtime.FramesPerSecond; i++) Frame();
    }
}
