namespace Quoll;

/// <summary>The scaler of pooled canvases: those drawn by the effect camera meet its texture instead of the screen.</summary>
public partial class CanvasScalerEx : CanvasScaler
{
    public static int effectCameraInstanceID;
    public static Vector2 effectScreenSize;

    private Canvas canvas;

    public void ForceUpdate() => Handle();

    protected override void OnEnabled()
    {
        canvas = Get<Canvas>();
        base.OnEnabled();
    }

    protected override void HandleScaleWithScreenSize()
    {
        if (canvas != null && canvas.Camera is var camera && camera != null && camera.Id == effectCameraInstanceID) Apply(ScaleFor(effectScreenSize));
        else base.HandleScaleWithScreenSize();
    }
}
