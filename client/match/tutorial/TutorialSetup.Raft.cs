namespace Game;

// The raft of the tutorial. The player repairs it in two steps. The psychopath can only damage it.
public partial class TutorialSetup
{
    private FacilityObject raft => facilityRoot.GetInChildren<FacilityObject>();

    /// <summary>The psychopath has struck the raft.</summary>
    public void OnDamageFacility()
    {
        int old = repairRateValue;
        SetRepairRate(int.Max(old - (int)(atk * 0.1f), 0));
        NotifyPage();
        OnDamageShip?.Invoke(repairRateValue, repairRateValue - old);
    }

    protected override void OnAreaEnter(Collider other) => HandOver(other);

    /// <summary>Also takes things from a player who has stood there since before the step.</summary>
    protected override void OnAreaStay(Collider other) => HandOver(other);

    private void HandOver(Collider other)
    {
        // The story has a step for each of the two repairs. What the player carries at other times has to wait.
        if (!isPsychopathMode && task is not (TutorialState.Repair or TutorialState.Escape) || !IsSelf(other)) return;
        var items = ItemManager.instance;
        int count = items.GetInventoryCount();
        if (count == 0) return;
        for (int slot = 0; slot < count; slot++) items.UpdateItemNum(slot, 0, 0, 0);
        if (isPsychopathMode) OnRepair?.Invoke(repairRateValue, 0);
        else Repair(repairRateValue == 0 ? 50 : 100);
        NotifyPage();
    }

    /// <summary>The raft that lies on the beach shows it.</summary>
    private void SetRepairRate(int rate) => repairRateValue = InGameManager.instance.repairGaugeProgress = rate;

    private void Repair(int rate)
    {
        int old = repairRateValue;
        SetRepairRate(rate);
        if (rate == 100 && raft != null) raft.ChangeState(FacilityState.Complete);
        GameUtility.PlaySE2D(SOUND_ID.SE_ShipRepair);
        Finish(old == 0 ? TutorialState.Repair : TutorialState.Escape);
        OnRepair?.Invoke(rate, rate - old);
    }
}
