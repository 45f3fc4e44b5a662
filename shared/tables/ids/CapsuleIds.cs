namespace Game;

/// <summary>Keys of the table of capsules. From 101 on: those that help after a lost match.</summary>
public static class CapsuleIds
{
    public const int Tailwind = 1, FirstAid = 2, DeepPockets = 3, Shipwright = 4, Coral = 5, Bravery = 6, Mist = 7, Homing = 8;
    public const int FalseTreasure = 9, Barricade = 10, PowderKeg = 11, SecondWind = 101, Windfall = 102;
}
