namespace Quoll;

/// <summary>
/// Plays one tween action on its own object. By default it starts with the object, and is rewound whenever the object is
/// deactivated. Without <see cref="resetOnDisabled"/> the component enables itself to play and disables itself at the end.
/// </summary>
public abstract partial class TweenComponentBase : Component
{
    [Saved] public TweenAction tween;
    [Saved] public bool resetOnDisabled = true;

    /// <summary>Applies the start value while the delay still runs.</summary>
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
