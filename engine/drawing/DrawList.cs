namespace Engine;

/// <summary>A piece to draw: a renderer's mesh with one of its materials, a batch of a canvas, or with neither the sky.</summary>
internal struct DrawItem
{
    public Renderer? Renderer;
    public CanvasDrawing? Canvas;
    public Mesh? Mesh;
    public Material Material;
    public int Batch;
}

/// <summary>
/// The draw list of one camera, sorted by sorting layer, sorting order and render queue; then
/// opaque items by material, transparent ones back to front; then in the order of arrival.
/// </summary>
internal sealed class DrawList
{
    private readonly record struct Place(ulong Key, int Index) : IComparable<Place>
    {
        public int CompareTo(Place other) => Key != other.Key ? Key.CompareTo(other.Key) : Index - other.Index;
    }

    private readonly List<Renderer> seen = [];

    // Enough for a wide view: growing during play would leave garbage.
    private DrawItem[] items = new DrawItem[8192];
    private Place[] places = new Place[8192];

    public int Count { get; private set; }

    /// <summary>Something in the list receives shadows.</summary>
    public bool ReadsShadows { get; private set; }

    /// <summary>What the camera sees.</summary>
    public Frustum View { get; private set; }

    /// <summary>The height of the lowest thing in the list.</summary>
    public float Lowest { get; private set; }

    public ref readonly DrawItem this[int index] => ref items[places[index].Index];

    public void Fill(Camera camera)
    {
        Clear();
        View = new Frustum(camera.WorldToCamera * camera.Projection);
        int mask = camera.CullingMask;
        var renderers = Drawing.Renderers;
        for (int i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if ((mask & 1 << renderer.Owner.Layer) != 0 && View.Sees(renderer.Bounds)) seen.Add(renderer);
        }

        // Hooks may move or remove objects that are about to be drawn.
        foreach (var renderer in seen)
        {
            renderer.Prepare(camera);
            if (renderer.Owner.HasRenderHooks) CallHooks(renderer.Owner);
        }
        CallCameraHooks(camera.Owner);

        Vector3 eye = camera.Transform.Position, forward = camera.Transform.Forward;
        foreach (var renderer in seen)
            if (renderer.Running) Add(renderer, eye, forward);
        if (camera.ClearMode == ClearMode.Sky && RenderSettings.Current.Sky is { } sky && sky != null)
            Add(new DrawItem { Material = sky }, 0, 0, sky.RenderQueue, 0);
        foreach (var canvas in Drawing.Canvases)
            if (!canvas.Overlay && (canvas.Camera ?? camera) == camera && (mask & 1 << canvas.Owner.Layer) != 0) Add(canvas, eye, forward);

        Array.Sort(places, 0, Count);
    }

    public void Clear()
    {
        Array.Clear(items, 0, Count);
        Count = 0;
        ReadsShadows = false;
        Lowest = float.MaxValue;
        seen.Clear();
    }

    private static void CallHooks(SceneObject owner)
    {
        for (int i = 0; i < owner.Components.Count; i++)
        {
            var component = owner.Components[i];
            if (component.Hooks.BeforeRender && component.Running) LifeCycle.Guard(component, static c => c.OnBeforeRender(Camera.Current!));
        }
    }

    private static void CallCameraHooks(SceneObject owner)
    {
        for (int i = 0; i < owner.Components.Count; i++)
        {
            var component = owner.Components[i];
            if (component.Hooks.CameraPreRender && component.Running) LifeCycle.Guard(component, static c => c.OnCameraPreRender());
        }
    }

    private void Add(Renderer renderer, Vector3 eye, Vector3 forward)
    {
        if (renderer.Shape is not { Indices.Length: > 0 } mesh) return;
        var bounds = renderer.Bounds;
        Lowest = Math.Min(Lowest, bounds.Min.Y);
        float distance = Vector3.Dot(bounds.Center - eye, forward);
        foreach (var material in renderer.DrawnMaterials)
        {
            if (material == null) continue;
            Add(new DrawItem { Renderer = renderer, Mesh = mesh, Material = material },
                renderer.SortingLayer, renderer.SortingOrder, material.RenderQueue, distance);
        }
    }

    private void Add(CanvasDrawing canvas, Vector3 eye, Vector3 forward)
    {
        // In the world a canvas is sorted by distance too; on the screen only by the order of its batches.
        bool inWorld = canvas.Camera is null;
        float distance = inWorld ? Vector3.Dot(canvas.Placement.Translation - eye, forward) : 0;
        for (int i = 0; i < canvas.Batches.Count; i++)
        {
            var material = canvas.Batches[i].Material;
            if (material == null || canvas.Batches[i].Count == 0) continue;
            Add(new DrawItem { Canvas = canvas, Material = material, Batch = i },
                canvas.SortingLayer, canvas.SortingOrder, inWorld ? material.RenderQueue : RenderQueue.Transparent, distance);
        }
    }

    private void Add(in DrawItem item, int layer, int order, int queue, float distance)
    {
        if (Count == items.Length)
        {
            Array.Resize(ref items, Count * 2);
            Array.Resize(ref places, Count * 2);
        }
        ReadsShadows |= item.Material.Shader is { ReadsShadows: true };
        uint low = queue <= RenderQueue.LastOpaque
            ? (uint)(item.Material.Id & 0x1fff) << 13 | (uint)((item.Mesh?.Id ?? 0) & 0x1fff)
            : 0x3ffffff - (BitConverter.SingleToUInt32Bits(Math.Max(distance, 0)) >> 6);
        ulong key = (ulong)(Math.Clamp(layer, -128, 127) + 128) << 56
            | (ulong)(Math.Clamp(order, -65536, 65535) + 65536) << 39
            | (ulong)Math.Clamp(queue, 0, 0x1fff) << 26 | low;
        places[Count] = new Place(key, Count);
        items[Count++] = item;
    }
}
