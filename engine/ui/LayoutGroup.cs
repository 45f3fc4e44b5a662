namespace Engine;

/// <summary>Takes an object out of the layout that its parent makes.</summary>
public sealed partial class LayoutElement : UIComponent
{
    [Saved] public bool IgnoresLayout { get; set; } = true;
}

/// <summary>
/// Sets its active children side by side, each as large as it is. Looks after them with every update of the canvases.
/// </summary>
public abstract partial class LayoutGroup : UIComponent
{
    private static List<LayoutGroup> all = [];
    private static readonly List<UITransform> children = [];

    /// <summary>Left, bottom, right and top.</summary>
    [Saved] public Vector4 Padding { get; set; }
    [Saved] public float Spacing { get; set; }

    /// <summary>Where the children lie in the room there is.</summary>
    [Saved] public TextAnchor Alignment { get; set; }

    /// <summary>Makes its own object as long as its content. Groups within groups may do so too.</summary>
    [Saved] public bool FitsContent { get; set; }

    /// <summary>0 for x, 1 for y.</summary>
    protected abstract int Axis { get; }

    /// <summary>Lays the children out now.</summary>
    public void Arrange()
    {
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i).Owner.Get<LayoutGroup>() is { FitsContent: true } inner) inner.Arrange();

        float total = -Spacing;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.Child(i) is not UITransform { Owner.ActiveSelf: true } child) continue;
            if (child.Owner.Get<LayoutElement>() is { EnabledFlag: true, IgnoresLayout: true }) continue;
            children.Add(child);
            total += Extent(child)[Axis] + Spacing;
        }

        if (FitsContent) Fit(MathF.Max(total, 0));
        var room = Rect.FromCorners(Padding.X, Padding.Y, UITransform.Rect.Width - Padding.Z, UITransform.Rect.Height - Padding.W);
        float right = (int)Alignment % 3 * 0.5f, down = (int)Alignment / 3 * 0.5f;
        // Distance from the left, or from the top, at which the next child begins.
        float at = Axis == 0 ? (room.Width - total) * right : (room.Height - total) * down;
        foreach (var child in children)
        {
            var size = Extent(child);
            var min = Axis == 0
                ? new Vector2(room.X + at, room.Y + (room.Height - size.Y) * (1 - down))
                : new Vector2(room.X + (room.Width - size.X) * right, room.YMax - at - size.Y);
            at += size[Axis] + Spacing;
            Move(child, UITransform.Rect.Min + min + size * child.Pivot);
        }
        children.Clear();
    }

    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);

    internal static void ArrangeAll()
    {
        for (int i = 0; i < all.Count; i++) LifeCycle.Guard(all[i], static group => ((LayoutGroup)group).Arrange());
    }

    private void Fit(float content)
    {
        float more = content + (Axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W) - UITransform.Rect.Size[Axis];
        if (MathF.Abs(more) < 1e-3f) return;
        UITransform.SizeDelta += Axis == 0 ? new Vector2(more, 0) : new Vector2(0, more);
    }

    private static Vector2 Extent(UITransform child) => child.Rect.Size * new Vector2(child.LocalScale.X, child.LocalScale.Y);

    private static void Move(UITransform child, Vector2 place)
    {
        var now = child.LocalPosition;
        if (Vector2.DistanceSquared(new Vector2(now.X, now.Y), place) > 1e-6f) child.LocalPosition = new Vector3(place, now.Z);
    }
}

/// <summary>From left to right.</summary>
public sealed class LayoutRow : LayoutGroup
{
    protected override int Axis => 0;
}

/// <summary>From top to bottom.</summary>
public sealed class LayoutColumn : LayoutGroup
{
    protected override int Axis => 1;
}
