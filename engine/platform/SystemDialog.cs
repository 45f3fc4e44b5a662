using System.Text;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Message boxes of the operating system, for the time when the game has no window.</summary>
public static unsafe class SystemDialog
{
    /// <summary>False also when there is no display, or the player has closed the question.</summary>
    public static bool Ask(string title, string text, string yes, string no)
    {
        fixed (byte* titleText = Text(title), message = Text(text), yesText = Text(yes), noText = Text(no))
        {
            var buttons = stackalloc SDL_MessageBoxButtonData[2];
            buttons[0] = new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, buttonID = 0, text = noText };
            buttons[1] = new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, buttonID = 1, text = yesText };
            var box = new SDL_MessageBoxData
            {
                flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION | SDL_MessageBoxFlags.SDL_MESSAGEBOX_BUTTONS_LEFT_TO_RIGHT,
                title = titleText, message = message, numbuttons = 2, buttons = buttons,
            };
            int pressed = 0;
            return SDL_ShowMessageBox(&box, &pressed) && pressed == 1;
        }
    }

    /// <summary>Waits until the player has read it. Without a display it does nothing.</summary>
    public static void Tell(string title, string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    private static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');
}
