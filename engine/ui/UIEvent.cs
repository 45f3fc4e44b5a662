namespace Engine;

/// <summary>
/// An event of a control and its receivers: listeners added by code, and calls bound in
/// content, which are stored and copied with the control.
/// </summary>
public sealed partial class UIEvent
{
    [Saved] private List<BoundCall> bound = [];

    private readonly ListenerList<Action> listeners = new();

    public void Add(Action listener) => listeners.Add(listener);

    /// <summary>Forgets all listeners and bound calls.</summary>
    public void Clear()
    {
        listeners.Clear();
        bound.Clear();
    }

    /// <summary>Binds a public method of an object that is part of the same content. It may take one text, number or flag.</summary>
    public void Bind(EngineObject target, string method, object? argument = null) => bound.Add(new BoundCall(target, method, argument));

    public void Invoke()
    {
        foreach (var call in bound.ToArray()) call.Invoke();
        listeners.Call(static (listener, _) => listener(), 0);
    }
}

/// <summary>The same with a value for the listeners. Bound methods get it too when they take one.</summary>
public sealed partial class UIEvent<T>
{
    [Saved] private List<BoundCall> bound = [];

    private readonly ListenerList<Action<T>> listeners = new();

    public void Add(Action<T> listener) => listeners.Add(listener);
    public void Remove(Action<T> listener) => listeners.Remove(listener);

    public void Clear()
    {
        listeners.Clear();
        bound.Clear();
    }

    public void Bind(EngineObject target, string method) => bound.Add(new BoundCall(target, method, null));

    public void Invoke(T value)
    {
        foreach (var call in bound.ToArray()) call.Invoke(value);
        listeners.Call(static (listener, value) => listener(value), value);
    }
}
