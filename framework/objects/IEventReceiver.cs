namespace Quoll;

/// <summary>
/// A receiver of events. Its owner holds it, and detaches it from its senders before releasing it: they know it only by its weak
/// reference, which stays the same when the pool hands it out again.
/// </summary>
public abstract class IEventReceiver : PoolableObjectBase
{
    protected IEventReceiver() => weakref = new WeakReference<IEventReceiver>(this);

    public WeakReference<IEventReceiver> weakref { get; }

    /// <summary>Gives it back to its pool and clears the caller's variable.</summary>
    public static void Release<T>(ref T v) where T : IEventReceiver
    {
        v?.OnRelease();
        v = null;
    }

    protected abstract void OnRelease();
}

/// <summary>A receiver whose callback is an <typeparamref name="TAction"/>.</summary>
public abstract class EventReceiverBase<TSelf, TAction> : IEventReceiver
    where TSelf : EventReceiverBase<TSelf, TAction>, new() where TAction : Delegate
{
    public TAction action;

    public static TSelf Create(TAction action)
    {
        var receiver = PoolableObject<TSelf>.Get();
        receiver.action = action;
        return receiver;
    }

    protected override void OnPool() => action = null;

    protected override void OnRelease()
    {
        var self = (TSelf)this;
        PoolableObject<TSelf>.Release(ref self);
    }
}
