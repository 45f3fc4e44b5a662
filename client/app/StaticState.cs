using proto;

namespace Game;

/// <summary>
/// All static state of the client. A reset gives every static field its first value; the generator finds the fields, so a
/// new one needs no entry here.
/// </summary>
public static partial class StaticState
{
    /// <summary>Raised once at the next reset. Generic and generated classes, which the generator can't see, clear themselves here.</summary>
    public static event Action Clearing;

    /// <param name="isNewProcess">For tests: also resets fields marked <see cref="SurvivesResetAttribute"/>.</param>
    public static void Reset(bool isNewProcess = false)
    {
        TimeScale.Clear();
        ObjectPoolBase.DeleteAllPools();
        SingletonBase.DeleteAll();
        LoginsvProtoGen.ClearHooks();
        SocialsvProtoGen.ClearHooks();
        Clearing?.Invoke();
        ResetFields(isNewProcess);
    }

    static partial void ResetFields(bool isNewProcess);
}

/// <summary>Marks a static field that keeps its value when the game restarts in the same process.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SurvivesResetAttribute : Attribute;
