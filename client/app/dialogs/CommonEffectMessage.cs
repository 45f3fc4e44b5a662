using cache;

namespace Game;

/// <summary>A message worth celebrating: an effect plays behind it. Rewards that come with the opening event have a row each.</summary>
public partial class CommonEffectMessage : CommonDialogBase
{
    /// <summary>Of a row for a reward, with the gap below it.</summary>
    public const float rowHeight = 85;

    /// <summary>Between the last row and the button, more than without rows.</summary>
    public const float rowsGap = 16;

    [Saved] public EffectCtrl ef_MessageEffect;
    [Saved] public RewardRow[] rewardRows = [];

    /// <summary>Makes the window as high as all that it holds.</summary>
    [Saved] public DialogText shape;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        var canvas = UIUtility.GetParentCanvas(ef_MessageEffect);
        if (canvas != null) Utility.SetSortingOrder(ef_MessageEffect.Transform, canvas.SortingOrder);
        ef_MessageEffect.ResetPlay();
        ShowRewards(initEvent.obj?.GetObject(0) as RewardCommon[] ?? []);
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        ef_MessageEffect.Owner.ActiveSelf = true;
        base.OnPageStart();
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        ef_MessageEffect.Owner.ActiveSelf = true;
        return base.OnReturn(ev);
    }

    public override IEnumerator OnLeave(PageEvent ev)
    {
        ef_MessageEffect.Owner.ActiveSelf = false;
        return base.OnLeave(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == PageManager.BACK_KEY_EVENT) ev.name = PageEvent.Ok;
        return base.OnEvent(ev);
    }

    private void ShowRewards(RewardCommon[] rewards)
    {
        var loader = Owner.GetOrAdd<AssetLoader>();
        int count = int.Min(rewards.Length, rewardRows.Length);
        for (int i = 0; i < rewardRows.Length; i++)
        {
            rewardRows[i].Owner.ActiveSelf = i < count;
            if (i < count) rewardRows[i].Show(loader, rewards[i]);
        }
        shape.rowsHeight = count == 0 ? 0 : count * rowHeight + rowsGap;
    }
}
