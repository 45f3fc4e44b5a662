namespace Game.Content;

/// <summary>The page between the title and the game: nothing of it is seen but the progress of a download.</summary>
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
        // The title stays as it is; only touches don't reach it.
        var settings = page.Object.Get<UIOnScreen>();
        (settings.openCloseTweenType, settings.blockerType) = (UIOnScreen.TweenType.None, UIOnScreen.BlockerType.Clear);

        var black = page.Inside("Black");
        black.Fill(null, UIColors.Ink, takesPointers: true);
        startUp.black = black.Object;

        // Below the feet of whoever stands on the beach.
        var progress = page.Add("Progress", 303, 670, 728, 56, Pin.Bottom);
        progress.Fill(Art.LowPanel);
        progress.Text("Setting up the island", Styles.Label, 24, 16);
        startUp.progressBar = progress.Gauge(228, 18, 404, 20, 0);
        startUp.progressText = progress.Text("", Styles.Label, 632, 16, 72, UIColors.Gold, TextAnchor.UpperRight);
        startUp.uiRoot = progress.Object;

        startUp.dataSetUp = page.Add<DataSetUp>();
    }
}
