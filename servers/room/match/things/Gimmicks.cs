/*
 * Keeps the island's gimmicks in one list and tells the clients when one appears, changes or goes.
 * LayOut fills the list without a notice, while Put stamps the time, adds and announces. Blows,
 * steps and use end in Remove, which marks a gimmick gone at once but may leave it listed until
 * Tick drops it. Tick also ends those whose time is over, hands out food, brings broken ones back
 * and springs traps under players.
 */
using System.Numerics;

namespace Servers.Matches;

/// <summary>
/// All gimmicks of the island: players break them for their content, use them and put up their own. Broken ones come back.
/// </summary>
internal sealed partial class Gimmicks(Match match)
{
    // Seconds that clients need to build a new gimmick. Before that no trap works and nothing disappears: nobody would see how.
    private const float BuildTime = 0.5f;

    private readonly List<Gimmick> all = [];

    public List<Gimmick> All => all;

    public void LayOut()
    {
        // MadeAt stays at minus infinity and EndsAt at infinity, so these work and can be removed
        // from the first moment, and don't run out.
        foreach (var spot in match.Stage.Gimmicks) all.Add(new(match.NewId(), spot.Kind, spot.Number, spot.Position, spot.Turn));
    }

    public Gimmick? Find(int id)
    {
        // One that is gone can still be listed for a moment; null keeps requests from reaching it.
        foreach (var gimmick in all)
            if (gimmick.Id == id) return gimmick.IsGone ? null : gimmick;
        return null;
    }

    /// <summary>Puts up a player's gimmick where he stands.</summary>
    public void Put(int kind, MatchPlayer owner, Vector3 turn) => Put(new(match.NewId(), kind, 0, owner.Position, turn, owner));

    public void Put(Gimmick gimmick)
    {
        gimmick.MadeAt = match.Now;
        if (gimmick.Row.destroySecond > 0) gimmick.EndsAt = match.Now + gimmick.Row.destroySecond;
        all.Add(gimmick);
        // One notice for each client, as a mine is visible to its owner only.
        foreach (var client in match.Clients.All) match.Clients.Send(client, PacketOwner.Field, AddNotice(gimmick, client.Player));
    }

    public void Tick()
    {
        // Backwards, because RemoveAt and End take the current entry out of the list.
        for (int i = all.Count - 1; i >= 0; i--)
        {
            var gimmick = all[i];
            if (gimmick.IsGone && match.Now >= gimmick.MadeAt + BuildTime)
            {
                all.RemoveAt(i);
                match.Clients.SendToAll(PacketOwner.Field, RemoveNotice(gimmick.Id, match.Now >= gimmick.EndsAt));
            }
            else if (!gimmick.IsGone && match.Now >= gimmick.EndsAt) End(gimmick);
            else if (match.Now >= gimmick.NextGift) Give(gimmick);
        }
        // TryReturn leaves its entry while a player or an item is too near, so it is tried again
        // at the next tick.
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

    public static IPacketData AddNotice(Gimmick gimmick, MatchPlayer viewer)
    {
        // A numbered gimmick is sent by its place in the stage's table, without position or
        // visibility.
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
        notice.is_visible = (sbyte)(gimmick.IsSeenBy(viewer) ? 1 : 0);
        return notice;
    }

    public static FieldMsgPackGen.UpdateGimmickNotice UpdateNotice(Gimmick gimmick, int damage = 0, MatchPlayer? by = null)
    {
        var notice = FieldMsgPackGen.UpdateGimmickNotice.Get();
        notice.uniqid = gimmick.Id;
        notice.endurance = gimmick.Endurance;
        notice.damage = damage;
        notice.updaterid = by?.Id ?? 0;
        // One id for each place, in order, with 0 for a free one.
        foreach (var user in gimmick.Users) notice.access_userid.Add(user?.Id ?? 0);
        notice.rest_access = gimmick.FreePlaces;
        return notice;
    }

    private void SendUpdate(Gimmick gimmick, int damage = 0, MatchPlayer? by = null) =>
        match.Clients.SendToAll(PacketOwner.Field, UpdateNotice(gimmick, damage, by));

    /// <summary>
    /// A trap that hurts everybody near goes off when its time is over; others just vanish.
    /// </summary>
    private void End(Gimmick gimmick)
    {
        if (gimmick.Type == GimmickType.Trap) SpringAround(gimmick);
        Remove(gimmick);
    }

    private void Remove(Gimmick gimmick)
    {
        // Both sides are cleared, or a player would stay tied to a gimmick that is gone.
        for (int i = 0; i < gimmick.Users.Length; i++)
            if (gimmick.Users[i] is { } user) (user.Uses, gimmick.Users[i]) = (null, null);
        gimmick.IsGone = true;
        // Made at 10.0 and broken at 10.2, it stays listed until the first tick from 10.5 on,
        // which sends the notice.
        if (match.Now < gimmick.MadeAt + BuildTime) return;
        all.Remove(gimmick);
        match.Clients.SendToAll(PacketOwner.Field, RemoveNotice(gimmick.Id, match.Now >= gimmick.EndsAt));
    }
}
