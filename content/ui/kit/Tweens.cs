using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

/// <summary>The movements of the UI. A group that the game waits for needs at least one action that runs once.</summary>
public static class Tweens
{
    /// <summary>Quick at first, 1 - (1 - t)³.</summary>
    public static readonly Curve Arrive = new(new CurveKey(0, 0, 3, 3), new CurveKey(1, 1, 0, 0));

    /// <summary>Slow at first, t².</summary>
    public static readonly Curve Depart = new(new CurveKey(0, 0, 0, 0), new CurveKey(1, 1, 2, 2));

    /// <summary>Overshoots a little and comes back.</summary>
    public static readonly Curve Overshoot = new(new CurveKey(0, 0, 2, 2), new CurveKey(0.7f, 1.15f, 0, 0), new CurveKey(1, 1, 0, 0));

    /// <summary>A set of tweens that is played by its name.</summary>
    public static TweenGroup Group(SceneObject on, string name, params TweenAction[] actions)
    {
        var group = on.Add<TweenGroup>();
        group.groupName = name;
        group.tweenArray = actions;
        return group;
    }

    /// <summary>One that plays only when it is told to, not each time its object shows again.</summary>
    public static TweenGroup Once(SceneObject on, string name, params TweenAction[] actions)
    {
        var group = Group(on, name, actions);
        group.resetOnDisabled = false;
        return group;
    }

    public static TweenAction Scale(float from, float to, float seconds, Curve curve = null) =>
        Action(ActionType.LocalScale, new Vector3(from), new Vector3(to), seconds, curve);

    /// <summary>Grows or shrinks in height alone.</summary>
    public static TweenAction Unfold(float from, float to, float seconds, Curve curve = null) => Action(ActionType.LocalScaleY, from, to, seconds, curve);

    /// <summary>Moves vertically, between two distances below its place.</summary>
    public static TweenAction Rise(float from, float to, float seconds, Curve curve = null) =>
        Action(ActionType.UIAnchoredPositionY, from, to, seconds, curve);

    /// <summary>Moves horizontally, between two distances right of its place.</summary>
    public static TweenAction Slide(float from, float to, float seconds, Curve curve = null) =>
        Action(ActionType.UIAnchoredPositionX, from, to, seconds, curve);

    /// <summary>Fades everything on the canvas.</summary>
    public static TweenAction Fade(float from, float to, float seconds, Curve curve = null) =>
        Action(ActionType.UICanvasGroupAlpha, from, to, seconds, curve);

    /// <summary>Turns clockwise for ever.</summary>
    public static TweenAction Spin(float seconds) =>
        new(ActionType.LocalAngleZ) { from = 0f, to = -360f, duration = seconds, animType = Tween.AnimType.Loop };

    /// <summary>Goes back and forth for ever, softly at both ends.</summary>
    public static TweenAction Swing(ActionType type, Float4 from, Float4 to, float seconds) => new(type)
    {
        from = from, to = to, duration = seconds, animType = Tween.AnimType.PingPong,
        animationCurve = new Curve(new CurveKey(0, 0, 0, 0), new CurveKey(1, 1, 0, 0)),
    };

    /// <summary>Unfolds, stays for a time and folds up, as notices do. Their texts never mix with those of one behind.</summary>
    public static TweenGroup Notice(Area notice, string name, float seconds)
    {
        const float come = 0.25f, go = 0.2f;
        notice.Transform.LocalScale = new Vector3(1, 0, 1);
        float total = come + seconds + go, there = come / total, leaves = 1 - go / total;
        var stay = new Curve(new CurveKey(0, 0, 0, 3 / there), new(there, 1, 0, 0), new(leaves, 1, 0, 0), new(1, 0, -2 / (1 - leaves), 0));
        return Once(notice.Object, name, Unfold(0, 1, total, stay));
    }

    /// <summary>Animates only its own value, from 0 to 1.</summary>
    public static TweenAction Progress(Component on, float seconds) =>
        new() { targetObject = on, valueType = Tween.ValueType.Float, from = 0f, to = 1f, duration = seconds };

    /// <summary>Fades out and in again for ever.</summary>
    public static TweenAction Pulse(Graphic graphic, float least, float seconds) => new(ActionType.UIGraphicAlpha)
    {
        targetObject = graphic, from = 1f, to = least, duration = seconds, animType = Tween.AnimType.PingPong,
    };

    /// <summary>A group that is switched on while a state lasts.</summary>
    public static TweenGroup Loop(Component on, string name, TweenAction action)
    {
        action.active = false;
        return Once(on.Owner, name, action);
    }

    private static TweenAction Action(ActionType type, Float4 from, Float4 to, float seconds, Curve curve) =>
        new(type) { from = from, to = to, duration = seconds, animationCurve = curve, realTime = true };
}
