using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

/// <summary>
/// Stands in for a short film when there is none to show: a view of the island between two bars, and the reward for waiting.
/// </summary>
public sealed class FilmPage : Screens
{
    private const float BarHeight = 80, Seconds = 0.3f;

    private static readonly Color dark = Color.Hex("#061A20");

    protected override void Define()
    {
        Scene("Home");
        Layer<WinAdsSample>("WinAdsSample", Draw)
            .With(static page => page.popup = page.modalOrModeless = true)
            // By these names the page below learns whether the player has watched the film.
            .To(AdCallPage.AdSkippedEvent, PageEvent.Back).To(AdCallPage.AdFinishedEvent, PageEvent.Back);
    }

    private static void Draw(Area page, WinAdsSample film)
    {
        page.Object.Get<UIOnScreen>().openCloseTweenType = UIOnScreen.TweenType.AttachedTweenGroup;
        page.Inside("Behind").Fill(null, dark, takesPointers: true);
        var view = page.Inside("View");
        var scaler = view.Add<RectScaler>();
        (scaler.referenceSize, scaler.scaleMode) = (new Vector2(page.Width, page.Height), RectScaler.Mode.FitOut);
        view.Image(View(page), 0, 0, page.Width, page.Height);

        var above = page.Add("Above", 0, 0, page.Width, BarHeight, Pin.Across | Pin.Top).Inside("Bar");
        var below = page.Add("Below", 0, page.Height - BarHeight, page.Width, BarHeight, Pin.Across | Pin.Bottom).Inside("Bar");
        foreach (var bar in (Area[])[above, below]) bar.Inside("Ink", -2).Fill(null, dark);
        above.Image(new Sprite(Texture2D.FromFile(WordMark.Png())), 24, 22, 208, 208 * WordMark.Height / WordMark.Width, pin: Pin.Left, name: "WordMark");
        film.txt_RemainTimer = above.Text("", Styles.Name, 902, 24, 64, align: TextAnchor.UpperRight, pin: Pin.Right);
        film.img_Gauge = above.RingGauge(982, 16, 0, pin: Pin.Right, bedColor: UIColors.ReefLight);
        above.Icon("gift", 994, 28, 24, pin: Pin.Right);
        film.btn_Skip = Leave("Leave without the reward", AdCallPage.AdSkippedEvent);
        film.btn_Close = Leave("Take the reward", AdCallPage.AdFinishedEvent);
        below.Text("No film today. Stay for a moment, and the reward is yours.", Styles.Name, 24, 24, page.Width - 48, align: TextAnchor.UpperCenter, pin: Pin.Across);

        Tweens.Once(page.Object, "Open", Close(above, BarHeight), Close(below, -BarHeight), Show(view));

        ButtonEx Leave(string label, string sends) =>
            above.Button(label, sends, 1046, 16, 264, ButtonKind.Secondary, ButtonSize.Small, pin: Pin.Right);
    }

    private static TweenAction Close(Area bar, float from) => new(ActionType.UIAnchoredPositionY, bar.Transform)
    {
        from = from, to = 0, duration = Seconds, animationCurve = Tweens.Arrive,
    };

    private static TweenAction Show(Area view) => new(ActionType.UICanvasGroupAlpha, view.Add<CanvasGroup>()) { from = 0, to = 1, duration = Seconds };

    // The same view as in one of the films
    private static Sprite View(Area page) =>
        StagePicture.ToSprite(StagePicture.Paint([new StagePicture("film2", page.Width, page.Height) { Layer = StagePainter.Layer.Behind }])[0]);
}
