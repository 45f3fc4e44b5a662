using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The window of the program and what drives it. A process has one; without it the runtime works on, headless. With
/// no display it draws all the same, only unseen.
/// </summary>
public static unsafe partial class Window
{
    private static readonly List<PosixSignalRegistration> signals = [];
    [SurvivesReset] private static SDL_Window* window;
    [SurvivesReset] private static SDL_GLContextState* context;

    public static bool IsOpen => window != null;

    /// <summary>There is no display: everything is drawn, and <see cref="Capture"/> can save it.</summary>
    [SurvivesReset] public static bool IsOffscreen { get; private set; }

    /// <summary>What happened since the last frame, in its order. <see cref="Input"/> takes it over.</summary>
    public static List<WindowEvent> Events { get; private set; } = [];

    /// <summary>The system's clipboard as text.</summary>
    public static string Clipboard
    {
        get => IsOpen ? SDL_GetClipboardText() ?? "" : clipboard;
        set
        {
            clipboard = value;
            if (IsOpen) SDL_SetClipboardText(value);
        }
    }

    private static string clipboard = "";

    /// <summary>What the mouse looks like over the window.</summary>
    [SurvivesReset]
    public static MouseCursor Cursor
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!IsOpen) return;
            var before = SDL_GetCursor();
            SDL_SetCursor(value switch
            {
                MouseCursor.Hand => SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER),
                MouseCursor.Text => SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT),
                _ => SDL_GetDefaultCursor(),
            });
            SDL_DestroyCursor(before); // spares the default one
        }
    }

    /// <summary>Players can't make the window smaller than this. To be set before it opens.</summary>
    [SurvivesReset] public static (int Width, int Height) SmallestSize { get; set; } = (320, 180);

    /// <summary>
    /// The letter that the player's keyboard shows on a key. Keys are named by their place on an American keyboard.
    /// </summary>
    public static char LetterOn(Key key)
    {
        int place = key - Key.A;
        uint letter = IsOpen ? (uint)SDL_GetKeyFromScancode(SDL_Scancode.SDL_SCANCODE_A + place, SDL_Keymod.SDL_KMOD_NONE, false) : 0;
        return letter is > ' ' and < char.MaxValue ? char.ToUpperInvariant((char)letter) : (char)('A' + place);
    }

    public static bool IsFullScreen
    {
        get => IsOpen && (HasSystemFilled || placeBeforeFilling is not null);
        set
        {
            if (!IsOpen || value == IsFullScreen) return;
            if (placeBeforeFilling is { } before)
            {
                placeBeforeFilling = null;
                Place(before);
                return;
            }
            SDL_Rect place, display;
            SDL_GetWindowPosition(window, &place.x, &place.y);
            SDL_GetWindowSize(window, &place.w, &place.h);
            SDL_SetWindowFullscreen(window, value);
            for (int i = 0; value && !HasSystemFilled && i < 5; i++) SDL_SyncWindow(window);
            if (!value || HasSystemFilled || !SDL_GetDisplayBounds(SDL_GetDisplayForWindow(window), &display)) return;
            SDL_SetWindowFullscreen(window, false);
            placeBeforeFilling = place;
            Place(display);
        }
    }

    private static bool HasSystemFilled => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;

    /// <summary>Where the window was before it was made as large as the display. Without a window manager the system doesn't do that.</summary>
    [SurvivesReset] private static SDL_Rect? placeBeforeFilling;

    private static void Place(SDL_Rect place)
    {
        SDL_SetWindowPosition(window, place.x, place.y);
        SDL_SetWindowSize(window, place.w, place.h);
    }

    /// <summary>The sign of the window in task bars and lists.</summary>
    public static void SetIcon(Texture2D picture)
    {
        if (!IsOpen) return;
        // Our rows of pixels go from the bottom up.
        var pixels = new byte[picture.Pixels.Length];
        int row = picture.Width * 4;
        for (int y = 0; y < picture.Height; y++) picture.Pixels.AsSpan(y * row, row).CopyTo(pixels.AsSpan((picture.Height - 1 - y) * row));
        fixed (byte* first = pixels)
        {
            var surface = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PIXELFORMAT_RGBA32, (nint)first, row);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>Opens the window; the size is that of its picture. False, with a line in the log, when there can be none.</summary>
    public static bool Open(string title, int width, int height, bool offscreen = false)
    {
        if (IsOpen) return true;
        // Without the first a short click comes twice under some window managers, without the second the click that
        // brings the window to the front is lost.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        // Otherwise the system shows the name of the .NET host.
        SDL_SetAppMetadata(title, AppInfo.Version, AppInfo.PackageId);
        SDL_SetHint(SDL_HINT_APP_ID, title);
        IsOffscreen = offscreen;
        if (!offscreen) XErrors.Survive(true);
        if (!offscreen && !SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            Log.Warning($"There is no display ({SDL_GetError()}): the game is drawn unseen.");
            IsOffscreen = true;
        }
        if (IsOffscreen)
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) return Fail("Nothing can be drawn");
        }

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null) return Fail("The window can't be opened");
        context = SDL_GL_CreateContext(window);
        var gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        // A Windows without a driver for the graphics card gives OpenGL 1.1, whatever was asked for.
        if (context == null || Version.TryParse(gl.GetStringS(StringName.Version).Split(' ')[0], out var version) && version < new Version(3, 3))
            return Fail("OpenGL 3.3 is missing");
        SDL_GL_SetSwapInterval(0);
        if (!IsOffscreen) Fit(width, height);
        Drawing.Open(gl);
        ReadSize();
        XErrors.Survive(false); // from now on they mean that the window is gone

        // Otherwise both signals would end the process in the middle of a frame.
        signals.Add(PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitLater));
        signals.Add(PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitLater));
        return true;
    }

    /// <summary>Runs a frame of so many seconds, and draws it or not. A program that also runs the servers replaces this.</summary>
    public static Action<double, bool> RunFrame { get; set; } = Runtime.Frame;

    /// <summary>Runs frames until the program is asked to end. Then it tells everyone and closes the window.</summary>
    public static void Run()
    {
        const ulong usual = 1_000_000_000 / Runtime.FramesPerSecond, unseen = usual * 3;
        ulong next = SDL_GetTicksNS();
        lastPicture = next - usual;
        SDL_AddEventWatch(&OnEvent, 0);
        Background.FramesWait = IsOffscreen;
        if (!IsOffscreen) Mixer.Open();
        try
        {
            for (bool isFirst = true; !Runtime.IsQuitting; isFirst = false)
            {
                TakeEvents();
                Drawing.IsPaused = IsUnseen;
                PlayAndShow();
                if (isFirst) Log.Info($"{DeviceInfo.GraphicsDevice}; first frame {Time.SinceStart:0.00} s after the start.");

                next += Drawing.IsPaused ? unseen : usual;
                ulong now = SDL_GetTicksNS();
                if (now < next) SDL_DelayNS(next - now);
                else next = now;
            }
            SDL_HideWindow(window); // some still have to save, or to end helper programs
            Runtime.End();
        }
        finally
        {
            Mixer.Close();
            Close();
        }
    }

    [SurvivesReset] private static ulong lastPicture;

    private static void PlayAndShow()
    {
        ulong now = SDL_GetTicksNS();
        Play((now - lastPicture) / 1e9);
        lastPicture = now;
        if (!Drawing.IsPaused) Show();
    }

    /// <summary>
    /// While players hold the title bar or an edge of the window, some systems don't return from <see cref="TakeEvents"/>. They ask for
    /// pictures here instead, so that the game goes on.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint data, SDL_Event* e)
    {
        bool isHeld = e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == 1;
        if (!isHeld || SDL_GetTicksNS() - lastPicture < 1_000_000_000 / Runtime.FramesPerSecond) return true;
        try
        {
            ReadSize();
            PlayAndShow();
        }
        catch (Exception exception)
        {
            Log.Exception(exception); // the system's code can't let it pass
        }
        return true;
    }

    /// <summary>
    /// Runs the frames for the time since the last picture, and draws the last of them. If drawing is slow, there are several frames of the
    /// usual length. This keeps the speed of the game the same on all machines.
    /// </summary>
    private static void Play(double seconds)
    {
        // If the frames take longer than this without drawing, more of them would slow the game further.
        const ulong bearable = 1_000_000_000 / Runtime.FramesPerSecond;
        // A long pause passes in the first frame. Otherwise answers of servers would come while the game's clock is still behind.
        if (seconds > 1)
        {
            PlayFrame(seconds - 1, isDrawn: false);
            seconds = 1;
        }
        ulong start = SDL_GetTicksNS();
        for (int frames = (int)Math.Round(seconds * Runtime.FramesPerSecond); frames > 1 && SDL_GetTicksNS() - start < bearable; frames--)
        {
            double share = seconds / frames;
            PlayFrame(share, isDrawn: false);
            seconds -= share;
        }
        PlayFrame(seconds, isDrawn: true);
    }

    /// <summary>The game goes on after a frame that fails. Should the next one fail as well, that ends the program.</summary>
    private static void PlayFrame(double seconds, bool isDrawn)
    {
        try
        {
            RunFrame(seconds, isDrawn);
            hasFrameFailed = false;
        }
        catch (Exception exception) when (!hasFrameFailed)
        {
            hasFrameFailed = true;
            Log.Exception(exception);
        }
    }

    private static bool hasFrameFailed;

    private static bool IsUnseen => !IsOffscreen && (SDL_GetWindowFlags(window)
        & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0;

    /// <summary>Collects what happened to the window since the last call; the next frame takes it over.</summary>
    public static void TakeEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e)) WindowEvents.Translate(e, Events);
        // The event that tells of a new size may come after the next picture, which would be shown stretched.
        ReadSize();
    }

    /// <summary>Brings the drawn frame to the window.</summary>
    public static void Show()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        GpuTarget.Of(Drawing.Target).CopyToWindow(width, height);
        SDL_GL_SwapWindow(window);
    }

    public static void Close()
    {
        if (!IsOpen) return;
        Drawing.Close();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        window = null;
        context = null;
        SDL_Quit();
        foreach (var signal in signals) signal.Dispose();
        signals.Clear();
    }

    /// <summary>From now on keys also write text. The area, in screen pixels, is kept free by on-screen keyboards.</summary>
    public static void StartTextInput(Rect area)
    {
        if (!IsOpen) return;
        float density = SDL_GetWindowPixelDensity(window);
        var place = new SDL_Rect
        {
            x = (int)(area.X / density), y = (int)((Screen.Height - area.YMax) / density),
            w = (int)(area.Width / density), h = (int)(area.Height / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
        SDL_StartTextInput(window);
    }

    public static void StopTextInput()
    {
        if (IsOpen) SDL_StopTextInput(window);
    }

    /// <summary>Pixels of the picture for each unit in which the system counts window places.</summary>
    internal static float PixelDensity => IsOpen ? SDL_GetWindowPixelDensity(window) : 1;

    // Some systems count pixels whatever their size: there the window grows with the display's scale. It stays within
    // the display, and so does its title bar.
    private static void Fit(int width, int height)
    {
        float scale = SDL_GetWindowDisplayScale(window) / SDL_GetWindowPixelDensity(window);
        if (!(scale >= 1)) scale = 1;
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &free)) return;
        int top, left, bottom, right; // 0 where the system doesn't tell
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        free = new SDL_Rect { x = free.x + left, y = free.y + top, w = free.w - left - right, h = free.h - top - bottom };
        float fit = Math.Min(scale, Math.Min(free.w / (float)width, free.h / (float)height));
        var place = new SDL_Rect { w = (int)(width * fit), h = (int)(height * fit) };
        SDL_SetWindowMinimumSize(window, Math.Min((int)(SmallestSize.Width * scale), place.w), Math.Min((int)(SmallestSize.Height * scale), place.h));
        if (fit == 1) return;
        Place(place with { x = free.x + (free.w - place.w) / 2, y = free.y + (free.h - place.h) / 2 });
        SDL_SyncWindow(window);
    }

    internal static void ReadSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Screen.Dpi = 96 * Math.Max(SDL_GetWindowDisplayScale(window), 1);
        Screen.Resize(width, height);
    }

    private static void QuitLater(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Runtime.Quit();
    }

    private static bool Fail(string what)
    {
        string needed = OperatingSystem.IsLinux() ? " On Debian the packages libgl1, libegl1 and libgl1-mesa-dri are needed." : "";
        Log.Error($"{what}: {SDL_GetError()}.{needed}");
        if (window != null) SDL_DestroyWindow(window);
        window = null;
        context = null;
        SDL_Quit();
        return false;
    }
}
