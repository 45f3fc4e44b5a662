namespace Game;

/// <summary>The blocks in which canvases lie, from back to front.</summary>
public static class SortID
{
    public const int BG = 1, Normal = 2, Global = 3, Fader = 4, Overlay = 5, FrontEffect = 6, LoadingScreen = 7, Sending = 8, System = 9, Debug = 31;
}
