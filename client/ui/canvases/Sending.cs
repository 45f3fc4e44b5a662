namespace Game;

/// <summary>
/// What the player sees while the game waits for an answer. For a moment after it was opened it can't be opened again, so
/// that quick answers don't make it flicker.
/// </summary>
public partial class Sending : ComponentSingleton<Sending>
{
    [Saved] public SceneObject root;
    [Saved] public TweenGroup twn_LoadingImage;

    /// <summary>Seconds.</summary>
    [Saved] public float delayTime = 0.5f;

    private StepFunction openStep, closeStep;

    public void Open()
    {
        if (openStep is { IsDone: false }) return;
        ResetCloseStep();
        _Open();
        openStep = Run(Delay());
    }

    public void Close()
    {
        ResetCloseStep();
        _Close();
        closeStep = Run(Delay());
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

    private IEnumerator Delay()
    {
        yield return Wait.Seconds(delayTime);
    }
}
