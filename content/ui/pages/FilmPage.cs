namespace Game.Content;

/// <summary>Stands in for a short film: the player waits, and the page below gets the result.</summary>
public sealed class FilmPage : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Layer<WinAdsSample>("WinAdsSample", Draw)
            .With(static page => page.popup = page.modalOrModeless = true)
            // By these names the page below learns whether the player has waited to the end.
            .To(AdCallPage.AdSkippedEvent, PageEvent.Back).To(AdCallPage.AdFinishedEvent, PageEvent.Back);
    }

    private static void Draw(Area page, WinAdsSample film)
    {
        page.Inside("Ground").Fill(null, UIColors.Ink, takesPointers: true);
        page.Image(WordMark.Sprite(), (page.Width - WordMark.Width) / 2, (page.Height - WordMark.Height) / 2, WordMark.Width, WordMark.Height, name: "WordMark");
        film.txt_RemainTimer = page.Text("", Styles.Name, 902, 24, 64, align: TextAnchor.UpperRight, pin: Pin.TopRight);
        film.img_Gauge = page.RingGauge(982, 16, 0, pin: Pin.TopRight, bedColor: UIColors.ReefLight);
        page.Icon("gift", 994, 28, 24, pin: Pin.TopRight);
        film.btn_Skip = Leave("Leave without the reward", AdCallPage.AdSkippedEvent);
        film.btn_Close = Leave("Take the reward", AdCallPage.AdFinishedEvent);

        ButtonEx Leave(string label, string sends)
        {
            var button = page.Button(label, sends, 1046, 16, 264, ButtonKind.Secondary, ButtonSize.Small, pin: Pin.TopRight);
            button.Add<KeyPress>().Key = Key.Escape;
            return button;
        }
    }
}
