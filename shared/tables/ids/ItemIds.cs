namespace Game;

/// <summary>Keys of the table of items. 1000: materials, 1100: food, 2000: weapons.</summary>
public static class ItemIds
{
    public const int Stone = 1001, Log = 1002, Rope = 1003, Cloth = 1004, Gear = 1006;
    public const int Coconut = 1101, Water = 1102, Herb = 1103, Fungus = 1104, Parcel = 1105, Salve = 1106, TaintedCoconut = 1107;
    public const int Knife = 2001, Hammer = 2002, Axe = 2003, Bow = 2004, Machete = 2005, Longbow = 2006, Sickle = 2007;
}
