/*
 * Turns the server's state of one player into named facts, each a text, a number and a tolerance.
 * ReturnTrial compares them with what ReturningPlayer.LookAtSelf yields in the second game, and a
 * name found on one side alone counts as a difference. The comparison uses the tolerance of the
 * seen fact, so those given here stay 0.
 */
using Servers.Matches;
using Fact = (string Text, float Number, float Tolerance);

namespace Harness;

/// <summary>What the server knows about a player, as facts with the same names as in <see cref="MatchSight"/>.</summary>
public static class Referee
{
    internal static Dictionary<string, Fact> Look(Servers.Rooms.Room room, MatchPlayer player)
    {
        var facts = new Dictionary<string, Fact>();
        foreach (var skill in player.Skills)
        {
            // With no uses left the rest is 0, whatever ReadyAt says. Otherwise, ready at 40, now
            // 28 and a wait of 30 give a rest of 12 and a ring of 0.4.
            float rest = skill.UsesLeft == 0 ? 0 : (float)Math.Max(skill.ReadyAt - room.Match.Now, 0);
            facts[$"own skill {skill.Id}"] = ($"{skill.UsesLeft} uses", rest, 0);
            facts[$"ring of own skill {skill.Id}"] = ("", rest / skill.Wait, 0);
        }
        facts["own bag"] = (string.Join(' ', player.Inventory), 0, 0);
        facts["own capsules"] = (string.Join(' ', player.Capsules), 0, 0);
        facts["own weapon"] = ($"{player.Weapon} {player.Weapon}", 0, 0);
        facts["own health"] = ($"of {player.MostHealth}", player.Health, 0);
        facts["own pockets"] = ("", player.Status.inventory_slot, 0);
        bool isSafe = player.IsUp && room.Match.Now < player.SafeUntil;
        // SafeUntil is a time, so its bit is added to the state before the mask is applied.
        var safe = isSafe ? PlayerStateMask.InvincibleDamage : 0;
        facts["own state"] = ($"{(player.State | safe) & MatchSight.States}", 0, 0);
        facts["own gold ring"] = ($"{isSafe}", 0, 0);
        var scores = new Quoll.Collections.List<IngameMsgPackGen.ResultScore>();
        room.Match.Scores.Write(player, scores, withSecrets: false);
        facts["own missions"] = (string.Join(' ', scores.Select(static score => score.scoreid).Order()), 0, 0);
        facts["own controls"] = (player.IsDead ? "ghost" : player.Escape == PlayerEscapeState.Ready ? "aboard" : "ashore", 0, 0);
        // Sorted by id, because texts must match exactly. A buff without an end shows 0.
        facts["own buffs"] = (string.Join(", ", player.Buffs.Where(static buff => !Buffs.IsSecret(buff)).OrderBy(static buff => buff.Id)
            .Select(buff => $"{buff.Id} until {(double.IsInfinity(buff.EndsAt) ? 0 : room.Match.OnClientsClock(buff.EndsAt)):0.0}, "
                + $"effect {BuffContainer.instance.Get(buff.Id).is_show_fx}")), 0, 0);
        if (player.IsHere) (facts["own place x"], facts["own place z"]) = (("", player.Position.X, 0), ("", player.Position.Z, 0));
        return facts;
    }
}
