/*
 * Takes the items that ItemManager lists as removed and sends one icon for each from its slot to
 * the gauge. StartDirection creates the flights and empties that list; OnFrame moves them and
 * returns the icons that have arrived to a pool, from which GetIcon serves the next delivery.
 * Initialize has to come first, since new icons are copied from its prefab and get its loader.
 */
namespace Game;

/// <summary>Lets icons of delivered materials fly from their slots to the raft's gauge.</summary>
public partial class RepairDirection : Component
{
    private readonly List<DirectionIcon> directionIcons = new();
    private readonly List<ItemSlotItem> itemIconPool = new();
    private AssetLoader loader;
    private ItemSlotItem itemIconPrefab;

    public void Initialize(AssetLoader loader, ItemSlotItem itemIconPrefab) => (this.loader, this.itemIconPrefab) = (loader, itemIconPrefab);

    public void StartDirection(ItemSlotUI slots, RepairGauge gauge)
    {
        var items = ItemManager.instance.removeItems;
        var end = CalcAnchoredPos(gauge.Transform.Position);
        foreach (var item in items)
        {
            var icon = GetIcon();
            icon.UpdateItem(item.id);
            var start = CalcAnchoredPos(slots.GetSlotTransform(item.slot).Position);
            icon.rectTrans.AnchoredPosition = start;
            directionIcons.Add(new DirectionIcon(icon, start, end));
        }
        // The list belongs to ItemManager; without this the next call would let the same items fly
        // again.
        items.Clear();
    }

    protected override void OnFrame()
    {
        // Runs backwards, so that removing an entry doesn't shift one that is still to be visited.
        for (int i = directionIcons.count - 1; i >= 0; i--)
        {
            // Called on the stored element rather than a local copy, because Update adds to the
            // struct's own elapsed time.
            if (directionIcons.datas[i].Update(Time.Delta)) continue;
            var icon = directionIcons.datas[i].target;
            icon.Owner.ActiveSelf = false;
            itemIconPool.Add(icon);
            directionIcons.RemoveAt(i);
        }
    }

    private ItemSlotItem GetIcon()
    {
        if (itemIconPool.count > 0)
        {
            var used = itemIconPool.PopBack();
            used.Owner.ActiveSelf = true;
            return used;
        }
        var icon = Copy(itemIconPrefab, Transform);
        icon.Initialize(loader, 0);
        return icon;
    }

    /// <summary>Where a point of the HUD lies on the canvas of the flying icons.</summary>
    private Vector2 CalcAnchoredPos(Vector3 worldPosition)
    {
        var local = Transform.ToLocal(worldPosition);
        return new Vector2(local.X, local.Y);
    }

    /// <summary>An icon on its way. It flies in a curve to one side or the other.</summary>
    public struct DirectionIcon
    {
        private const float DirectionTime = 0.5f;

        public readonly ItemSlotItem target;
        private readonly Vector2 startPos, p1, endPos;
        private float elapsedTime;

        public DirectionIcon(ItemSlotItem target, Vector2 start, Vector2 end)
        {
            this.target = target;
            startPos = start;
            endPos = end;
            var way = end - start;
            float side = RandomNumbers.Range(0, 2) == 0 ? 1 : -1;
            // The middle of the way, moved sideways by a third of its length. From (0, 0) to (300,
            // 0) it is (150, 100) or (150, -100), and the curve bulges by half of that, 50.
            p1 = start + way / 2 + new Vector2(-way.Y, way.X) * side / 3;
        }

        /// <summary>False when it has arrived.</summary>
        public bool Update(float dt)
        {
            elapsedTime += dt;
            float t = float.Min(elapsedTime / DirectionTime, 1);
            // Three blends make a quadratic Bézier curve: it starts and ends exactly at the two
            // places and is only drawn towards p1.
            target.rectTrans.AnchoredPosition = Vector2.Lerp(Vector2.Lerp(startPos, p1, t), Vector2.Lerp(p1, endPos, t), t);
            // Fades from 0.9 to nothing at nine tenths of the time, after 0.45 seconds, so the
            // icon is gone just before it arrives.
            target.canvasGroup.Alpha = float.Max(0.9f - t, 0);
            return elapsedTime < DirectionTime;
        }
    }
}
