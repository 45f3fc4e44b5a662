using proto;

namespace Game;

/// <summary>The player's data as the game keeps it: open pages are told when points, ads or renovations have changed.</summary>
public sealed class DiffResultDataManager : DiffResultDataManagerGen
{
    protected override void OnDiffPayPointReceive(DiffPayPoint diff) => Notify(Page.NotifyFlag.UpdatePayPoint);
    protected override void OnDiffAdsPopReceive(DiffAdsPop diff) => Notify(Page.NotifyFlag.UpdateAds);
    protected override void OnDiffRenovationMissionCountReceive(DiffRenovationMissionCount diff) => Notify(Page.NotifyFlag.UpdateIslandMission);

    private static void Notify(Page.NotifyFlag flag)
    {
        PageSystemManager.instance?.SetNotifyFlags((ulong)flag);
    }
}
