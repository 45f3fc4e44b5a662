namespace Quoll;

/// <summary>The timed events of a tween group, played together.</summary>
public partial struct TweenEvents
{
    [Saved] public TweenEvent[] events;

    public readonly bool isPlaying
    {
        get
        {
            foreach (ref readonly var ev in All)
                if (ev.isPlaying) return true;
            return false;
        }
    }

    private readonly Span<TweenEvent> All => events;

    public readonly void Play()
    {
        foreach (ref var ev in All) ev.Play();
    }

    public readonly void Stop()
    {
        foreach (ref var ev in All) ev.Stop();
    }

    public readonly void Reset()
    {
        foreach (ref var ev in All) ev.Reset();
    }

    public readonly void Update()
    {
        foreach (ref var ev in All) ev.Update();
    }

    /// <summary>Advances each playing event far enough to fire now.</summary>
    public readonly void FinishImmediate()
    {
        foreach (ref var ev in All) ev.Update(ev.eventTime);
    }

    /// <summary>Tells the events which component plays them.</summary>
    public readonly void SetData(object data)
    {
        foreach (ref var ev in All) ev.data.data = data;
    }

    /// <summary>Gives the handler to the events that have none, or to all of them.</summary>
    public readonly void SetHandler(TweenEvent.IHandler handler, bool isForce)
    {
        foreach (ref var ev in All)
            if (isForce || !EngineObject.Exists(ev.data.handler)) ev.data.handler = handler;
    }

    public readonly void SetSpeed(float speed)
    {
        foreach (ref var ev in All) ev.speed = speed;
    }
}
