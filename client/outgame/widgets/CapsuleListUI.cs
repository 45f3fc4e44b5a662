namespace Game;

/// <summary>The player's four capsule slots.</summary>
public sealed partial class CapsuleListUI : Component
{
    public const string ToCapsuleDetailEvent = "ToCapsuleDetail";

    [Saved] public CapsuleIcon[] capsuleIcons = [];

    public void UpdateList(AssetLoader loader)
    {
        for (int slot = 0; slot < capsuleIcons.Length; slot++)
        {
            int id = UserManager.instance.GetCapsuleID(slot);
            capsuleIcons[slot].UpdateIcon(loader, id, slot);
            capsuleIcons[slot].ShowFrame(id > 0);
        }
    }
}
