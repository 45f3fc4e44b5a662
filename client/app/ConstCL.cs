namespace Game;

/// <summary>Constants of the client.</summary>
public static class ConstCL
{
    /// <summary>The size in whose units all screens are laid out.</summary>
    public static readonly Vector2 SCREEN_SIZE = new(1334, 750);

    /// <summary>What pages need that leave no room unused on a screen of 4 to 3.</summary>
    public static readonly Vector2 NARROW_SCREEN_SIZE = new(1024, 750);

    /// <summary>The game's id at the advertising service.</summary>
    public static string adsStoreID => Settings.AdsGameId;
}
