namespace Quoll;

/// <summary>Makes its rectangle as wide as its parent, but no wider than a limit. The anchors must span the parent.</summary>
public partial class WidthLimit : UIComponent
{
    [Saved] public float limit;

    protected override void OnEnabled() => Apply();
    protected override void OnRectChanged() => Apply();

    private void Apply()
    {
        if (Transform.Parent is UITransform parent) UITransform.Width = float.Min(parent.Width, limit);
    }
}
