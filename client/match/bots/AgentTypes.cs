namespace Game;

/// <summary>
/// The kinds of walkers in a match. Every bot is one of its own, because each walks on a surface that follows it.
/// </summary>
public static class AgentTypes
{
    public const string psychopath = "Psychopath", drifters = "Drifters_";

    private const int mostDrifters = 4;

    public static void Apply()
    {
        Navigation.AgentTypes.Clear();
        Navigation.AgentTypes.Add(new AgentType(0, "Animal"));
        Navigation.AgentTypes.Add(new AgentType(1, psychopath));
        for (int i = 1; i <= mostDrifters; i++) Navigation.AgentTypes.Add(new AgentType(1 + i, drifters + i));
    }

    /// <summary>-1 for an unknown name: such a walker finds no way anywhere.</summary>
    public static int Find(string name) => Navigation.AgentTypes.Find(type => type.Name == name)?.Id ?? -1;
}
