namespace Quoll;

/// <summary>
/// Renderers and canvases that move to the effected layer while they lie below an effect blocker. Nothing is listed before
/// there is such a layer.
/// </summary>
public sealed class UIRendererList
{
    /// <summary>With holes, which are used again.</summary>
    private readonly List<Component> renderers = new();

    public int count => renderers.count;

    /// <summary>Null when there is no such entry.</summary>
    public Component Get(int index) => (uint)index < (uint)renderers.count ? renderers.datas[index] : null;

    /// <summary>Number of entries; duplicates are skipped.</summary>
    public int Add(Component renderer)
    {
        if (!UISystemManager.isEffectedLayerEnabled || renderer == null || !IsKnownKind(renderer)) return 0;
        int hole = -1;
        for (int i = renderers.count - 1; i >= 0; i--)
        {
            if (ReferenceEquals(renderers.datas[i], renderer)) return 0;
            if (renderers.datas[i] == null) hole = i;
        }
        UISystemManager.instance.SetEffectedLayer(renderer.Owner, SortingOrder(renderer));
        if (hole >= 0) renderers.datas[hole] = renderer;
        else renderers.Add(renderer);
        return 1;
    }

    /// <summary>All renderers from an object down.</summary>
    public int Add(SceneObject root, bool includeInactive = true) =>
        UISystemManager.isEffectedLayerEnabled ? ForAll(root, includeInactive, Add) : 0;

    public int Remove(Component renderer)
    {
        int index = renderers.IndexOf(renderer);
        if (index < 0 || renderer == null) return 0;
        renderer.Owner.Layer = UIUtility.uiLayer;
        renderers.datas[index] = null;
        return 1;
    }

    public int Remove(SceneObject root, bool includeInactive = true) =>
        UISystemManager.isEffectedLayerEnabled ? ForAll(root, includeInactive, Remove) : 0;

    /// <summary>Puts every entry on the layer where it belongs now.</summary>
    public void UpdateRenderers()
    {
        if (!UISystemManager.isEffectedLayerEnabled) return;
        Cleanup();
        for (int i = renderers.count - 1; i >= 0; i--)
            UISystemManager.instance.SetEffectedLayer(renderers.datas[i].Owner, SortingOrder(renderers.datas[i]));
    }

    /// <summary>Removes destroyed renderers.</summary>
    public void Cleanup()
    {
        for (int i = renderers.count - 1; i >= 0; i--)
            if (renderers.datas[i] == null) renderers.RemoveAt(i);
    }

    private static int ForAll(SceneObject root, bool includeInactive, Func<Component, int> action)
    {
        if (root == null) return 0;
        var found = Temporary.rendererList;
        root.GetAllInChildren(found, includeInactive);
        int done = 0;
        foreach (var renderer in found) done += action(renderer);
        found.Clear();
        return done;
    }

    private static bool IsKnownKind(Component component) => component is Canvas or Renderer;

    private static int SortingOrder(Component component) => component is Canvas canvas ? canvas.SortingOrder : ((Renderer)component).SortingOrder;
}
