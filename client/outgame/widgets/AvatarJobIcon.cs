namespace Game;

/// <summary>The sign of a character's job.</summary>
public partial class AvatarJobIcon : Component
{
    /// <summary>One for each job.</summary>
    [Saved] public SplitAlphaImage[] img_Icons;

    public void UpdateJobIcon(AvatarJobType job)
    {
        for (int i = 0; i < img_Icons.Length; i++) img_Icons[i].Enabled = i == (int)job - 1;
    }
}
