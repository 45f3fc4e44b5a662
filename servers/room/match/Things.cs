/*
 * Keeps the list of standing things and tells clients of changes to it. LayOut fills the list from
 * the stage, and Put adds to it later. Blows go through OnAttack to Open, which removes the thing,
 * drops its loot and may book a return in toReturn; things whose time is up go through End. Tick
 * drives expiry, late removals, gifts and returns. A thing can be gone yet still listed, so look
 * things up with Find, which hides those.
 */
using System.Numerics;
using static Game.PacketOwnerType;

namespace Servers.Matches;

/// <summary>All that stands on the island: broken for what is in it, used, put there by players, and back after a while.</summary>
internal sealed partial class Things(Match match)
{
    // A thing stands at least this long: a client that is still loading it would miss its removal.
    private const float ShortestLife = 2;

    private const float Size = 1.5f;

    private readonly List<Thing> all = [];
    /// <summary>
    /// Places of opened things, with the earliest match time at which TryReturn may fill them
    /// again.
    /// </summary>
    private readonly List<(int Kind, int Number, double At)> toReturn = [];

    public List<Thing> All => all;

    /// <summary>
    /// Sends no notice, unlike Put.
    /// </summary>
    public void LayOut()
    {
        foreach (var spot in match.Stage.Things) all.Add(new(match.NewId(), spot.Kind, spot.Number, spot.Position, spot.Turn));
    }

    public Thing? Find(int id)
    {
        foreach (var thing in all)
            if (thing.Id == id) return thing.IsGone ? null : thing;
        return null;
    }

    /// <summary>Somebody puts a thing where he stands.</summary>
    public void Put(int kind, MatchPlayer owner, Vector3 turn) => Put(new(match.NewId(), kind, 0, owner.Position, turn, owner));

    public void Put(Thing thing)
    {
        thing.MadeAt = match.Now;
        if (thing.Row.destroySecond > 0) thing.EndsAt = match.Now + thing.Row.destroySecond;
        all.Add(thing);
        match.Clients.SendToAll(Field, Match.FieldOwner, AddNotice(thing));
    }

    public void OnAttack(MatchPlayer attacker, int id, int arrowId)
    {
        // Things for several open through OnUse when their places are full, so blows don't count
        // on them.
        if (Find(id) is not { Endurance: > 0, IsForSeveral: false } thing) return;
        if (match.Fights.Judge(attacker, arrowId, id, thing.Position, Size) is not { } blow) return;
        int damage = blow.OnThing(match.Rules, thing.Row.dropItemMaterialType);
        // Stops at 0: a blow of 8 on endurance 5 leaves 0, while the notice still carries 8.
        thing.Endurance = Math.Max(thing.Endurance - damage, 0);
        SendUpdate(thing, damage, attacker);
        if (thing.Endurance > 0) return;
        attacker.Tally.Broken++;
        if (thing.Type == GimmickType.Trap) SpringAround(thing);
        Open(thing);
    }

    public void Tick()
    {
        // Runs backwards because RemoveAt and End can take the current entry out of the list.
        for (int i = all.Count - 1; i >= 0; i--)
        {
            var thing = all[i];
            if (thing.IsGone && match.Now >= thing.MadeAt + ShortestLife)
            {
                all.RemoveAt(i);
                match.Clients.SendToAll(Field, Match.FieldOwner, RemoveNotice(thing.Id, match.Now >= thing.EndsAt));
            }
            else if (!thing.IsGone && match.Now >= thing.EndsAt) End(thing);
            else if (match.Now >= thing.NextGift) Give(thing);
        }
        for (int i = toReturn.Count - 1; i >= 0; i--)
            if (match.Now >= toReturn[i].At) TryReturn(i);
        LookAfterUsers();
    }

    public static FieldMsgPackGen.DestroyGimmickNotice RemoveNotice(int id, bool isTimeOver)
    {
        var notice = FieldMsgPackGen.DestroyGimmickNotice.Get();
        notice.uniqid = id;
        notice.is_timeover = (sbyte)(isTimeOver ? 1 : 0);
        return notice;
    }

    public static IPacketData AddNotice(Thing thing)
    {
        // A number other than 0 names a row of the location table, so the key is enough; otherwise
        // position and turn must be sent.
        if (thing.Number != 0)
        {
            var there = FieldMsgPackGen.GenerateGimmickLocationNotice.Get();
            (there.uniqid, there.gimmickkey, there.locationkey) = (thing.Id, thing.Kind, thing.Number);
            return there;
        }
        var notice = FieldMsgPackGen.GenerateGimmickNotice.Get();
        (notice.uniqid, notice.gimmickkey, notice.pos, notice.rot, notice.is_visible) = (thing.Id, thing.Kind, thing.Position, thing.Turn, 1);
        return notice;
    }

    public static FieldMsgPackGen.UpdateGimmickNotice UpdateNotice(Thing thing, int damage = 0, MatchPlayer? by = null)
    {
        var notice = FieldMsgPackGen.UpdateGimmickNotice.Get();
        notice.uniqid = thing.Id;
        notice.endurance = thing.Endurance;
        notice.damage = damage;
        notice.updaterid = by?.Id ?? 0;
        // One entry for each place, 0 if it is free, so that an entry's index stays the number of
        // its place.
        foreach (var user in thing.Users) notice.access_userid.Add(user?.Id ?? 0);
        notice.rest_access = thing.FreePlaces;
        return notice;
    }

    private void SendUpdate(Thing thing, int damage = 0, MatchPlayer? by = null) =>
        match.Clients.SendToAll(Field, Match.FieldOwner, UpdateNotice(thing, damage, by));

    // Its content lies there, and the place is kept for the next one.
    private void Open(Thing thing)
    {
        var place = thing.Position;
        Remove(thing);
        Span<int> loot = stackalloc int[MatchPlayer.BagSlots];
        match.Ground.Add(place, loot[..Loot.Draw(thing.Row.itemCrateID, match.Random, loot)]);
        // With the default rules, wood opened at 100 may return from 140; a material without a
        // time gives 0 and is not booked.
        float back = thing.IsForSeveral ? 0 : match.Rules.BackAfter(thing.Row.dropItemMaterialType);
        if (thing.Number != 0 && back > 0) toReturn.Add((thing.Kind, thing.Number, match.Now + back));
    }

    private void End(Thing thing)
    {
        if (thing.Type == GimmickType.Trap) SpringAround(thing);
        Remove(thing);
    }

    private void Remove(Thing thing)
    {
        // Both sides are cleared, or a player would go on using a thing that is gone.
        for (int i = 0; i < thing.Users.Length; i++)
            if (thing.Users[i] is { } user) (user.Uses, thing.Users[i]) = (null, null);
        thing.IsGone = true;
        // Made at 100 and broken at 101, it stays listed as gone, and Tick removes it and sends
        // the notice from 102 on.
        if (match.Now < thing.MadeAt + ShortestLife) return;
        all.Remove(thing);
        match.Clients.SendToAll(Field, Match.FieldOwner, RemoveNotice(thing.Id, match.Now >= thing.EndsAt));
    }

    private void TryReturn(int index)
    {
        var (kind, number, _) = toReturn[index];
        var spot = match.Stage.FindThing(kind, number);
        // Somebody too near leaves the entry booked, so the next Tick tries again.
        foreach (var player in match.Players)
            if (player.IsHere && player.DistanceTo(spot.Position) < match.Rules.BackDistance) return;
        toReturn.RemoveAt(index);
        Put(new(match.NewId(), kind, number, spot.Position, spot.Turn));
    }
}
