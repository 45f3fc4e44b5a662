namespace Quoll;

/// <summary>
/// Plays one tween action on its own object. As a rule it starts with the object and is armed again each time that is
/// switched off; with <see cref="resetOnDisabled"/> off, the component is switched on to play and off when it is done.
/// </summary>
public abstract partial class TweenComponentBase : Component
{
    [Saved] public TweenAction tween;
    [Saved] public bool resetOnDisabled = true;

    /// <summary>Shows the start value already while the delay runs.</summary>
    [Saved] public bool applyDelayed = true;

    protected TweenComponentBase(TweenAction.ActionType actionType, Float4 from, Float4 to) =>
        tween = new TweenAction(actionType) { from = from, to = to };

    public bool isPlaying => tween.isPlaying;

    public void Play()
    {
        if (tween.targetObject == null) tween.SetupTargetObject(this);
        if (!resetOnDisabled) Enabled = true;
        if (applyDelayed) tween.Reset(true);
        tween.Play();
    }

    public void ResetTween()
    {
        if (!resetOnDisabled) Enabled = false;
        tween.Reset(applyDelayed);
    }

    protected override void OnStart() => Play();

    protected override void OnDisabled()
    {
        if (!resetOnDisabled) return;
        if (tween.delay <= 0 || !applyDelayed) ResetTween();
        Play();
    }

    protected override void OnFrame()
    {
        if (!tween.isPlaying) return;
        tween.Update();
        if (!tween.isPlaying && !resetOnDisabled) Enabled = false;
    }
}
