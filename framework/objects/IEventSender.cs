namespace Quoll;

/// <summary>
/// Tells its receivers of an event, in the order they were attached, without keeping any of them alive. Receivers that are
/// attached or detached during the calls are taken up after them: first the detached ones leave, then the new ones join.
/// </summary>
public abstract class IEventSender : PoolableObjectBase
{
    private readonly List<WeakReference<IEventReceiver>> receivers = new(4), attached = new(2), detached = new(2);
    private bool invoking;
    private int next, end;

    /// <summary>Gives it back to its pool and clears the caller's variable.</summary>
    public static void Release<T>(ref T v) where T : IEventSender
    {
        v?.OnRelease();
        v = null;
    }

    /// <summary>At once, even while it calls its receivers: then no further one is called.</summary>
    public void DetachAll() => receivers.Clear();

    protected abstract void OnRelease();

    protected override void OnPool() => DetachAll();

    protected void Attach(WeakReference<IEventReceiver> receiver)
    {
        if (invoking) attached.Add(receiver);
        else if (receivers.IndexOf(receiver) < 0) receivers.Add(receiver);
    }

    protected void Detach(WeakReference<IEventReceiver> receiver)
    {
        if (invoking) detached.Add(receiver);
        else receivers.Remove(receiver);
    }

    /// <summary>False while it is calling its receivers already: an event within the event is dropped.</summary>
    protected bool Begin()
    {
        if (invoking) return false;
        invoking = true;
        next = 0;
        end = receivers.count;
        return true;
    }

    /// <summary>The next receiver that is still there, or null after the last.</summary>
    protected IEventReceiver Next()
    {
        // Those listed when the call began; DetachAll may have emptied the list since.
        while (next < int.Min(end, receivers.count))
        {
            var receiver = receivers.datas[next++];
            if (receiver.TryGetTarget(out var target)) return target;
            detached.Add(receiver);
        }
        return null;
    }

    protected void End()
    {
        invoking = false;
        ApplyRequest();
    }

    protected virtual void ApplyRequest()
    {
        for (int i = 0; i < detached.count; i++) Detach(detached.datas[i]);
        detached.Clear();
        for (int i = 0; i < attached.count; i++) Attach(attached.datas[i]);
        attached.Clear();
    }
}

/// <summary>A sender to receivers of one class, whose callbacks are <typeparamref name="TAction"/>s.</summary>
public abstract class EventSenderBase<TSelf, TReceiver, TAction> : IEventSender
    where TSelf : EventSenderBase<TSelf, TReceiver, TAction>, new()
    where TReceiver : EventReceiverBase<TReceiver, TAction>, new()
    where TAction : Delegate
{
    public static TSelf Create() => PoolableObject<TSelf>.Get();

    public TSelf Attach(TReceiver receiver)
    {
        if (receiver is not null) Attach(receiver.weakref);
        return (TSelf)this;
    }

    public TSelf Detach(TReceiver receiver)
    {
        if (receiver is not null) Detach(receiver.weakref);
        return (TSelf)this;
    }

    public static TSelf operator +(EventSenderBase<TSelf, TReceiver, TAction> sender, TReceiver receiver) => sender.Attach(receiver);
    public static TSelf operator -(EventSenderBase<TSelf, TReceiver, TAction> sender, TReceiver receiver) => sender.Detach(receiver);

    /// <summary>The next callback to call, or null after the last. A receiver without one is dropped.</summary>
    protected TAction NextAction()
    {
        while (Next() is { } receiver)
        {
            if (receiver is TReceiver { action: { } action }) return action;
            Detach(receiver.weakref);
        }
        return null;
    }

    protected override void OnRelease()
    {
        var self = (TSelf)this;
        PoolableObject<TSelf>.Release(ref self);
    }
}
