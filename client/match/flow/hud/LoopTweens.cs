namespace Game;

/// <summary>Groups that loop while a state lasts. Their first tween is switched on with them: in the template it is off.</summary>
public static class LoopTweens
{
    public static bool IsLooping(this TweenGroup group) => group.tweenArray is [{ active: true }, ..];

    /// <summary>Starts or ends the loop. A loop that already runs is not restarted.</summary>
    public static void Loop(this TweenGroup group, bool isOn)
    {
        if (group.tweenArray is not [var first, ..] || first.active == isOn) return;
        if (!isOn) group.StopTweens();
        first.active = isOn;
        group.ResetTweens();
        if (isOn) group.PlayTweens();
    }
}
