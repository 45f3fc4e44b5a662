/*
 * Walks a scene object and its active children depth first and writes names, transforms and
 * components as indented lines, so that two objects can be compared as strings.
 */
using System.Text;

namespace ClientTests.Match;

/// <summary>All that players can see and touch of an object, as text, to compare a used one with a new one.</summary>
internal static class SeenState
{
    public static string Of(SceneObject thing)
    {
        var text = new StringBuilder();
        Write(thing, text, "");
        return text.ToString();
    }

    private static void Write(SceneObject thing, StringBuilder text, string indent)
    {
        var at = thing.Transform;
        // Two decimals keep tiny rounding differences from counting as a change.
        text.AppendLine($"{indent}{thing.Name} {at.LocalPosition:0.00} {at.LocalRotation:0.00} {at.LocalScale:0.00} on {thing.Layer}, tagged {thing.Tag}");
        var parts = new System.Collections.Generic.List<Component>();
        thing.GetAll(parts);
        foreach (var part in parts)
        {
            text.Append($"{indent}  {part.GetType().Name} {part.Enabled}");
            if (part is Collider collider) text.Append($" trigger: {collider.IsTrigger}");
            // Tells whether a colour is set on the renderer, not which one; a renderer without a
            // block counts as untinted.
            if (part is Renderer renderer) text.Append($" {renderer.SharedMaterial.Name}, tinted: {renderer.Block is { } block && block.TryGet(PropertyId.Color, out _)}");
            text.AppendLine();
        }
        // Inactive children are skipped with all below them, but the object passed to Of is
        // written even when inactive.
        for (int i = 0; i < at.ChildCount; i++)
            if (at.Child(i).Owner.ActiveSelf) Write(at.Child(i).Owner, text, indent + "  ");
    }
}
