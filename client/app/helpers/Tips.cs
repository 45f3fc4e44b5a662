namespace Game;

/// <summary>Shows a tip for those who wait, and another one every few seconds. The player can turn the pages himself.</summary>
public partial class Tips : Component, PageEvent.IReceiver
{
    // Events
    public const string NextEvent = "TipsNext", LeftEvent = "TipsLeft", RightEvent = "TipsRight";

    [Saved] public Text txt_TipsInfo;

    /// <summary>Seconds until the next one comes by itself.</summary>
    [Saved] public float tipsUpdateInterval = 0.5f;

    private TipsCursor tipsCursor;

    /// <summary>Turns the page when the player presses one of the arrows.</summary>
    public void OnReceive(PageEvent ev)
    {
        switch (ev.name)
        {
            case NextEvent: tipsCursor.Random(); break;
            case LeftEvent: tipsCursor.Prev(); break;
            case RightEvent: tipsCursor.Next(); break;
            default: return;
        }
        Show();
    }

    protected override void OnCreate()
    {
        tipsCursor = new TipsCursor();
        tipsCursor.SetIntervalTime(tipsUpdateInterval);
        tipsCursor.Random();
        Show();
    }

    protected override void OnFrame()
    {
        if (tipsCursor is not null && tipsCursor.Update()) Show();
    }

    private void Show() => txt_TipsInfo.Content = tipsCursor.text;
}
