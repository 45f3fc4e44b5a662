namespace Game;

/// <summary>
/// Keys of the table of recipes. 100: for everyone, 200: for the psychopath alone, 300: taking apart. The menu lists them in this order.
/// The hammer stands first: it alone takes no rope, which is rare. The knife comes after the weapons that are better and need more.
/// </summary>
public static class CraftIds
{
    public const int Hammer = 101, Axe = 102, Machete = 103, Longbow = 104, Bow = 105, Knife = 106, Salve = 107;
    public const int TaintedCoconut = 201;
    public const int ParcelToCloth = 301, ClothToRope = 302;
}
