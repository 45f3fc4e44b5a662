/*
 * Turns presses and drags into a value from 0 to 1 and shows it through the handle's anchors. A
 * press on the handle stores a grip for later drags; one beside it starts paging, which OnFrame
 * repeats while the pointer is down. Both ways end in Set, which clamps, moves the handle and only
 * then raises the event. The scroll view's layout writes size and place back without that event.
 */
namespace Engine;

/// <summary>Shows which part of something is in view, and moves it. A press beside the handle brings it there in steps.</summary>
public partial class Scrollbar : Selectable, IPotentialDrag, IDrag
{
    [Saved] private UITransform? handle;
    [Saved] private Direction direction;
    [Saved] private float value, size = 0.2f;
    [Saved] private UIEvent<float> valueChanged = new();

    /// <summary>
    /// From the handle's centre to the press, so that a drag does not make the handle jump. Zero
    /// after a press beside it.
    /// </summary>
    private Vector2 grip;
    private PointerData? paging;

    public Scrollbar() => Cursor = MouseCursor.Arrow;

    public UIEvent<float> ValueChanged => valueChanged;
    public UITransform? Handle { get => handle; set { handle = value; Show(); } }
    public Direction Direction { get => direction; set { direction = value; Show(); } }

    /// <summary>Place of the handle on its way, from 0 to 1.</summary>
    public float Value { get => value; set => Set(value, tell: true); }

    /// <summary>The handle's share of the bar, from 0 to 1.</summary>
    public float Size
    {
        get => size;
        set
        {
            // Clamp lets NaN through, so it is caught first and counts as a full bar.
            value = float.IsNaN(value) ? 1 : Math.Clamp(value, 0, 1);
            if (size == value) return;
            size = value;
            Show();
        }
    }

    /// <summary>
    /// For places that come from the content itself: with the event, the scroll view would take
    /// them for a user's move and could stop its glide.
    /// </summary>
    public void SetWithoutNotice(float newValue) => Set(newValue, tell: false);

    public override void OnPointerDown(PointerData data)
    {
        base.OnPointerDown(data);
        if (!Running || !IsInteractable() || handle == null) return;
        grip = default;
        if (!handle.ContainsScreenPoint(data.PressPosition, data.PressCamera)) paging = data;
        else if (handle.ScreenToLocal(data.PressPosition, data.PressCamera, out var point)) grip = point - handle.Rect.Center;
        if (paging is not null) Page();
    }

    public override void OnPointerUp(PointerData data)
    {
        base.OnPointerUp(data);
        paging = null;
    }

    public virtual void OnPotentialDrag(PointerData data) => data.UsesDragThreshold = false;

    public virtual void OnDrag(PointerData data)
    {
        if (!Running || !IsInteractable() || handle?.Transform.Parent is not UITransform bed) return;
        paging = null;
        if (!bed.ScreenToLocal(data.Position, data.PressCamera, out var point)) return;
        int axis = direction.Axis();
        // The handle's centre can travel only the bed less one handle. With a bed of 200 and size
        // 0.2 that is 160, so a pointer 100 from the low edge gives (100 - 20) / 160 = 0.5.
        float way = bed.Rect.Size[axis] * (1 - size);
        if (way <= 0) return;
        float part = Math.Clamp((point[axis] - grip[axis] - bed.Rect.Min[axis] - bed.Rect.Size[axis] * size / 2) / way, 0, 1);
        Value = direction.IsReversed() ? 1 - part : part;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        paging = null; // nobody tells a hidden bar that the pointer has let go
    }

    protected internal override void OnFrame()
    {
        if (paging is { IsDown: true }) Page();
    }

    /// <summary>One handle's length toward the pointer.</summary>
    private void Page()
    {
        if (handle == null || !handle.ScreenToLocal(paging!.Position, paging.PressCamera, out var point)) return;
        int axis = direction.Axis();
        float side = point[axis] < handle.Rect.Min[axis] ? -1 : point[axis] > handle.Rect.Max[axis] ? 1 : 0;
        if (direction.IsReversed()) side = -side;
        // At size 0.2 a step moves the handle by 0.2 * 0.8 = 0.16 of the bed. Once the pointer is
        // over the handle, side is 0 and paging rests. The minimum keeps a tiny handle moving.
        Value += side * Math.Max(size, 0.05f);
    }

    private void Set(float newValue, bool tell)
    {
        newValue = Math.Clamp(newValue, 0, 1);
        if (newValue == value || float.IsNaN(newValue)) return;
        value = newValue;
        Show();
        if (tell) valueChanged.Invoke(value);
    }

    private void Show()
    {
        if (handle == null) return;
        // Value 0.5 with size 0.2 spans 0.4 to 0.6 of the parent.
        float place = direction.IsReversed() ? 1 - value : value, from = place * (1 - size);
        Slider.SetAnchors(handle, direction.Axis(), from, from + size);
    }
}
