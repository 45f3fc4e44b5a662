namespace Quoll;

/// <summary>Keeps its rectangle within the part of the screen that neither notches nor rounded corners cover.</summary>
public partial class SafeAreaAnchors : UIComponent, ISafeAreaHandler
{
    /// <summary>How much of the inset counts on each side.</summary>
    [Saved] public float left = 1, right = 1, top = 1, bottom = 1;

    /// <summary>True when the anchors have changed.</summary>
    public bool Apply() => UIUtility.ApplySafeArea(UITransform, UIUtility.safeArea, new Vector4(left, bottom, right, top));

    public void OnSafeAreaChanged() => Apply();

    protected override void OnStart() => Apply();
}
