/*
 * Sets the local scale from the ratio of the rectangle's size to the reference size, at start, on
 * changes of the rectangle and on demand.
 */
namespace Quoll;

/// <summary>Scales its object so that content laid out in one size fits into the current size, or covers it.</summary>
public partial class RectScaler : UIComponent
{
    [Saved] public Vector2 referenceSize = new(100);
    [Saved] public Mode scaleMode;

    private Vector2 lastSize;

    public enum Mode { FitIn, FitOut }

    public void UpdateScale() => UpdateScale(force: true);

    protected override void OnStart()
    {
        base.OnStart();
        UpdateScale(force: false);
    }

    protected override void OnRectChanged()
    {
        base.OnRectChanged();
        UpdateScale(force: false);
    }

    private void UpdateScale(bool force)
    {
        var size = UITransform.Rect.Size;
        // Without force, a new reference size or mode has no effect until the rectangle changes.
        if (size.X <= 0 || size.Y <= 0 || !force && (size == lastSize || !Enabled)) return;
        lastSize = size;
        var ratio = size / referenceSize;
        // 200 x 300 against 100 x 100 scales by 2 with FitIn, by 3 with FitOut.
        float scale = scaleMode == Mode.FitIn ? float.Min(ratio.X, ratio.Y) : float.Max(ratio.X, ratio.Y);
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }
}
