/*
 * Drives pages as a player does, with clicks and keys, and checks which pages are open afterwards.
 * The constructor sets up tweens, gives the pages a button as content and opens Home; its button
 * at x = 200 opens Window, whose own at 600 goes back. Input takes effect as frames run, so
 * world.Settle() comes before a look at the stack.
 */
namespace FrameworkTests.Pages;

public sealed class PageButtonTests : IDisposable
{
    private readonly PageWorld world = new(
        PageWorld.Scene("Main", PageWorld.Page("Home", "ToWindow Window"), Window(), PageWorld.Page("Next")));

    public PageButtonTests()
    {
        var tweens = new SceneObject("Tweens");
        foreach (string name in new[] { "Open1", "Close1", "ButtonDown1", "ButtonUp1" })
        {
            var group = tweens.Add<TweenGroup>();
            group.groupName = name;
            // From one to one: the tween takes its 0.1 seconds but leaves the size alone, so pages
            // spend time opening while the buttons stay where the clicks go.
            group.tweenArray = [new TweenAction(TweenAction.ActionType.LocalScale) { from = Vector3.One, to = Vector3.One, duration = 0.1f }];
        }
        tweens.Add<UITweenManager>();
        world.Normal.Contents["Home"] = () => Button("ToWindow", 200);
        world.Normal.Contents["Window"] = () => Button("[BACK]", 600);
        world.Go("Home");
    }

    public void Dispose() => world.Dispose();

    private static PageData Window()
    {
        var page = PageWorld.Page("Window");
        // A modeless popup, so Home stays open below it.
        page.popup = page.modalOrModeless = true;
        return page;
    }

    private static SceneObject Button(string sends, float x)
    {
        var page = new SceneObject("Page", new UITransform());
        ((UITransform)page.Transform).Fill();
        page.Add<UIOnScreen>();
        var area = new SceneObject("Button", new UITransform());
        area.Transform.SetParent(page.Transform, keepWorld: false);
        ((UITransform)area.Transform).AnchoredPosition = new Vector2(x - 667, 0);
        area.Add<Blocker>();
        area.Add<ButtonEx>().clickEventName = sends;
        return page;
    }

    private static void Click(float x, bool isQuick)
    {
        Input.Press(0, new Vector2(x, 375));
        // A quick click has press and release in the same frame; a slow one lets a frame see the
        // button held down.
        if (!isQuick) Runtime.Frame();
        Input.Release(0, new Vector2(x, 375));
        Runtime.Frame();
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void ButtonsWorkAgainAfterOneWentWithItsPage(bool isQuick)
    {
        // Window and its button go at the end of a round. Repeating shows that a press on a button
        // that has gone blocks nothing later.
        for (int i = 0; i < 3; i++)
        {
            Click(200, isQuick);
            world.Settle();
            Assert.Equal("Home Window", world.Stack);
            Click(600, isQuick);
            world.Settle();
            Assert.Equal("Home", world.Stack);
        }
    }

    /// <summary>It was meant for the page before, or for nothing.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void WhatIsPressedWhileAPageOpensIsLost(bool isKey)
    {
        world.Normal.Contents["Window"] = () =>
        {
            // This button lies exactly where Home's does, so a second click at 200 could hit
            // either. It also listens to Enter, for the key case.
            var page = Button("[BACK]", 200);
            page.Transform.Child(0).Owner.Add<KeyPress>().Key = Key.Enter;
            return page;
        };
        Click(200, isQuick: true);
        while (!UITweenManager.isPlayingRequest) Runtime.Frame();
        Press();
        world.Settle();
        Assert.Equal("Home Window", world.Stack);
        TestWorld.Wait(0.5f); // by now he has seen it
        Press();
        world.Settle();
        Assert.Equal("Home", world.Stack);

        void Press()
        {
            if (isKey)
            {
                Input.Press(Key.Enter);
                Input.Release(Key.Enter);
                Runtime.Frame();
            }
            else Click(200, isQuick: true);
        }
    }

    [Fact]
    public void ThePageBeforeClosesThoughAnotherWindowIsStillMoving()
    {
        var other = UISystemManager.instance.canvasContainer.Get("other", 9, false, true, UIOnScreen.TweenType.Type1, UIOnScreen.BlockerType.None);
        new SceneObject("content", new UITransform()).Transform.SetParent(other.transform, keepWorld: false);
        PageWorld.Acts["Home leave"] = (_, _) =>
        {
            // Home's leave hook opens a window that has no part in the change, so its tween runs
            // while Home is closing. Home must end up closed and Next open all the same.
            other.OpenUI();
            return null;
        };
        world.Go("Next");
        Assert.Equal((false, true), (world.Normal.hierarchy.Get(0).canvasItem.isOpen, world.Normal.hierarchy.last.canvasItem.isOpen));
    }
}
