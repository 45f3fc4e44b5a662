namespace Quoll;

/// <summary>
/// A pool of scene objects by kind, for things that are made and removed all the time, such as items and effects. The objects in
/// it are switched off. The caller resets the state of an object that he takes.
/// </summary>
public sealed class SpareObjects<TKind>(Transform home)
{
    private readonly Dictionary<TKind, List<SceneObject>> waiting = new();

    public void Keep(TKind kind, SceneObject gone)
    {
        gone.ActiveSelf = false;
        if (gone.Transform.Parent != home) gone.Transform.SetParent(home, keepWorld: false);
        if (!waiting.TryGetValue(kind, out var same)) waiting.Add(kind, same = new List<SceneObject>());
        same.Add(gone);
    }

    /// <summary>An object that is still switched off; null when none waits.</summary>
    public SceneObject Take(TKind kind)
    {
        if (!waiting.TryGetValue(kind, out var same)) return null;
        while (same.count > 0)
            if (same.PopBack() is var found && found != null) return found;
        return null;
    }

    public void DestroyAll()
    {
        for (int i = 0; i < waiting.list.count; i++)
            for (var same = waiting.list.datas[i].value; same.count > 0;) EngineObject.Destroy(same.PopBack());
    }
}
