namespace Engine;

/// <summary>
/// A rectangle of the UI. Its anchors are fractions of the parent's rectangle, its pivot a fraction of its own; it is
/// as large as the distance of its anchors plus <see cref="SizeDelta"/>. All values are always current. Adding a UI
/// component to an object gives it this transform in place of a plain one.
/// </summary>
public sealed partial class UITransform : Transform
{
    [Saved] private Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    [Saved] private Vector2 anchoredPosition, sizeDelta = new(100);

    private Rect rect;
    private bool isRectKnown;

    public UITransform() => LocalStale = true;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>How much larger the rectangle is than the distance of its anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>Position of the pivot relative to the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value) return;
            anchoredPosition = value;
            LocalStale = true;
            MarkStale();
        }
    }

    /// <summary>The same with the local z.</summary>
    public Vector3 AnchoredPosition3D
    {
        get => new(anchoredPosition, LocalPosition.Z);
        set
        {
            LocalPosition = LocalPosition with { Z = value.Z };
            AnchoredPosition = new Vector2(value.X, value.Y);
        }
    }

    /// <summary>Distance of the lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>Distance of the upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    /// <summary>The rectangle in local space, with the pivot at the origin.</summary>
    public Rect Rect
    {
        get
        {
            if (!isRectKnown) (rect, isRectKnown) = (ComputeRect(), true);
            return rect;
        }
    }

    /// <summary>Width of the rectangle. Setting it keeps the anchors.</summary>
    public float Width
    {
        get => Rect.Width;
        set => SizeDelta = sizeDelta with { X = value - ParentRect.Width * (anchorMax.X - anchorMin.X) };
    }

    /// <summary>Height of the rectangle. Setting it keeps the anchors.</summary>
    public float Height
    {
        get => Rect.Height;
        set => SizeDelta = sizeDelta with { Y = value - ParentRect.Height * (anchorMax.Y - anchorMin.Y) };
    }

    public Vector2 Size
    {
        get => Rect.Size;
        set => SizeDelta = value - ParentRect.Size * (anchorMax - anchorMin);
    }

    /// <summary>Lets the rectangle follow all sides of its parent's, at the given distances inside them.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        SizeDelta = new Vector2(-left - right, -bottom - top);
        AnchoredPosition = new Vector2(left, bottom) + sizeDelta * pivot;
    }

    /// <summary>Lower left, upper left, upper right and lower right corner in the world.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var r = Rect;
        var matrix = LocalToWorld;
        corners[0] = Vector3.Transform(new Vector3(r.XMin, r.YMin, 0), matrix);
        corners[1] = Vector3.Transform(new Vector3(r.XMin, r.YMax, 0), matrix);
        corners[2] = Vector3.Transform(new Vector3(r.XMax, r.YMax, 0), matrix);
        corners[3] = Vector3.Transform(new Vector3(r.XMax, r.YMin, 0), matrix);
    }

    /// <summary>
    /// A point of the screen on the plane of this rectangle, as the camera sees it; without a camera world units are
    /// pixels, as on an overlay. False when the point is not on the plane.
    /// </summary>
    public bool ScreenToLocal(Vector2 screenPoint, Camera? camera, out Vector2 localPoint)
    {
        localPoint = default;
        var ray = camera == null
            ? new Ray(new Vector3(screenPoint, -1e4f), Vector3.UnitZ)
            : camera.ScreenToRay(screenPoint);
        var normal = Forward;
        float slope = Vector3.Dot(ray.Direction, normal);
        if (MathF.Abs(slope) < 1e-6f) return false;
        float distance = Vector3.Dot(Position - ray.Origin, normal) / slope;
        if (distance < 0 && camera is { Orthographic: false }) return false;
        var local = ToLocal(ray.At(distance));
        localPoint = new Vector2(local.X, local.Y);
        return true;
    }

    public bool ContainsScreenPoint(Vector2 screenPoint, Camera? camera) =>
        ScreenToLocal(screenPoint, camera, out var local) && Rect.Contains(local);

    /// <summary>This rectangle in the local space of another transform, upright there.</summary>
    public Rect RectIn(Transform space) => Bounds2D(Rect, LocalToWorld * space.WorldToLocal);

    internal static Rect Bounds2D(Rect rect, in Matrix4x4 matrix)
    {
        var center = Vector2.Transform(rect.Center, matrix);
        var half = rect.Size / 2;
        var extent = new Vector2(
            MathF.Abs(matrix.M11) * half.X + MathF.Abs(matrix.M21) * half.Y,
            MathF.Abs(matrix.M12) * half.X + MathF.Abs(matrix.M22) * half.Y);
        return new Rect(center - extent, extent * 2);
    }

    protected override void ResolveLocal()
    {
        LocalStale = false;
        var place = AnchorPoint + anchoredPosition;
        SetResolvedPosition(new Vector3(place, LocalPosition.Z));
    }

    protected override void OnLocalPositionSet()
    {
        LocalStale = false;
        var place = LocalPosition;
        anchoredPosition = new Vector2(place.X, place.Y) - AnchorPoint;
    }

    protected internal override void OnParentRectChanged()
    {
        LocalStale = true;
        MarkStale();
        UpdateRect();
    }

    protected override void OnBeforeParentChange() => UIComponent.Tell(Owner, below: true, static component => component.OnParentChanging());

    protected override void OnOrderChanged() => Canvas.TreeChanged(this);

    private Rect ParentRect => Parent is UITransform parent ? parent.Rect : default;

    private Vector2 AnchorPoint
    {
        get
        {
            var parent = ParentRect;
            return parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        }
    }

    private Rect ComputeRect()
    {
        var size = sizeDelta;
        if (anchorMin != anchorMax) size += (anchorMax - anchorMin) * ParentRect.Size;
        return new Rect(-pivot * size, size);
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        LocalStale = true;
        MarkStale();
        UpdateRect();
    }

    private void UpdateRect()
    {
        var now = ComputeRect();
        if (isRectKnown && now == rect) return;
        (rect, isRectKnown) = (now, true);
        for (int i = 0; i < ChildCount; i++) Child(i).OnParentRectChanged();
        if (Owner is { Active: true }) UIComponent.Tell(Owner, below: false, static component => component.OnRectChanged());
    }
}
