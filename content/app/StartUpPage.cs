namespace Game.Content;

/// <summary>The page between the title and the game. It shows only the progress of a download.</summary>
public sealed class StartUpPage : Screens
{
    protected override void Define()
    {
        Scene("Title");
        Window<StartUp>("StartUp", Draw)
            .To(StartUp.ToCreateUserEvent, "CreateUser").To(StartUp.ToTutorialEvent, "TutorialTop").To(StartUp.ToNextEvent, "HomeTop")
            .Text("STR_News", "News")
            .With(static page => page.modalOrModeless = true);
    }

    private static void Draw(Area page, StartUp startUp)
    {
        // The title stays visible below this page, but takes no touches.
        var settings = page.Object.Get<UIOnScreen>();
        (settings.openCloseTweenType, settings.blockerType) = (UIOnScreen.TweenType.None, UIOnScreen.BlockerType.Clear);

        var black = page.Inside("Black");
        black.Fill(null, UIColors.Ink, takesPointers: true);
        startUp.black = black.Object;

        var progress = page.Add("Progress", 303, 600, 728, 96, Pin.Bottom);
        progress.Fill(Art.LowPanel);
        progress.Text("Fetching the island", Styles.Label, 24, 16);
        startUp.progressText = progress.Text("", Styles.Label, 504, 16, 200, UIColors.Gold, TextAnchor.UpperRight);
        startUp.progressBar = progress.Gauge(24, 52, 680, 20, 0);
        startUp.uiRoot = progress.Object;

        startUp.dataSetUp = page.Add<DataSetUp>();
    }
}
