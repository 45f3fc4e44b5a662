/*
 * Maps an action type to the kind of value it animates and a delegate that assigns the action's
 * current value to its target. The static constructor fills the table before the first Find can
 * read it. Add wraps a typed writer in a delegate that casts the target, and AddMaterial builds on
 * it to serve a renderer and a bare material with the same writer. A new row's type argument must
 * match the target that its actions carry, since a mismatch shows only when the value is written.
 */
using ActionType = Quoll.TweenAction.ActionType;
using ValueType = Quoll.Tween.ValueType;

namespace Quoll;

/// <summary>For each action type, the type of its value and the code that writes it to the target.</summary>
internal static class TweenWrites
{
    private static readonly IntKeyDictionary<(ValueType ValueType, Action<TweenAction> Write)> rows = new(40);

    static TweenWrites()
    {
        Add<Transform>(ActionType.LocalPosition, ValueType.Vector3, static (t, a) => t.LocalPosition = a.value);
        // The single-axis rows read the vector back and replace one component, so tweens on
        // different axes of one object can run together. The row for the whole vector overwrites
        // all three.
        Add<Transform>(ActionType.LocalPositionX, ValueType.Float, static (t, a) => t.LocalPosition = t.LocalPosition with { X = a.value });
        Add<Transform>(ActionType.LocalPositionY, ValueType.Float, static (t, a) => t.LocalPosition = t.LocalPosition with { Y = a.value });
        Add<Transform>(ActionType.LocalPositionZ, ValueType.Float, static (t, a) => t.LocalPosition = t.LocalPosition with { Z = a.value });
        Add<Transform>(ActionType.LocalRotation, ValueType.EulerAnglesSlerp, static (t, a) => t.LocalRotation = a.value);
        Add<Transform>(ActionType.LocalAngles, ValueType.Vector3, static (t, a) => t.LocalEuler = a.value);
        Add<Transform>(ActionType.LocalAngleX, ValueType.Float, static (t, a) => t.LocalEuler = t.LocalEuler with { X = a.value });
        Add<Transform>(ActionType.LocalAngleY, ValueType.Float, static (t, a) => t.LocalEuler = t.LocalEuler with { Y = a.value });
        Add<Transform>(ActionType.LocalAngleZ, ValueType.Float, static (t, a) => t.LocalEuler = t.LocalEuler with { Z = a.value });
        Add<Transform>(ActionType.LocalScale, ValueType.Vector3, static (t, a) => t.LocalScale = a.value);
        Add<Transform>(ActionType.LocalScaleX, ValueType.Float, static (t, a) => t.LocalScale = t.LocalScale with { X = a.value });
        Add<Transform>(ActionType.LocalScaleY, ValueType.Float, static (t, a) => t.LocalScale = t.LocalScale with { Y = a.value });
        Add<Transform>(ActionType.LocalScaleZ, ValueType.Float, static (t, a) => t.LocalScale = t.LocalScale with { Z = a.value });

        Add<UITransform>(ActionType.UISize, ValueType.Vector2, static (t, a) => t.Size = a.value);
        Add<UITransform>(ActionType.UISizeX, ValueType.Float, static (t, a) => t.Width = a.value);
        Add<UITransform>(ActionType.UISizeY, ValueType.Float, static (t, a) => t.Height = a.value);
        Add<UITransform>(ActionType.UIAnchoredPosition, ValueType.Vector3, static (t, a) => t.AnchoredPosition3D = a.value);
        Add<UITransform>(ActionType.UIAnchoredPositionX, ValueType.Float,
            static (t, a) => t.AnchoredPosition = t.AnchoredPosition with { X = a.value });
        Add<UITransform>(ActionType.UIAnchoredPositionY, ValueType.Float,
            static (t, a) => t.AnchoredPosition = t.AnchoredPosition with { Y = a.value });

        // Red, green and blue come from the tween and alpha from the graphic, so a colour tween
        // and an alpha tween can share one graphic without undoing each other.
        Add<Graphic>(ActionType.UIGraphicColor, ValueType.Clamp01_3, static (g, a) => g.Color = a.value.Color.WithAlpha(g.Color.A));
        Add<Graphic>(ActionType.UIGraphicAlpha, ValueType.Clamp01_1, static (g, a) => g.Color = g.Color.WithAlpha(a.alpha));
        Add<CanvasGroup>(ActionType.UICanvasGroupAlpha, ValueType.Clamp01_1, static (g, a) => g.Alpha = a.alpha);
        Add<Image>(ActionType.UIImageFillAmount, ValueType.Clamp01_1, static (i, a) => i.FillAmount = a.value);
        // The rectangle is rebuilt with its old size, so only its position moves.
        Add<RawImage>(ActionType.UIRawImageUVOffset, ValueType.Vector2, static (i, a) => i.UVRect = new Rect(a.value, i.UVRect.Size));

        AddMaterial(ActionType.RendererColor, ActionType.MaterialColor, ValueType.Clamp01_3, WriteColor);
        // None as the second type means that there is no row for a bare material, only the one for
        // renderers.
        AddMaterial(ActionType.Renderer4Color, ActionType.None, ValueType.FourKeyColor32, WriteColor);
        AddMaterial(ActionType.RendererAlpha, ActionType.MaterialAlpha, ValueType.Clamp01_1,
            static (m, a) => m.Color = m.Color.WithAlpha(a.alpha));
        AddMaterial(ActionType.RendererUVScale, ActionType.MaterialUVScale, ValueType.Vector2, static (m, a) => m.MainTextureScale = a.value);
        AddMaterial(ActionType.RendererUVOffset, ActionType.MaterialUVOffset, ValueType.Vector2, static (m, a) => m.MainTextureOffset = a.value);

        // A number drives a switch here: 0.5 leaves the object inactive and 1 activates it, so a
        // steady tween from 0 to 1 switches it on only at the very end. The margin below 1 absorbs
        // rounding.
        Add<SceneObject>(ActionType.SceneObjectActive, ValueType.Float, static (o, a) => o.ActiveSelf = a.value > 0.9999f);
    }

    public static bool Find(ActionType type, out ValueType valueType, out Action<TweenAction> write)
    {
        // For a type without a row, write comes out null, so the result must be checked before
        // write is called.
        bool found = rows.TryGetValue((int)type, out var row);
        (valueType, write) = row;
        return found;
    }

    /// <summary>
    /// The cast runs at each write, not here: a target of another type throws then, while a null
    /// target passes the cast and reaches the writer.
    /// </summary>
    private static void Add<T>(ActionType type, ValueType valueType, Action<T, TweenAction> write) where T : EngineObject =>
        rows.Add((int)type, (valueType, action => write((T)action.targetObject, action)));

    // Renderer.Material is the renderer's own copy, so other renderers with the same material don't change.
    private static void AddMaterial(ActionType ofRenderer, ActionType ofMaterial, ValueType valueType, Action<Material, TweenAction> write)
    {
        Add<Renderer>(ofRenderer, valueType, (renderer, action) =>
        {
            // A renderer without a material is skipped, so its tween runs on without writing
            // anything.
            if (renderer.Material != null) write(renderer.Material, action);
        });
        if (ofMaterial != ActionType.None) Add(ofMaterial, valueType, write);
    }

    /// <summary>
    /// The alpha of the tweened value is dropped and the material keeps its own, which leaves alpha
    /// to the separate alpha rows.
    /// </summary>
    private static void WriteColor(Material material, TweenAction action) =>
        material.Color = action.value.Color.WithAlpha(material.Color.A);
}
