namespace Game;

// The raft: its progress, its needs, and the player's work for it or against it.
public partial class InGameTop
{
    /// <summary>How many weather events hide the gauge.</summary>
    private int invisibleCount;

    /// <summary>True when the player of this client did the raft's last damage.</summary>
    private bool isAttackShip;

    private CanvasItem repairDirectionCanvasItem;
    private RepairDirection repairDirection;

    public void SetVisibleRepairGauge(bool isVisible)
    {
        invisibleCount = isVisible ? int.Max(invisibleCount - 1, 0) : invisibleCount + 1;
        repairGauge.Owner.ActiveSelf = invisibleCount == 0;
        txt_RepairGaugeHidden.Enabled = invisibleCount > 0;
    }

    /// <summary>In percent.</summary>
    public float GetRepairProgress() => repairGauge == null ? 0 : repairGauge.progress;

    private void OnNoticeFacilityInfomation(int rate, int stackPoint)
    {
        repairGauge.OnGaugeUpdate(rate, stackPoint, isFromServer: true);
        if (rate >= 100) tw_NoticeCompleteRepair.PlayTweens();
    }

    private void OnNoticeFacilityBonus(FacilityObject.BonusInfo bonus)
    {
        bool isRunning = bonus is { remainTime: > 0 };
        if (isRunning) tw_NoticeFacilityBonusTween.PlayTweens();
        repairGauge.OnBonusUpdate(this, loader, bonus);
        if (isRunning && bonus.itemList is { count: > 0 }) GameUtility.PlaySE2D(SOUND_ID.SE_BonusNotice);
    }

    private void OnNoticeDamageFacility(InGameManager.RecvDamageData damage)
    {
        isAttackShip = false;
        bool isArrow = damage.causeType == DamageCauseType.Arrow;
        if (!isArrow && damage.causeType != DamageCauseType.Player) return;
        if (damage.damage > 0 && self is { data.type: PlayerType.Psychopath } player)
            isAttackShip = isArrow
                ? player.controller is SelfController controller && controller != null && controller.IsPsychopathAttackShipBullet(damage.causeId)
                : damage.causeId == player.id;
        PlayerManager.instance.BotAddHateShipAttack(damage.damage, isArrow);
    }

    /// <param name="points">The points that the player has added; below 0 those that he has destroyed.</param>
    private void OnNoticeGetFacilityRepair(int points)
    {
        tw_GetRepairPointTween.ResetTweens();
        txt_GetRepairPointTween.Content = points.ToString("+0;-0;-0");
        tw_GetRepairPointTween.PlayTweens();
        ShowRepairPoints(points);
        // After a blow nothing flies from the bag to the raft.
        if (repairDirection != null && points >= 0) repairDirection.StartDirection(ui_ItemSlotUI, repairGauge);
        if (self is { } player && player.chara != null) player.chara.LocalStamp(GetString(GetRepairStamp(points)), true);
        GameUtility.PlaySE2D(points > 0 ? SOUND_ID.SE_ShipRepair : SOUND_ID.SE_AttackShip);
        isAttackShip = false;
    }

    /// <summary>Shows the points at once. The server sends the new rate a little later.</summary>
    private void ShowRepairPoints(int points)
    {
        var raft = FacilityManager.instance.GetFacilityObject(FacilityType.Raft);
        int need = raft == null ? 0 : FacilityContainer.instance.Get(raft.facilityID) is { isValid: true } row ? row.needFacilityPoint : 0;
        if (need <= 0) return;
        int stackPoint = points + repairGauge.currentStackPoint;
        repairGauge.OnGaugeUpdate(int.Clamp((int)(stackPoint * 100L / need), 0, 100), stackPoint, isFromServer: false);
    }

    private string GetRepairStamp(int points) => InGameManager.instance.selfPlayerType == PlayerType.Psychopath
        ? points != 0 || isAttackShip ? "AttackStampPsychopath" : "RepairStampPsychopath"
        : points > 0 ? "RepairStampDrifters" : "RepairStampDriftersShipAttack";

    /// <summary>A canvas of its own, on which handed in things fly to the gauge.</summary>
    private void CreateRepairDirection()
    {
        repairDirectionCanvasItem = UIManager.instance.canvasContainer.Get(
            "RepairDirection", 0, visibleCanvas: true, enableRaycasts: true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        var directionRoot = new SceneObject("RepairDirectionRoot", new UITransform());
        directionRoot.Transform.SetParent(repairDirectionCanvasItem.transform, keepWorld: false);
        repairDirection = directionRoot.Add<RepairDirection>();
        var template = GetTemplate("ItemSlotItem");
        repairDirection.Initialize(ui_ItemSlotUI.loader, template == null ? null : template.Get<ItemSlotItem>());
    }
}
