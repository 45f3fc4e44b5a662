namespace Game;

/// <summary>Keys of the table of stamps: what players call to each other.</summary>
public static class StampIds
{
    public const int Ahoy = 1, ThankYou = 2, WellDone = 3;
    public const int HeyYou = 100;
    public const int Help = 300, Ouch = 301, OnMyWay = 302, HelpAtChest = 303, ToTheRaft = 304;
    public const int OverHere = 1000, Treasure = 1001, HomeNow = 1002;
    public const int Suspicion = 400, Alibi = 401;

    /// <summary>Plus the skill: what only the one who uses that skill sees over himself.</summary>
    public const int OfSkill = 310;
}
