namespace Quoll;

// The fader: covers the screen for as long as anybody needs that. And what need not be drawn behind it and other covers
public partial class UISystemManager
{
    /// <summary>Block of the fader's canvas.</summary>
    public static int faderSortID = 10;

    public static Color faderColor = Color.Black;

    /// <summary>Gets true once the screen is covered, and false when it begins to be seen again.</summary>
    public Action<bool> faderCallback;

    /// <summary>Whether canvases behind the closed fader are left undrawn, and whether the fader itself counts among those behind others.</summary>
    public bool isFaderBackCanvasesNoRendering = true, ignoreFaderBackCanvasesNoRendering;

    private CanvasItem fader;
    private Graphic faderGraphic;
    private MoveFloat faderAlpha = new(0, 0, 4);
    private FaderController controller = new();

    /// <summary>How the fader looks; null for the usual way.</summary>
    public FaderController faderController
    {
        get => controller;
        set => controller = value ?? new FaderController();
    }

    /// <summary>Calls of <see cref="FadeOut(bool)"/> that no <see cref="FadeIn()"/> has answered yet.</summary>
    public int fadeOutCount { get; private set; }

    public bool isFadeAnimPlaying => faderAlpha.isMoving;

    /// <summary>True when the screen is covered or about to be.</summary>
    public bool isFadeOut => faderAlpha.target == 1;

    /// <summary>Covers the screen. It needs as many calls of <see cref="FadeIn()"/> to be seen again.</summary>
    public void FadeOut(bool instant) => FadeOut(0, instant);

    public void FadeOut(int type, bool instant)
    {
        controller.FadeOut(type, this, fader, faderGraphic, ref faderAlpha);
        if (fadeOutCount++ != 0) return;
        fader.sceneObject.ActiveSelf = true;
        faderAlpha.target = 1;
        if (instant)
        {
            faderAlpha.now = 1;
            faderGraphic.Color = faderGraphic.Color with { A = 1 };
        }
        if (faderAlpha.isMoving) controller.StartFadeOut(type, instant, this, fader, faderGraphic, ref faderAlpha);
        else __CallbackFader(true);
    }

    public void FadeIn() => FadeIn(0);

    public void FadeIn(int type)
    {
        controller.FadeIn(type, this, fader, faderGraphic, ref faderAlpha);
        if (fadeOutCount <= 0)
        {
            Uncover();
            return;
        }
        if (--fadeOutCount > 0) return;
        __CallbackFader(false);
        // A listener may have covered the screen again.
        if (fadeOutCount <= 0) Uncover();
        controller.StartFadeIn(type, this, fader, faderGraphic, ref faderAlpha);
    }

    /// <summary>Covers the screen from the beginning, without anybody to uncover it: the first page that fades does that.</summary>
    public void FadeOutStart()
    {
        FadeOut(0, true);
        fadeOutCount = 0;
    }

    public void __CallbackFader(bool isOut)
    {
        controller.Callback(isOut);
        faderCallback?.Invoke(isOut);
    }

    /// <summary>Doesn't draw canvases behind an opaque one that fills the screen, or behind the closed fader.</summary>
    public void UpdateNoRenderingCanvases()
    {
        bool wasBackShown = backScreenCanvas.isValid && backScreenCanvas.canvas.Enabled;
        int coverOrder = -1;
        var blocks = canvasContainer.sortings.list;
        for (int i = blocks.count - 1; i >= 0; i--)
        {
            var items = blocks.datas[i].value.list;
            for (int k = items.count - 1; k >= 0; k--)
            {
                ref var item = ref items.datas[k].value;
                if (item.canvas == null || UITweenManager.IsPlayingRequest(item.canvas)) continue;
                bool isFader = ReferenceEquals(item.canvas, fader.canvas);
                if (coverOrder < 0 && (isFader ? IsFaderCover : IsCover(item)))
                {
                    coverOrder = item.canvas.SortingOrder;
                    item.canvas.Enabled = true;
                }
                else if (!isFader || !ignoreFaderBackCanvasesNoRendering)
                    item.canvas.Enabled = coverOrder < 0 && item.canvasGroup.Interactable;
            }
        }
        ShowAbove(clearBlocker, coverOrder);
        ShowAbove(colorBlocker, coverOrder);
        ShowAbove(effectBlocker, coverOrder);
        if (backScreenCanvas.isValid && backScreenCanvas.canvas.Enabled != wasBackShown)
            onBackScreenCanvasEnabledChange?.Invoke(!wasBackShown);
    }

    private bool IsFaderCover => isFaderBackCanvasesNoRendering && faderAlpha is { isMoving: false, now: 1 };

    private static bool IsCover(in CanvasItem item) =>
        item.backCanvasesNoRendering && item.canvasGroup.Interactable && item.canvasGroup.Alpha == 1 && item.visible;

    private static void ShowAbove(in CanvasItem blocker, int coverOrder)
    {
        if (blocker.isValid)
            blocker.canvas.Enabled = blocker.canvasGroup.Interactable && (coverOrder < 0 || blocker.canvas.SortingOrder >= coverOrder - 1);
    }

    private void Uncover()
    {
        if (faderAlpha.target <= 0) return;
        faderAlpha.target = 0;
        UpdateNoRenderingCanvases();
    }

    private void CreateFader()
    {
        fader = canvasContainer.Get("Fader", faderSortID, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        controller.Initialize(this, fader, ref faderGraphic, ref faderAlpha);
        if (faderGraphic == null)
        {
            var graphic = fader.sceneObject.Add<Blocker>();
            graphic.Color = faderColor with { A = 0 };
            graphic.expand = 8;
            faderGraphic = graphic;
        }
        fader.sceneObject.ActiveSelf = false;
    }
}
