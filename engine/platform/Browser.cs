using System.ComponentModel;
using System.Diagnostics;
using System.Threading.Tasks;
using static SDL.SDL3;

namespace Engine;

/// <summary>Opens addresses outside the game, in whatever the system has for them.</summary>
public static partial class Browser
{
    private const int OpenerMilliseconds = 10_000;
    private static readonly string[] schemes = ["http", "https", "mailto", "market"];

    /// <summary>The last address that was handed on.</summary>
    public static string LastAddress { get; private set; } = "";

    /// <summary>
    /// Web pages, mail and shop pages only: addresses come from outside, and others could start programs. No
    /// shell reads the address. Without a window to be seen it is only remembered.
    /// </summary>
    /// <param name="failed">Runs when no program opens the address. By default the player gets it to paste.</param>
    /// <returns>False for an address that must not be opened.</returns>
    public static bool Open(string address, Action? failed = null)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || Array.IndexOf(schemes, uri.Scheme) < 0)
        {
            Log.Warning($"This address is not opened: {address}");
            return false;
        }
        string opened = LastAddress = uri.AbsoluteUri;
        if (!Window.IsOpen || Window.IsOffscreen) return true;
        failed ??= () => OfferToPaste(opened);
        if (OperatingSystem.IsLinux()) Task.Run(() => OpenOnLinux(opened, failed));
        else if (!SDL_OpenURL(opened)) failed();
        return true;
    }

    /// <summary>SDL doesn't tell whether the opener has found a program.</summary>
    private static void OpenOnLinux(string address, Action failed)
    {
        try
        {
            using var opener = Process.Start("xdg-open", [address]);
            // On some desktops the opener stays as long as the browser it has started.
            if (!opener.WaitForExit(OpenerMilliseconds) || opener.ExitCode == 0) return;
        }
        catch (Win32Exception exception)
        {
            Log.Warning($"No address can be opened: {exception.Message}");
        }
        Background.Post(failed);
    }

    private static void OfferToPaste(string address)
    {
        Window.Clipboard = address;
        Toast.Show("No program opened the link", "Its address is copied. Paste it into a browser.");
    }
}
