namespace Game;

/// <summary>Keys of the table of stamps: what players call to each other.</summary>
public static class StampIds
{
    public const int Ahoy = 1, HeyYou = 100, Suspicion = 400, OverHere = 1000;
    public const int Help = 300, Ouch = 301, HelpAtChest = 303, ToTheRaft = 304;

    /// <summary>Plus the skill: what only the one who uses that skill sees over himself.</summary>
    public const int OfSkill = 310;
}
