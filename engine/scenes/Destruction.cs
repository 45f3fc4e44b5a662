namespace Engine;

/// <summary>Destroys objects, immediately or at the end of the frame.</summary>
internal static class Destruction
{
    private static readonly List<EngineObject> waiting = [];

    public static void Later(EngineObject? target)
    {
        if (target == null || target.Doomed) return;
        target.Doomed = true;
        // Marked objects leave their parent's children at once, so that they are no longer drawn or laid out.
        if (target is SceneObject sceneObject) sceneObject.Transform.LeaveChildrenOfParent();
        waiting.Add(target);
    }

    public static void Now(EngineObject? target)
    {
        if (target == null) return;
        switch (target)
        {
            case SceneObject sceneObject: sceneObject.Remove(); break;
            case Transform transform: transform.Owner.Remove(); break;
            case Component component: component.Owner.Remove(component); break;
            default:
                (target as DataAsset)?.GoToSleep();
                target.Gone = true;
                try
                {
                    target.Release();
                }
                catch (Exception exception)
                {
                    Log.Exception(exception, target);
                }
                break;
        }
    }

    /// <summary>Runs at the end of the frame. Objects that hooks mark meanwhile are destroyed too.</summary>
    public static void Flush()
    {
        for (int i = 0; i < waiting.Count; i++) Now(waiting[i]);
        waiting.Clear();
    }
}
