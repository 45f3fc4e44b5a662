namespace Game;

/// <summary>Shows a notice while the connection to the room hangs.</summary>
public partial class HangingSign : Component
{
    [Saved] public SceneObject notice;

    protected override void OnFrame()
    {
        if (notice.ActiveSelf != NetworkManager.isHangingAct) notice.ActiveSelf = !notice.ActiveSelf;
    }
}
