namespace Game;

/// <summary>Keys of the table of efficacies. 1000: what capsules do, 2000: skills, 3000: food, 20000000: traps and bites.</summary>
public static class EfficacyIds
{
    public const int Tailwind = 1001, FirstAid = 1002, DeepPockets = 1003, Shipwright = 1004, Coral = 1005, Bravery = 1006, Mist = 1007, Homing = 1008;
    public const int FalseTreasure = 1009, Barricade = 1010, PowderKeg = 1011, SecondWind = 1101, Windfall = 1102;
    public const int SecondSight = 2001, Mine = 2002, Smoke = 2003, LastBreath = 2004, Reaper = 2005, Disguise = 2006;
    public const int Coconut = 3001, Water = 3002, Herb = 3003, Salve = 3004, TaintedCoconut = 3005;
    public const int MineHit = 20000001, SnareHit = 20000002, KegHit = 20000003, SnakeBite = 20000004;
}
