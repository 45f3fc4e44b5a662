namespace Game;

/// <summary>
/// What the player sees while the game waits for an answer. Until it has come, he can touch nothing but dialogs. The
/// sign stays until what follows from the answer is there, and comes and goes at most once in a while, so that quick
/// answers don't make it flicker.
/// </summary>
public partial class Sending : ComponentSingleton<Sending>
{
    [Saved] public SceneObject root;
    [Saved] public TweenGroup twn_LoadingImage;
    [Saved] public CanvasGroup group;

    /// <summary>Seconds.</summary>
    [Saved] public float delayTime = 0.5f;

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

    // Dialogs say more than the sign does, and the loading screen has its own.
    protected override void OnFrame()
    {
        group.Alpha = PageSystemManager.instance.systemContext is { isActive: true } ? 0 : 1;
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
        if (isWaiting) _Open(); // for another answer than at first
    }

    private IEnumerator Hide()
    {
        // A page that the answer opens begins to do so in the next frames.
        for (int i = 0; i < 3; i++) yield return null;
        while (PageSystemManager.isValid && PageSystemManager.instance.isChanging) yield return null;
        _Close();
    }
}
