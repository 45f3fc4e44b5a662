namespace Game;

/// <summary>Lets what the player has just handed in fly from its slots to the raft's gauge.</summary>
public partial class RepairDirection : Component
{
    public void Initialize(AssetLoader loader, ItemSlotItem itemIconPrefab) { }
    public void StartDirection(ItemSlotUI slots, RepairGauge gauge) { }
    public static Vector2 CalcAnchoredPos(UITransform rect, Camera uiCamera, Vector3 worldPosition) => default;
    public static Vector2 Bezier(Vector2 p0, Vector2 p1, Vector2 p2, float t) => default;
}
