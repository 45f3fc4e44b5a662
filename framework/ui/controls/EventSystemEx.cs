namespace Quoll;

/// <summary>The UI's event system. Its pointers can be reset, and it knows when pages change.</summary>
public partial class EventSystemEx : EventSystem
{
    public override bool IsScreenChanging => PageSystemManager.isValid && PageSystemManager.instance.isOpening;

    public override float SeenSince => PageSystemManager.isValid ? PageSystemManager.instance.seenSince : base.SeenSince;

    public void ClearInputDatas()
    {
        if (Module is not StandaloneInputModuleEx module) return;
        module.ClearInputDatas();
        // Otherwise they would wait for a release that never comes.
        ButtonEx.ClearDown();
    }

    protected override bool IsPassing(in PointerHit hit) =>
        hit.Raycaster is GraphicRaycasterEx raycaster
        && (UISystemManager.instance.IsPassing(raycaster.Canvas) || PageSystemManager.instance.IsPassing(raycaster.Canvas));
}
