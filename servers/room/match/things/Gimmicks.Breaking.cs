using System.Numerics;

namespace Servers.Matches;

// Trees, rocks, crates and everything else that blows break: the things they leave on the ground, and when they come back
internal sealed partial class Gimmicks
{
    // How far from its middle a gimmick can be hit
    private const float Size = 1.5f;

    // How far items roll out of a broken gimmick, towards the player who gets them: else a quick bot would take them.
    private const float Roll = 0.8f;

    // A person who has worked at a gimmick gets its items if he is nearer than this, even if a bot strikes last.
    private const float WorkersDistance = 3;

    // A gimmick doesn't come back while an item lies nearer than this.
    private const float ItemDistance = 1.2f;

    private readonly List<(int Kind, int Number, double At)> toReturn = [];

    /// <summary>A blow takes from the gimmick's endurance, by weapon and material. It breaks when none is left.</summary>
    public void OnAttack(MatchPlayer attacker, int id, int arrowId)
    {
        if (Find(id) is not { CanBreak: true } gimmick) return;
        if (match.Fights.Judge(attacker, arrowId, gimmick.Position, Size) is not { } blow) return;
        match.Fights.OnWork(attacker);
        if (!attacker.IsBot) gimmick.Worker = attacker;
        int damage = blow.OnGimmick(match.Rules, gimmick.Row.dropItemMaterialType);
        gimmick.Endurance = Math.Max(gimmick.Endurance - damage, 0);
        SendUpdate(gimmick, damage, attacker);
        if (gimmick.Endurance > 0) return;
        attacker.Tally.Broken++;
        if (gimmick.Type == GimmickType.Trap) SetOff(gimmick, attacker, blow.Cause.Type);
        var finder = gimmick.Worker is { } worker && worker.DistanceTo(gimmick.Position) < WorkersDistance ? worker : attacker;
        Open(gimmick, Vector3.Lerp(gimmick.Position, finder.Position, Roll / MathF.Max(finder.DistanceTo(gimmick.Position), Roll)));
    }

    // Leaves the gimmick's content on the ground, dealt out to the places, and remembers when a new one comes to its own.
    private void Open(Gimmick gimmick, params ReadOnlySpan<Vector3> places)
    {
        Remove(gimmick);
        Span<int> loot = stackalloc int[MatchPlayer.InventorySlots], share = stackalloc int[MatchPlayer.InventorySlots];
        int count = Loot.Draw(gimmick.Row.itemCrateID, match.Random, loot);
        for (int place = 0; place < places.Length; place++)
        {
            int dealt = 0;
            for (int i = place; i < count; i += places.Length) share[dealt++] = loot[i];
            match.Items.Add(places[place], share[..dealt]);
        }
        float back = gimmick.IsForSeveral ? 0 : match.Rules.BackAfter(gimmick.Row.dropItemMaterialType);
        if (gimmick.Number != 0 && back > 0) toReturn.Add((gimmick.Kind, gimmick.Number, match.Now + back));
    }

    private void TryReturn(int index)
    {
        var (kind, number, _) = toReturn[index];
        var spot = match.Stage.FindGimmick(kind, number);
        foreach (var player in match.Players)
            if (player.IsHere && player.DistanceTo(spot.Position) < match.Rules.BackDistance) return;
        if (match.Items.IsAnythingNear(spot.Position, ItemDistance)) return; // the gimmick would hide the item
        toReturn.RemoveAt(index);
        Put(new(match.NewId(), kind, number, spot.Position, spot.Turn));
    }
}
