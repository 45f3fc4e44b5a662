namespace Game;

/// <summary>A bar that shrinks towards one of its ends. In the template it is drawn full.</summary>
public partial class ImageProgress : Component
{
    [Saved] public UITransform image;
    [Saved] public Origin origin;

    private Vector2 deafaultSize;

    public enum Origin { Left, Right, Top, Bottom }

    /// <summary>From 0 to 1.</summary>
    public float progress
    {
        set => image.Size = origin is Origin.Left or Origin.Right ? deafaultSize with { X = deafaultSize.X * value } : deafaultSize with { Y = deafaultSize.Y * value };
    }

    /// <summary>Remembers the bar's present size as that of a full one, and the place of its end.</summary>
    public void InitDefaultSize()
    {
        deafaultSize = image.Size;
        var pivot = origin is Origin.Left or Origin.Bottom ? Vector2.Zero : Vector2.One;
        // Where its parent holds it by the edges, the bar moves along with its pivot.
        var end = image.LocalPosition + new Vector3((pivot - image.Pivot) * deafaultSize, 0);
        image.Pivot = pivot;
        image.LocalPosition = end;
    }

    protected override void OnCreate() => InitDefaultSize();
}
