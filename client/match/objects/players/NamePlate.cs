/*
 * Shows name, job and capsule icons in a row over a player's head. Initialize(int) has to run
 * first, because it decides whether this is the plate of the client's own player, and the other
 * methods go by that. Changes to a part end in Fit, which measures the visible parts again.
 * Capsule icons are loaded with a callback, so a flag for each of the two slots remembers whether
 * an icon is still wanted when it arrives.
 */
namespace Game;

/// <summary>The plate over a player: name, job, and active capsules.</summary>
public partial class NamePlate : Component
{
    [Saved] public TextEx userName;
    [Saved] public AvatarJobIcon jobIcon;
    [Saved] public SplitAlphaImage capsuleIcon;
    [Saved] public SplitAlphaImage helpCapsuleIcon;
    [Saved] public AssetLoader loader;
    [Saved] public Canvas canvas;

    /// <summary>Holds all of it, side by side.</summary>
    [Saved] public LayoutRow row;

    /// <summary>
    /// What was last asked for, not what is on screen: between ShowCapsule and the end of its load
    /// the flag is already false while the icon is still inactive.
    /// </summary>
    private bool hideCapsule = true, hideHelpCapsule = true;

    // The player of this client sees no name over his own head.
    private bool isOwn;

    public void Initialize(int userId)
    {
        isOwn = userId == UserManager.instance.userId;
        if (isOwn)
        {
            userName.Transform.Parent.Owner.ActiveSelf = false;
            jobIcon.Owner.ActiveSelf = false;
        }
        else ShowOther(userId);
        HideCapsule(isHelp: false);
        HideCapsule(isHelp: true);
    }

    /// <summary>Shows another name, for example while the player is disguised.</summary>
    public void Initialize(string name, Color color)
    {
        if (!isOwn) SetName(name); // his bubbles would show it, too
        userName.Color = color;
        HideCapsule(isHelp: false);
        HideCapsule(isHelp: true);
    }

    public void UpdateJobIcon(AvatarJobType job)
    {
        // The own plate had its job icon switched off in Initialize, and the next line would
        // switch it on again.
        if (isOwn) return;
        jobIcon.Owner.ActiveSelf = job != AvatarJobType.None;
        if (job != AvatarJobType.None) jobIcon.UpdateJobIcon(job);
        Fit();
    }

    /// <summary>Only for capsules that change the player.</summary>
    public void ShowCapsule(int capsuleId, bool isHelp)
    {
        var capsule = CapsuleContainer.instance.Get(capsuleId);
        // A capsule without an icon leaves the slot as it is, so an icon already there stays.
        if (loader == null || !capsule.isValid || !HasIcon(capsule.effect_type)) return;
        IsHidden(isHelp) = false;
        TextureUtility.LoadCapsuleIcon(loader, capsule.iconid, (sprite, _) =>
        {
            // HideCapsule may have run during the load; without this check the late sprite would
            // bring back an icon whose buff is gone.
            if (IsHidden(isHelp)) return;
            var icon = Icon(isHelp);
            icon.spriteData = sprite;
            icon.Owner.ActiveSelf = true;
            Fit();
        });
    }

    public void HideCapsule(bool isHelp)
    {
        IsHidden(isHelp) = true;
        Icon(isHelp).Owner.ActiveSelf = false;
        Fit();
    }

    private static bool HasIcon(CapsuleEffectType effect) => effect
        is CapsuleEffectType.MoveSpeedUp or CapsuleEffectType.HealHp or CapsuleEffectType.AtkUp or CapsuleEffectType.InventorySlotUp
        or CapsuleEffectType.RepairUp or CapsuleEffectType.Protect or CapsuleEffectType.Stealth;

    /// <summary>
    /// Returned by reference, so that callers can assign to the chosen flag as well as read it.
    /// </summary>
    private ref bool IsHidden(bool isHelp) => ref isHelp ? ref hideHelpCapsule : ref hideCapsule;
    private SplitAlphaImage Icon(bool isHelp) => isHelp ? helpCapsuleIcon : capsuleIcon;

    private void ShowOther(int userId)
    {
        // Falls back to a general text when the room has no such member or the member has no name.
        SetName(RoomManager.instance.GetRoomMemberInfo(userId)?.name ?? TextIds.Somebody.text);
        if (PlayerManager.instance?.GetPlayer(userId) is { } player)
        {
            UpdateJobIcon(player.chara.jobType);
            userName.Color = player.chara.color;
        }
        if (PlayerManager.selfStartJob == AvatarJobType.Sniper) ShowThroughSmoke();
    }

    private void SetName(string name)
    {
        // The text has to be set before the width is read, because PreferredWidth depends on it.
        userName.Content = name;
        ((UITransform)userName.Transform.Parent).Size = userName.UITransform.Size = new Vector2(userName.PreferredWidth, userName.UITransform.Size.Y);
        Fit();
    }

    /// <summary>The plate is as wide as its content; an empty one is hidden.</summary>
    private void Fit()
    {
        float width = 0;
        for (int i = 0; i < row.Transform.ChildCount; i++)
        {
            var part = (UITransform)row.Transform.Child(i);
            // Each visible part brings one spacing, which is one too many: widths 100 and 30 with
            // spacing 5 add up to 140, and the row gets 135 plus padding.
            if (part.Owner.ActiveSelf) width += part.Size.X + row.Spacing;
        }
        row.Owner.ActiveSelf = width > 0;
        row.UITransform.Size = new Vector2(width - row.Spacing + row.Padding.X + row.Padding.Z, row.UITransform.Size.Y);
    }

    private void ShowThroughSmoke()
    {
        var graphics = new System.Collections.Generic.List<Graphic>();
        // Inactive ones count too, because the capsule icons may be hidden now and shown later
        // without another call of this method.
        Owner.GetAllInChildren(graphics, inactiveToo: true);
        foreach (var graphic in graphics)
            if (graphic is SplitAlphaImage) graphic.Material = UIManager.instance.frontThanSmokeSplitAlphaImageMaterial;
            else if (graphic is TextEx) graphic.Material = UIManager.instance.frontThanSmokeTextMaterial;
    }
}
