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

        // Below the feet of whoever stands on the beach.
        var progress = page.Add("Progress", 303, 662, 728, 64, Pin.Bottom);
        progress.Fill(Art.NoticePlate);
        progress.Text("Setting up the island", Styles.Label, 28, 20);
        startUp.progressBar = progress.Gauge(232, 22, 376, 20, 0);
        startUp.progressText = progress.Text("", Styles.Label, 620, 20, 80, UIColors.Gold, TextAnchor.UpperRight);
        startUp.uiRoot = progress.Object;

        startUp.dataSetUp = page.Add<DataSetUp>();
    }
}
