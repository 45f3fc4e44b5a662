/*
 * Gives each animated property a component with no behaviour of its own. The constructors hand an
 * action type and two values to TweenComponentBase, which builds the TweenAction; setting the type
 * there looks up the value type and the write function. The target is searched for when Play finds
 * none, and if the object has nothing suitable, the tween does not start.
 */
using ActionType = Quoll.TweenAction.ActionType;

namespace Quoll;

// One component for each property. The two values are the defaults of "from" and "to".

public sealed class TweenLocalPosition() : TweenComponentBase(ActionType.LocalPosition, Vector3.Zero, Vector3.UnitX);

/// <summary>Turns along the shortest arc between two orientations.</summary>
public sealed class TweenLocalRotation() : TweenComponentBase(ActionType.LocalRotation, Vector3.Zero, new Vector3(180, 0, 0));

/// <summary>Changes each angle separately, so more than half a turn is possible.</summary>
public sealed class TweenLocalAngles() : TweenComponentBase(ActionType.LocalAngles, Vector3.Zero, new Vector3(180, 0, 0));

public sealed class TweenLocalScale() : TweenComponentBase(ActionType.LocalScale, Vector3.One, new Vector3(2, 1, 1));

/// <summary>
/// The target is the object's transform if that is a UITransform; otherwise it stays null and
/// nothing moves.
/// </summary>
public sealed class TweenUIAnchoredPosition() : TweenComponentBase(ActionType.UIAnchoredPosition, Vector3.Zero, new Vector3(100, 0, 0));

public sealed class TweenUISize() : TweenComponentBase(ActionType.UISize, new Vector2(100), new Vector2(200));

public sealed class TweenUIGraphicColor() : TweenComponentBase(ActionType.UIGraphicColor, Color.White, Color.Black);

public sealed class TweenUIGraphicAlpha() : TweenComponentBase(ActionType.UIGraphicAlpha, 1, 0);

/// <summary>
/// The target comes from GetInParents, inactive ones included, so it can be a group above this
/// object that other components fade too.
/// </summary>
public sealed class TweenUICanvasGroupAlpha() : TweenComponentBase(ActionType.UICanvasGroupAlpha, 1, 0);

public sealed class TweenUIImageFillAmount() : TweenComponentBase(ActionType.UIImageFillAmount, 1, 0);

public sealed class TweenUIRawImageUVOffset() : TweenComponentBase(ActionType.UIRawImageUVOffset, Vector2.Zero, Vector2.One);

public sealed class TweenRendererColor() : TweenComponentBase(ActionType.RendererColor, Color.White, Color.Black);

public sealed class TweenRendererAlpha() : TweenComponentBase(ActionType.RendererAlpha, 1, 0);

/// <summary>Runs through red, green, blue and white.</summary>
public sealed class TweenRenderer4Color() : TweenComponentBase(ActionType.Renderer4Color,
    new Float4(new Byte4(255, 0, 0, 0).Float, new Byte4(0, 255, 0, 0).Float, new Byte4(0, 0, 255, 0).Float, new Byte4(255, 255, 255, 0).Float),
    new Float4(0, 0.33f, 0.66f, 1));

public sealed class TweenRendererUVScale() : TweenComponentBase(ActionType.RendererUVScale, Vector2.One, new Vector2(2));

public sealed class TweenRendererUVOffset() : TweenComponentBase(ActionType.RendererUVOffset, Vector2.Zero, Vector2.One);

/// <summary>
/// The target is the object that owns this component. When the object is deactivated while
/// resetOnDisabled is set, OnDisabled in the base starts the tween again from 0.
/// </summary>
public sealed class TweenSceneObjectActive() : TweenComponentBase(ActionType.SceneObjectActive, 0, 1);
