using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Draws the frame: every enabled camera in its order. Without a window all happens but the drawing itself.</summary>
internal static partial class Drawing
{
    public static List<Renderer> Renderers { get; private set; } = [];
    public static List<CanvasDrawing> Canvases { get; private set; } = [];

    private static Queue<Material> fresh = [];
    private static readonly ConcurrentQueue<EngineObject> abandoned = [];
    private static readonly List<Camera> cameras = [];
    private static readonly DrawList list = new();
    [SurvivesReset] private static CameraRenderer? renderer;
    [SurvivesReset] private static RenderTexture? target;

    /// <summary>Frames go on but are not drawn, for example while the window is minimised.</summary>
    public static bool IsPaused { get; set; }

    /// <summary>The texture of all cameras without a target. The window shows a copy of it.</summary>
    public static RenderTexture Target
    {
        get
        {
            target ??= new RenderTexture(Screen.Width, Screen.Height, samples: 4) { Name = "screen" };
            if (target.Width != Screen.Width || target.Height != Screen.Height) target.Resize(Screen.Width, Screen.Height);
            return target;
        }
    }

    public static void Open(GL gl)
    {
        Gpu.Open(gl);
        FrameValues.Open();
        renderer = new CameraRenderer();
        DeviceInfo.GraphicsDevice = gl.GetStringS(StringName.Renderer);
    }

    public static void Close()
    {
        if (!Gpu.IsOpen) return;
        (renderer, target) = (null, null);
        GpuTexture.Reset();
        Gpu.Close();
    }

    /// <summary>Queues a new material, so that its shader is compiled before something uses it.</summary>
    public static void Announce(Material material)
    {
        if (Gpu.IsOpen) fresh.Enqueue(material);
    }

    /// <summary>
    /// Called by finalizers: nobody refers to the asset any more, but it was never destroyed. The graphics card's share
    /// of it is freed with the next frame.
    /// </summary>
    public static void Abandon(EngineObject asset)
    {
        if (Gpu.IsOpen && !asset.Gone) abandoned.Enqueue(asset);
    }

    public static void Frame()
    {
        while (abandoned.TryDequeue(out var asset)) EngineObject.DestroyNow(asset);
        if (IsPaused) return;
        // One shader per frame: its first use takes longer than a frame.
        while (renderer is not null && !Scenes.AreChanging && fresh.TryPeek(out var material) && (material == null || !renderer.WarmUp(material, Target)))
            fresh.Dequeue();
        // Before anything is drawn with them: a software driver can't change a texture while it draws with it.
        if (renderer is not null) GpuTexture.IdOf(GlyphAtlas.Texture);
        // Hooks may switch cameras on and off.
        cameras.Clear();
        cameras.AddRange(Camera.All);
        if (renderer is not null && Canvases.Exists(static canvas => canvas.Overlay)
            && !cameras.Exists(static camera => camera is { Running: true, Target: null, ClearMode: ClearMode.Sky or ClearMode.Color }))
            CameraRenderer.Clear(Target);
        foreach (var camera in cameras)
        {
            if (!camera.Running) continue;
            Camera.Current = camera;
            try
            {
                list.Fill(camera);
                renderer?.Draw(camera, list, camera.Target ?? Target);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, camera);
            }
        }
        Camera.Current = null;
        list.Clear();
        renderer?.DrawOverlays(Canvases, Target);
    }
}
