namespace Game.Content;

/// <summary>
/// The edges of its parent to which an area keeps its distance when the parent is larger than it was drawn. Two opposite
/// ones let it grow along; without any in a direction it stays in the middle. With <see cref="Share"/> it keeps its part of
/// the width, so that things side by side grow and shrink together.
/// </summary>
[Flags]
public enum Pin
{
    Middle = 0, Left = 1, Right = 2, Top = 4, Bottom = 8,
    TopLeft = Top | Left, TopRight = Top | Right, BottomLeft = Bottom | Left, BottomRight = Bottom | Right,
    Across = Left | Right, Down = Top | Bottom, Fill = Across | Down,
    Share = 16,
}

/// <summary>
/// A rectangle of the UI that is being built. Whatever is put into it has its place from the upper left corner, y counted
/// downwards, in units of the 1334 × 750 screen. What can be put there is in the other files of this folder.
/// </summary>
public sealed class Area
{
    public static readonly Vector2 ScreenSize = new(1334, 750);

    private readonly Vector2 size;

    private Area(string name, Vector2 size)
    {
        this.size = size;
        Object = new SceneObject(name, new UITransform()) { Layer = UIUtility.uiLayer };
    }

    private Area(SceneObject built)
    {
        Object = built;
        size = Transform.Rect.Size;
    }

    public SceneObject Object { get; }
    public UITransform Transform => (UITransform)Object.Transform;

    /// <summary>As drawn: on another screen it may be larger.</summary>
    public float Width => size.X;
    public float Height => size.Y;

    /// <summary>The root of a page: fills the screen.</summary>
    public static Area Screen(string name)
    {
        var screen = new Area(name, ScreenSize);
        screen.Transform.Fill();
        return screen;
    }

    /// <summary>An area without a parent, such as a template for the rows of a list.</summary>
    public static Area Piece(string name, float width, float height)
    {
        var piece = new Area(name, new Vector2(width, height));
        piece.Transform.SizeDelta = piece.size;
        return piece;
    }

    /// <summary>Wraps an existing area, to add more to it.</summary>
    public static Area Of(SceneObject built) => new(built);

    public Area Add(string name, float x, float y, float width, float height, Pin pin = Pin.Middle)
    {
        var child = new Area(name, new Vector2(width, height));
        child.Transform.SetParent(Transform, keepWorld: false);
        (child.Transform.AnchorMin, child.Transform.AnchorMax, child.Transform.AnchoredPosition, child.Transform.SizeDelta) =
            Place(size, x, y, width, height, pin, child.Transform.Pivot);
        return child;
    }

    /// <summary>The whole area, or the part inside a margin.</summary>
    public Area Inside(string name, float margin = 0) =>
        Add(name, margin, margin, Width - margin * 2, Height - margin * 2, Pin.Fill);

    public T Add<T>() where T : Component, new() => Object.Add<T>();

    /// <summary>Anchors, position and size delta of a rectangle in a parent of that size.</summary>
    internal static (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Position, Vector2 Size) Place(
        Vector2 parent, float x, float y, float width, float height, Pin pin, Vector2 pivot)
    {
        var (left, right) = pin.HasFlag(Pin.Share) ? (x / parent.X, (x + width) / parent.X) : Anchors(pin, Pin.Left, Pin.Right);
        var (bottom, top) = Anchors(pin, Pin.Bottom, Pin.Top);
        Vector2 min = new(left, bottom), max = new(right, top), own = new(width, height), corner = new(x, parent.Y - y - height);
        return (min, max, corner + own * pivot - parent * Vector2.Lerp(min, max, pivot), own - parent * (max - min));
    }

    private static (float, float) Anchors(Pin pin, Pin low, Pin high) =>
        (pin.HasFlag(low), pin.HasFlag(high)) switch { (true, true) => (0, 1), (true, false) => (0, 0), (false, true) => (1, 1), _ => (0.5f, 0.5f) };
}
