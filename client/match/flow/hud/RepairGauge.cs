namespace Game;

/// <summary>How far the raft is repaired, and what it needs most right now.</summary>
public partial class RepairGauge : Component
{
    [Saved] public ImageProgress repairProgress;
    [Saved] public TweenGroup twn_repair_bar;

    // Items that count for more at the moment
    [Saved] public FacilityBonusIcon bonusIconPrefab;
    [Saved] public Transform t_BonusIconGroup;

    /// <summary>Flashes when the raft is damaged.</summary>
    [Saved] public SceneObject go_shipDamage;

    [Saved] public Image img_repair_bar;
    [Saved] public Color repairBarCompleteColor = Color.Yellow;
    [Saved] public TweenGroup twn_UpdateRepairGaugeTween;
    [Saved] public EffectCtrl gaugeUpdateFx;
    [Saved] public TextEx txt_gaugeMax;
    [Saved] public TweenGroup twn_gaugeMaxText;

    /// <summary>Points towards the next step of the repair.</summary>
    public int currentStackPoint { get; private set; }

    /// <summary>In percent.</summary>
    public float progress { get; private set; }

    public void Initialize(Page page) { }
    public void OnGaugeUpdate(int rate, int stackPoint, bool isFromServer) { }
    public void UpdateGaugeTopText() { }
    public void OnBonusUpdate(Page page, AssetLoader loader, FacilityObject.BonusInfo bonus) { }
    public FacilityBonusIcon GetBonusIcon() => null;
    public void UpdateBonusRemainTime() { }
    public void InitRepairEffect() { }
}
