namespace Engine;

/// <summary>
/// Brings the textures of loaded assets to the graphics card before the load ends, some rows in each frame: all at once, when
/// they are first drawn, would hold up that frame.
/// </summary>
internal static class GpuUploads
{
    private const int BytesPerFrame = 8 << 20;

    // A load ends after its textures.
    private static readonly Queue<(Texture2D? Texture, AsyncOperation? Load)> waiting = [];

    public static void Add(List<EngineObject> assets, AsyncOperation load)
    {
        if (Gpu.IsOpen)
            foreach (var asset in assets)
                if (asset is Texture2D texture) waiting.Enqueue((texture, null));
        waiting.Enqueue((null, load));
    }

    public static void Frame()
    {
        int left = BytesPerFrame;
        while (waiting.TryPeek(out var next))
        {
            if (next.Texture is { } texture && texture != null && !GpuTexture.UploadPart(texture, ref left)) return;
            next.Load?.Finish();
            waiting.Dequeue();
        }
    }

    public static void Reset() => waiting.Clear();
}
