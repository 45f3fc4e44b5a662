/*
 * Clicks with real pointer input through two pages: Home, whose button opens the popup Window, and
 * Window, whose button goes back. The constructor sets up the tweens and the contents of both
 * pages and opens Home. Each click then runs through frames of the engine, and the page stack is
 * compared once the world has settled. The runtime is static, so Dispose resets it for the next
 * test.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quoll;
using Xunit;

namespace ClientTests;

public sealed class PageButtonTests : IDisposable
{
    private readonly PageWorld world = PageWorld.Create(
        PageWorld.Scene("Main", PageWorld.Page("Home", "ToWindow Window"), Window()));

    private readonly ButtonEx button;

    public PageButtonTests()
    {
        var tweens = new SceneObject("Tweens");
        foreach (string name in new[] { "Open1", "Close1", "ButtonDown1", "ButtonUp1" })
        {
            var group = tweens.Add<TweenGroup>();
            group.groupName = name;
            // From one to one: the tween takes its 0.1 seconds but leaves the size alone, so the
            // place to click stays the same.
            group.tweenArray = [new TweenAction(TweenAction.ActionType.LocalScale) { from = Vector3.One, to = Vector3.One, duration = 0.1f }];
        }
        tweens.Add<UITweenManager>();
        world.Normal.Contents["Home"] = () => Button("ToWindow", 200);
        world.Normal.Contents["Window"] = () => Button("[BACK]", 600);
        world.Go("Home");
        button = Find("Home");
    }

    public void Dispose() => Runtime.Reset();

    private static PageData Window()
    {
        var page = PageWorld.Page("Window");
        page.popup = page.modalOrModeless = true;
        return page;
    }

    private static SceneObject Button(string sends, float x)
    {
        var page = new SceneObject("Page", new UITransform());
        ((UITransform)page.Transform).Fill();
        page.Add<UIOnScreen>();
        // x is the place that Click presses, turned into an offset from the middle: 200 becomes
        // -467 and 600 becomes -67.
        var area = new SceneObject("Button", new UITransform());
        area.Transform.SetParent(page.Transform, keepWorld: false);
        ((UITransform)area.Transform).AnchoredPosition = new Vector2(x - 667, 0);
        area.Add<Blocker>();
        area.Add<ButtonEx>().clickEventName = sends;
        return page;
    }

    private ButtonEx Find(string page) => world.Normal.FindPage(page).GetInChildren<ButtonEx>();

    private static void Click(float x, bool isQuick)
    {
        Input.Press(0, new Vector2(x, 375));
        // A quick click has its press and its release within one frame.
        if (!isQuick) Runtime.Frame();
        Input.Release(0, new Vector2(x, 375));
        Runtime.Frame();
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void ButtonsWorkAgainAfterOneWentWithItsPage(bool isQuick)
    {
        // The back button goes away with its popup while it is being clicked, so only the later
        // rounds show whether buttons still work after that.
        for (int i = 0; i < 3; i++)
        {
            Click(200, isQuick);
            world.Settle();
            Assert.Equal("Home Window", world.Stack);
            Click(600, isQuick);
            world.Settle();
            Assert.Equal("Home", world.Stack);
        }
        Assert.Empty(PageWorld.Errors);
    }
}
