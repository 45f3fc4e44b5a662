namespace Game;

// Most gimmicks just stand there. They leave the updater, and come back to it when something happens to them.
public partial class GimmickObject
{
    private bool isDriven;

    /// <summary>Anything that changes by time, or that has to be watched.</summary>
    private bool isBusy => changedTriggerFlag || requestedDestroy || accessIcon != null || notifyTarget != null || animEventProcessor is not null
        || destroyTimer.valid || delayActivateCollider.isWaiting || popupSound.isEnable && popupSoundTimer >= 0;

    protected override void OnEnabled() => Wake();

    protected override void OnDisabled()
    {
        if (isDriven) base.OnDisabled();
        isDriven = false;
    }

    private void Wake()
    {
        if (isDriven || !ActiveAndEnabled) return;
        isDriven = true;
        base.OnEnabled();
    }

    private void Rest()
    {
        if (isBusy || gimmick is null) return;
        isDriven = false;
        base.OnDisabled();
    }
}
