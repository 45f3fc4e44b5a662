namespace Engine;

/// <summary>Listeners that may come and go while they are called. One that throws is logged and stops no other.</summary>
internal sealed class ListenerList<T> where T : Delegate
{
    private T[] listeners = [];

    // Each change makes a new array, so a call in progress continues with the old one.
    public void Add(T listener) => listeners = [.. listeners, listener];

    public void Remove(T listener)
    {
        int index = Array.LastIndexOf(listeners, listener);
        if (index >= 0) listeners = [.. listeners[..index], .. listeners[(index + 1)..]];
    }

    public void Clear() => listeners = [];

    public void Call<TValue>(Action<T, TValue> call, TValue value)
    {
        foreach (var listener in listeners)
        {
            try
            {
                call(listener, value);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target as EngineObject);
            }
        }
    }
}
