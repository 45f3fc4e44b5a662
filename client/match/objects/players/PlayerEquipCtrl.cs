namespace Game;

/// <summary>
/// The weapon in a player's hand: its model, the motions that go with it, and the glow of one that suits the character.
/// </summary>
public partial class PlayerEquipCtrl : Component
{
    /// <summary>The hand.</summary>
    [Saved] public Transform attach;

    /// <summary>Where the glitter of a shining model sits.</summary>
    [Saved] public Transform kiraEfBase;

    public PlayerObject.AttackType attackType { get; private set; }

    /// <summary>The weapon suits the character's job.</summary>
    public bool isSpecialtyWeapon { get; private set; }

    public EquipmentContainer.Access selectEquip => default;
    public EquipmentType equipType => default;
    public Transform attachTransform => attach;
    public Transform kiraEfBaseTransform => kiraEfBase;

    /// <summary>Takes an item into the hand; an id below 1 empties it.</summary>
    public void AttachModel(int itemId, AvatarJobType jobType) { }
    public void DettachModel() { }
    public void ShowAttachEffect(bool show) { }
    public void ChangeAttachEffectColor(Color color) { }
    public void ChangeStealthMaterial(bool stealth, Material material) { }
}
