using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

/// <summary>
/// Stands in for a short film when there is none to show: the game's own films, one after the other, and the reward for waiting.
/// </summary>
public sealed class FilmPage : Screens
{
    private const float BarHeight = 80, Seconds = 0.3f;

    private static readonly Color dark = Color.Hex("#061A20");
    private static readonly Curve comeAndGo = new(new CurveKey(0, 0, 0, 0), new CurveKey(0.08f, 1, 0, 0), new CurveKey(0.95f, 1, 0, 0), new CurveKey(1, 0, 0, 0));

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
        // Only what the bars leave open needs a picture: so a high screen cuts nobody at the sides.
        var view = page.Add("Open", 0, BarHeight, page.Width, page.Height - BarHeight * 2, Pin.Fill).Inside("View");
        var scaler = view.Add<RectScaler>();
        (scaler.referenceSize, scaler.scaleMode) = (new Vector2(page.Width, page.Height), RectScaler.Mode.FitOut);

        var above = page.Add("Above", 0, 0, page.Width, BarHeight, Pin.Across | Pin.Top).Inside("Bar");
        var below = page.Add("Below", 0, page.Height - BarHeight, page.Width, BarHeight, Pin.Across | Pin.Bottom).Inside("Bar");
        foreach (var bar in (Area[])[above, below]) bar.Inside("Ink", -2).Fill(null, dark);
        above.Image(WordMark.Sprite(), 24, 22, 208, 208 * WordMark.Height / WordMark.Width, pin: Pin.Left, name: "WordMark");
        film.txt_RemainTimer = above.Text("", Styles.Name, 902, 24, 64, align: TextAnchor.UpperRight, pin: Pin.Right);
        film.img_Gauge = above.RingGauge(982, 16, 0, pin: Pin.Right, bedColor: UIColors.ReefLight);
        above.Icon("gift", 994, 28, 24, pin: Pin.Right);
        film.btn_Skip = Leave("Leave without the reward", AdCallPage.AdSkippedEvent);
        film.btn_Close = Leave("Take the reward", AdCallPage.AdFinishedEvent);
        DrawFilms(page, view, below, film.showTime);

        Tweens.Once(page.Object, "Open", Close(above, BarHeight), Close(below, -BarHeight), Show(view));

        ButtonEx Leave(string label, string sends)
        {
            var button = above.Button(label, sends, 1046, 16, 264, ButtonKind.Secondary, ButtonSize.Small, pin: Pin.Right);
            button.Add<KeyPress>().Key = Key.Escape;
            return button;
        }
    }

    private static TweenAction Close(Area bar, float from) => new(ActionType.UIAnchoredPositionY, bar.Transform)
    {
        from = from, to = 0, duration = Seconds, animationCurve = Tweens.Arrive,
    };

    private static TweenAction Show(Area view) => new(ActionType.UICanvasGroupAlpha, view.Add<CanvasGroup>()) { from = 0, to = 1, duration = Seconds };

    /// <summary>Each fades in over the one before, and the camera walks past it while its line is read.</summary>
    private static void DrawFilms(Area page, Area view, Area below, float seconds)
    {
        var films = GameSettings.Films();
        float each = seconds / films.Length;
        var actions = new List<TweenAction>();
        for (int i = 0; i < films.Length; i++)
        {
            float start = i * each;
            var scene = view.Add("Film", 0, -BarHeight, page.Width, page.Height);
            var (behind, front) = (Layer(films[i].Scene), Layer(films[i].Front));
            var line = below.Text(films[i].Line, Styles.Name, 24, 24, page.Width - 48, align: TextAnchor.UpperCenter, pin: Pin.Across);
            Play(ActionType.UICanvasGroupAlpha, Hidden(scene), 0, 1, 1);
            Play(ActionType.LocalScale, behind, new Vector3(1.02f), new Vector3(1.06f), each + 1);
            Play(ActionType.LocalScale, front, new Vector3(1.02f), new Vector3(1.14f), each + 1);
            Play(ActionType.UICanvasGroupAlpha, Hidden(Area.Of(line.Owner)), 0, 1, each, comeAndGo);

            Transform Layer(byte[] file) => scene.Image(StagePicture.ToSprite(file), 0, 0, page.Width, page.Height).Transform;

            void Play(ActionType type, EngineObject target, Float4 from, Float4 to, float length, Curve curve = null) =>
                actions.Add(new(type, target) { from = from, to = to, duration = length, delay = start, animationCurve = curve });
        }
        Tweens.Group(view.Object, "Films", [.. actions]).playOnCreate = true;

        static CanvasGroup Hidden(Area area)
        {
            var group = area.Add<CanvasGroup>();
            group.Alpha = 0;
            return group;
        }
    }
}
