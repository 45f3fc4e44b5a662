namespace Quoll;

/// <summary>
/// Plays timed events without any tween. By default it starts with the object, and is rewound whenever the object is
/// deactivated. Without <see cref="resetOnDisabled"/> the component enables itself to play and disables itself at the end.
/// </summary>
public partial class TweenEventSender : Component, TweenEvent.IHandler
{
    [Saved] public TweenEvents tweenEvents;
    [Saved] public bool resetOnDisabled = true;

    private LoopSoundWork loopSoundWork;

    public bool isPlaying => tweenEvents.isPlaying;

    public void PlayEvents()
    {
        if (!resetOnDisabled) Enabled = true;
        tweenEvents.SetData(this);
        tweenEvents.SetHandler(this, true);
        tweenEvents.Reset();
        tweenEvents.Play();
    }

    public void ResetEvents()
    {
        if (!resetOnDisabled) Enabled = false;
        tweenEvents.Reset();
        loopSoundWork.Clear();
    }

    public virtual void OnTweenEvent(in TweenEvent ev)
    {
        if (!loopSoundWork.OnTweenEvent(in ev) && EngineObject.Exists(TweenEvent.handler)) TweenEvent.handler.OnTweenEvent(in ev);
    }

    protected override void OnCreate() => tweenEvents.SetSpeed(1);

    protected override void OnStart() => PlayEvents();

    protected override void OnDisabled()
    {
        if (resetOnDisabled) PlayEvents();
        loopSoundWork.Clear();
    }

    protected override void OnFrame()
    {
        tweenEvents.Update();
        if (!isPlaying && !resetOnDisabled) Enabled = false;
    }
}
