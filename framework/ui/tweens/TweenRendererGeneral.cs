/*
 * Resolves propertyName to an ID in OnCreate and gives the inherited tween a delegate that writes
 * its value to that shader property. The action's target must be a Material, because Write casts
 * it.
 */
namespace Quoll;

/// <summary>Animates a property of its renderer's material by its name in the shader.</summary>
public sealed partial class TweenRendererGeneral() : TweenComponentBase(TweenAction.ActionType._Renderer, default, default)
{
    public enum PropertyType
    {
        Float,
        Vector,
        Color,
    }

    [Saved] public PropertyType propertyType;
    [Saved] public string propertyName = "";

    private int propertyID;

    protected override void OnCreate()
    {
        propertyID = PropertyId.Of(propertyName);
        // The delegates read propertyID at each write, but the kind of value is settled here, so a
        // later change of propertyType has no effect on them.
        var (valueType, write) = propertyType switch
        {
            PropertyType.Float => (Tween.ValueType.Float, a => Write(a).Set(propertyID, a.value.Float)),
            PropertyType.Vector => (Tween.ValueType.Vector4, a => Write(a).Set(propertyID, a.value.Vector4)),
            _ => (Tween.ValueType.Clamp01_4, (Action<TweenAction>)(a => Write(a).Set(propertyID, a.value.Color))),
        };
        tween.SetCustomAction(valueType, write, TweenAction.ActionType._Renderer);
    }

    private static Material Write(TweenAction action) => (Material)action.targetObject;
}
