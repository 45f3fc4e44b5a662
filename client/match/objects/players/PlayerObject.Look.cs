namespace Game;

public partial class PlayerObject
{
    private static readonly PropertyBlock tint = new();

    /// <summary>The materials of each renderer while the player isn't hidden.</summary>
    private readonly Dictionary<Renderer, Material[]> defaultMaterialDict = new();

    // Parameters of the motions: arms that carry something don't swing along, and fallen players crawl.
    private const string toolParameter = "tool", fallenParameter = "fallen";

    // Metres above the ground: the middle of a body that stands, and of one that lies or crawls
    private const float standingMiddle = 0.8f, lyingMiddle = 0.25f;

    private SceneObject aimObj;
    private EffectCtrl kiraFxCtrl;

    public Vector3 middle => _transform.Position + Vector3.UnitY * (isWeakness || rest ? lyingMiddle : standingMiddle);

    /// <summary>Takes an item into the hand; -1 or 0 for none.</summary>
    public void Equip(int equipmentId)
    {
        if (!originalModelData.isValid || equipCtrl == null) return;
        equipCtrl.AttachModel(equipmentId, originalJobType);
        // The old weapon falls at the player's feet: its touch must not put it back into his hand.
        if (equipmentId > 0 && this.equipmentId > 0 && equipmentId != this.equipmentId) SetInValidItemContact(this.equipmentId);
        this.equipmentId = equipmentId;
        HoldTool();
        ShowAim();
        // A player who returns has held the weapon before.
        bool isReturn = UIManager.instance?.isLoadingScreenOpen == true;
        if (equipmentId > 0 && isSelf && !isReturn) GameUtility.PlaySE2D(SOUND_ID.SE_GetEquip);
    }

    /// <summary>Arrows on the ground show where the next shot goes.</summary>
    private void ShowAim()
    {
        bool isAiming = attackType == AttackType.Bow && isSelf && !isWeakness && !dead;
        if (isAiming && aimObj == null) aimObj = InstantiateUtility.Instantiate(playerSetting.bowAimPrefab, _transform);
        if (aimObj != null) aimObj.ActiveSelf = isAiming;
    }

    /// <summary>The model that shows, and with <paramref name="isOriginal"/> the player's own.</summary>
    public void SetupModelInfo(int modelId, bool isKira, bool isOriginal)
    {
        modelData = CharModelContainer.instance.Get(modelId);
        if (isOriginal) originalModelData = modelData;
        if (kiraFxCtrl != null) kiraFxCtrl.Delete();
        kiraFxCtrl = null;
        if (!isKira || playerSetting.kiraModelFxSetting is not { } setting) return;
        var anchor = equipCtrl != null ? equipCtrl.kiraEfBaseTransform : null;
        kiraFxCtrl = CreateEffect(setting.name, setting.color, anchor != null ? anchor : _transform);
        if (isStealth) Buff.Show(kiraFxCtrl, false);
    }

    /// <summary>Null for no name, and for an effect that isn't loaded.</summary>
    public EffectCtrl CreateEffect(string effectName, Color color, Transform parent)
    {
        if (string.IsNullOrEmpty(effectName) || !EffectManager.isValid) return null;
        var effect = EffectManager.instance.Create(effectName, parent != null ? parent : _transform);
        if (effect == null) return null;
        effect.Enabled = true;
        tint.Set(PropertyId.Color, color);
        effect.Owner.GetAllInChildren(Temporary.rendererList, inactiveToo: true);
        foreach (var renderer in Temporary.rendererList) renderer.Block = tint;
        Temporary.rendererList.Clear();
        return effect;
    }

    /// <summary>Shows another model in place of the present one, with the same item in its hand.</summary>
    public void ChangeModel(SceneObject modelObject, bool isHideOld)
    {
        // The blow that ended a disguise stops the motions for a moment. Later only those of the old model would go on.
        if (hitStop.isValid) hitStop.End();
        int held = equipmentId;
        Equip(0);
        ShowOwnMaterials();
        if (equipCtrl != null) equipCtrl.ChangeStealthMaterial(false, null);

        if (isHideOld) model.ActiveSelf = false;
        modelObject.ActiveSelf = true;
        equipCtrl = modelObject.GetInChildren<PlayerEquipCtrl>();
        Equip(held);
        base.Initialize(animEventProcessor?.animEventDataList.Front());
        TakeModel();
        UpdateStealth();
        EndAction();
        EndSubAction();
    }

    /// <summary>Colours the clothes and the footprints.</summary>
    public void SetPlayerColor(Color color)
    {
        this.color = color;
        rendererProperty.accent = color;
        if (PlayerManager.selfStartJob != AvatarJobType.Adventure || footPrintsFxs is null) return;
        foreach (var print in footPrintsFxs) print.Material.Color = color;
    }

    public void UpdateStealth()
    {
        InvincibleEnd(); // everybody would see him blink
        rendererProperty.Clear();
        var hidden = isSelf && playerSetting.selfStealthMaterial != null ? playerSetting.selfStealthMaterial : playerSetting.otherStealthMaterial;
        if (!isStealth) ShowOwnMaterials();
        else
            foreach (var renderer in renderers) PlayerManager.ChangeMaterial(renderer, hidden);
        foreach (var renderer in rendererProperty.renderers) renderer.CastsShadow = !isStealth;
        if (equipCtrl != null) equipCtrl.ChangeStealthMaterial(isStealth, hidden);
        Buff.Show(kiraFxCtrl, !isStealth);
        if (renderers.count > 0 && renderers.datas[0].SharedMaterial is var material && material != null) rendererProperty.mainColor = material.Color;
        if (isStealth) StopFootPrints(isClear: false);
        else PlayFootPrints();
    }

    /// <summary>The object is on again. Its model begins by standing, and all particles begin: also those that would give a hidden player away.</summary>
    private void LookAsBefore()
    {
        TakePose();
        if (!isStealth) return;
        var systems = new System.Collections.Generic.List<ParticleSystem>();
        Owner.GetAllInChildren(systems);
        foreach (var system in systems) system.Stop();
    }

    /// <summary>Takes over the parts of the new model. The base class must have found them first.</summary>
    private void TakeModel()
    {
        model = animator != null ? animator.Owner : null;
        equipCtrl = GetInChildren<PlayerEquipCtrl>();
        HoldTool();
        ShowFall();
        foreach (var renderer in renderers) defaultMaterialDict[renderer] = renderer.SharedMaterials;
    }

    private void HoldTool()
    {
        if (animator != null) animator.Set(toolParameter, attackType is AttackType.Knife or AttackType.Bow or AttackType.Axe);
    }

    /// <summary>Poisoned players stagger, and fallen ones crawl. It stays while a player gets up, so that his pose changes smoothly.</summary>
    private void ShowFall()
    {
        if (animator != null && isSlow) animator.Set(fallenParameter, isWeakness);
    }

    /// <summary>Nobody smiles while he is stunned.</summary>
    private void ShowFace(int face) => PlayMotion(isStuned && !dead ? FaceHashs.damage : face, motionFadeTime, faceLayer);

    private void ShowOwnMaterials()
    {
        foreach (var renderer in renderers)
            if (renderer != null && defaultMaterialDict.TryGetValue(renderer, out var own)) renderer.SharedMaterials = own;
    }

    private void TurnModel()
    {
        if (model == null || model == Owner || deckPlace != null) return;
        var turn = adjustModelAngle ? Rotation3.Euler(playerSetting.modelAdjustLocalAngle) * _transform.Rotation : _transform.Rotation;
        if (model.Transform.Rotation != turn) model.Transform.Rotation = turn;
    }
}
