namespace Engine;

public enum AdResult { Failed, Skipped, Finished }

/// <summary>What the service does when it is asked for a video.</summary>
public enum AdSupply
{
    Videos,
    /// <summary>Videos begin and break off.</summary>
    Broken,
    /// <summary>The service has no video to show.</summary>
    Nothing,
}

public enum BannerPlace { TopLeft, TopCenter, TopRight, BottomLeft, BottomCenter, BottomRight, Center }

/// <summary>
/// The advertising service. Here it has no advertisements: in place of a video it shows a short film of the game,
/// which can be left earlier; a banner is loaded and shown but takes no room. All notices come on the main thread,
/// never inside the call that causes them.
/// </summary>
public static partial class Ads
{
    /// <summary>Real seconds that a video takes.</summary>
    public static float VideoLength { get; set; } = 5;

    public static AdSupply Supply { get; set; }

    /// <summary>Shown in place of videos, one after the other.</summary>
    public static IReadOnlyList<AdFilm> Films { get; set; } = [];

    private static float left;

    public static event Action<string>? Started;
    public static event Action<string, AdResult>? Finished;

    /// <summary>A video could not be shown; the text says why.</summary>
    public static event Action<string>? Failed;

    public static bool IsInitialized { get; private set; }

    /// <summary>The placement whose video is on the screen; "" when there is none.</summary>
    public static string Showing { get; private set; } = "";

    /// <summary>Seconds until the video is over.</summary>
    public static float TimeLeft => Showing == "" ? 0 : Math.Max(left, 0);

    public static BannerPlace BannerPlace { get; set; } = BannerPlace.BottomCenter;

    /// <summary>The banner that was asked for; "" when there is none.</summary>
    public static string Banner { get; private set; } = "";
    public static bool IsBannerLoaded { get; private set; }
    public static bool IsBannerVisible { get; private set; }

    public static void Initialize(string gameId, bool testMode = false) => Background.Post(static () => IsInitialized = true);

    public static bool IsReady(string placement) => IsInitialized && Supply != AdSupply.Nothing && placement != "" && Showing == "";

    public static void Show(string placement)
    {
        if (!IsReady(placement))
        {
            Background.Post(() => Failed?.Invoke($"The advertisement {placement} is not ready."));
            return;
        }
        Showing = placement;
        left = VideoLength;
        AdScreen.Show();
        Background.Post(() => Started?.Invoke(placement));
    }

    /// <summary>Called when the player leaves the video early.</summary>
    public static void Skip() => End(AdResult.Skipped);

    public static void ShowBanner(string placement)
    {
        Banner = placement;
        IsBannerVisible = true;
        Background.Post(static () => IsBannerLoaded = Banner != "");
    }

    /// <summary>Takes the banner off the screen; a destroyed one has to be loaded again.</summary>
    public static void HideBanner(bool destroy = false)
    {
        IsBannerVisible = false;
        if (!destroy) return;
        Banner = "";
        IsBannerLoaded = false;
    }

    internal static void Frame()
    {
        if (Showing == "") return;
        left -= Time.UnscaledDelta;
        if (Supply == AdSupply.Broken && left < VideoLength / 2) Break();
        else if (left <= 0) End(AdResult.Finished);
    }

    private static void Break()
    {
        string placement = Showing;
        Showing = "";
        Background.Post(() => Failed?.Invoke($"The advertisement {placement} broke off."));
    }

    private static void End(AdResult result)
    {
        if (Showing == "") return;
        string placement = Showing;
        Showing = "";
        Background.Post(() => Finished?.Invoke(placement, result));
    }
}
