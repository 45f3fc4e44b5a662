namespace Game;

/// <summary>A bar that shrinks towards one of its ends. In the template it is drawn full. It follows the size of its parent.</summary>
public partial class ImageProgress : UIComponent
{
    [Saved] public UITransform image;
    [Saved] public Origin origin;

    /// <summary>How much smaller than its parent a full bar is.</summary>
    private Vector2 margins;

    private bool isMeasured;
    private float shown = 1;

    public enum Origin { Left, Right, Top, Bottom }

    /// <summary>From 0 to 1.</summary>
    public float progress
    {
        set
        {
            shown = value;
            // The first value may come while the object is still off, which is before it is created.
            if (!isMeasured) InitDefaultSize();
            Apply();
        }
    }

    private Vector2 ParentSize => ((UITransform)image.Parent).Rect.Size;

    /// <summary>Remembers the bar's present size as that of a full one, and the place of its end.</summary>
    public void InitDefaultSize()
    {
        var size = image.Size;
        margins = ParentSize - size;
        var pivot = origin is Origin.Left or Origin.Bottom ? Vector2.Zero : Vector2.One;
        // Where its parent holds it by the edges, the bar moves along with its pivot.
        var end = image.LocalPosition + new Vector3((pivot - image.Pivot) * size, 0);
        image.Pivot = pivot;
        image.LocalPosition = end;
        isMeasured = true;
    }

    protected override void OnCreate()
    {
        if (!isMeasured) InitDefaultSize();
    }

    protected override void OnRectChanged() => Apply();

    private void Apply()
    {
        var full = ParentSize - margins;
        image.Size = origin is Origin.Left or Origin.Right ? full with { X = full.X * shown } : full with { Y = full.Y * shown };
    }
}
