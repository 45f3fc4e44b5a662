/*
 * Runs matches with a fixed plan of weathers and looks at the notices, the speed of the players
 * and the bolts of the heavy rain. WeatherShift = 0 keeps the weathers at the planned seconds, on
 * which the waits depend. Bolts hurt a person when his client reports them, and a bot without a
 * report.
 */
using Servers.Matches;

namespace ServerTests.Matches;

/// <summary>The weather of an island, and whom its bolts hurt.</summary>
public sealed class WeatherTests
{
    [Fact]
    public void WeatherIsAnnouncedSlowsAndStrikes()
    {
        // Trunade is announced at 10, blows from 18 and lasts 10 seconds. HeavyRain is announced
        // at 30 and falls from 38 to 58. The checks below come at seconds 12, 20, 32 and 58.
        var game = new MatchGame(rules: MatchRules.Default with { WeatherShift = 0 },
            weathers: [new(GlobalEventType.Trunade, 10, 18, 10), new(GlobalEventType.HeavyRain, 30, 38, 20)]);
        var notice = () => (game.Last<FieldMsgPackGen.GlobalEventNotice>().notice_type, game.Last<FieldMsgPackGen.GlobalEventNotice>().event_info.event_type);
        game.Wait(12);
        Assert.Equal((GlobalEventNoticeType.Advance, GlobalEventType.Trunade), notice());
        Assert.Equal(10000, game.View.Statuses[1].move_speed);
        game.Wait(8);
        Assert.Equal(9000, game.View.Statuses[1].move_speed);
        game.Wait(12);
        Assert.Equal((GlobalEventNoticeType.Advance, GlobalEventType.HeavyRain), notice());
        Assert.Equal(10000, game.View.Statuses[1].move_speed);

        game.Wait(26);
        var bolts = game.Sent.Select(sent => sent.Packet).OfType<FieldMsgPackGen.GlobalSubEventNotice>()
            .Select(bolt => new Vector3(bolt.parameter.datas[0], 0, bolt.parameter.datas[1])).ToList();
        Assert.Equal(5, bolts.Count);
        Assert.All(bolts, bolt => Assert.Contains(game.View.Players.Values, player => Vector3.Distance(player.transform.pos, bolt) < 1));
    }

    /// <summary>The bolt that is meant for somebody beside the ring would reach into it.</summary>
    [Fact]
    public void NoBoltReachesIntoTheRingOfAShelter()
    {
        var game = new MatchGame(bots: 1, psychopath: -1, rules: MatchRules.Default with { WeatherShift = 0 }, weathers: [new(GlobalEventType.HeavyRain, 30, 38, 20)]);
        var shelter = game.View.Gimmicks.Values.First(static gimmick => gimmick.Kind == GimmickIds.Shelter).Position;
        game.MeetAt(shelter, 1, -1);
        // The bot stands one unit outside the ring, so he could be struck, but not without
        // reaching the ring.
        game.Walk(-1, shelter + new Vector3(Limits.ShelterReach + 1, 0, 0));
        // The rain is over at second 58, so no bolt can still come.
        game.Wait(60);
        Assert.DoesNotContain(game.Sent, static sent => sent.Packet is FieldMsgPackGen.GlobalSubEventNotice);
    }

    [Fact]
    public void ABoltHurtsOnceAndOnlyWhereItStrikes()
    {
        var game = new MatchGame(bots: 1, psychopath: -1, rules: MatchRules.Default with { WeatherShift = 0 }, weathers: [new(GlobalEventType.HeavyRain, 5, 10, 20)]);
        game.MeetAt(Vector3.Zero, 1, -1);
        // A report before any bolt has fallen costs nothing.
        Strike();
        Assert.Equal(120, game.Player(1).hp);
        while (!game.Sent.Exists(sent => sent.Packet is FieldMsgPackGen.GlobalSubEventNotice)) game.Wait(0.5);
        Strike();
        // The second report names the same bolt, so 120 falls by 25 once, to 95.
        Strike();
        Assert.Equal([95, game.Player(-1).hpMax], new[] { 1, -1 }.Select(id => game.Player(id).hp));

        // Nobody reports that the bolt hit the bot. It is still there, so the server hurts it without a report.
        game.Wait(2);
        // The person stays at 95 although time passes.
        Assert.Equal([95, game.Player(-1).hpMax - 25], new[] { 1, -1 }.Select(id => game.Player(id).hp));

        void Strike() => game.Ask<PlayerMsgPackGen.FieldDamage>(1, hit =>
        {
            hit.target_type = DamageCauseType.Player;
            hit.target_id = 1;
            hit.cause_type = DamageCauseType.ThunderBolt;
        });
    }
}
