namespace Quoll;

/// <summary>
/// Hands out the scenes behind monitors, up to 64 at a time. They lie on a grid far below the world. Neighbours have
/// different layers, and those that share one lie further apart than their cameras see.
/// </summary>
public partial class MonitorSceneContainer : QuollClass
{
    public static float rootBaseX, rootBaseY = -50;
    public static float rootStepX = 25, rootStepY = -25;

    /// <summary>The layers, both included, that are given out in turn.</summary>
    public static int assignLayerStart = 6, assignLayerEnd = 7;

    private const int MostItems = 64, InRow = 8;

    private readonly List<MonitorItem> pools = new();
    private ulong usingFlags;

    /// <summary>A scene that is switched off, or an invalid one when all are taken.</summary>
    public MonitorItem Get(Monitor monitor)
    {
        int id = GetID();
        if (id < 0) return default;
        var item = pools.count > 0 ? pools.PopBack() : MakeItem();
        item.rootTransform.LocalPosition = new Vector3(rootBaseX + rootStepX * (id % InRow), rootBaseY + rootStepY * (id / InRow), 0);
        item.monitor = monitor;
        item.rootObject.ActiveSelf = false;
        item.camera.Enabled = false;
        item.id = id;
        item.cameraObject.Layer = GetLayer(id);
        item.camera.CullingMask = 1 << item.cameraObject.Layer;
        item.SetCameraParamsFromMonitor();
        return item;
    }

    /// <summary>Destroys the scene's models and keeps the rest for the next monitor.</summary>
    public void Release(ref MonitorItem item)
    {
        if (item.rootObject == null) return;
        item.rootObject.ActiveSelf = false;
        item.camera.Enabled = false;
        for (int i = item.rootTransform.ChildCount - 1; i >= 0; i--)
        {
            var child = item.rootTransform.Child(i);
            if (child != item.cameraTransform) EngineObject.Destroy(child.Owner);
        }
        item.monitor = null;
        ReleaseID(ref item.id);
        pools.Add(item);
        item = default;
    }

    public void ClearPools()
    {
        for (int i = 0; i < pools.count; i++) EngineObject.Destroy(pools.datas[i].rootObject);
        pools.Clear();
    }

    private static MonitorItem MakeItem()
    {
        MonitorItem item = default;
        item.rootObject = new SceneObject("");
        item.rootTransform = item.rootObject.Transform;
        item.rootTransform.SetParent(UISystemManager.instance.monitorSceneRoot, keepWorld: false);
        item.cameraObject = new SceneObject("Camera");
        item.camera = item.cameraObject.Add<Camera>();
        item.cameraTransform = item.cameraObject.Transform;
        item.cameraTransform.SetParent(item.rootTransform, keepWorld: false);
        return item;
    }

    private int GetID()
    {
        int id = BitOperations.TrailingZeroCount(~usingFlags);
        if (id >= MostItems) return -1;
        usingFlags |= 1UL << id;
        return id;
    }

    private static int GetLayer(int id) => assignLayerStart + id % (assignLayerEnd - assignLayerStart + 1);

    private void ReleaseID(ref int id)
    {
        if (id is < 0 or >= MostItems) return;
        usingFlags &= ~(1UL << id);
        id = -1;
    }
}
