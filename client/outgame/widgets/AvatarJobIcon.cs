namespace Game;

/// <summary>The sign of a character's job, one image for each.</summary>
public sealed partial class AvatarJobIcon : Component
{
    /// <summary>In the order of the jobs, without "None".</summary>
    [Saved] public ImageEx[] img_Icons = [];

    public void UpdateJobIcon(AvatarJobType job)
    {
        for (int i = 0; i < img_Icons.Length; i++) img_Icons[i].Enabled = i == (int)job - 1;
    }
}
