namespace Game;

/// <summary>Keys of the table of recipes. 100: for everyone, 200: for the psychopath alone, 300: taking apart.</summary>
public static class CraftIds
{
    public const int Knife = 101, Hammer = 102, Axe = 103, Bow = 104, Machete = 105, Longbow = 106, Salve = 107;
    public const int TaintedCoconut = 201;
    public const int ParcelToCloth = 301, ClothToRope = 302;
}
