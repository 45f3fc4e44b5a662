/*
 * Places the effect in the sorting order of its parent canvas and restarts it while the dialog
 * initializes, then keeps its object active from page start or return until the page is left. The
 * back key is renamed to Ok before the base class handles it.
 */
namespace Game;

/// <summary>A message worth celebrating: an effect plays behind it.</summary>
public partial class CommonEffectMessage : CommonDialogBase
{
    [Saved] public EffectCtrl ef_MessageEffect;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        var canvas = UIUtility.GetParentCanvas(ef_MessageEffect);
        // Without a parent canvas the effect keeps the order it has.
        if (canvas != null) Utility.SetSortingOrder(ef_MessageEffect.Transform, canvas.SortingOrder);
        ef_MessageEffect.ResetPlay();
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
}
