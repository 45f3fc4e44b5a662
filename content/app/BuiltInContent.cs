namespace Game.Content;

/// <summary>What the program needs before it can load a bundle: the first scenes, and the managers.</summary>
public sealed class BuiltInContent : ContentPart
{
    public override void Build(Pack pack)
    {
        pack.AddBuiltInScene("Main", BootScene());
        pack.AddBuiltInScene("Empty");
        pack.AddBuiltIn(AppPictures.Icon());
        pack.AddBuiltIn(RestartCover());
        var reset = new SceneObject("Reset");
        reset.Add<Reset>();
        pack.AddBuiltInScene("Reset", reset);

        var ui = new SceneObject("UIManager");
        ui.Add<UIManager>();
        ui.Add<PageManager>();
        pack.AddBuiltIn(ui);
        foreach (var manager in Managers.All()) pack.AddBuiltIn(manager);
    }

    private static SceneObject BootScene()
    {
        var root = new SceneObject("Main");
        var main = root.Add<Main>();

        var (splash, picture) = Cover("SecondSplash");
        splash.Transform.SetParent(root.Transform, keepWorld: false);
        picture.Fill(null, UIColors.Ink);
        float width = WordMark.Width * 0.8f, height = WordMark.Height * 0.8f;
        var mark = picture.Image(
            WordMark.Sprite(), (picture.Width - width) / 2, (picture.Height - height) / 2, width, height, name: "WordMark");

        // The word mark fades out first, because the title below has its own.
        var markGoes = Tweens.Fade(1, 0, 0.15f);
        markGoes.targetObject = mark.Add<CanvasGroup>();
        var waits = new Curve(new CurveKey(0, 0, 0, 0), new CurveKey(0.3f, 0, 0, 1.4f), new CurveKey(1, 1, 1.4f, 0));
        main.secoundSplash = splash;
        main.secoundSplashTween = Tweens.Group(splash, "Hide", Tweens.Fade(1, 0, 0.5f, waits), markGoes);
        return root;
    }

    private static SceneObject RestartCover()
    {
        var (root, area) = Cover("RestartCover");
        var cover = root.Add<RestartCover>();
        cover.group = root.Get<CanvasGroup>();
        cover.picture = area.Inside("Last").Add<ScreenPicture>();
        cover.picture.Color = Color.Hex("#8A9296"); // nothing on it can be pressed
        var sign = area.Add("Sign", 643, 8, 48, 48, Pin.Top);
        sign.Add<RawImage>().Texture = AppPictures.WaitSign();
        cover.sign = sign.Transform;
        // Changing to another player's game takes some seconds. Beside the sign no page has anything.
        const string words = "Looking for land…";
        const float height = 40;
        float width = Styles.Width(words, Styles.Label) + height;
        var plate = area.Add("Words", 699, 12, width, height, Pin.Top);
        plate.Fill(AppPictures.WaitPlate(height));
        plate.Text(words, Styles.Label, 0, (height - Styles.Label.Line) / 2, width, align: TextAnchor.UpperCenter);
        return root;
    }

    /// <summary>A picture above everything. It has its own canvas, because the UI manager isn't there yet.</summary>
    private static (SceneObject Root, Area Picture) Cover(string name)
    {
        var root = new SceneObject(name, new UITransform()) { Layer = UIUtility.uiLayer };
        var canvas = root.Add<Canvas>();
        (canvas.Mode, canvas.SortingOrder) = (CanvasMode.Overlay, CanvasContainer.maxSortingOrder);
        var scaler = root.Add<CanvasScaler>();
        scaler.Mode = ScaleMode.ScaleWithScreenSize;
        scaler.MatchMode = ScreenMatchMode.Expand;
        scaler.ReferenceResolution = Area.ScreenSize;
        root.Add<CanvasGroup>();
        var picture = Area.Screen("Picture");
        picture.Transform.SetParent(root.Transform, keepWorld: false);
        return (root, picture);
    }
}
