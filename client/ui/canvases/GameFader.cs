namespace Game;

/// <summary>
/// The game's fader. A dialog that opens while the screen is dark, such as that of a lost connection, lies over the last
/// picture before it.
/// </summary>
public sealed class GameFader : FaderController
{
    private const float PictureSpeed = 5;

    private ScreenPicture picture;
    private RenderTexture lastScreen; // kept for the next time
    private bool isTaken;
    private MoveFloat seen = new(0, 0, PictureSpeed);

    public override void Initialize(UISystemManager mgr, in CanvasItem canvas, ref Graphic graphic, ref MoveFloat anim)
    {
        var last = new SceneObject("LastScreen", new UITransform()) { Layer = UIUtility.uiLayer };
        last.Transform.SetParent(canvas.transform, keepWorld: false);
        ((UITransform)last.Transform).Fill();
        picture = last.Add<ScreenPicture>();
        picture.Enabled = picture.RaycastTarget = false;
    }

    public override void StartFadeOut(int type, bool instant, UISystemManager mgr, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim)
    {
        if (isTaken) return; // the screen was still coming back from the dark
        isTaken = true;
        if (lastScreen == null) lastScreen = new RenderTexture(Screen.Width, Screen.Height, hasDepth: false) { Name = "LastScreen" };
        lastScreen.Resize(Screen.Width, Screen.Height);
        Capture.Screen(lastScreen);
        picture.Texture = lastScreen;
    }

    public override void OnUpdate(UISystemManager mgr, float dt, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim)
    {
        base.OnUpdate(mgr, dt, canvas, graphic, ref anim);
        if (!isTaken) return;
        // It stays when the dialog closes: the game may restart then, under a copy of the screen.
        if (anim is { isMoving: false, now: 1 } && PageSystemManager.instance.systemContext is { isActive: true }) seen.target = 1;
        picture.Color = Color.White with { A = float.Min(seen.Update(dt), anim.now) };
        picture.Enabled = seen.now > 0;
    }

    public override void Clear()
    {
        Forget();
        EngineObject.Destroy(lastScreen);
    }

    protected override void OnFadeInEnd() => Forget();

    private void Forget()
    {
        isTaken = false;
        seen = new MoveFloat(0, 0, PictureSpeed);
        if (picture != null) picture.Enabled = false;
    }
}
