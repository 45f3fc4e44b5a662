/*
 * Calls the attached receivers one after another with the arguments of Invoke. Begin opens a
 * round, NextAction fetches each callback just before it is called, and End closes the round and
 * applies what was attached or detached meanwhile. The classes differ in their number of
 * arguments.
 */
namespace Quoll;

/// <summary>Tells of events without arguments.</summary>
public sealed class EventSender : EventSenderBase<EventSender, EventReceiver, Action>
{
    public void Invoke()
    {
        // Must stay outside the try: a nested Invoke that reached End would close the outer round
        // early.
        if (!Begin()) return;
        try
        {
            while (NextAction() is { } action) action();
        }
        finally
        {
            End();
        }
    }
}

/// <summary>Tells of events with one argument; the others below, with up to four.</summary>
public sealed class EventSender<TArg> : EventSenderBase<EventSender<TArg>, EventReceiver<TArg>, Action<TArg>>
{
    public void Invoke(TArg arg)
    {
        if (!Begin()) return;
        try
        {
            while (NextAction() is { } action) action(arg);
        }
        finally
        {
            // Runs even if a callback throws; otherwise the sender would stay busy and drop later
            // events. The exception still ends the round.
            End();
        }
    }
}

public class EventSender<TArg1, TArg2> : EventSenderBase<EventSender<TArg1, TArg2>, EventReceiver<TArg1, TArg2>, Action<TArg1, TArg2>>
{
    public virtual void Invoke(TArg1 arg1, TArg2 arg2)
    {
        if (!Begin()) return;
        try
        {
            while (NextAction() is { } action) action(arg1, arg2);
        }
        finally
        {
            End();
        }
    }
}

public class EventSender<TArg1, TArg2, TArg3> : EventSenderBase<EventSender<TArg1, TArg2, TArg3>, EventReceiver<TArg1, TArg2, TArg3>, Action<TArg1, TArg2, TArg3>>
{
    public virtual void Invoke(TArg1 arg1, TArg2 arg2, TArg3 arg3)
    {
        if (!Begin()) return;
        try
        {
            while (NextAction() is { } action) action(arg1, arg2, arg3);
        }
        finally
        {
            End();
        }
    }
}

public class EventSender<TArg1, TArg2, TArg3, TArg4>
    : EventSenderBase<EventSender<TArg1, TArg2, TArg3, TArg4>, EventReceiver<TArg1, TArg2, TArg3, TArg4>, Action<TArg1, TArg2, TArg3, TArg4>>
{
    /// <summary>
    /// With two receivers, one attached by a callback is not called in this round; the next Invoke
    /// calls three.
    /// </summary>
    public virtual void Invoke(TArg1 arg1, TArg2 arg2, TArg3 arg3, TArg4 arg4)
    {
        if (!Begin()) return;
        try
        {
            while (NextAction() is { } action) action(arg1, arg2, arg3, arg4);
        }
        finally
        {
            End();
        }
    }
}
