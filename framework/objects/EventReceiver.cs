namespace Quoll;

/// <summary>Is told of events without arguments.</summary>
public sealed class EventReceiver : EventReceiverBase<EventReceiver, Action>;

/// <summary>Is told of events with one argument; the others below, with up to four.</summary>
public sealed class EventReceiver<TArg> : EventReceiverBase<EventReceiver<TArg>, Action<TArg>>;

public sealed class EventReceiver<TArg1, TArg2> : EventReceiverBase<EventReceiver<TArg1, TArg2>, Action<TArg1, TArg2>>;

public sealed class EventReceiver<TArg1, TArg2, TArg3>
    : EventReceiverBase<EventReceiver<TArg1, TArg2, TArg3>, Action<TArg1, TArg2, TArg3>>;

public sealed class EventReceiver<TArg1, TArg2, TArg3, TArg4>
    : EventReceiverBase<EventReceiver<TArg1, TArg2, TArg3, TArg4>, Action<TArg1, TArg2, TArg3, TArg4>>;
