namespace Quoll;

/// <summary>
/// All static state of the framework. The generator finds the fields, so a new one needs no entry here. The game resets it
/// with its own.
/// </summary>
public static partial class FrameworkState
{
    public static void Reset(bool isNewProcess)
    {
        TimeScale.Clear();
        ObjectPoolBase.DeleteAllPools();
        SingletonBase.DeleteAll();
        ResetFields(isNewProcess);
    }

    static partial void ResetFields(bool isNewProcess);
}
