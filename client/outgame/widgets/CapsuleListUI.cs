namespace Game;

/// <summary>The player's four capsule slots.</summary>
public sealed partial class CapsuleListUI : Component
{
    public const string ToCapsuleDetailEvent = "ToCapsuleDetail";

    [Saved] public CapsuleIcon[] capsuleIcons = [];

    /// <summary>One for each slot: marks the capsule that comes along to the next match.</summary>
    [Saved] public SceneObject[] nextSigns = [];

    /// <summary>Says what the slots are for, where no lent capsule stands beside them.</summary>
    [Saved] public SceneObject go_Word;

    public void UpdateList(AssetLoader loader)
    {
        bool isFirst = true;
        for (int slot = 0; slot < capsuleIcons.Length; slot++)
        {
            int id = UserManager.instance.GetCapsuleID(slot);
            capsuleIcons[slot].UpdateIcon(loader, id, slot);
            capsuleIcons[slot].ShowFrame(id > 0);
            capsuleIcons[slot].iconButton.Interactable = id > 0;
            nextSigns[slot].ActiveSelf = id > 0 && isFirst;
            isFirst &= id <= 0;
        }
        go_Word.ActiveSelf = UserManager.instance.userInfo is not { help_capsuleid: not 0 };
    }
}
