namespace Quoll;

/// <summary>Makes its rectangle as wide as its parent, but no wider than a limit. The anchors must span the parent.</summary>
public partial class WidthLimit : UIComponent
{
    [Saved] public float limit;

    /// <summary>How much wider than a narrow parent it may be, for margins that only a wide screen can spare.</summary>
    [Saved] public float excess;

    protected override void OnEnabled() => Apply();
    protected override void OnRectChanged() => Apply();

    private void Apply()
    {
        if (Transform.Parent is UITransform parent) UITransform.Width = float.Min(parent.Width + excess, limit);
    }
}
