namespace Game;

/// <summary>
/// The weapon in a player's hand: its model, the motions that go with it, and the glow of one that suits the character.
/// </summary>
public partial class PlayerEquipCtrl : Component
{
    /// <summary>The hand.</summary>
    [Saved] public Transform attach;

    /// <summary>The parent of the glitter on a character with the special look.</summary>
    [Saved] public Transform kiraEfBase;

    private EquipmentContainer.Access _selectEquip;
    private SceneObject attachModel;
    private EffectCtrl attachEffect;
    private readonly System.Collections.Generic.List<Renderer> attachModelRenderers = [], attachEffectRenderers = [];

    // The weapon's own materials, renderer by renderer
    private readonly List<Material[]> defaultMaterials = new();

    private bool isStealth;
    private Material stealthMat;

    // Copies that arrive for an earlier weapon are not wanted any more.
    private int attachCount;

    public AttackType attackType { get; private set; }

    /// <summary>The weapon suits the character's job.</summary>
    public bool isSpecialtyWeapon { get; private set; }

    public EquipmentContainer.Access selectEquip => _selectEquip;
    public EquipmentType equipType => _selectEquip.isValid ? _selectEquip.type : EquipmentType.None;
    public Transform attachTransform => attach;
    public Transform kiraEfBaseTransform => kiraEfBase;

    /// <summary>Takes an item into the hand; an id below 1 empties it.</summary>
    public void AttachModel(int itemId, AvatarJobType jobType)
    {
        DettachModel();
        var item = itemId > 0 ? ItemContainer.instance.Get(itemId) : default;
        if (!item.isValid) return;
        if (item.type is ItemType.Normal or ItemType.Gimmick) attackType = AttackType.None;
        if (item.type != ItemType.Equip) return;

        _selectEquip = EquipmentContainer.instance.Get(itemId);
        if (_selectEquip.isValid) attackType = _selectEquip.motion;
        int request = attachCount;
        InstantiateManager.Request(this, ItemManager.instance.GetOriginalItemModel(itemId), () => OnModel(request), attach);
        isSpecialtyWeapon = AvatarJobContainer.instance.Get(jobType).Favours(equipType);
        if (isSpecialtyWeapon) ShowGlow();
    }

    public void DettachModel()
    {
        attachCount++;
        if (attachModel != null)
        {
            Destroy(attachModel);
            attachModel = null;
            attachModelRenderers.Clear();
            defaultMaterials.Clear();
        }
        if (_selectEquip.isValid) attackType = AttackType.None;
        _selectEquip = default;
        isSpecialtyWeapon = false;
        ShowAttachEffect(false);
    }

    /// <summary>Hidden players don't glow.</summary>
    public void ShowAttachEffect(bool show)
    {
        if (attachEffect != null) attachEffect.Owner.ActiveSelf = show && !isStealth;
    }

    public void ChangeAttachEffectColor(Color color)
    {
        if (attachEffect == null) return;
        if (attachEffectRenderers.Count == 0) attachEffect.Owner.GetAllInChildren(attachEffectRenderers, inactiveToo: true);
        foreach (var renderer in attachEffectRenderers) renderer.Material.Color = color;
    }

    /// <summary>Makes the weapon invisible together with its player.</summary>
    public void ChangeStealthMaterial(bool stealth, Material material)
    {
        isStealth = stealth;
        stealthMat = material;
        for (int i = 0; i < attachModelRenderers.Count; i++)
        {
            var renderer = attachModelRenderers[i];
            if (stealth) PlayerManager.ChangeMaterial(renderer, material);
            else renderer.SharedMaterials = defaultMaterials.datas[i];
            renderer.CastsShadow = !stealth;
        }
        ShowAttachEffect(isSpecialtyWeapon);
    }

    private void OnModel(int request)
    {
        var made = InstantiateManager.current.instantiatedSceneObject;
        if (request != attachCount)
        {
            Destroy(made);
            return;
        }
        attachModel = made;
        // Keeps the weapon's own size, whatever the scale of the hand
        made.Transform.LocalPosition = Vector3.Zero;
        made.Transform.LocalScale = Vector3.One / attach.WorldScale;
        // The same model lies on the ground, where its colliders are needed. In the hand they are not.
        foreach (var collider in Colliders(made)) collider.Enabled = false;
        made.GetAllInChildren(attachModelRenderers, inactiveToo: true);
        foreach (var renderer in attachModelRenderers) defaultMaterials.Add(renderer.SharedMaterials);
        ChangeStealthMaterial(isStealth, stealthMat);
    }

    private static System.Collections.Generic.List<Collider> Colliders(SceneObject model)
    {
        var colliders = new System.Collections.Generic.List<Collider>();
        model.GetAllInChildren(colliders, inactiveToo: true);
        return colliders;
    }

    private void ShowGlow()
    {
        if (attachEffect != null)
        {
            ShowAttachEffect(true);
            ChangeAttachEffectColor(GlowColor);
            return;
        }
        int request = attachCount;
        InstantiateManager.Request(this, InGameSettingsManager.instance.playerObject.specialtyWeaponEffectPrefab, () =>
        {
            var made = InstantiateManager.current.instantiatedSceneObject;
            if (request != attachCount || attachEffect != null)
            {
                Destroy(made);
                return;
            }
            attachEffect = made.Get<EffectCtrl>();
            ShowAttachEffect(isSpecialtyWeapon);
            ChangeAttachEffectColor(GlowColor);
        }, attach);
    }

    private Color GlowColor
    {
        get
        {
            var colors = InGameSettingsManager.instance.playerObject.specialtyWeaponFxColors;
            return (int)equipType < colors.Length ? colors[(int)equipType] : Color.White;
        }
    }
}
