namespace Game;

/// <summary>A capsule in its slot, as a button.</summary>
public sealed partial class CapsuleIcon : Component
{
    /// <summary>The slot of the help capsule, behind the four of the player.</summary>
    public const int HELP_CAPSULE_INDEX = 4;

    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public ImageEx img_Frame;
    [Saved] public ButtonEx iconButton;

    private CapsuleContainer.Access capsuleData;
    private int lastLoadImageId = -1;

    public int capsuleId { get; private set; } = -1;

    public void ShowFrame(bool isShown) => img_Frame.Enabled = isShown;

    /// <summary>Shows the help capsule. Its place is hidden while the player has none.</summary>
    public void ShowHelp(AssetLoader loader, SceneObject place)
    {
        int id = UserManager.instance.userInfo?.help_capsuleid ?? 0;
        place.ActiveSelf = id != 0;
        if (id != 0) UpdateIcon(loader, id, HELP_CAPSULE_INDEX);
    }

    /// <summary>Shows a slot's capsule: 0 stands for an empty slot, -1 leaves the icon as it is.</summary>
    public void UpdateIcon(AssetLoader loader, int id, int index)
    {
        capsuleId = id;
        iconButton.clickEventID = index;
        if (id == -1) return;
        capsuleData = id > 0 && CapsuleContainer.instance != null ? CapsuleContainer.instance.Get(id) : default;
        if (!capsuleData.isValid)
        {
            // An icon that is still loading must not appear in an empty slot.
            lastLoadImageId = -1;
            img_Icon.Enabled = false;
            return;
        }
        int icon = capsuleData.iconid;
        if (lastLoadImageId == icon)
        {
            img_Icon.Enabled = img_Icon.Sprite != null;
            return;
        }
        lastLoadImageId = icon;
        img_Icon.Enabled = false;
        TextureUtility.LoadCapsuleIcon(loader, icon, OnLoaded);
    }

    private void OnLoaded(ImageEx.SpriteData sprite, int icon)
    {
        if (this == null || icon != lastLoadImageId || sprite.sprite == null) return;
        img_Icon.spriteData = sprite;
        img_Icon.Enabled = true;
    }
}
