namespace Game;

/// <summary>The player's four capsule slots.</summary>
public sealed partial class CapsuleListUI : Component
{
    public const string ToCapsuleDetailEvent = "ToCapsuleDetail";

    [Saved] public CapsuleIcon[] capsuleIcons = [];

    /// <summary>One for each slot: marks the capsule that comes along to the next match.</summary>
    [Saved] public SceneObject[] nextSigns = [];

    /// <summary>Says what the slots are for, or where capsules come from while there are none. Gives way to a lent capsule.</summary>
    [Saved] public SceneObject go_Word, go_Source;

    public void UpdateList(AssetLoader loader)
    {
        bool isFirst = true, isLent = UserManager.instance.userInfo is { help_capsuleid: not 0 };
        for (int slot = 0; slot < capsuleIcons.Length; slot++)
        {
            int id = UserManager.instance.GetCapsuleID(slot);
            capsuleIcons[slot].UpdateIcon(loader, id, slot);
            capsuleIcons[slot].ShowFrame(id > 0);
            capsuleIcons[slot].iconButton.Interactable = id > 0;
            nextSigns[slot].ActiveSelf = id > 0 && isFirst;
            isFirst &= id <= 0;
        }
        go_Word.ActiveSelf = !isLent && !isFirst;
        go_Source.ActiveSelf = !isLent && isFirst;
    }
}
