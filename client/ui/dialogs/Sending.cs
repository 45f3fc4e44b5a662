namespace Game;

/// <summary>
/// The sign that the game waits for a server's answer. Meanwhile the player can press nothing but dialogs. Quick
/// answers come before the sign is seen. It stays a few frames after the answer, and until a page change that
/// follows has ended, so that it doesn't flicker.
/// </summary>
public partial class Sending : ComponentSingleton<Sending>
{
    [Saved] public SceneObject root;
    [Saved] public TweenGroup twn_LoadingImage;
    [Saved] public CanvasGroup group;

    /// <summary>Seconds after which the sign is shown again if it has gone and an answer is still missing.</summary>
    [Saved] public float delayTime = 0.5f;

    private const float UnseenTime = 0.4f;

    private float openTime;
    private bool isWaiting;
    private StepFunction openStep, closeStep;

    public void Open()
    {
        SetWaiting(true);
        ResetCloseStep();
        if (openStep is not { IsDone: false }) openStep = Run(Show());
    }

    public void Close()
    {
        SetWaiting(false);
        ResetCloseStep();
        closeStep = Run(Hide());
    }

    public void ResetCloseStep()
    {
        Stop(closeStep);
        closeStep = null;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _Close();
    }

    // Hidden under dialogs, and closed under the loading screen, which has a sign of its own.
    protected override void OnFrame()
    {
        if (!root.ActiveSelf) openTime = 0;
        else if (isWaiting || openTime >= UnseenTime) openTime += Time.UnscaledDelta; // while only a page change goes on, it needn't appear any more
        group.Alpha = openTime < UnseenTime || PageSystemManager.instance.systemContext is { isActive: true } ? 0 : 1;
        if (UIManager.instance.isLoadingScreenOpen && root.ActiveSelf) _Close();
    }

    private void SetWaiting(bool on)
    {
        if (on == isWaiting) return;
        isWaiting = on;
        if (on) PageSystemManager.instance.IncBlockerCount();
        else PageSystemManager.instance.DecBlockerCount();
    }

    private void _Open()
    {
        if (twn_LoadingImage.isPlaying && root.ActiveSelf) return;
        root.ActiveSelf = true;
        twn_LoadingImage.PlayTweens();
    }

    private void _Close()
    {
        twn_LoadingImage.StopTweens();
        root.ActiveSelf = false;
    }

    private IEnumerator Show()
    {
        _Open();
        yield return Wait.Seconds(delayTime);
        if (isWaiting) _Open(); // an earlier answer may have closed the sign
    }

    private IEnumerator Hide()
    {
        // If the answer leads to another page, the page change begins within these frames.
        for (int i = 0; i < 3; i++) yield return null;
        while (PageSystemManager.instance?.isChanging == true) yield return null;
        _Close();
    }
}
