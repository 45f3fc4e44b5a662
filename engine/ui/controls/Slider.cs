/*
 * Keeps a value from 0 to 1 that follows the pointer along x, and holds the direction helpers and
 * the anchor setter that the scrollbar shares. Presses beside the handle and all drags go through
 * Follow, which turns the pointer's place on the parent of the handle, or else of the fill, into a
 * value. Set then clamps it, redraws and raises the event.
 */
namespace Engine;

/// <summary>Which way a value grows.</summary>
public enum Direction { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

/// <summary>The axis and the sign of a direction.</summary>
internal static class Directions
{
    /// <summary>0 for x, 1 for y.</summary>
    public static int Axis(this Direction direction) => direction >= Direction.BottomToTop ? 1 : 0;

    /// <summary>
    /// These grow toward the lower coordinate, so a place along the axis is 1 minus the value.
    /// </summary>
    public static bool IsReversed(this Direction direction) => direction is Direction.RightToLeft or Direction.TopToBottom;
}

/// <summary>A value from 0 at the left to 1 at the right, set by dragging. A press beside the handle brings it there.</summary>
public partial class Slider : Selectable, IPotentialDrag, IDrag, IMove
{
    [Saved] private UITransform? fill, handle;
    [Saved] private float value;
    [Saved] private UIEvent<float> valueChanged = new();

    private Vector2 grip;

    public UIEvent<float> ValueChanged => valueChanged;

    /// <summary>Its anchors follow the value. For an image of type Filled the fill amount does.</summary>
    public UITransform? Fill { get => fill; set { fill = value; Show(); } }

    /// <summary>Its anchors stand at the value.</summary>
    public UITransform? Handle { get => handle; set { handle = value; Show(); } }

    public virtual float Value { get => value; set => Set(value, tell: true); }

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
        // Only the horizontal part counts; a way of 1 changes the value by 0.05.
        if (Running && IsInteractable()) Value += way.X / 20;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        // Brings a stored value into range without the event. Set returns early when nothing
        // changes, so Show has to follow.
        Set(value, tell: false);
        Show();
    }

    private void Follow(PointerData data)
    {
        var bed = (handle != null ? handle : fill)?.Transform.Parent as UITransform;
        if (bed == null || !bed.ScreenToLocal(data.Position, data.PressCamera, out var point)) return;
        // With a bed from -100 to 100 and no grip, a pointer at 50 gives 150 / 200 = 0.75. Beyond
        // the ends Set clamps; a bed without width leaves the value alone.
        if (bed.Rect.Size.X > 0) Value = (point.X - grip.X - bed.Rect.Min.X) / bed.Rect.Size.X;
    }

    private void Set(float newValue, bool tell)
    {
        newValue = Math.Clamp(newValue, 0, 1);
        // A drag past an end clamps to the present value and stops here, so listeners hear
        // nothing. NaN survives Clamp and is dropped too.
        if (newValue == value || float.IsNaN(newValue)) return;
        value = newValue;
        Show();
        if (tell) valueChanged.Invoke(value);
    }

    private void Show()
    {
        if (fill != null)
        {
            if (fill.Owner.Get<Image>() is { Type: ImageType.Filled } image) image.FillAmount = value;
            else SetAnchors(fill, 0, 0, value);
        }
        // Both anchors share one point, so the value moves the handle without stretching it.
        if (handle != null) SetAnchors(handle, 0, value, value);
    }

    /// <summary>
    /// Changes one axis and writes the other back as it was. The scrollbar passes two different
    /// ends to span its handle.
    /// </summary>
    internal static void SetAnchors(UITransform target, int axis, float from, float to)
    {
        Vector2 anchorMin = target.AnchorMin, anchorMax = target.AnchorMax;
        (anchorMin[axis], anchorMax[axis]) = (from, to);
        (target.AnchorMin, target.AnchorMax) = (anchorMin, anchorMax);
    }
}
