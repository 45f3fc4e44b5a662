namespace Engine;

/// <summary>Which way a value grows.</summary>
public enum Direction { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

/// <summary>The axis and the sign of a direction.</summary>
internal static class Directions
{
    /// <summary>0 for x, 1 for y.</summary>
    public static int Axis(this Direction direction) => direction >= Direction.BottomToTop ? 1 : 0;

    public static bool IsReversed(this Direction direction) => direction is Direction.RightToLeft or Direction.TopToBottom;
}

/// <summary>A value between two others, set by dragging. A press beside the handle brings it there.</summary>
public partial class Slider : Selectable, IPotentialDrag, IDrag, IMove
{
    [Saved] private UITransform? fill, handle;
    [Saved] private Direction direction;
    [Saved] private float min, max = 1, value;
    [Saved] private bool wholeNumbers;
    [Saved] private UIEvent<float> valueChanged = new();

    private Vector2 grip;

    public UIEvent<float> ValueChanged => valueChanged;

    /// <summary>Its anchors follow the value. For an image of type Filled the fill amount does.</summary>
    public UITransform? Fill { get => fill; set { fill = value; Show(); } }

    /// <summary>Its anchors stand at the value.</summary>
    public UITransform? Handle { get => handle; set { handle = value; Show(); } }
    public Direction Direction { get => direction; set { direction = value; Show(); } }

    public float Min { get => min; set { min = value; Set(this.value, tell: true); Show(); } }
    public float Max { get => max; set { max = value; Set(this.value, tell: true); Show(); } }
    public bool WholeNumbers { get => wholeNumbers; set { wholeNumbers = value; Set(this.value, tell: true); } }

    public virtual float Value { get => value; set => Set(value, tell: true); }

    /// <summary>The value as a part of the way from the least to the most.</summary>
    public float NormalizedValue
    {
        get => max == min ? 0 : Math.Clamp((value - min) / (max - min), 0, 1);
        set => Value = float.Lerp(min, max, value);
    }

    public override void OnPointerDown(PointerData data)
    {
        base.OnPointerDown(data);
        if (!Running || !IsInteractable()) return;
        grip = default;
        if (handle != null && handle.ContainsScreenPoint(data.PressPosition, data.PressCamera))
        {
            if (handle.ScreenToLocal(data.PressPosition, data.PressCamera, out var point)) grip = point;
        }
        else Follow(data);
    }

    public virtual void OnPotentialDrag(PointerData data) => data.UsesDragThreshold = false;

    public virtual void OnDrag(PointerData data)
    {
        if (Running && IsInteractable()) Follow(data);
    }

    public virtual void OnMove(Vector2 way)
    {
        float step = way[direction.Axis()] * (direction.IsReversed() ? -1 : 1);
        if (Running && IsInteractable()) Value += step * (wholeNumbers ? 1 : (max - min) / 20);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Set(value, tell: false);
        Show();
    }

    private void Follow(PointerData data)
    {
        var bed = (handle != null ? handle : fill)?.Transform.Parent as UITransform;
        if (bed == null || !bed.ScreenToLocal(data.Position, data.PressCamera, out var point)) return;
        int axis = direction.Axis();
        float length = bed.Rect.Size[axis];
        if (length <= 0) return;
        float part = Math.Clamp((point[axis] - grip[axis] - bed.Rect.Min[axis]) / length, 0, 1);
        NormalizedValue = direction.IsReversed() ? 1 - part : part;
    }

    private void Set(float newValue, bool tell)
    {
        newValue = Math.Clamp(newValue, Math.Min(min, max), Math.Max(min, max));
        if (wholeNumbers) newValue = MathF.Round(newValue);
        if (newValue == value || float.IsNaN(newValue)) return;
        value = newValue;
        Show();
        if (tell) valueChanged.Invoke(value);
    }

    private void Show()
    {
        int axis = direction.Axis();
        float part = NormalizedValue, place = direction.IsReversed() ? 1 - part : part;
        if (fill != null)
        {
            if (fill.Owner.Get<Image>() is { Type: ImageType.Filled } image) image.FillAmount = part;
            else SetAnchors(fill, axis, direction.IsReversed() ? place : 0, direction.IsReversed() ? 1 : place);
        }
        if (handle != null) SetAnchors(handle, axis, place, place);
    }

    internal static void SetAnchors(UITransform target, int axis, float from, float to)
    {
        Vector2 anchorMin = target.AnchorMin, anchorMax = target.AnchorMax;
        (anchorMin[axis], anchorMax[axis]) = (from, to);
        (target.AnchorMin, target.AnchorMax) = (anchorMin, anchorMax);
    }
}
