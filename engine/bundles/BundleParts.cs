namespace Engine;

/// <summary>The numbered parts of what a bundle stores: an asset alone, or an object, its components and all below it.</summary>
internal static class BundleParts
{
    public static List<EngineObject> Of(params ReadOnlySpan<EngineObject> roots)
    {
        var parts = new List<EngineObject>();
        foreach (var root in roots) Collect(root, parts);
        return parts;
    }

    private static void Collect(EngineObject root, List<EngineObject> into)
    {
        into.Add(root);
        if (root is not SceneObject at) return;
        into.AddRange(at.Components.Where(static c => !c.Doomed));
        for (int i = 0; i < at.Transform.ChildCount; i++) Collect(at.Transform.Child(i).Owner, into);
    }
}
