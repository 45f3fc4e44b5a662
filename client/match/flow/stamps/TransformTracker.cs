namespace Game;

/// <summary>Keeps an element of the HUD above a character's head, inside the stamp screen.</summary>
public partial class TransformTracker : Component
{
    [Saved] private UITransform rectTransform;

    /// <summary>Above the character's place.</summary>
    [Saved] private float offsetY = 1.25f;

    [Saved] private float threshold;

    public void SetTrackingData(Transform self, Transform trackingTarget) { }
}
