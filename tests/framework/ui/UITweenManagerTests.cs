/*
 * Plays the opening and closing of canvases through UITweenManager and checks that each request
 * ends, calls back and frees the screen. The constructor names tween groups after what they play,
 * such as Open1 for opening with Type1, and Canvas makes an item with content for them to scale.
 * Tests then ask for OpenUI or CloseUI and let Settle run frames until no request is playing.
 * Callbacks write to told, so its order is the order of completion.
 */
using static Quoll.UIOnScreen;

namespace FrameworkTests.UI;

public sealed class UITweenManagerTests : TestWorld
{
    private readonly CanvasContainer canvases;
    private readonly List<string> told = [];

    public UITweenManagerTests()
    {
        canvases = new SceneObject("UI").Add<UISystemManager>().canvasContainer;
        var tweens = new SceneObject("Tweens");
        Add(tweens, "Open1", 0.1f);
        Add(tweens, "Close1", 0.1f);
        Add(tweens, "Open2", 0.1f, Tween.AnimType.Loop); // never ends
        Add(tweens, "Close2", 0);
        // Added last, when the groups it is to play are already on the object. There is none for
        // Type3, which NothingLocksTheScreen relies on.
        tweens.Add<UITweenManager>();
    }

    private static void Add(SceneObject tweens, string name, float seconds, Tween.AnimType type = Tween.AnimType.Once)
    {
        var group = tweens.Add<TweenGroup>();
        group.groupName = name;
        group.tweenArray = [new TweenAction(TweenAction.ActionType.LocalScale) { from = Vector3.Zero, to = Vector3.One, duration = seconds, animType = type }];
    }

    private CanvasItem Canvas(TweenType type, bool isOpen)
    {
        // The tweens act on the content that GetUI returns, so a canvas gets a child before it is
        // opened or closed.
        var item = canvases.Get("canvas", 2, isOpen, true, type, BlockerType.None);
        new SceneObject("content", new UITransform()).Transform.SetParent(item.transform, false);
        return item;
    }

    /// <summary>
    /// Runs frames until the request is over and returns their number, 0 if nothing was playing.
    /// The screen must be blocked during each of them and free afterwards; the limit of 60 turns an
    /// endless tween into a failure instead of a hang.
    /// </summary>
    private int Settle()
    {
        int frames = 0;
        for (; UITweenManager.isPlayingRequest; frames++)
        {
            Assert.True(frames < 60, "It plays for ever.");
            Assert.True(UISystemManager.instance.isSystemBlocking);
            Runtime.Frame();
        }
        Assert.False(UISystemManager.instance.isSystemBlocking);
        return frames;
    }

    [Fact]
    public void OneAfterTheOther()
    {
        var (first, second) = (Canvas(TweenType.Type1, true), Canvas(TweenType.Type1, false));
        first.CloseUI(onComplete: () => told.Add("closed"));
        second.OpenUI(() => told.Add("open"));
        // The second request waits: its canvas is not drawn yet, while the first already counts as
        // closed although its tween has still to play.
        Assert.False(second.canvas.Enabled);
        Assert.False(first.isOpen);
        Assert.InRange(Settle(), 6, 8);
        Assert.Equal(["closed", "open"], told);
        Assert.Equal((false, true, Vector3.One), (first.canvas.Enabled, second.isOpen, second.GetUI().LocalScale));
    }

    [Fact]
    public void WhatACallbackAsksForIsPlayedInFull()
    {
        var (first, second) = (Canvas(TweenType.Type1, false), Canvas(TweenType.Type1, false));
        first.OpenUI(() =>
        {
            told.Add("first");
            second.OpenUI(() => told.Add("second"));
        });
        while (told.Count == 0) Runtime.Frame();
        Assert.Equal(["first"], told);
        Runtime.Frame();
        // One frame on, the scale must lie between the ends: 0 would mean that the tween has not
        // begun, 1 that it was skipped.
        Assert.InRange(second.GetUI().LocalScale.X, 0.01f, 0.99f);
        Settle();
        Assert.Equal(["first", "second"], told);
        Assert.True(second.isOpen);
    }

    /// <summary>Groups that never report their end, and canvases without one.</summary>
    [Theory]
    [InlineData(TweenType.Type2), InlineData(TweenType.Type3), InlineData(TweenType.AttachedTweenGroup), InlineData(TweenType.None)]
    public void NothingLocksTheScreen(TweenType type)
    {
        var item = Canvas(type, false);
        item.OpenUI(() => told.Add("open"));
        Settle();
        Assert.True(item.isOpen);
        Assert.True(item.canvas.Enabled);
        // Taken before the release, after which the item is no longer valid. The object itself
        // must turn up again in the next canvas.
        var owner = item.sceneObject;
        item.CloseUI(withReleaseCanvas: true, () => told.Add("closed"));
        Settle();
        Assert.Equal(["open", "closed"], told);
        Assert.False(owner.Active);
        Assert.Equal(owner, Canvas(type, false).sceneObject);
        Assert.Null(UITweenManager.currentRequest.switchObject);
    }

    [Fact]
    public void ATweenThatGoesWithItsObjectEnds()
    {
        var item = Canvas(TweenType.Type1, false);
        item.OpenUI(() => told.Add("open"));
        // Switched off in mid-tween, the group cannot finish by itself, yet the callback must come
        // and the screen be freed.
        UITweenManager.instance.tweens["Open1"].Enabled = false;
        Settle();
        Assert.Equal(["open"], told);
    }

    [Fact]
    public void BehindTheFaderItIsOpenAtOnce()
    {
        UISystemManager.instance.FadeOut(true);
        var item = Canvas(TweenType.Type1, false);
        item.OpenUI(() => told.Add("open"));
        // No frame has run since OpenUI, so the callback must have come from within the call,
        // although Type1 has a tween.
        Assert.Equal(["open"], told);
    }
}
