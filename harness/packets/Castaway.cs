/*
 * Decides for one player what to ask of the MatchPlay, from what that player's own MatchView
 * shows. Step picks one course: a psychopath hunts once the match is 50 seconds old, and others
 * help the fallen or else gather. These walk with GoTo, one stride for each step, and act only
 * when it says that he has arrived. Rest sets busyUntil, and until then Step does nothing.
 */
namespace Harness;

/// <summary>
/// Plays one player by simple rules, a step every tenth of a second: gathers, carries, helps up, boards; a psychopath hunts
/// players who are alone. It has only its client's knowledge and abilities.
/// </summary>
public sealed class Castaway(MatchPlay game, int id)
{
    private const float Stride = 0.3f, Near = 1;
    private const float Swing = 0.75f;

    private double busyUntil;
    /// <summary>
    /// The ids of what he is working on and whom he is after, kept between steps so that he does
    /// not waver.
    /// </summary>
    private int gimmick;
    private int prey;

    private MatchView View => game.ViewOf(id);
    private IngameMsgPackGen.PlayerData Me => View.Players[id];
    /// <summary>
    /// The length of one step, with move_speed in ten-thousandths: 10000 gives 0.3, or 0.225 for a
    /// negative id. The product is already a float before it is divided, so nothing is cut off.
    /// </summary>
    private float Pace => (id < 0 ? 0.75f : 1) * Stride * View.Statuses[id].move_speed / 10000;

    public void Step()
    {
        if (game.Now < busyUntil || game.Is(id, PlayerState.Dead) || game.Is(id, PlayerState.Weakness) || game.Is(id, PlayerState.Stun)) return;
        // TryHelp is false for a psychopath, so he gathers like the others in his first 50
        // seconds.
        if (Me.type == PlayerType.Psychopath && game.Now - game.BeganAt > 50) Hunt();
        else if (!TryHelp()) Gather();
    }

    private void Gather()
    {
        if (View.Progress == QuestProgress.StandbyEscape)
        {
            if (Me.type == PlayerType.Drifters && Me.escape_state == PlayerEscapeState.None && GoTo(game.Home))
                game.Ask<PlayerMsgPackGen.OperationEscapeGimmick>(id, board => board.escape_state = PlayerEscapeState.Ready);
            return;
        }
        var inventory = View.Inventories[id].inventory;
        // After 270 seconds he brings home whatever he has, even if it is a single piece.
        bool isLate = game.Now - game.BeganAt > 270 && inventory.count > 0;
        if (inventory.count >= View.Statuses[id].inventory_slot || isLate)
        {
            if (!GoTo(game.Home)) return;
            game.Ask<FacilityMsgPackGen.RepairFacility>(id);
            Rest(1);
            return;
        }
        // Takes things only in passing, one in a step. Kinds from Knife upwards need an empty
        // hand.
        foreach (var (item, (kind, place)) in View.Items)
            if (Vector3.Distance(place, Me.transform.pos) < 2 && (kind < ItemIds.Knife || View.Inventories[id].equip_inventory.itemid == 0))
            {
                game.Get(id, item);
                return;
            }
        // Chooses again only when the old gimmick has gone from the view. Zero means that none was
        // found.
        if (!View.Gimmicks.ContainsKey(gimmick)) gimmick = Choose();
        if (gimmick == 0 || !GoTo(View.Gimmicks[gimmick].Position)) return;
        Strike(View.Gimmicks[gimmick].Position, arrow => game.HitGimmick(id, gimmick, arrow));
    }

    // Chooses the nearest gimmick to which nobody else is nearer.
    private int Choose()
    {
        Rest(0.8);
        var free = View.Gimmicks.Where(entry => entry.Value.Kind is >= GimmickIds.Palm and <= GimmickIds.Wreck or GimmickIds.Crate or GimmickIds.Driftwood);
        // Each other player within 3 of a gimmick adds 8 to its distance: one that is 4 away with
        // somebody beside it costs 12, and loses to a free one 11 away. An empty list gives the
        // key zero.
        return free.OrderBy(entry => Vector3.Distance(entry.Value.Position, Me.transform.pos)
            + 8 * View.Players.Values.Count(other => other.userid != id && Vector3.Distance(other.transform.pos, entry.Value.Position) < 3)).FirstOrDefault().Key;
    }

    private bool TryHelp()
    {
        // Takes the first one within 25, not the nearest. It cannot be himself, since Step ends
        // early when he is down.
        var fallen = View.Players.Values.FirstOrDefault(other => other.type == Me.type && Is(other, PlayerState.Weakness)
            && Vector3.Distance(other.transform.pos, Me.transform.pos) < 25);
        if (fallen == null || Me.type == PlayerType.Psychopath) return false;
        if (GoTo(fallen.transform.pos)) game.Rescue(id, fallen.userid, PlayerRecoverWeaknessState.Begin);
        return true;
    }

    private void Hunt()
    {
        var crew = View.Players.Values.Where(other => other.type == PlayerType.Drifters && other.escape_state == PlayerEscapeState.None
            && !Is(other, PlayerState.Weakness) && !Is(other, PlayerState.Dead)).ToList();
        if (crew.Count == 0) return;
        // Stays with his prey until it boards, falls or dies. A new one is chosen by distance plus
        // 5 for each drifter within 9, itself included: one alone at 20 costs 25, and is preferred
        // to one at 12 with two friends, who costs 27.
        if (!crew.Exists(other => other.userid == prey))
            prey = crew.MinBy(other => Vector3.Distance(other.transform.pos, Me.transform.pos)
                + 5 * crew.Count(friend => Vector3.Distance(friend.transform.pos, other.transform.pos) < 9)).userid;
        if (GoTo(View.Players[prey].transform.pos)) Strike(View.Players[prey].transform.pos, arrow => game.HitPlayer(id, prey, arrow));
    }

    private void Strike(Vector3 target, Action<int> hit)
    {
        var way = target - Me.transform.pos;
        // Forgets the arrow of an earlier swing, so that hit gets one that has come since, or
        // zero.
        View.Arrows.Remove(id);
        // The angle is measured from the Z axis towards X: a target straight along X gives 90
        // degrees.
        game.Swing(id, () => hit(View.Arrows.GetValueOrDefault(id)), float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), wait: 0);
        Rest(Swing);
    }

    private void Rest(double seconds) => busyUntil = game.Now + seconds;

    /// <summary>Walks one step. True when he has arrived.</summary>
    private bool GoTo(Vector3 place)
    {
        var way = place - Me.transform.pos;
        // Also keeps the division below away from a length of zero.
        if (way.Length() <= Near) return true;
        // The factor is at most 1, so he does not overshoot: with a pace of 0.3 and 6 to go, he
        // covers a twentieth of the way.
        game.Move(id, Me.transform.pos + way * Math.Min(Pace / way.Length(), 1));
        return false;
    }

    // The state of another player as this one knows it.
    private static bool Is(IngameMsgPackGen.PlayerData other, PlayerState state) => (other.state & 1u << (int)state) != 0;
}
