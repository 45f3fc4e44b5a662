namespace Quoll;

/// <summary>The timed events of a group, played together. Without any, all of this does nothing.</summary>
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

    /// <summary>Lets each that plays run through its own time at once.</summary>
    public readonly void FinishImmediate()
    {
        foreach (ref var ev in All) ev.Update(ev.eventTime);
    }

    /// <summary>Who plays the events.</summary>
    public readonly void SetData(object data)
    {
        foreach (ref var ev in All) ev.data.data = data;
    }

    /// <summary>For those that have no receiver, or for all.</summary>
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
