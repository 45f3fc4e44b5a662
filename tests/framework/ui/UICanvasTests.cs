/*
 * Drives one UISystemManager and its canvas container, and checks what reaches the engine's
 * objects, such as sorting orders, blocker colours, cameras and anchors. The constructor builds
 * the manager, Open takes canvases from the container, and the tests then run frames, because
 * fades need several of them while a new order is read at once. A sort ID stands for a block of
 * 1000 sorting orders in which canvases lie 4 apart, and a blocker lies 1 below the canvas it
 * serves.
 */
using static Quoll.UIOnScreen;

namespace FrameworkTests.UI;

/// <summary>The pool of canvases, and what covers or blocks them.</summary>
public sealed class UICanvasTests : TestWorld
{
    private readonly UISystemManager ui;
    private readonly CanvasContainer canvases;

    public UICanvasTests()
    {
        // The numbers expected further down, such as 375 / 750 and 40 / 1334, hold for a screen of
        // 1334 by 750; another Screen.Size breaks those tests.
        UIUtility.screenSize = Screen.Size;
        ui = new SceneObject("UI").Add<UISystemManager>();
        canvases = ui.canvasContainer;
    }

    /// <summary>
    /// The canvas is open from the start and has no tween, so a test can read the result without
    /// waiting for an opening.
    /// </summary>
    private CanvasItem Open(int sortID, BlockerType blocker = BlockerType.None, bool coversAll = false) =>
        canvases.Get("canvas", sortID, true, true, TweenType.None, blocker, backCanvasesNoRendering: coversAll);

    private SceneObject Blocker(string name) => SceneObject.Find(name);

    [Fact]
    public void TheLastOneOfABlockLiesOnTop()
    {
        var items = Enumerable.Range(0, 3).Select(_ => Open(2)).ToArray();
        // Block 2 begins at 2000; the first canvas gets 2004 and each later one 4 more than the
        // one before.
        Assert.Equal([2004, 2008, 2012], items.Select(item => item.canvas.SortingOrder));
        // An item that already lies in block 2 is refused, not moved; ChangeSortID is the call
        // that moves it.
        Assert.False(canvases.Add(items[0], 3));
        Assert.False(canvases.Add(Open(-1), 32));

        int changes = 0;
        canvases.onChanged += () => changes++;
        // items[2] is on top already, so its order stays and onChanged is silent. items[0] then
        // goes from 2004 to 2012 + 4 and raises it once.
        items[2].MoveFront();
        Assert.Equal((2012, 0), (items[2].canvas.SortingOrder, changes));
        items[0].MoveFront();
        Assert.Equal((2016, 1), (items[0].canvas.SortingOrder, changes));
        items[0].ChangeSortID(5);
        Assert.Equal(5004, items[0].canvas.SortingOrder);
        // With items[0] in block 5 and items[2] gone, the highest order left is 2008, so the next
        // canvas gets 2012 again.
        items[2].Release();
        Assert.Equal(2012, Open(2).canvas.SortingOrder);

        // Brought to the front for ever, they neither leave their block nor change their order.
        var (first, second) = (Open(7), Open(7));
        // At 4 a step, 600 moves would add 2400 and run past a block of 1000, so orders must be
        // dealt out anew on the way. The last move, at i = 599, is second's, hence it must end on
        // top.
        for (int i = 0; i < 600; i++) (i % 2 == 0 ? first : second).MoveFront();
        Assert.InRange(first.canvas.SortingOrder, 7004, 7996);
        Assert.True(second.canvas.SortingOrder > first.canvas.SortingOrder);
        Assert.True(canvases.GetCanvasItem(second.canvas.SortingOrder, out var found));
        Assert.Equal(second.canvas, found.canvas);
    }

    [Fact]
    public void AReleasedCanvasComesBackAsNew()
    {
        var item = Open(2);
        var (owner, raycaster) = (item.sceneObject, item.raycaster);
        new SceneObject("content").Transform.SetParent(item.transform, false);
        owner.Add<Blocker>();
        item.canvasGroup.Alpha = 0.3f;
        var copy = item;
        item.Release();
        Assert.False(item.isValid);
        Assert.False(owner.Active);

        // Released twice, it must not be given out twice.
        copy.Release();
        // Had the second release put the object into the pool again, both calls would return
        // owner.
        var (again, other) = (Open(2), Open(2));
        Assert.Equal(owner, again.sceneObject);
        Assert.NotEqual(owner, other.sceneObject);
        Assert.Equal((1, 0), (again.canvasGroup.Alpha, again.transform.ChildCount));
        // Alpha and children must be reset as soon as the canvas is handed out; the exchanged
        // raycaster and the removed Blocker are checked a frame later.
        Runtime.Frame();
        Assert.NotEqual(raycaster, again.raycaster);
        Assert.Equal(again.raycaster, owner.Get<GraphicRaycasterEx>());
        Assert.Null(owner.Get<Blocker>());
    }

    [Fact]
    public void BlockersServeTheTopCanvasThatAsks()
    {
        var low = Open(2, BlockerType.Color);
        var high = Open(5, BlockerType.Color);
        Open(9, BlockerType.Clear);
        var (color, clear) = (Blocker("ColorBlocker"), Blocker("ClearBlocker"));
        // Of the two canvases that ask for colour the higher one is served, at 5004 - 1. The clear
        // blocker is an object of its own, at 9004 - 1.
        Assert.Equal((5003, 9003), (color.Get<Canvas>().SortingOrder, clear.Get<Canvas>().SortingOrder));
        Frames(6);
        Assert.Equal(0.5f, color.Get<Blocker>().Color.A, 0.001f);

        // A hidden or closed canvas gets none.
        high.visible = false;
        // After visible is set the test asks for the update itself, whereas OpenUIInstant below
        // must switch the raycaster on without such a call.
        ui.UpdateBlockers(false);
        Assert.Equal(low.canvas.SortingOrder - 1, color.Get<Canvas>().SortingOrder);
        low.CloseUIInstant();
        Frames(2);
        Assert.True(color.Active);
        Assert.True(color.Get<Blocker>().Color.A is > 0 and < 0.5f);
        // It only fades away: the controls below can be pressed already.
        Assert.False(color.Get<GraphicRaycasterEx>().Enabled);
        low.OpenUIInstant();
        Assert.True(color.Get<GraphicRaycasterEx>().Enabled);
        low.CloseUIInstant();
        Frames(6);
        Assert.False(color.Active);
    }

    [Fact]
    public void TheSystemsBlockerStaysWhileAnyoneNeedsIt()
    {
        // 35 has to clear the flag that 3 has set. In C# an int shift uses the low five bits of
        // its count, so 1 << 35 equals 1 << 3.
        var reasons = new (Action On, Action Off)[]
        {
            (() => ui.SetSystemBlockerFlag(3, true), () => ui.SetSystemBlockerFlag(35, false)),
            (() => ui.SetQuollSystemBlockerFlag(0, true), () => ui.SetQuollSystemBlockerFlag(0, false)),
            (ui.IncSystemBlockerCount, ui.DecSystemBlockerCount),
        };
        foreach (var (on, _) in reasons) on();
        foreach (var (_, off) in reasons)
        {
            // Checked before each Off, so the one reason left at the end must be enough to keep
            // blocking.
            Assert.True(ui.isSystemBlocking);
            off();
        }
        Assert.False(ui.isSystemBlocking);
    }

    [Fact]
    public void AsManyFadesInAsOut()
    {
        var told = new List<bool>();
        ui.faderCallback += told.Add;
        ui.FadeOut(false);
        ui.FadeOut(false);
        Frames(9);
        // Two fade-outs are counted, but the callback tells of the covering once.
        Assert.Equal([true], told);
        ui.FadeIn();
        Assert.Equal((true, false, 1), (ui.isFadeOut, ui.isFadeAnimPlaying, ui.fadeOutCount));
        // This brings the count from 1 to 0, and false is told at once, before the fader has
        // faded.
        ui.FadeIn();
        Assert.Equal([true, false], told);
        Frames(9);
        // A fader that cannot be found passes as well as an inactive one.
        Assert.False(Blocker("Fader")?.Active ?? false);

        // Turned back half way it was never covered.
        told.Clear();
        ui.FadeOut(false);
        Frames(3);
        ui.FadeIn();
        Frames(9);
        Assert.Equal([false], told);

        // Covered from the start, and uncovered by the first who asks.
        ui.FadeOutStart();
        // FadeOutStart covers at full alpha without being counted, so a single FadeIn ends it.
        Assert.Equal((0, 1), (ui.fadeOutCount, Blocker("Fader").Get<Graphic>().Color.A));
        ui.FadeIn();
        Frames(9);
        Assert.False(ui.isFadeOut);
    }

    [Fact]
    public void NothingIsDrawnBehindACover()
    {
        var low = Open(2);
        var cover = Open(3, coversAll: true);
        var above = Open(5);
        Assert.Equal((false, true, true), (low.canvas.Enabled, cover.canvas.Enabled, above.canvas.Enabled));
        // At 0.99 something shows through, so the canvas no longer counts as a cover and low must
        // be drawn again.
        cover.canvasGroup.Alpha = 0.99f;
        ui.UpdateNoRenderingCanvases();
        Assert.True(low.canvas.Enabled);

        ui.FadeOut(false);
        Frames(9);
        Assert.False(low.canvas.Enabled);
        Assert.False(cover.canvas.Enabled);
        Assert.False(above.canvas.Enabled);
        ui.FadeIn();
        // The canvases come back in the FadeIn call itself, since they show through the fader
        // while it fades.
        Assert.True(low.canvas.Enabled);
        Assert.True(cover.canvas.Enabled);
        Assert.True(above.canvas.Enabled);
    }

    [Fact]
    public void WhatLiesBehindAnEffectIsDrawnByItsOwnCamera()
    {
        ui.CreateBackScreen(UIUtility.GetWhiteTexture());
        ui.CreateEffectScreen(667, 375, layer: 8);
        var page = Open(2);
        var effect = new Rate();
        ui.blockerEffect = effect;
        var dialog = Open(9, BlockerType.Effect);
        Assert.Equal((8, ui.effectScreenCamera), (page.sceneObject.Layer, page.canvas.Camera));
        Assert.Equal((5, ui.uiCamera), (dialog.sceneObject.Layer, dialog.canvas.Camera));
        Assert.True(ui.effectScreenCamera.Owner.Active);
        // The effect screen is 375 high against 750, so the page is scaled by half to look the
        // same in it.
        Assert.Equal(375f / 750, page.canvas.ScaleFactor, 0.001f);
        Frames(6);
        Assert.Equal(1, effect.Value);

        // The picture stays until the effect has faded away.
        dialog.CloseUIInstant();
        Frames(2);
        Assert.Equal(ui.effectScreenCamera, page.canvas.Camera);
        Frames(5);
        Assert.Equal((5, ui.uiCamera, 0f), (page.sceneObject.Layer, page.canvas.Camera, effect.Value));
        Assert.False(ui.effectScreenCamera.Owner.Active);
        Assert.Equal(1, page.canvas.ScaleFactor, 0.001f);

        // One that closes in the frame in which it has opened leaves nothing behind.
        Open(9, BlockerType.Effect).CloseUIInstant();
        Assert.Equal(ui.uiCamera, page.canvas.Camera);
        Assert.False(ui.effectScreenCamera.Owner.Active);
    }

    [Fact]
    public void ScreensFitTheSafeArea()
    {
        Rect area = new(80, 10, 1174, 700);
        // The lambda reads the variable on each call, so assigning area later changes what the
        // next frame sees.
        UIUtility.getSafeAreaFunc = () => area;
        try
        {
            var page = new SceneObject("Page", new UITransform());
            var fit = page.Add<UIOnScreen>();
            fit.left = 0.5f;
            ui.AttachUI(page, 2, true);
            Frames(2);
            // left = 0.5 takes half of the left inset, 80 * 0.5 = 40. The other sides count in
            // full: 10 below, 80 + 1174 = 1254 and 10 + 700 = 710.
            Assert.Equal(new Vector2(40f / 1334, 10f / 750), fit.UITransform.AnchorMin);
            Assert.Equal(new Vector2(1254f / 1334, 710f / 750), fit.UITransform.AnchorMax);
            // An empty area must give the full screen, not an element of no size.
            area = default;
            Frames(1);
            Assert.Equal((Vector2.Zero, Vector2.One), (fit.UITransform.AnchorMin, fit.UITransform.AnchorMax));
        }
        finally
        {
            // The function is static and would otherwise still be in force for later tests.
            UIUtility.getSafeAreaFunc = null;
        }
    }

    private sealed class Rate : IRate
    {
        public float Value;

        public void SetRate(float rate) => Value = rate;
        public float GetRate() => Value;
        public void Refresh() { }
    }
}
