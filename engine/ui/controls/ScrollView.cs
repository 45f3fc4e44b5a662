namespace Engine;

/// <summary>What happens at the ends of a scroll view: nothing, a spring, or a stop.</summary>
public enum MovementType { Unrestricted, Elastic, Clamped }

/// <summary>When a scrollbar is visible. The last mode also gives the space of a hidden bar to the viewport.</summary>
public enum ScrollbarVisibility { Permanent, AutoHide, AutoHideAndExpandViewport }

/// <summary>
/// Scrolls a content behind a viewport by dragging, wheel and scrollbars, with inertia. However the content moves,
/// <see cref="ValueChanged"/> is raised once in the late part of the frame.
/// </summary>
public partial class ScrollView : UIComponent, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    [Saved] private UITransform? content, viewport;
    [Saved] private Scrollbar? horizontalBar, verticalBar;
    [Saved] private UIEvent<Vector2> valueChanged = new();

    private PointerData? dragging;
    private Vector2 velocity, contentAtDrag, pointerAtDrag, lastPosition;
    private Rect lastView, lastBounds;

    /// <summary>Gets the normalized position.</summary>
    public UIEvent<Vector2> ValueChanged => valueChanged;

    public UITransform? Content { get => content == null ? null : content; set => content = value; }

    /// <summary>What shows the content; the view's own rectangle when not set.</summary>
    public UITransform Viewport { get => viewport != null ? viewport : UITransform; set => viewport = value; }

    [Saved] public bool Horizontal { get; set; } = true;
    [Saved] public bool Vertical { get; set; } = true;
    [Saved] public MovementType MovementType { get; set; } = MovementType.Elastic;

    /// <summary>Approximate duration of the spring-back at the ends, in seconds.</summary>
    [Saved] public float Elasticity { get; set; } = 0.1f;
    [Saved] public bool Inertia { get; set; } = true;

    /// <summary>Fraction of the velocity that remains after one second.</summary>
    [Saved] public float DecelerationRate { get; set; } = 0.135f;

    /// <summary>Units for each notch of the wheel.</summary>
    [Saved] public float ScrollSensitivity { get; set; } = 40;

    /// <summary>Units per second.</summary>
    [NotSaved] public Vector2 Velocity { get => velocity; set => velocity = float.IsFinite(value.LengthSquared()) ? value : default; }

    public bool IsDragging => dragging is { IsDragging: true };

    public Scrollbar? HorizontalBar { get => horizontalBar == null ? null : horizontalBar; set => SetBar(ref horizontalBar, value, OnHorizontalBar); }
    public Scrollbar? VerticalBar { get => verticalBar == null ? null : verticalBar; set => SetBar(ref verticalBar, value, OnVerticalBar); }
    [Saved] public ScrollbarVisibility HorizontalBarVisibility { get; set; }
    [Saved] public ScrollbarVisibility VerticalBarVisibility { get; set; }
    [Saved] public float HorizontalBarSpacing { get; set; }
    [Saved] public float VerticalBarSpacing { get; set; }

    /// <summary>Which part is in view: 0 at the left and lower end, 1 at the right and upper one.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(GetNormalizedPosition(0), GetNormalizedPosition(1));
        set
        {
            SetNormalizedPosition(value.X, 0);
            SetNormalizedPosition(value.Y, 1);
        }
    }

    public virtual void StopMovement() => velocity = default;

    public virtual void OnPotentialDrag(PointerData data) => velocity = default;

    public virtual void OnBeginDrag(PointerData data)
    {
        if (!Running || content == null || !Viewport.ScreenToLocal(data.Position, data.PressCamera, out pointerAtDrag)) return;
        contentAtDrag = content.AnchoredPosition;
        dragging = data;
    }

    public virtual void OnDrag(PointerData data)
    {
        if (dragging != data || !Running || content == null) return;
        if (!Viewport.ScreenToLocal(data.Position, data.PressCamera, out var pointer)) return;
        var place = contentAtDrag + pointer - pointerAtDrag;
        var gap = Gap(place - content.AnchoredPosition);
        if (MovementType != MovementType.Unrestricted) place += gap;
        if (MovementType == MovementType.Elastic)
        {
            var size = Viewport.Rect.Size;
            place -= new Vector2(Stretch(gap.X, size.X), Stretch(gap.Y, size.Y));
        }
        SetContentAnchoredPosition(place);
    }

    public virtual void OnEndDrag(PointerData data)
    {
        if (dragging == data) dragging = null;
    }

    public virtual void OnScroll(PointerData data)
    {
        if (!Running || content == null) return;
        var place = content.AnchoredPosition - ScrollWay(data) * ScrollSensitivity;
        if (MovementType == MovementType.Clamped) place += Gap(place - content.AnchoredPosition);
        SetContentAnchoredPosition(place);
    }

    /// <summary>Notches of the wheel. A view that scrolls along one axis only uses them all for it: down also means right.</summary>
    protected Vector2 ScrollWay(PointerData data)
    {
        var way = data.ScrollDelta;
        if (Vertical && !Horizontal) return new Vector2(0, way.Y != 0 ? way.Y : -way.X);
        return Horizontal && !Vertical ? new Vector2(way.X != 0 ? way.X : -way.Y, 0) : way;
    }

    /// <summary>Moves the content along the axes that may scroll.</summary>
    protected virtual void SetContentAnchoredPosition(Vector2 position)
    {
        if (content == null || !float.IsFinite(position.LengthSquared())) return;
        var now = content.AnchoredPosition;
        content.AnchoredPosition = new Vector2(Horizontal ? position.X : now.X, Vertical ? position.Y : now.Y);
    }

    protected internal override void OnEnabled()
    {
        if (horizontalBar != null) horizontalBar.ValueChanged.Add(OnHorizontalBar);
        if (verticalBar != null) verticalBar.ValueChanged.Add(OnVerticalBar);
    }

    protected internal override void OnDisabled()
    {
        if (horizontalBar != null) horizontalBar.ValueChanged.Remove(OnHorizontalBar);
        if (verticalBar != null) verticalBar.ValueChanged.Remove(OnVerticalBar);
        dragging = null;
        velocity = default;
    }

    protected internal override void OnLateFrame()
    {
        if (content == null) return;
        // When all pointers are cancelled, no end of the drag is reported.
        if (dragging is { IsDragging: false }) dragging = null;
        ScrollbarLayout.Update(this);
        float seconds = Time.UnscaledDelta;
        if (dragging is null) Glide(seconds);
        else if (Inertia && seconds > 0)
            velocity = Vector2.Lerp(velocity, (content.AnchoredPosition - lastPosition) / seconds, Math.Min(seconds * 10, 1));
        Compare();
    }

    private void Glide(float seconds)
    {
        var gap = MovementType == MovementType.Unrestricted ? default : Gap(default);
        if (gap == default && velocity == default) return;
        var place = content!.AnchoredPosition;
        for (int axis = 0; axis < 2; axis++)
        {
            if (MovementType == MovementType.Elastic && gap[axis] != 0)
            {
                float speed = velocity[axis];
                place[axis] = Spring(place[axis], place[axis] + gap[axis], ref speed, Elasticity, seconds);
                velocity[axis] = MathF.Abs(speed) < 1 ? 0 : speed;
            }
            else if (Inertia)
            {
                velocity[axis] *= MathF.Pow(DecelerationRate, seconds);
                if (MathF.Abs(velocity[axis]) < 1) velocity[axis] = 0;
                place[axis] += velocity[axis] * seconds;
            }
            else velocity[axis] = 0;
        }
        if (MovementType == MovementType.Clamped) place += Gap(place - content.AnchoredPosition);
        SetContentAnchoredPosition(place);
    }

    /// <summary>Raises the event when anything has moved the content.</summary>
    private void Compare()
    {
        Rect view = Viewport.Rect, bounds = ContentBounds();
        var position = content!.AnchoredPosition;
        if (view == lastView && bounds == lastBounds && position == lastPosition) return;
        lastView = view;
        lastBounds = bounds;
        lastPosition = position;
        ScrollbarLayout.Show(this, view, bounds);
        valueChanged.Invoke(NormalizedPosition);
    }

    /// <summary>
    /// The content in the viewport's space. One smaller than the view counts as large as it, with its pivot in place,
    /// so that it rests at the edge on which the pivot lies.
    /// </summary>
    internal Rect ContentBounds()
    {
        var bounds = content!.RectIn(Viewport);
        var missing = Vector2.Max(Viewport.Rect.Size - bounds.Size, Vector2.Zero);
        return new Rect(bounds.Min - missing * content.Pivot, bounds.Size + missing);
    }

    /// <summary>The correction that closes the gap at an edge after the given move.</summary>
    private Vector2 Gap(Vector2 move)
    {
        Rect view = Viewport.Rect, bounds = ContentBounds();
        var gap = Vector2.Zero;
        for (int axis = 0; axis < 2; axis++)
        {
            if (!(axis == 0 ? Horizontal : Vertical)) continue;
            float low = bounds.Min[axis] + move[axis] - view.Min[axis], high = bounds.Max[axis] + move[axis] - view.Max[axis];
            if (low > 0.001f) gap[axis] = -low;
            else if (high < -0.001f) gap[axis] = -high;
        }
        return gap;
    }

    private float GetNormalizedPosition(int axis)
    {
        if (content == null) return 0;
        Rect view = Viewport.Rect, bounds = ContentBounds();
        float hidden = bounds.Size[axis] - view.Size[axis], before = view.Min[axis] - bounds.Min[axis];
        return hidden > 0.001f ? before / hidden : before > 0 ? 1 : 0;
    }

    private void SetNormalizedPosition(float value, int axis)
    {
        if (content == null) return;
        Rect view = Viewport.Rect, bounds = ContentBounds();
        float hidden = bounds.Size[axis] - view.Size[axis], wanted = view.Min[axis] - value * hidden;
        if (MathF.Abs(wanted - bounds.Min[axis]) < 0.01f) return;
        var place = content.AnchoredPosition;
        place[axis] += wanted - bounds.Min[axis];
        velocity[axis] = 0;
        SetContentAnchoredPosition(place);
    }

    private void OnHorizontalBar(float value) => SetNormalizedPosition(value, 0);
    private void OnVerticalBar(float value) => SetNormalizedPosition(value, 1);

    private void SetBar(ref Scrollbar? field, Scrollbar? bar, Action<float> listener)
    {
        if (field != null) field.ValueChanged.Remove(listener);
        field = bar;
        if (Running && bar != null) bar.ValueChanged.Add(listener);
    }

    // Rubber band: the further the content is pulled, the less it follows.
    private static float Stretch(float gap, float size) =>
        size <= 0 ? 0 : (1 - 1 / (MathF.Abs(gap) * 0.55f / size + 1)) * size * MathF.Sign(gap);

    /// <summary>A critically damped spring that arrives in about <paramref name="time"/> seconds and never swings over.</summary>
    private static float Spring(float from, float to, ref float speed, float time, float seconds)
    {
        if (seconds <= 0) return from;
        float omega = 2 / Math.Max(time, 1e-4f), x = omega * seconds;
        float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        float away = from - to, pull = (speed + omega * away) * seconds;
        speed = (speed - omega * pull) * decay;
        float place = to + (away + pull) * decay;
        if (to > from != place > to) return place;
        speed = 0;
        return to;
    }
}
