namespace Game;

/// <summary>Keys of the table of skills.</summary>
public static class SkillIds
{
    public const int SecondSight = 1, Mine = 2, Smoke = 3, LastBreath = 4, Reaper = 5, Disguise = 6;
}
