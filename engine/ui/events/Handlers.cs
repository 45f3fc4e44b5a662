namespace Engine;

/// <summary>Finds who handles an event, and sends it there.</summary>
public static class Handlers
{
    private static readonly Stack<List<IEventHandler>> listPool = [];

    /// <summary>The nearest object, from this one up, with an active and enabled component that handles such events.</summary>
    public static SceneObject? Nearest<T>(SceneObject? from) where T : class, IEventHandler
    {
        if (from == null) return null;
        for (Transform? at = from.Transform; at is not null; at = at.Parent)
            if (Handles<T>(at.Owner)) return at.Owner;
        return null;
    }

    public static bool Handles<T>(SceneObject target) where T : class, IEventHandler
    {
        foreach (var component in target.Components)
            if (component is T && component.Running && !component.Doomed) return true;
        return false;
    }

    /// <summary>Calls every handler on the object itself; false when there is none.</summary>
    /// <param name="sleepingToo">Includes disabled and inactive handlers.</param>
    public static bool Send<T, TData>(SceneObject? target, TData data, Action<T, TData> call, bool sleepingToo = false)
        where T : class, IEventHandler
    {
        if (target == null) return false;
        var handlers = listPool.Count > 0 ? listPool.Pop() : [];
        foreach (var component in target.Components)
            if (component is T handler && (sleepingToo ? component.Created : component.Running)) handlers.Add(handler);
        bool any = handlers.Count > 0;
        foreach (var handler in handlers)
        {
            // An earlier handler may have removed or disabled this one.
            var component = (Component)handler;
            if (component.Gone || !(sleepingToo || component.Running)) continue;
            try
            {
                call((T)handler, data);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
        handlers.Clear();
        listPool.Push(handlers);
        return any;
    }

    /// <summary>Sends to the nearest object from <paramref name="from"/> up that handles such events, and returns it.</summary>
    public static SceneObject? SendUp<T, TData>(SceneObject? from, TData data, Action<T, TData> call) where T : class, IEventHandler
    {
        var target = Nearest<T>(from);
        Send(target, data, call);
        return target;
    }
}
