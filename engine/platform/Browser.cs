using static SDL.SDL3;

namespace Engine;

/// <summary>Opens addresses outside the game, in whatever the system has for them.</summary>
public static partial class Browser
{
    private static readonly string[] schemes = ["http", "https", "mailto", "market"];

    /// <summary>The last address that was handed on.</summary>
    public static string LastAddress { get; private set; } = "";

    /// <summary>
    /// Web pages, mail and shop pages only: addresses come from outside, and others could start programs. The address
    /// is never part of a command line. Without a window to be seen it is only remembered.
    /// </summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || Array.IndexOf(schemes, uri.Scheme) < 0)
        {
            Log.Warning($"This address is not opened: {address}");
            return false;
        }
        LastAddress = uri.AbsoluteUri;
        return !Window.IsOpen || Window.IsOffscreen || SDL_OpenURL(LastAddress);
    }
}
