namespace Engine;

/// <summary>Draws the frame: every enabled camera in its order. Without a window all but the drawing itself happens.</summary>
internal static class Drawing
{
    public static readonly List<Renderer> Renderers = [];
    public static readonly List<CanvasDrawing> Canvases = [];

    public static void Frame()
    {
        for (int i = 0; i < Camera.All.Count; i++)
        {
            var camera = Camera.All[i];
            Camera.Current = camera;
            foreach (var component in camera.Owner.Components)
                if (component.Hooks.CameraPreRender && component.Running) LifeCycle.Guard(component, static c => c.OnCameraPreRender());
            for (int j = 0; j < Renderers.Count; j++)
            {
                var renderer = Renderers[j];
                if ((camera.CullingMask & 1 << renderer.Owner.Layer) == 0) continue;
                renderer.Prepare(camera);
                foreach (var component in renderer.Owner.Components)
                    if (component.Hooks.BeforeRender && component.Running) LifeCycle.Guard(component, static c => c.OnBeforeRender(Camera.Current!));
            }
        }
        Camera.Current = null;
    }

    public static void Reset()
    {
        Renderers.Clear();
        Canvases.Clear();
        Camera.Reset();
        RenderSettings.Reset();
        Shader.Reset();
        Screen.Reset();
    }
}
