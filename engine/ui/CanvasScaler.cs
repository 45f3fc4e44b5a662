namespace Engine;

public enum ScaleMode { ConstantPixelSize, ScaleWithScreenSize }

/// <summary>How the canvas adapts to a screen of another shape than the reference: by a mix of both ratios, the smaller or the larger one.</summary>
public enum ScreenMatchMode { MatchWidthOrHeight, Expand, Shrink }

/// <summary>Keeps the scale of its canvas in step with the screen.</summary>
public partial class CanvasScaler : UIComponent
{
    private static List<CanvasScaler> all = [];

    private Canvas? canvas;

    [Saved] public ScaleMode Mode { get; set; } = ScaleMode.ScaleWithScreenSize;
    [Saved] public ScreenMatchMode MatchMode { get; set; }

    /// <summary>The size of screen on which one unit is one pixel.</summary>
    [Saved] public Vector2 ReferenceResolution { get; set; } = new(1334, 750);

    /// <summary>Weight of the two ratios in <see cref="ScreenMatchMode.MatchWidthOrHeight"/>: 0 the widths', 1 the heights'.</summary>
    [Saved] public float Match { get; set; }

    /// <summary>Pixels for each unit in the mode of constant size.</summary>
    [Saved] public float ScaleFactor { get; set; } = 1;
    [Saved] public float ReferencePixelsPerUnit { get; set; } = 100;

    protected internal override void OnEnabled()
    {
        canvas = Get<Canvas>();
        all.Add(this);
        Handle();
    }

    protected internal override void OnDisabled() => all.Remove(this);

    /// <summary>Recomputes the scale. Runs when enabled and with every update of the canvases.</summary>
    public virtual void Handle()
    {
        if (canvas == null) canvas = Get<Canvas>();
        if (canvas is not { IsRoot: true }) return;
        if (Mode == ScaleMode.ScaleWithScreenSize) HandleScaleWithScreenSize();
        else Apply(ScaleFactor);
    }

    protected virtual void HandleScaleWithScreenSize() => Apply(ScaleFor(Screen.Size));

    /// <summary>The factor at which the reference resolution meets a size by the match mode.</summary>
    protected float ScaleFor(Vector2 size)
    {
        var ratio = size / ReferenceResolution;
        return MatchMode switch
        {
            ScreenMatchMode.Expand => Math.Min(ratio.X, ratio.Y),
            ScreenMatchMode.Shrink => Math.Max(ratio.X, ratio.Y),
            _ => MathF.Pow(2, float.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), Match)),
        };
    }

    /// <summary>Hands the scale to the canvas.</summary>
    protected void Apply(float factor)
    {
        if (canvas == null) return;
        if (canvas.ScaleFactor != factor) canvas.ScaleFactor = factor;
        canvas.ReferencePixelsPerUnit = ReferencePixelsPerUnit;
    }

    internal static void HandleAll()
    {
        for (int i = 0; i < all.Count; i++) LifeCycle.Guard(all[i], static scaler => ((CanvasScaler)scaler).Handle());
    }
}
