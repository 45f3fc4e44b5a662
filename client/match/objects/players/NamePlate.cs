namespace Game;

/// <summary>Over another player: the name, the job, and the capsules at work.</summary>
public partial class NamePlate : Component
{
    [Saved] public TextEx userName;
    [Saved] public AvatarJobIcon jobIcon;
    [Saved] public SplitAlphaImage capsuleIcon;
    [Saved] public SplitAlphaImage helpCapsuleIcon;
    [Saved] public AssetLoader loader;

    private bool hideCapsule = true, hideHelpCapsule = true;

    public void Initialize(int userId) { }

    /// <summary>Another name, as while the player is disguised.</summary>
    public void Initialize(string name, Color color) { }

    public void UpdateJobIcon(AvatarJobType job) { }
    public void ShowCapsule(int capsuleId, bool isHelp) { }
    public void HideCapsule(bool isHelp) { }
}
