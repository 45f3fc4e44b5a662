namespace Game;

/// <summary>
/// Keeps the last picture on the screen while the game restarts, under a turning sign. It goes when there
/// is a page to be seen again, or a dialog.
/// </summary>
public sealed partial class RestartCover : Component
{
    private const float DegreesPerSecond = -300, FadeSeconds = 0.3f;

    [Saved] public CanvasGroup group;
    [Saved] public ScreenPicture picture;
    [Saved] public Transform sign;

    [SurvivesReset] private static RestartCover current;

    // The id alone: a reference would keep the old game in memory, with all its pictures.
    private int mainBefore;
    private bool isOver;

    public static void Begin()
    {
        if (current != null || BuiltIn.Find<SceneObject>("RestartCover") is var template && template == null) return;
        var copy = Copy(template);
        copy.SurvivesLoads = true;
        current = copy.Get<RestartCover>();
        current.mainBefore = Main.isValid ? Main.instance.Id : 0;
        current.picture.Texture = Capture.Screen();
    }

    /// <summary>Removes the cover, if there is one.</summary>
    public static void End()
    {
        if (current != null) current.isOver = true;
    }

    protected override void OnFrame()
    {
        sign.LocalEuler += new Vector3(0, 0, DegreesPerSecond * Time.UnscaledDelta);
        if (!isOver && Main.isValid && Main.instance.Id != mainBefore && PageManager.instance != null && PageManager.instance.systemContext is { isActive: true }) ShowTitle();
        if (!isOver) return;
        group.Alpha -= Time.UnscaledDelta / FadeSeconds;
        if (group.Alpha > 0) return;
        Destroy(picture.Texture);
        Destroy(Owner);
    }

    /// <summary>While the game logs in by itself the title is black. A dialog needs something to lie over.</summary>
    private void ShowTitle()
    {
        isOver = true;
        var pages = PageManager.instance.normalContext;
        if (pages.FindPage<TitleTop>() is var title && title != null) title.Uncover(controls: 0);
        if (pages.FindPage<StartUp>() is var startUp && startUp != null) startUp.black.ActiveSelf = false;
    }
}
