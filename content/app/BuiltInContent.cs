namespace Game.Content;

/// <summary>What the program needs before it can load a bundle: the first scenes, and the managers.</summary>
public sealed class BuiltInContent : ContentPart
{
    public override void Build(Pack pack)
    {
        pack.AddBuiltInScene("Main", BootScene());
        pack.AddBuiltInScene("Empty");
        pack.AddBuiltIn(AppPictures.Icon());
        pack.AddBuiltInScene("Reset", ResetScene());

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
        var mark = AddWordMark(picture);

        // The word mark fades out first, because the title below has its own.
        var markGoes = Tweens.Fade(1, 0, 0.15f);
        markGoes.targetObject = mark.Add<CanvasGroup>();
        var waits = new Curve(new CurveKey(0, 0, 0, 0), new CurveKey(0.3f, 0, 0, 1.4f), new CurveKey(1, 1, 1.4f, 0));
        main.secoundSplash = splash;
        main.secoundSplashTween = Tweens.Group(splash, "Hide", Tweens.Fade(1, 0, 0.5f, waits), markGoes);
        return root;
    }

    /// <summary>What players see while the game restarts. To change to another player's game takes some seconds.</summary>
    private static SceneObject ResetScene()
    {
        var (root, picture) = Cover("Reset");
        root.Add<Reset>();
        Backdrop.Draw(picture);
        picture.Dim();
        AddWordMark(picture);
        var sign = picture.Add("Sign", 643, 560, 48, 48);
        sign.Add<RawImage>().Texture = AppPictures.WaitSign();
        Tweens.Group(sign.Object, "Spin", Tweens.Spin(1.2f)).playOnCreate = true;
        picture.Text("Looking for land…", Styles.Label, 467, 616, 400, UIColors.Sand, TextAnchor.UpperCenter);
        return root;
    }

    private static ImageEx AddWordMark(Area picture)
    {
        float width = WordMark.Width * 0.8f, height = WordMark.Height * 0.8f;
        return picture.Image(WordMark.Sprite(), (picture.Width - width) / 2, (picture.Height - height) / 2, width, height, name: "WordMark");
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
