namespace Game;

// Controls that can't be used are away: while a window lies over the match, and when it is over.
public partial class InGameTop
{
    /// <summary>All that can be pressed, but for the bag.</summary>
    [Saved] public CanvasGroup[] controls = [];

    /// <summary>The bag and the weapon. They stay beside the craft menu, which uses them up.</summary>
    [Saved] public CanvasGroup bag;

    private const float fadeSpeed = 8;

    // How far notices move aside for a window, which would hide half of a warning
    private const float roomForWindow = 200;

    private bool isBagOpen = true;
    private MoveFloat controlsAlpha = new(1, 1, fadeSpeed), bagAlpha = new(1, 1, fadeSpeed);

    public override IEnumerator OnLeave(PageEvent ev)
    {
        bool isWindow = ev.name is ToCraftEvent or ToInGameHelpEvent;
        ShowControls(!isWindow, ev.name != ToInGameHelpEvent);
        MoveNotices(isWindow ? roomForWindow : 0);
        return base.OnLeave(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        ShowControls(true, true);
        MoveNotices(0);
        return base.OnReturn(ev);
    }

    private void ShowControls(bool all, bool withBag)
    {
        bool isOver = InGameManager.isValid && InGameManager.instance.questProgress == QuestProgress.Failure;
        controlsAlpha.target = all && !isOver ? 1 : 0;
        isBagOpen = withBag && !isOver;
    }

    private void MoveNotices(float x) => ((UITransform)go_NotifyGroup.Transform).AnchoredPosition = new Vector2(x, 0);

    private void FadeControls()
    {
        bagAlpha.target = isBagOpen && !go_DeadPlayerButtonRoot.ActiveSelf ? 1 : 0; // of no use aboard, where it would lie below other controls
        if (bagAlpha.isMoving) bag.Alpha = bagAlpha.Update(Time.Delta);
        if (!controlsAlpha.isMoving) return;
        controlsAlpha.Update(Time.Delta);
        foreach (var group in controls) group.Alpha = controlsAlpha.now;
        // The craft menu covers the spare area.
        ui_ItemSlotUI.UseSpare(controlsAlpha.now);
    }
}
