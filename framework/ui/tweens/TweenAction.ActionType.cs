/*
 * Numbers the properties that a tween action can write, in one range for each kind of target.
 * SetupTargetObject goes up through these ranges with strict less-than tests against the
 * underscore names, so a new property needs a number below the marker of its own kind and above
 * the marker before it. IsAlpha names its types one by one, so a new alpha type has to be added
 * there as well.
 */
namespace Quoll;

public partial class TweenAction
{
    /// <summary>The animated property. Each name with an underscore ends the properties of one kind of target.</summary>
    public enum ActionType
    {
        None = 0,

        LocalPosition = 1010,
        LocalPositionX,
        LocalPositionY,
        LocalPositionZ,
        LocalRotation = 1020,
        LocalAngles = 1030,
        LocalAngleX,
        LocalAngleY,
        LocalAngleZ,
        LocalScale = 1040,
        LocalScaleX,
        LocalScaleY,
        LocalScaleZ,
        /// <summary>
        /// Counts on from LocalScaleZ to 1044. The strict test leaves the marker out of its own
        /// kind: given as a type, it selects a UITransform.
        /// </summary>
        _Transform,

        UISize = 1510,
        UISizeX,
        UISizeY,
        UIAnchoredPosition = 1520,
        UIAnchoredPositionX,
        UIAnchoredPositionY,
        _RectTransform,

        UIGraphicColor = 2010,
        UIGraphicAlpha = 2020,
        _Graphic,

        UICanvasGroupAlpha = 3010,
        _CanvasGroup,

        UIImageFillAmount = 3110,
        _Image,

        UIRawImageUVOffset = 3210,
        _RawImage,

        RendererColor = 4010,
        Renderer4Color = 4015,
        RendererAlpha = 4020,
        RendererUVScale = 4030,
        RendererUVOffset = 4040,

        /// <summary>Any property of the renderer's own material.</summary>
        _Renderer,

        MaterialColor = 5010,
        MaterialAlpha = 5020,
        MaterialUVScale = 5030,
        MaterialUVOffset = 5040,
        _Material,

        /// <summary>
        /// The highest type that SetupTargetObject accepts; above it the target stays as it was.
        /// </summary>
        SceneObjectActive = 6010,
        _SceneObject,
    }
}

public static class TweenActionExtensions
{
    public static bool IsAlpha(this TweenAction.ActionType type) => type is TweenAction.ActionType.UIGraphicAlpha
        or TweenAction.ActionType.UICanvasGroupAlpha or TweenAction.ActionType.RendererAlpha or TweenAction.ActionType.MaterialAlpha;
}
