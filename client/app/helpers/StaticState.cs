using proto;

namespace Game;

/// <summary>
/// All static state of the game. A reset gives every static field its first value; the generator finds the fields, so a
/// new one needs no entry here.
/// </summary>
public static partial class StaticState
{
    /// <param name="isNewProcess">For tests: also resets fields marked <see cref="SurvivesResetAttribute"/>.</param>
    public static void Reset(bool isNewProcess = false)
    {
        SharedState.Reset(isNewProcess);
        LoginsvProtoGen.ClearHooks();
        SocialsvProtoGen.ClearHooks();
        ResetFields(isNewProcess);
    }

    static partial void ResetFields(bool isNewProcess);
}
