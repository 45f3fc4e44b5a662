namespace Engine;

/// <summary>
/// Base of everything that lives on a rectangle of the UI; its object always has a <see cref="UITransform"/>. Adds
/// the hooks that only the UI needs; like the others they reach active and enabled components.
/// </summary>
public abstract class UIComponent : Component
{
    private static readonly Stack<List<UIComponent>> listPool = [];

    public UITransform UITransform => (UITransform)Transform;

    /// <summary>The size or the pivot of the rectangle has changed.</summary>
    protected internal virtual void OnRectChanged() { }

    /// <summary>This object or one above it is about to get another parent.</summary>
    protected internal virtual void OnParentChanging() { }

    /// <summary>A canvas above was added or removed, or this object moved to another canvas.</summary>
    protected internal virtual void OnCanvasChanged() { }

    /// <summary>A canvas group here or above changed.</summary>
    protected internal virtual void OnCanvasGroupChanged() { }

    internal override void OnAttached()
    {
        if (Transform is not Engine.UITransform) Owner.ReplaceTransform(new UITransform());
    }

    /// <summary>Calls a hook of the UI components on an object, or also of those below it.</summary>
    internal static void Tell(SceneObject target, bool below, Action<UIComponent> hook)
    {
        var listeners = listPool.Count > 0 ? listPool.Pop() : [];
        if (below) target.GetAllInChildren(listeners);
        else target.GetAll(listeners);
        foreach (var component in listeners)
        {
            if (!component.Running) continue;
            try
            {
                hook(component);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
        listeners.Clear();
        listPool.Push(listeners);
    }
}
