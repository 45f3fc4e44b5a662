/*
 * Keeps the list of gimmicks and tells clients of each change to it. LayOut fills the list from
 * the stage, and Put adds and announces later ones. OnAttack wears a gimmick down; at zero, Open
 * removes it, drops its content and may queue its place in toReturn. Tick finishes delayed
 * removals, ends what has run out of time, hands out gifts and puts queued gimmicks back.
 */
using System.Numerics;
using static Game.PacketOwnerType;

namespace Servers.Matches;

/// <summary>
/// All gimmicks of the island: players break them for their content, use them and put up their own. Broken ones come back.
/// </summary>
internal sealed partial class Gimmicks(Match match)
{
    // A gimmick stands at least this long: a client that is still loading it would miss its removal.
    private const float ShortestLife = 2;

    private const float Size = 1.5f;

    // A gimmick doesn't come back while an item lies nearer than this.
    private const float ItemDistance = 1.2f;

    private readonly List<Gimmick> all = [];
    private readonly List<(int Kind, int Number, double At)> toReturn = [];

    public List<Gimmick> All => all;

    public void LayOut()
    {
        // Nothing is sent here, and MadeAt stays at negative infinity, so the shortest life
        // doesn't hold these back: they can be removed at once.
        foreach (var spot in match.Stage.Gimmicks) all.Add(new(match.NewId(), spot.Kind, spot.Number, spot.Position, spot.Turn));
    }

    public Gimmick? Find(int id)
    {
        // A gone gimmick may stay in the list until Tick drops it. To callers it no longer exists,
        // so it can't be broken or used twice.
        foreach (var gimmick in all)
            if (gimmick.Id == id) return gimmick.IsGone ? null : gimmick;
        return null;
    }

    /// <summary>Puts up a player's gimmick where he stands.</summary>
    public void Put(int kind, MatchPlayer owner, Vector3 turn) => Put(new(match.NewId(), kind, 0, owner.Position, turn, owner));

    public void Put(Gimmick gimmick)
    {
        gimmick.MadeAt = match.Now;
        // Without a destroySecond, EndsAt stays at positive infinity and the gimmick never times
        // out.
        if (gimmick.Row.destroySecond > 0) gimmick.EndsAt = match.Now + gimmick.Row.destroySecond;
        all.Add(gimmick);
        match.Clients.SendToAll(Field, Match.FieldOwner, AddNotice(gimmick));
    }

    public void OnAttack(MatchPlayer attacker, int id, int arrowId)
    {
        // This comes before Judge because Judge uses up the swing or the arrow: a gimmick that
        // blows can't break must not cost the attacker his hit.
        if (Find(id) is not { Endurance: > 0, IsForSeveral: false } gimmick) return;
        if (match.Fights.Judge(attacker, arrowId, id, gimmick.Position, Size) is not { } blow) return;
        int damage = blow.OnGimmick(match.Rules, gimmick.Row.dropItemMaterialType);
        // Endurance stops at zero, but the notice carries the full damage: 10 hit for 15 leaves 0
        // and reports 15.
        gimmick.Endurance = Math.Max(gimmick.Endurance - damage, 0);
        SendUpdate(gimmick, damage, attacker);
        if (gimmick.Endurance > 0) return;
        attacker.Tally.Broken++;
        if (gimmick.Type == GimmickType.Trap) SetOff(gimmick, attacker, blow.Cause.Type);
        Open(gimmick);
    }

    public void Tick()
    {
        // Counts down, because removing the current gimmick then shifts only those already
        // visited.
        for (int i = all.Count - 1; i >= 0; i--)
        {
            var gimmick = all[i];
            // The second half of a removal that Remove has put off.
            if (gimmick.IsGone && match.Now >= gimmick.MadeAt + ShortestLife)
            {
                all.RemoveAt(i);
                match.Clients.SendToAll(Field, Match.FieldOwner, RemoveNotice(gimmick.Id, match.Now >= gimmick.EndsAt));
            }
            else if (!gimmick.IsGone && match.Now >= gimmick.EndsAt) End(gimmick);
            else if (match.Now >= gimmick.NextGift) Give(gimmick);
        }
        for (int i = toReturn.Count - 1; i >= 0; i--)
            if (match.Now >= toReturn[i].At) TryReturn(i);
        foreach (var player in match.Players) OnStep(player, player.Position); // traps can be put under him
        LookAfterUsers();
    }

    public static FieldMsgPackGen.DestroyGimmickNotice RemoveNotice(int id, bool isTimeOver)
    {
        var notice = FieldMsgPackGen.DestroyGimmickNotice.Get();
        notice.uniqid = id;
        notice.is_timeover = (sbyte)(isTimeOver ? 1 : 0);
        return notice;
    }

    public static IPacketData AddNotice(Gimmick gimmick)
    {
        // For a numbered place the kind and number are enough; anything else must carry its
        // position and turn.
        if (gimmick.Number != 0)
        {
            var there = FieldMsgPackGen.GenerateGimmickLocationNotice.Get();
            there.uniqid = gimmick.Id;
            there.gimmickkey = gimmick.Kind;
            there.locationkey = gimmick.Number;
            return there;
        }
        var notice = FieldMsgPackGen.GenerateGimmickNotice.Get();
        notice.uniqid = gimmick.Id;
        notice.gimmickkey = gimmick.Kind;
        notice.pos = gimmick.Position;
        notice.rot = gimmick.Turn;
        notice.is_visible = 1;
        return notice;
    }

    public static FieldMsgPackGen.UpdateGimmickNotice UpdateNotice(Gimmick gimmick, int damage = 0, MatchPlayer? by = null)
    {
        var notice = FieldMsgPackGen.UpdateGimmickNotice.Get();
        notice.uniqid = gimmick.Id;
        notice.endurance = gimmick.Endurance;
        notice.damage = damage;
        notice.updaterid = by?.Id ?? 0;
        // One entry for each place, in order, with 0 for a free one, so the index tells which
        // place a user holds.
        foreach (var user in gimmick.Users) notice.access_userid.Add(user?.Id ?? 0);
        notice.rest_access = gimmick.FreePlaces;
        return notice;
    }

    private void SendUpdate(Gimmick gimmick, int damage = 0, MatchPlayer? by = null) =>
        match.Clients.SendToAll(Field, Match.FieldOwner, UpdateNotice(gimmick, damage, by));

    // Leaves the gimmick's content on the ground, and remembers when a new one comes to its place.
    private void Open(Gimmick gimmick)
    {
        var place = gimmick.Position;
        Remove(gimmick);
        Span<int> loot = stackalloc int[MatchPlayer.InventorySlots];
        // Draw's result sets how much of the buffer is put on the ground.
        match.Ground.Add(place, loot[..Loot.Draw(gimmick.Row.itemCrateID, match.Random, loot)]);
        // Zero means that it never comes back. That holds for what several must open, and what a
        // player put up has no numbered place to return to.
        float back = gimmick.IsForSeveral ? 0 : match.Rules.BackAfter(gimmick.Row.dropItemMaterialType);
        if (gimmick.Number != 0 && back > 0) toReturn.Add((gimmick.Kind, gimmick.Number, match.Now + back));
    }

    private void End(Gimmick gimmick)
    {
        // A trap whose time runs out still goes off if it strikes all around; any other just
        // vanishes.
        if (gimmick.Type == GimmickType.Trap) SpringAround(gimmick);
        Remove(gimmick);
    }

    private void Remove(Gimmick gimmick)
    {
        // Both sides of the link are cleared, so that no player goes on using a gimmick that is
        // gone.
        for (int i = 0; i < gimmick.Users.Length; i++)
            if (gimmick.Users[i] is { } user) (user.Uses, gimmick.Users[i]) = (null, null);
        gimmick.IsGone = true;
        // Put up at 10 and broken at 11, it stays in the list, marked as gone, until a Tick at 12
        // or later removes it and tells the clients.
        if (match.Now < gimmick.MadeAt + ShortestLife) return;
        all.Remove(gimmick);
        match.Clients.SendToAll(Field, Match.FieldOwner, RemoveNotice(gimmick.Id, match.Now >= gimmick.EndsAt));
    }

    /// <summary>
    /// Returning early leaves the entry queued, so the next Tick tries again. Success makes a new
    /// gimmick with a new id and full endurance.
    /// </summary>
    private void TryReturn(int index)
    {
        var (kind, number, _) = toReturn[index];
        var spot = match.Stage.FindGimmick(kind, number);
        foreach (var player in match.Players)
            if (player.IsHere && player.DistanceTo(spot.Position) < match.Rules.BackDistance) return;
        if (match.Ground.IsAnythingNear(spot.Position, ItemDistance)) return; // the gimmick would hide the item
        toReturn.RemoveAt(index);
        Put(new(match.NewId(), kind, number, spot.Position, spot.Turn));
    }
}
