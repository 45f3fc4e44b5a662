/*
 * Each tick turns what the client knows of the match into requests: a ping when one is due, then
 * one decision for the own player and, if this client runs them, for each bot. A decision picks a
 * target from the view and walks towards it with Approach, which answers true only once the target
 * is near enough to act on. Nothing here writes to the view, so hit points, bags and places are as
 * the client last heard them. RoomGame polls its clients before it ticks the plays, so that
 * decisions rest on the newest messages.
 */
using ClientTests.Referee;
using Servers.Matches;

namespace ClientTests.Room;

/// <summary>
/// Plays a match by simple rules, for a client's own player and for the bots that it runs: the crew gathers what is near,
/// brings it to the raft and boards it; the psychopath goes for the nearest of the crew.
/// </summary>
public sealed class ScriptedPlay(ScriptedClient client, Stage stage)
{
    /// <summary>The own player and the bots stand still.</summary>
    public bool IsIdle;

    private const float Speed = 3, Reach = 1.5f, RaftReach = 3;
    private const double BlowInterval = 1, PingInterval = 5;

    /// <summary>
    /// By user id, since the own player and the bots strike at their own pace. Somebody without an
    /// entry may strike at once.
    /// </summary>
    private readonly Dictionary<int, double> nextBlows = [];
    private double now, last, nextPing;
    private IngameMsgPackGen.Start begun;

    private MatchView View => client.View;

    /// <summary>
    /// The clock moves on before the first return, so that the first walk after a lost connection
    /// covers one tick and not the whole outage.
    /// </summary>
    public void Tick(double time)
    {
        (last, now) = (now, time);
        if (!client.IsConnected) return;
        // Comes before the checks of the match, so pings go out before its start and after its end
        // too. nextPing starts at 0, which makes the first connected tick send one.
        if (now >= nextPing)
        {
            nextPing = now + PingInterval;
            client.Ask<CommonMsgPackGen.Ping>(owner: PacketOwnerType.Server, ownerId: 0);
        }
        if (View.RemainingTime < 0 || View.Result != null || View.Progress > QuestProgress.StandbyEscape) return;
        // The first thing that a program tells of a match is where its player stands.
        if (begun != View.Start) Move(View.Players[client.Id], View.Players[client.Id].transform.pos);
        // Set even for idle players, who thus tell their place once for each new Start and then
        // stand still.
        begun = View.Start;
        if (IsIdle) return;
        // Bots have user ids below 0.
        foreach (var player in View.Players.Values)
            if (player.userid == client.Id || player.userid < 0 && View.RunsBots) Play(player);
    }

    private void Play(IngameMsgPackGen.PlayerData player)
    {
        if (player.hp <= 0 || player.escape_state != PlayerEscapeState.None) return;
        if (player.type == PlayerType.Psychopath) Hunt(player);
        else if (View.Progress == QuestProgress.StandbyEscape) Board(player);
        else if (IsFull(player.userid)) Repair(player);
        else Gather(player);
    }

    /// <summary>
    /// Both loops share one nearest distance, so at most one of item and thing ends up other than
    /// 0. With an item at 4 and a wreck at 3, the second loop sets item back to 0 and the wreck is
    /// struck.
    /// </summary>
    private void Gather(IngameMsgPackGen.PlayerData player)
    {
        var here = player.transform.pos;
        int item = 0, thing = 0;
        float nearest = float.MaxValue;
        foreach (var (id, (kind, place)) in View.Ground)
            if (kind < 2000 && Vector3.Distance(here, place) is var distance && distance < nearest) (item, nearest) = (id, distance);
        foreach (var (id, (kind, place)) in View.Things)
            if (kind <= MatchGame.Wreck && Vector3.Distance(here, place) is var distance && distance < nearest) (item, thing, nearest) = (0, id, distance);

        // The lesser of the id and 0 names the bot that acts: -3 stays -3, while the own player's
        // positive id becomes 0.
        if (item != 0 && Approach(player, View.Ground[item].Position, Reach))
            client.Ask<PlayerMsgPackGen.GetItem>(get => (get.uniqid, get.bot_userid) = (item, int.Min(player.userid, 0)));
        else if (thing != 0 && Approach(player, View.Things[thing].Position, Reach) && Swing(player))
            client.Ask<PlayerMsgPackGen.AttackGimmick>(hit => (hit.uniqid, hit.bot_userid) = (thing, int.Min(player.userid, 0)));
    }

    private void Hunt(IngameMsgPackGen.PlayerData player)
    {
        IngameMsgPackGen.PlayerData prey = null;
        foreach (var other in View.Players.Values)
            if (other.type == PlayerType.Drifters && other.hp > 0 && other.escape_state == PlayerEscapeState.None
                && (prey == null || DistanceTo(other) < DistanceTo(prey))) prey = other;
        // Swing comes last, so that a blow's waiting time is spent only when the prey is in reach.
        if (prey != null && Approach(player, prey.transform.pos, 1) && Swing(player))
            client.Ask<PlayerMsgPackGen.AttackCharacter>(hit => (hit.target_id, hit.is_player, hit.bot_userid) = (prey.userid, true, int.Min(player.userid, 0)));

        float DistanceTo(IngameMsgPackGen.PlayerData other) => Vector3.Distance(player.transform.pos, other.transform.pos);
    }

    /// <summary>
    /// Asks again in each tick near the raft, until the view shows a bag with room and Play turns
    /// back to gathering.
    /// </summary>
    private void Repair(IngameMsgPackGen.PlayerData player)
    {
        if (Approach(player, stage.Raft.Position, RaftReach))
            client.Ask<FacilityMsgPackGen.RepairFacility>(repair => repair.bot_userid = int.Min(player.userid, 0), PacketOwnerType.Facility, (int)FacilityType.Raft);
    }

    private void Board(IngameMsgPackGen.PlayerData player)
    {
        if (Approach(player, stage.Raft.Position, RaftReach))
            client.Ask<PlayerMsgPackGen.OperationEscapeGimmick>(board => (board.escape_state, board.bot_userid) = (PlayerEscapeState.Ready, int.Min(player.userid, 0)));
    }

    /// <summary>
    /// Somebody whose bag or status isn't known yet counts as not full and goes on gathering.
    /// </summary>
    private bool IsFull(int id) => View.Bags.TryGetValue(id, out var bag) && View.Statuses.TryGetValue(id, out var status) && bag.inventory.count >= status.inventory_slot;

    // Walks a step there; true once near enough.
    private bool Approach(IngameMsgPackGen.PlayerData player, Vector3 place, float reach)
    {
        var (here, way) = (player.transform.pos, place - player.transform.pos);
        float distance = way.Length();
        if (distance <= reach) return true;
        // The place that is known is a step old.
        float step = float.Min(distance, Speed * (float)(now - last) * 2);
        // At RoomGame's pace of 0.1 seconds a step is at most 3 * 0.1 * 2 = 0.6, and less when the
        // goal is closer, so nobody runs past it. The distance can't be 0 here, as that has
        // returned above.
        Move(player, here + way / distance * step);
        return false;
    }

    private void Move(IngameMsgPackGen.PlayerData player, Vector3 to) => client.Ask<PlayerMsgPackGen.Move>(move =>
    {
        var way = to - player.transform.pos;
        move.target.transform.pos = to;
        // Degrees around the vertical axis: 0 towards +Z, 90 towards +X. A move to the same place
        // gives 0.
        move.target.transform.rotation = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        move.target.timestamp = now;
        move.state = 2;
        move.bot_userid = int.Min(player.userid, 0);
    });

    /// <summary>
    /// True when a blow was begun. Ready and Execute go out in this order before the caller asks
    /// for the hit itself.
    /// </summary>
    private bool Swing(IngameMsgPackGen.PlayerData player)
    {
        if (nextBlows.TryGetValue(player.userid, out double next) && now < next) return false;
        nextBlows[player.userid] = now + BlowInterval;
        foreach (var state in (ReadOnlySpan<PlayerAttackState>)[PlayerAttackState.Ready, PlayerAttackState.Execute])
            client.Ask<PlayerMsgPackGen.UpdateAttackState>(attack =>
            {
                attack.state = state;
                attack.bullet_transform.pos = player.transform.pos;
                attack.bullet_transform.rotation = player.transform.rotation;
                attack.bot_userid = int.Min(player.userid, 0);
            });
        return true;
    }
}
