namespace Game;

/// <summary>
/// Keys of the table of recipes. 100: for everyone, 200: for the psychopath alone, 300: taking apart. The menu lists them in this order.
/// The hammer stands first: it alone takes no rope, which is rare.
/// </summary>
public static class CraftIds
{
    public const int Hammer = 101, Knife = 102, Axe = 103, Bow = 104, Machete = 105, Longbow = 106, Salve = 107;
    public const int TaintedCoconut = 201;
    public const int ParcelToCloth = 301, ClothToRope = 302;
}
