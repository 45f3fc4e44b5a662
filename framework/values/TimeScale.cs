namespace Quoll;

/// <summary>Time scales set by several requesters; the one with the highest id drives the game's time.</summary>
public static class TimeScale
{
    private static readonly IntKeyDictionary<float> dict = new(4);

    public static void Change(int id, float timeScale)
    {
        dict.Add(id, timeScale, overwrite: true);
        Apply();
    }

    public static void Restore(int id)
    {
        dict.Remove(id);
        Apply();
    }

    public static void Clear()
    {
        dict.Clear();
        Apply();
    }

    // Set even when nothing is requested: something else may have touched the engine's scale.
    public static void Apply() => Time.Scale = dict.list.count == 0 ? 1 : dict.list.Back().value;
}
