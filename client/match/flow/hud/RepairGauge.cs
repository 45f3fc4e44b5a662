namespace Game;

/// <summary>The raft's progress, and its most urgent need.</summary>
public partial class RepairGauge : Component
{
    [Saved] public ImageProgress repairProgress;
    [Saved] public TweenGroup twn_repair_bar;

    /// <summary>The raft's points and how many it needs, in the unit of what players carry.</summary>
    [Saved] public TextEx txt_Points;

    /// <summary>Flashes when the raft is damaged.</summary>
    [Saved] public SceneObject go_shipDamage;

    [Saved] public Image img_repair_bar;
    [Saved] public Color repairBarCompleteColor = new(1, 0.92f, 0.016f);
    [Saved] public TweenGroup twn_UpdateRepairGaugeTween;
    [Saved] public EffectCtrl gaugeUpdateFx;

    /// <summary>What to do with the finished raft.</summary>
    [Saved] public TextEx txt_gaugeMax;
    [Saved] public TweenGroup twn_gaugeMaxText;

    /// <summary>The marks between the raft's parts. Hidden while that text is shown.</summary>
    [Saved] public SceneObject notches;

    private int update_rate;
    private Page owner;

    // What the whole raft needs. In the tutorial, which has no server, a point is a percent.
    private int needPoints = 100, shownPoints = -1;

    /// <summary>All points that the raft has, as the server last told. 0 until then.</summary>
    public int currentStackPoint { get; private set; }

    /// <summary>In percent.</summary>
    public float progress { get; private set; }

    public void Initialize(Page page)
    {
        owner = page;
        var facilities = RoomManager.instance.startData.facility_location;
        var raft = facilities.Find(static data => data.facilityid != 0 && FacilityContainer.instance.Get(data.facilityid) is { isValid: true, type: FacilityType.Raft });
        if (raft is not null)
        {
            needPoints = FacilityContainer.instance.Get(raft.facilityid).needFacilityPoint;
            OnGaugeUpdate(raft.complete_rate, 0, isFromServer: false);
        }
        go_shipDamage.ActiveSelf = false;
        twn_UpdateRepairGaugeTween.ResetTweens();
        InitRepairEffect();
    }

    public void OnGaugeUpdate(int rate, int stackPoint, bool isFromServer)
    {
        currentStackPoint = stackPoint;
        progress = rate;
        int change = rate - update_rate;
        update_rate = rate;
        ShowPoints(stackPoint > 0 ? stackPoint : rate * needPoints / 100);
        repairProgress.progress = rate * 0.01f;
        if (rate >= 100) ShowComplete();
        else twn_repair_bar.Loop(!twn_repair_bar.IsLooping());
        if (!ActiveAndEnabled) return;
        if (change < 0)
        {
            go_shipDamage.ActiveSelf = false;
            go_shipDamage.ActiveSelf = true;
        }
        if (change > 0)
        {
            gaugeUpdateFx.Owner.ActiveSelf = true;
            gaugeUpdateFx.ResetPlay();
        }
        if (rate < 100 && isFromServer) twn_UpdateRepairGaugeTween.PlayTweens();
    }

    public void UpdateGaugeTopText()
    {
        if (!InGameManager.isValid || PlayerManager.instance?.selfPlayer is not { data: { } data } player) return;
        txt_gaugeMax.Enabled = InGameManager.instance.questProgress <= QuestProgress.StandbyEscape && !player.isAboard && !player.isDead;
        notches.ActiveSelf = !txt_gaugeMax.Enabled;
        if (txt_gaugeMax.Enabled) txt_gaugeMax.Content = owner.GetString($"ReairGaugeMax_{data.type}");
    }

    /// <summary>Its sparks fly right above the HUD's canvas.</summary>
    public void InitRepairEffect()
    {
        var canvas = GetInParents<Canvas>(inactiveToo: true);
        if (canvas != null) Utility.SetSortingOrder(gaugeUpdateFx.Transform, canvas.SortingOrder + 1);
    }

    protected override void OnFrame() => UpdateBonusRemainTime();

    // Else its effects would go on when the gauge comes back after a fog.
    protected override void OnDisabled()
    {
        if (twn_UpdateRepairGaugeTween != null) twn_UpdateRepairGaugeTween.ResetTweens();
        if (go_shipDamage != null) go_shipDamage.ActiveSelf = false;
        if (gaugeUpdateFx != null) gaugeUpdateFx.Owner.ActiveSelf = false;
    }

    private void ShowPoints(int points)
    {
        points = int.Min(points, needPoints);
        if (points == shownPoints) return;
        shownPoints = points;
        txt_Points.Content = $"{points} / {needPoints}";
    }

    private void ShowComplete()
    {
        twn_repair_bar.Loop(false);
        img_repair_bar.Color = repairBarCompleteColor;
        if (owner == null) return;
        twn_UpdateRepairGaugeTween.StopTweens();
        UpdateGaugeTopText();
        twn_gaugeMaxText.ResetTweens();
        twn_gaugeMaxText.PlayTweens();
    }
}
