namespace Game;

/// <summary>Shows another object only while its own is shown.</summary>
public partial class Companion : Component
{
    [Saved] public SceneObject other;

    protected override void OnEnabled() => other.ActiveSelf = true;

    protected override void OnDisabled()
    {
        if (other != null) other.ActiveSelf = false;
    }
}
