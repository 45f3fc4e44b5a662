/*
 * Keeps the items that lie on the ground in a match and tells the clients when some appear or go.
 * LayOut fills the list silently at the start; after that Add and Remove change it and send an
 * ItemUpdateNotice in the same call, so that list and clients stay in step. Tick drops a parcel
 * through Add when the next time in the plan has come.
 */
using System.Numerics;
using GroundItem = Game.FieldMsgPackGen.GroundItem;

namespace Servers.Matches;

/// <summary>The items on the ground, for everybody to take.</summary>
internal sealed class GroundItems(Match match)
{
    // Items that are dropped together lie in a ring of this radius.
    private const float Spread = 0.5f;

    private readonly List<GroundItem> all = [];
    private int parcels;

    public List<GroundItem> All => all;

    public GroundItem? Find(int id)
    {
        foreach (var item in all)
            if (item.uniqid == id) return item;
        return null;
    }

    public bool IsAnythingNear(Vector3 place, float distance) => all.Exists(item => Vector3.Distance(item.pos, place) < distance);

    /// <summary>Lays out the first weapons, before any client needs to be told.</summary>
    public void LayOut()
    {
        foreach (var (item, x, z) in match.Stage.Plan.Tools) all.Add(new() { uniqid = match.NewId(), itemid = item, pos = new(x, 0, z) });
    }

    public void Add(Vector3 place, params ReadOnlySpan<int> items)
    {
        if (items.Length == 0) return;
        var notice = Notice(ItemUpdateType.Add);
        for (int i = 0; i < items.Length; i++)
        {
            // Spreads the items evenly round a circle. With two, i = 0 gives the offset (0, 0,
            // 0.5) and i = 1 gives about (0, 0, -0.5). A single item lies exactly at the place.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / items.Length);
            var offset = items.Length > 1 ? new Vector3(sin, 0, cos) * Spread : default;
            var item = new GroundItem { uniqid = match.NewId(), itemid = items[i], pos = place + offset };
            all.Add(item);
            notice.ground_item_list.Add(item);
        }
        match.Clients.SendToAll(PacketOwner.Field, notice);
    }

    public void Remove(GroundItem item)
    {
        all.Remove(item);
        match.Clients.SendToAll(PacketOwner.Field, RemoveNotice(item.uniqid));
    }

    public static FieldMsgPackGen.ItemUpdateNotice AddNotice(GroundItem item) => Notice(ItemUpdateType.Add, item);
    /// <summary>
    /// Only the id is filled in; the other fields keep their defaults.
    /// </summary>
    public static FieldMsgPackGen.ItemUpdateNotice RemoveNotice(int id) => Notice(ItemUpdateType.Remove, new GroundItem { uniqid = id });

    /// <summary>Now and then a parcel washes ashore, far from the raft.</summary>
    public void Tick()
    {
        var plan = match.Stage.Plan;
        // The number of parcels dropped so far is also the index of the next time, so the times
        // must ascend. One call drops at most one parcel.
        if (parcels >= plan.ParcelsAt.Length || match.Elapsed < plan.ParcelsAt[parcels]) return;
        parcels++;
        // Two at one place would look like one.
        var free = Array.FindAll(plan.Shores, shore => !IsAnythingNear(new(shore.X, 0, shore.Z), Spread));
        // If something lies at every shore, any of them will do, so that a due parcel still comes.
        var (x, z) = match.Random.Pick(free.Length > 0 ? free : plan.Shores);
        Add(new(x, 0, z), match.Rules.Parcel);
    }

    private static FieldMsgPackGen.ItemUpdateNotice Notice(ItemUpdateType type, params ReadOnlySpan<GroundItem> items)
    {
        var notice = FieldMsgPackGen.ItemUpdateNotice.Get();
        notice.update_type = type;
        foreach (var item in items) notice.ground_item_list.Add(item);
        return notice;
    }
}
