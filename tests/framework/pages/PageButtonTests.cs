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
        if (!isQuick) Runtime.Frame();
        Input.Release(0, new Vector2(x, 375));
        Runtime.Frame();
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void ButtonsWorkAgainAfterOneWentWithItsPage(bool isQuick)
    {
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

    /// <summary>The window's button is pressed before and after it can be seen, while the window still opens.</summary>
    [Theory]
    [InlineData(false, "Home Window"), InlineData(true, "Home")]
    public void AButtonCanBePressedAsSoonAsItIsSeen(bool isSeen, string stack)
    {
        Click(200, isQuick: true);
        if (isSeen) RunUntilWindowIsSeen();
        Assert.True(world.Pages.isChanging);
        Click(600, isQuick: true);
        RunOn();
        Assert.Equal(stack, world.Stack);
    }

    [Fact]
    public void ADoubleClickDoesNotPressWhatItsFirstClickOpens()
    {
        world.Normal.Contents["Window"] = () => Button("[BACK]", 200);
        Click(200, isQuick: true);
        RunUntilWindowIsSeen();
        Click(200, isQuick: true);
        RunOn();
        Assert.Equal("Home Window", world.Stack);
    }

    /// <summary>The player goes on pressing what he saw until now.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void APressTooManyDoesNothingOnThePageThatHasJustOpened(bool isKey)
    {
        world.Normal.Contents["Window"] = () =>
        {
            var page = Button("[BACK]", 200);
            page.Transform.Child(0).Owner.Add<KeyPress>().Key = Key.Enter;
            return page;
        };
        Click(200, isQuick: true);
        world.Settle();
        Press();
        world.Settle();
        Assert.Equal("Home Window", world.Stack);
        RunOn(); // now he has seen it
        Press();
        world.Settle();
        Assert.Equal("Home", world.Stack);

        void Press()
        {
            if (!isKey) Click(200, isQuick: true);
            else
            {
                Tap(Key.Enter);
                Runtime.Frame();
            }
        }
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void WhatIsTypedWhileAPageOpensGoesIntoItsField(bool endsWithEnter)
    {
        InputField field = null;
        int sent = 0;
        world.Normal.Contents["Window"] = () =>
        {
            var page = Button("Send", 600);
            var send = page.Transform.Child(0).Owner;
            send.Add<KeyPress>().Key = Key.Enter;
            send.Get<ButtonEx>().Clicked.Add(() => sent++);
            field = new SceneObject("Field", new UITransform()).Add<InputField>();
            field.Transform.SetParent(page.Transform, keepWorld: false);
            return page;
        };
        PageWorld.Acts["Window start"] = (_, _) =>
        {
            field.Activate();
            return null;
        };
        Click(200, isQuick: true);
        Input.Type("Rox");
        Tap(Key.Backspace);
        Input.Type("b");
        Runtime.Frame();
        if (endsWithEnter) Tap(Key.Enter);
        else foreach (char letter in "ert the third")
        {
            Input.Type(letter.ToString());
            Runtime.Frame();
        }
        RunOn();
        Assert.Equal(endsWithEnter ? ("Rob", 1) : ("Robert the third", 0), (field.Text, sent));
    }

    private static void Tap(Key key)
    {
        Input.Press(key);
        Input.Release(key);
    }

    private void RunUntilWindowIsSeen()
    {
        while (world.Normal.hierarchy.count == 1 || !world.Normal.hierarchy.last.canvasItem.isShown) Runtime.Frame();
    }

    /// <summary>Until all that was pressed has had its effect.</summary>
    private void RunOn()
    {
        for (int i = 0; i < Runtime.FramesPerSecond; i++) Runtime.Frame();
    }

    [Fact]
    public void ThePageBeforeClosesThoughAnotherWindowIsStillMoving()
    {
        var other = UISystemManager.instance.canvasContainer.Get("other", 9, false, true, UIOnScreen.TweenType.Type1, UIOnScreen.BlockerType.None);
        new SceneObject("content", new UITransform()).Transform.SetParent(other.transform, keepWorld: false);
        PageWorld.Acts["Home leave"] = (_, _) =>
        {
            other.OpenUI();
            return null;
        };
        world.Go("Next");
        Assert.Equal((false, true), (world.Normal.hierarchy.Get(0).canvasItem.isOpen, world.Normal.hierarchy.last.canvasItem.isOpen));
    }
}
