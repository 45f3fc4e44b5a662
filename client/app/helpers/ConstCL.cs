namespace Game;

/// <summary>Constants of the client.</summary>
public static class ConstCL
{
    /// <summary>The size in whose units all screens are laid out.</summary>
    public static readonly Vector2 SCREEN_SIZE = new(1334, 750);

    /// <summary>The game's id at the advertising service.</summary>
    public static string adsStoreID => Settings.AdsGameId;
}
