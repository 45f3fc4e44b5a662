/*
 * Lets clients send false, excessive or random requests and checks that the others lose nothing by
 * it. Tests feed a MatchGame through Ask, Match.Receive or helpers such as Swing, pass time with
 * Wait or PlayOn, then read View, Views, Sent and Settled. Two of them play one match honestly and
 * again with a cheat, and compare the texts of both. Random packets come from RandomPacket, which
 * picks a type from requests and has Fill set its fields with RandomId and RandomNumber.
 */
using System.Collections;
using System.Reflection;
using Kyv;
using Servers.Matches;

namespace ServerTests.Matches;

/// <summary>Clients that lie, shout and talk nonsense.</summary>
public sealed class CheatingTests
{
    /// <summary>
    /// Found by reflection, so a new request with an index above 300 joins the tests by itself. It
    /// also shifts which type a given draw picks.
    /// </summary>
    private static readonly Type[] requests = [.. typeof(PlayerMsgPackGen).Assembly.GetTypes()
        .Where(type => type.GetCustomAttribute<PacketAttribute>() is { Index: > 300, Type: PacketType.Request } && type != typeof(PlayerMsgPackGen.IngameLeave))];

    /// <summary>
    /// xUnit makes a new instance for each test, so with the fixed seed a test's draws don't depend
    /// on the tests before it.
    /// </summary>
    private readonly Random random = new(7);

    [Fact]
    public void NobodyPlaysThePlayersOfOthers()
    {
        Assert.Equal(Play(isHostile: false), Play(isHostile: true));

        string Play(bool isHostile)
        {
            var game = new MatchGame(people: 3, bots: 2);
            game.PlayOn(step: () =>
            {
                // Client 3 doesn't run the bots, and nobody runs people. The animals of others aren't its own either.
                int[] animals = [.. game.View.Enemies.Keys.Except(game.Views[3].Moves), 77];
                // The honest run ends the loop at once and draws nothing from random, so these
                // packets are the one difference between the matches.
                for (int i = 0; isHostile && i < 5; i++)
                {
                    var packet = RandomPacket(game);
                    // A bot_userid is overwritten with a person, a bot or nobody (77). Packets
                    // without that field go on if EnemyMsgPackGen declares them; the rest are
                    // dropped, since client 3 would send them for himself and could rightly change
                    // the match.
                    if (packet.GetType().GetField("bot_userid") is { } actor) actor.SetValue(packet, random.GetItems([1, 2, 3, -1, -2, 77], 1)[0]);
                    else if (packet.GetType().DeclaringType != typeof(EnemyMsgPackGen)) continue;
                    game.Match.Receive(3, random.GetItems(animals, 1)[0], packet);
                }
            });
            return game.View + "\n" + game.View.Result;
        }
    }

    [Fact]
    public void NonsenseHarmsNobodyElsesMatch()
    {
        for (int seed = 1; seed <= 3; seed++)
        {
            var game = new MatchGame(people: 3, bots: 2, seed: seed);
            game.PlayOn(except: 3, step: () =>
            {
                // Next(2, 5) gives 2, 3 or 4, so about 10 of the 30 packets come from client 3 and
                // the others from 99, who isn't in the match.
                for (int i = 0; i < 30; i++) game.Match.Receive(random.Next(2, 5) == 3 ? 3 : 99, RandomId(game), RandomPacket(game));
            });
            Assert.Equal(game.Views[2].ToString(), game.View.ToString());
            Assert.Equal(3, game.Settled.Count);
            Assert.DoesNotContain(game.Sent, sent => sent.Packet.ToString() is var text && (text.Contains("NaN") || text.Contains("Infinity")));
            Assert.All(game.View.Players.Values, static player =>
            {
                // A NaN fails here too, because it compares as less than 0.
                Assert.InRange(player.transform.pos.Length(), 0, 60);
                Assert.InRange(player.hp, 0, player.hpMax);
            });
        }
    }

    [Fact]
    public void WhoShoutsIsNotHeardForAWhile()
    {
        var game = new MatchGame(people: 2, bots: 3);
        for (int i = 0; i < 10000; i++) game.Ask<PlayerMsgPackGen.UpdateAttackState>(2, attack => attack.state = PlayerAttackState.Ready);
        Assert.InRange(game.Sent.Count(sent => sent.Packet is PlayerMsgPackGen.AttackStateNotice), 1, 700);
        game.Wait(1);
        // The last notice would still name client 2 if his 10000 requests had made the server deaf
        // to client 1 as well.
        game.Swing(1);
        Assert.Equal(1, game.Last<PlayerMsgPackGen.AttackStateNotice>().userid);
    }

    [Fact]
    public void AnAnimalBitesOnlyWhereItCanHaveCome()
    {
        var game = new MatchGame(people: 2, bots: 3);
        game.Wait(21);
        int bee = game.View.Enemies.First(enemy => enemy.Value == 16).Key;
        // Enemies maps ids to health, so the bee was found by its 16 points. Single demands that
        // exactly one client moves it; the claims below must come from him.
        int mover = game.Views.Single(view => view.Value.Moves.Contains(bee)).Key;
        // The places are 24 apart. The first bite may come at once, the second after 3.5 seconds
        // at the earliest, which allows the bee about 6.9 a second, whatever its client claims.
        foreach (var (place, flight) in new[] { (new Vector3(12, 0, -8), 0.0), (new Vector3(-12, 0, -8), 3.5) })
        {
            game.Walk(1, place);
            int health = game.Player(1).hp;
            double start = game.Now;
            while (game.Player(1).hp == health)
            {
                game.Ask<EnemyMsgPackGen.Warp>(mover, warp => warp.position_info.pos = warp.position_info.aim_pos = place, bee);
                game.Ask<EnemyMsgPackGen.EnemyHitAttack>(mover, bite => (bite.target_id, bite.is_player) = (1, true), bee);
                game.Wait(0.1);
            }
            Assert.InRange(game.Now - start, flight, 20);
        }
    }

    [Theory]
    [InlineData(0, float.NaN)]
    [InlineData(0, 1e30f)]
    [InlineData(5, 1)]
    public void ArrowsFlyFromTheArcher(float aside, float height)
    {
        var game = new MatchGame(lying: [ItemIds.Bow]);
        game.Take(1, ItemIds.Bow);
        game.Ask<PlayerMsgPackGen.UpdateAttackState>(1, shot => (shot.state, shot.bullet_transform.pos) =
            (PlayerAttackState.Execute, game.PositionOf(1) + new Vector3(aside, height, 0)));
        // The arrow starts one above the archer whatever was claimed. The third case has that
        // height right and is wrong only in being 5 aside.
        Assert.Equal(game.PositionOf(1) + Vector3.UnitY, game.Last<FieldMsgPackGen.GenerateBulletNotice>().info.transform.pos);
    }

    [Fact]
    public void WhoStrikesWithoutPauseIsHardlyFaster()
    {
        var game = new MatchGame(people: 2, bots: 3);
        for (int i = 0; i < 200; i++) game.Swing(1, wait: 0.1);
        int blows = game.Sent.Count(sent => sent.Packet is PlayerMsgPackGen.AttackStateNotice { state: PlayerAttackState.Execute });
        // 200 swings at 0.1 take 20 seconds. One blow in 0.45 seconds makes 44.4, so 45 or 46
        // notices pass.
        Assert.InRange(blows, 20 / 0.45f, 20 / 0.45f + 2);
    }

    [Fact]
    public void WhoseBlowsAllComeEarlyHurtsNobodyMoreOften()
    {
        var game = new MatchGame(rules: MatchRules.Default with { Hands = (4, 1), HandSwing = 0.1f, HandStop = 0 });
        game.MeetAt(Vector3.Zero, 1, -1);
        for (int i = 0; i < 200; i++) game.Swing(1, () => game.HitPlayer(1, -1), wait: 0.1);
        // The bot begins with 120 and may lose about one point a second in these 20 seconds,
        // though 200 blows were tried.
        Assert.InRange(120 - game.Player(-1).hp, 20, 21);
    }

    [Fact]
    public void NobodyIsKeptOnTheGroundByOneWhoBeginsAndEndsHisRescue()
    {
        // The 99 of AloneUpTime is far beyond the 3.5 seconds of the loop, so client 1 gets up by
        // a rescue or not at all.
        var game = new MatchGame(people: 3, bots: 2, psychopath: 2, rules: MatchRules.Default with { AloneUpTime = 99 });
        game.MeetAt(Vector3.Zero, 1, 2, 3);
        game.BringDown(2, 1);
        for (int i = 0; i < 35; i++)
        {
            game.Rescue(2, 1, PlayerRecoverWeaknessState.End);
            game.Rescue(2, 1, PlayerRecoverWeaknessState.Begin);
            game.Rescue(3, 1, PlayerRecoverWeaknessState.Begin);
            game.Wait(0.1);
        }
        Assert.False(game.Is(1, PlayerState.Weakness));
    }

    [Fact]
    public void FourPlayTheSameMatchWithAndWithoutOneWhoCheats()
    {
        Assert.Equal(Play(isHostile: false), Play(isHostile: true));

        string Play(bool isHostile)
        {
            var game = new MatchGame(people: 5, bots: 0, psychopath: 4);
            // Client 3 is left out of PlayOn in both runs, so the honest match lacks his play too
            // and the two can be compared.
            game.PlayOn(except: 3, step: () => { if (isHostile) CheatFromAfar(game, 3); });
            return game.View + "\n" + game.View.Result;
        }
    }

    // All that he could do if he were there
    private void CheatFromAfar(MatchGame game, int id)
    {
        game.Ask<PlayerMsgPackGen.UpdateAttackState>(id, attack => attack.state = PlayerAttackState.Execute);
        foreach (int other in game.View.Players.Keys.Where(other => IsFar(game.PositionOf(other))))
        {
            game.HitPlayer(id, other);
            game.Rescue(id, other, PlayerRecoverWeaknessState.End);
            game.Rescue(id, other, PlayerRecoverWeaknessState.Begin);
            game.Ask<PlayerMsgPackGen.FieldDamage>(id, hit =>
            {
                hit.target_type = DamageCauseType.Player;
                hit.target_id = other;
                hit.cause_type = DamageCauseType.ThunderBolt;
            });
        }
        // A few at a time: the server ignores clients that ask too much.
        foreach (int gimmick in random.GetItems(game.View.Gimmicks.Where(gimmick => IsFar(gimmick.Value.Position)).Select(gimmick => gimmick.Key).ToArray(), 2))
        {
            game.HitGimmick(id, gimmick);
            game.Use(id, gimmick, 0);
            game.Ask<PlayerMsgPackGen.AccessGimmick>(id, access => (access.uniqid, access.access_type) = (gimmick, GimmickAccessType.ActivateTrap));
        }
        if (game.View.Items.Where(item => IsFar(item.Value.Position)).Select(item => item.Key).ToArray() is { Length: > 0 } items) game.Get(id, random.GetItems(items, 1)[0]);

        // What is within 7 he might rightly reach, and that would make the two matches differ.
        bool IsFar(Vector3 place) => Vector3.Distance(place, game.PositionOf(id)) > 7;
    }

    private IPacketData RandomPacket(MatchGame game) => (IPacketData)Fill(Activator.CreateInstance(requests[random.Next(requests.Length)]), game);

    private object Fill(object record, MatchGame game)
    {
        foreach (var field in record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            var type = field.FieldType;
            // The order matters: int, bool and float are primitive too and must be caught before
            // the last branch. Nested objects are filled in place and must not be null; strings,
            // other collections and other structs stay as constructed. The last branch ends at
            // 126, which fits even an sbyte.
            if (type == typeof(int)) field.SetValue(record, RandomId(game));
            else if (type.IsEnum) field.SetValue(record, Enum.ToObject(type, random.Next(-1, 9)));
            else if (type == typeof(bool)) field.SetValue(record, random.Next(2) == 0);
            else if (type == typeof(float)) field.SetValue(record, RandomNumber());
            else if (type == typeof(Vector3)) field.SetValue(record, new Vector3(RandomNumber(), RandomNumber(), RandomNumber()));
            else if (type == typeof(Quoll.Collections.List<int>)) ((Quoll.Collections.List<int>)field.GetValue(record)).Add(RandomId(game));
            else if (type.IsClass && type != typeof(string) && !type.IsAssignableTo(typeof(IEnumerable))) Fill(field.GetValue(record), game);
            else if (type.IsPrimitive) field.SetValue(record, Convert.ChangeType(random.Next(127), type));
        }
        return record;
    }

    // Something that exists, or doesn't
    private int RandomId(MatchGame game) => random.Next(6) switch
    {
        0 => random.Next(-6, 12),
        1 => random.GetItems([int.MinValue, int.MaxValue, 0], 1)[0],
        2 when game.View.Items.Count > 0 => game.View.Items.Keys.ElementAt(random.Next(game.View.Items.Count)),
        3 when game.View.Enemies.Count > 0 => game.View.Enemies.Keys.ElementAt(random.Next(game.View.Enemies.Count)),
        _ => game.View.Gimmicks.Keys.ElementAt(random.Next(game.View.Gimmicks.Count)),
    };

    /// <summary>
    /// A quarter of the numbers are extreme, the rest lie between -30 and 30. All three coordinates
    /// of a Vector3 are ordinary in about 42 of 100 cases.
    /// </summary>
    private float RandomNumber() => random.Next(4) switch
    {
        0 => random.GetItems([float.NaN, float.PositiveInfinity, float.MaxValue, -1e30f], 1)[0],
        _ => random.NextSingle() * 60 - 30,
    };
}
