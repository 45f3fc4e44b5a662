namespace Game;

/// <summary>At the edge of the screen, in the direction of something important out of sight.</summary>
public partial class Compass : Component
{
    [Saved] public Image img_CompassDirection;

    /// <summary>One for each <see cref="CompassChecker.CompassType"/>.</summary>
    [Saved] public Image[] img_CompassIcons = [];

    [Saved] public UITransform recttrans;

    private CompassChecker.CompassInfo info;
    private bool isShow;

    public void UpdateInfo(CompassChecker.CompassInfo info) { }
    public bool UpdateUI() => default;
    public void Show() { }
    public void Hide() { }
}
