namespace Game.Content;

/// <summary>The colours of the UI: dark teal, cream, and gold for the one thing that matters on a screen.</summary>
public static class UIColors
{
    public static readonly Color
        Abyss = Color.Hex("#061A20"), Ink = Color.Hex("#0A242B"),
        Deep = Color.Hex("#103740"), Lagoon = Color.Hex("#164752"),
        Reef = Color.Hex("#1C5360"), ReefLight = Color.Hex("#226372"),
        Shoal = Color.Hex("#3C8C95"), Foam = Color.Hex("#8FD8CB"),
        Cream = Color.Hex("#FBF1DC"), Sand = Color.Hex("#D9CBA9"), Mist = Color.Hex("#93B8B7"),
        Gold = Color.Hex("#F6BD4B"), Moss = Color.Hex("#94BF55"), MossLight = Color.Hex("#C4E58C"),
        Ember = Color.Hex("#EE5A34"), EmberDeep = Color.Hex("#D2461F"), EmberText = Color.Hex("#FF8460"), Gain = Color.Hex("#FFE9B8"),
        Off = Color.Hex("#1A4650"), OffText = Color.Hex("#7FA2A3");

    /// <summary>For items and capsules of rarity 1 to 3.</summary>
    public static readonly Color[] Rarity = Hex("#A9B5AC", "#5FC3D6", "#F6BD4B");

    /// <summary>How good a character is with a material, by his level: the light on trees, the signs over items and the lines in the bag.</summary>
    public static readonly Color[] Specialty = Hex("#FBF1DC", "#4A8CF0", "#CB9AFA", "#F6BD4B");

    /// <summary>From rank H up to A.</summary>
    public static readonly Color[] Ranks = Hex("#A9B5AC", "#94BF55", "#4DB3A8", "#4FA3CF", "#A58BD0", "#D9776A", "#E58B45", "#F6BD4B");

    public static readonly Color[] Players = Hex("#F4A07E", "#F6D06B", "#86D3E3", "#C9B0EE", "#A9D873");

    private static Color[] Hex(params string[] texts) => Array.ConvertAll(texts, Color.Hex);
}
