/*
 * Copies a scene object with its components and children, or a single asset. A first pass creates
 * the whole tree and marks each original with its copy and the stamp of this run; a second fills
 * the fields, where Ref uses those marks to turn references within the tree towards the copies.
 * Only then are the marks cleared and the copy enters its parent.
 */
namespace Engine;

/// <summary>One copy operation: makes the copies of a hierarchy, then fills them, then wakes them.</summary>
public sealed partial class Copier
{
    /// <summary>
    /// A copier is out of the pool while it works, so a copy begun during another gets its own.
    /// </summary>
    private static readonly Stack<Copier> pool = [];
    /// <summary>
    /// Must not start again: originals keep their old CopyStamp, and an equal number would make Ref
    /// take a finished run's mark for its own.
    /// </summary>
    [SurvivesReset] private static int lastStamp;

    private readonly List<Component> originals = [];
    private int stamp, depth;

    internal static T Copy<T>(T original, Transform? parent) where T : EngineObject
    {
        if (original == null) throw new ArgumentNullException(nameof(original));
        var copier = pool.Count > 0 ? pool.Pop() : new Copier();
        copier.stamp = ++lastStamp;
        try
        {
            return (T)copier.Run(original, parent);
        }
        finally
        {
            // Also after an exception, which skips the depth-- in CopyRecord and would leave the
            // count too high for the next user.
            copier.originals.Clear();
            copier.depth = 0;
            pool.Push(copier);
        }
    }

    /// <summary>Maps a reference for the copy: objects inside the template are replaced by their copies.</summary>
    [return: NotNullIfNotNull(nameof(reference))]
    public T? Ref<T>(T? reference) where T : class =>
        reference is EngineObject target && target.CopyStamp == stamp ? (T)(object)target.CopyOfThis! : reference;

    /// <summary>Copies the fields of a plain object. The depth limit catches objects that refer to themselves.</summary>
    internal void CopyRecord<T>(T from, T to) where T : ISavedRecord<T>, new()
    {
        if (++depth > SavedReader.MaxDepth)
            throw new InvalidOperationException($"{typeof(T).Name} nests more than {SavedReader.MaxDepth} deep, or holds itself.");
        to.CopySaved(from, this);
        depth--;
    }

    private EngineObject Run(EngineObject original, Transform? parent)
    {
        var root = original switch
        {
            SceneObject sceneObject => sceneObject,
            Component component => component.Owner,
            _ => null,
        };
        if (root is null)
        {
            // An asset is not marked, so a reference to itself still points to the original.
            var asset = New(original);
            asset.Name = original.Name;
            asset.CopySaved(original, this);
            (asset as DataAsset)?.Wake();
            return asset;
        }

        var copy = CopyTree(root);
        for (int i = 0; i < originals.Count; i++)
        {
            // All copies exist by now, so references may point forwards, backwards or up the tree.
            var from = originals[i];
            from.CopyOfThis!.CopySaved(from, this);
        }
        // For a component its whole object was copied, but the caller gets the component's
        // counterpart. It is read before Forget clears it.
        var result = original.CopyOfThis!;
        Forget(root);
        copy.Enter(parent);
        return result;
    }

    private SceneObject CopyTree(SceneObject from)
    {
        var to = new SceneObject(from);
        Remember(from, to);
        Pair(from.Transform, to.Transform);
        var components = from.Components;
        // Starts at 1, as the transform is paired above with the one that the new object already
        // has.
        for (int i = 1; i < components.Count; i++)
        {
            // Without a copy it gets no stamp, so references to it stay as they are.
            if (components[i].Doomed) continue;
            var component = (Component)New(components[i]);
            to.Attach(component);
            Pair(components[i], component);
        }
        for (int i = 0; i < from.Transform.ChildCount; i++)
            CopyTree(from.Transform.Child(i).Owner).Transform.JoinWhileCopying(to.Transform);
        return to;
    }

    private void Pair(Component from, Component to)
    {
        to.EnabledFlag = from.EnabledFlag;
        Remember(from, to);
        originals.Add(from);
    }

    private void Remember(EngineObject from, EngineObject to)
    {
        from.CopyOfThis = to;
        from.CopyStamp = stamp;
    }

    // Clears the references, so that templates don't keep their last copies alive.
    private static void Forget(SceneObject root)
    {
        root.CopyOfThis = null;
        foreach (var component in root.Components) component.CopyOfThis = null;
        for (int i = 0; i < root.Transform.ChildCount; i++) Forget(root.Transform.Child(i).Owner);
    }

    /// <summary>
    /// Creates the class the object really has, not the declared one; it needs a public constructor
    /// without parameters.
    /// </summary>
    private static EngineObject New(EngineObject original) => (EngineObject)Activator.CreateInstance(original.GetType())!;
}
