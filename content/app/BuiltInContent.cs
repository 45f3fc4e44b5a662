namespace Game.Content;

/// <summary>What must be there before any bundle is: the first scenes, and the managers that all else needs.</summary>
public sealed class BuiltInContent : ContentPart
{
    public override void Build(Pack pack)
    {
        pack.AddBuiltInScene("Main", BootScene());
        pack.AddBuiltInScene("Empty");
        var reset = new SceneObject("Reset");
        reset.Add<Reset>();
        pack.AddBuiltInScene("Reset", reset);

        var ui = new SceneObject("UIManager");
        ui.Add<UIManager>();
        ui.Add<PageManager>();
        pack.AddBuiltIn(ui);
        foreach (var manager in Managers.All()) pack.AddBuiltIn(manager);
    }

    /// <summary>The splash lies on a canvas of its own: the UI comes later.</summary>
    private static SceneObject BootScene()
    {
        var root = new SceneObject("Main");
        var main = root.Add<Main>();

        var splash = new SceneObject("SecondSplash", new UITransform()) { Layer = UIUtility.uiLayer };
        splash.Transform.SetParent(root.Transform, keepWorld: false);
        var canvas = splash.Add<Canvas>();
        (canvas.Mode, canvas.SortingOrder) = (CanvasMode.Overlay, CanvasContainer.maxSortingOrder);
        var scaler = splash.Add<CanvasScaler>();
        (scaler.Mode, scaler.MatchMode, scaler.ReferenceResolution) = (ScaleMode.ScaleWithScreenSize, ScreenMatchMode.Expand, Area.ScreenSize);
        splash.Add<CanvasGroup>();

        var picture = Area.Screen("Picture");
        picture.Transform.SetParent(splash.Transform, keepWorld: false);
        picture.Fill(null, UIColors.Ink);
        float width = WordMark.Width * 0.8f, height = WordMark.Height * 0.8f;
        var mark = picture.Image(
            new Sprite(Texture2D.FromFile(WordMark.Png())), (picture.Width - width) / 2, (picture.Height - height) / 2, width, height, name: "WordMark");

        // The word mark goes first: the title below has its own.
        var markGoes = Tweens.Fade(1, 0, 0.15f);
        markGoes.targetObject = mark.Add<CanvasGroup>();
        var waits = new Curve(new CurveKey(0, 0, 0, 0), new CurveKey(0.3f, 0, 0, 1.4f), new CurveKey(1, 1, 1.4f, 0));
        main.secoundSplash = splash;
        main.secoundSplashTween = Tweens.Group(splash, "Hide", Tweens.Fade(1, 0, 0.5f, waits), markGoes);
        return root;
    }
}
