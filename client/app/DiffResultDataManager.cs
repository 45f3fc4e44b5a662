using proto;

namespace Game;

/// <summary>The player's data, which tell the open pages when something they show has changed.</summary>
public sealed class DiffResultDataManager : DiffResultDataManagerGen
{
    protected override void OnDiffPayPointReceive(DiffPayPoint diff) => Tell(Page.NotifyFlag.UpdatePayPoint);
    protected override void OnDiffAdsPopReceive(DiffAdsPop diff) => Tell(Page.NotifyFlag.UpdateAds);
    protected override void OnDiffRenovationMissionCountReceive(DiffRenovationMissionCount diff) => Tell(Page.NotifyFlag.UpdateIslandMission);

    private static void Tell(Page.NotifyFlag flag)
    {
        if (PageSystemManager.isValid) PageSystemManager.instance.SetNotifyFlags((ulong)flag);
    }
}
