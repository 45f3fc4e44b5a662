/*
 * Plays one staged match with a fixed seed and brings about each situation, mostly by calling the
 * server's own match systems directly. Return cuts the connection and collects what differs after
 * the way back, Check compares without a cut, and Expect tests a single condition. The moments
 * share one match and build on each other, so their order matters: the player must still be alive
 * for the shelter and the raft, and dies only near the end. Faults are gathered, not thrown, so
 * one run reports them all.
 */
using Servers.Matches;

namespace Harness;

/// <summary>
/// Twelve moments of one match at which a player loses his connection. The test causes each of them, so that rare ones
/// come too. What follows from it, such as the end of a disguise, must also work for who has come back.
/// </summary>
public static class StagedReturns
{
    /// <summary>
    /// In seconds. DownTime exceeds the whole match, so that nobody who lies on the ground dies of
    /// it before the test wants him to.
    /// </summary>
    private const int Length = 230, HurryTime = 25, DownTime = 999;

    /// <summary>Plays them, and tells what goes wrong.</summary>
    public static List<string> Play()
    {
        var faults = new List<string>();
        var squall = new StagePlan.Weather(GlobalEventType.Trunade, 1, 2, Length);
        var rules = MatchRules.Default with
        {
            Length = Length,
            WeatherShift = 0,
            WalkSpeed = 99,
            RaftShare = 0.001f,
            Departure = Length,
            DownTime = DownTime,
            AloneUpTime = 999,
            SafeAtFirst = 0,
            Skills = [(SkillIds.Disguise, SkillIds.SecondSight)],
        };
        using var trial = new ReturnTrial(1, StageIds.MangroveCove, isPsychopath: false, isStaged: true, rules, plan => plan with { Weathers = [squall] });
        var match = trial.Match;
        var self = trial.Returning;
        var psychopath = trial.Visitor;
        var bot = Array.Find(trial.Match.Players, static player => player.IsBot);

        trial.Wait(2);
        Return("in a squall");

        foreach (var skill in psychopath.Skills)
        {
            // Makes the skill ready without a wait. The visitor is idle in a staged match and
            // would not use it himself.
            skill.ReadyAt = 0;
            match.Skills.OnUse(psychopath, skill.UniqId);
        }
        Return("while somebody is disguised");
        match.Buffs.End(psychopath, BuffParamType.StatusDisguise);
        Check("after the disguise");

        // Some effects go to the bot and some to the player, so that the return has to restore his
        // own and those of others.
        match.Effects.Apply(EfficacyIds.Shipwright, bot, bot);
        match.Effects.Apply(EfficacyIds.Coral, self, self);
        match.Effects.Apply(EfficacyIds.DeepPockets, self, self);
        match.Effects.Apply(EfficacyIds.Barricade, bot, bot);
        Return("with running capsules");

        var tree = match.Gimmicks.All.Find(static gimmick => gimmick.Kind == GimmickIds.Palm);
        match.Effects.Put(bot, tree.Position);
        match.Fights.OnAttackState(bot, PlayerAttackState.Execute, new());
        match.Gimmicks.OnAttack(bot, tree.Id, 0);
        match.Items.Add(tree.Position, ItemIds.Log, ItemIds.Axe);
        Return("after a blow on a tree");

        var shelter = match.Gimmicks.All.Find(static gimmick => gimmick.Kind == GimmickIds.Shelter);
        match.Effects.Put(self, Stage.Before(shelter.Position, shelter.Turn.Y, 1));
        // Gives the second game time to learn of his new place, because the next request comes
        // from there and not from the test.
        trial.Wait(0.5f);
        trial.Ask(nameof(ReturningPlayer.Use), shelter.Id);
        trial.Wait(0.5f);
        Expect(self.Uses == shelter, "He doesn't lie in the shelter.");
        Return("at rest");
        trial.Ask(nameof(ReturningPlayer.Walk), 0f, -1f);
        trial.Wait(1);
        // Lets go of the stick, which would otherwise keep him walking through the later moments.
        trial.Ask(nameof(ReturningPlayer.Walk), 0f, 0f);
        Expect(self.Uses == null, "He can't get up by walking.");
        Check("after the rest");

        match.Effects.Put(self, match.Stage.Raft.Position);
        self.Inventory[0] = ItemIds.Log;
        match.Raft.OnRepair(self);
        Return("to the finished raft");

        match.Boarding.OnBoard(self, PlayerEscapeState.Ready);
        Return("aboard");
        match.Boarding.OnBoard(self, PlayerEscapeState.None);
        Check("ashore again");

        // The last bot, whereas the one above is the first: with two or more in the match, a
        // different one falls here.
        var unlucky = Array.FindLast(match.Players, static player => player.IsBot);
        // The blow falls once the server holds him as returning, so he must learn of it on top of
        // the state he was told. With such an action CutAndCompare leaves out the HUD from before
        // the cut.
        Return("just after a fall", () => match.Health.Hurt(unlucky, 999, new(DamageCauseType.Player, psychopath.Id, psychopath)));

        match.Health.Hurt(bot, 999, new(DamageCauseType.Player, psychopath.Id, psychopath));
        match.Health.Hurt(self, 999, new(DamageCauseType.Player, psychopath.Id, psychopath));
        Return("on the ground");
        // Moves the fall back by 999 * 0.9 = 899.1 seconds, so that about 100 are left without
        // waiting for them.
        self.DownSince -= DownTime * 0.9;
        trial.Wait(1);
        match.Health.GetUp(self, 0.05f);
        Return("on his feet again");
        match.Health.Hurt(self, 999, new(DamageCauseType.Player, psychopath.Id, psychopath));
        // Hurt only brings him to the ground; Die ends it without the long DownTime.
        match.Health.Die(self, psychopath);
        trial.Wait(6);
        Expect((bool)trial.Ask(nameof(ReturningPlayer.IsGhost)), "He is no ghost.");
        // Wren is the name under which the Visitor joins.
        Expect((string)trial.Ask(nameof(ReturningPlayer.DeadCause)) == "Wren struck you down", $"His farewell says \"{trial.Ask(nameof(ReturningPlayer.DeadCause))}\".");

        Return("as a ghost");
        Expect((bool)trial.Ask(nameof(ReturningPlayer.IsGhost)), "He is no ghost any more.");

        while (match.Elapsed < Length - HurryTime) trial.Wait(0.5f);
        // Starts at 230 - 25 = 205 seconds. The end moves to 255 while he is loading, so he must
        // not keep the old one.
        Return("in the last seconds, to more time", () => match.GoOnUntil(Length + HurryTime));
        return faults;

        void Return(string moment, Action whileLoading = null)
        {
            // Lets the packets about what the test has just done arrive before the cut.
            trial.Wait(0.3f);
            faults.AddRange(trial.CutAndCompare(whileLoading).Select(text => $"Back {moment}: {text}"));
        }

        void Check(string moment) => faults.AddRange(trial.Compare().Select(text => $"Later, {moment}: {text}"));

        void Expect(bool isTrue, string fault)
        {
            if (!isTrue) faults.Add(fault);
        }
    }
}
