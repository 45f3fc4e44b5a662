namespace Engine;

/// <summary>
/// Brings the textures and meshes of loaded assets to the graphics card, some in each frame: all at once, when they are first
/// drawn, would hold up that frame.
/// </summary>
internal static partial class GpuUploads
{
    private const int BytesPerFrame = 8 << 20;

    // A load ends after its assets.
    private static Queue<(EngineObject? Asset, AsyncOperation? Load)> waiting = [];

    public static void Add(List<EngineObject> assets, AsyncOperation load)
    {
        if (Gpu.IsOpen)
            foreach (var asset in assets)
                if (asset is Texture2D or Mesh) waiting.Enqueue((asset, null));
        waiting.Enqueue((null, load));
    }

    /// <summary>The meshes of a scene, which is there already. Its textures are decoded when it shows them.</summary>
    public static void AddScene(List<EngineObject> assets)
    {
        if (!Gpu.IsOpen) return;
        foreach (var asset in assets)
            if (asset is Mesh) waiting.Enqueue((asset, null));
    }

    public static void Frame()
    {
        int left = Scenes.AreChanging ? 0 : BytesPerFrame;
        while (waiting.TryPeek(out var next))
        {
            if (next.Asset is { } asset && asset != null)
            {
                if (left <= 0) return;
                if (asset is Texture2D texture && !GpuTexture.UploadPart(texture, ref left)) return;
                if (asset is Mesh mesh) left -= GpuTexture.CostOfMemory * GpuMesh.Upload(mesh);
            }
            next.Load?.Finish();
            waiting.Dequeue();
        }
    }
}
