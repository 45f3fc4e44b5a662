namespace Game;

/// <summary>
/// Takes the place of a video where there is none: the player waits half a minute or leaves earlier. The page below gets
/// the result.
/// </summary>
public sealed partial class WinAdsSample : AdCallPage
{
    [Saved] public Text txt_RemainTimer;
    [Saved] public ButtonEx btn_Skip, btn_Close;

    /// <summary>Fills while the player waits.</summary>
    [Saved] public Image img_Gauge;

    /// <summary>Seconds to wait in all, and until the player may leave.</summary>
    [Saved] public float showTime = 30, enableSkipTime = 15;

    private float timer;
    private bool isUpdate, isSkippable;

    private static bool IsAlwaysSkippable => UserManager.instance?.isForceSkippableStandAloneAds == true;

    private int RemainingTime => (int)showTime - (int)timer;

    public override bool isValidBackKeyEvent => false;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        UserManager.instance.isForceSkippableStandAloneAds = true;
        isUpdate = false;
        isSkippable = ev is null or { id: 0 };
        btn_Skip.Owner.ActiveSelf = btn_Close.Owner.ActiveSelf = false;
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        timer = 0;
        ShowTime();
        isUpdate = true;
        ShowButtons();
        base.OnPageStart();
    }

    /// <summary>Passes the result on to the page below.</summary>
    public override bool OnEvent(PageEvent ev) =>
        ev.name is not (AdSkippedEvent or AdFinishedEvent) && base.OnEvent(ev);

    protected override void OnFrame()
    {
        if (!isUpdate) return;
        int before = RemainingTime;
        bool wasEarly = timer < enableSkipTime;
        timer += Time.Delta;
        img_Gauge.FillAmount = timer / showTime;
        if (RemainingTime != before) ShowTime();
        if (timer >= showTime)
        {
            isUpdate = false;
            ShowButtons();
            PostEvent(AdFinishedEvent);
        }
        else if (wasEarly && timer >= enableSkipTime) ShowButtons();
    }

    private void ShowTime() => txt_RemainTimer.Content = RemainingTime.ToString();

    private void ShowButtons()
    {
        btn_Skip.Owner.ActiveSelf = IsAlwaysSkippable || isUpdate && isSkippable && timer >= enableSkipTime;
        btn_Close.Owner.ActiveSelf = !IsAlwaysSkippable && !isUpdate;
    }
}
