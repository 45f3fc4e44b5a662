using proto;

namespace Game;

/// <summary>
/// All static state of the game. A reset gives every static field its first value; the generator finds the fields, so a
/// new one needs no entry here.
/// </summary>
public static partial class StaticState
{
    /// <summary>Raised once at the next reset. Generic and generated classes, which the generator can't see, clear themselves here.</summary>
    public static event Action Clearing;

    /// <param name="isNewProcess">For tests: also resets fields marked <see cref="SurvivesResetAttribute"/>.</param>
    public static void Reset(bool isNewProcess = false)
    {
        FrameworkState.Reset(isNewProcess);
        LoginsvProtoGen.ClearHooks();
        SocialsvProtoGen.ClearHooks();
        Clearing?.Invoke();
        ResetFields(isNewProcess);
    }

    static partial void ResetFields(bool isNewProcess);
}
