namespace Game;

/// <summary>All static state of what servers and clients share. The generator finds the fields, so a new one needs no entry here.</summary>
public static partial class SharedState
{
    /// <summary>Raised once at the next reset. Tables, which the generator can't see, clear themselves here.</summary>
    public static event Action Clearing;

    public static void Reset(bool isNewProcess)
    {
        FrameworkState.Reset(isNewProcess);
        Clearing?.Invoke();
        ResetFields(isNewProcess);
    }

    static partial void ResetFields(bool isNewProcess);
}
