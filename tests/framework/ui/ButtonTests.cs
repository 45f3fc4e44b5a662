/*
 * Presses buttons through simulated pointers and checks the events they send and the scale their
 * tweens leave behind. Add places a button at a height of 100, where the points first and second
 * hit it, and gives it an event name. Input sets the pointers, a frame or UIWorld.Wait lets the
 * buttons react, and world.Told returns the events sent meanwhile. Waits of 0.2 seconds or more
 * outlast a tween, so the scale is then at rest: 0.5 when held and 1 when free.
 */
namespace FrameworkTests.UI;

/// <summary>Buttons, pressed by pointers. Their tweens take 0.1 seconds each.</summary>
public sealed class ButtonTests : IDisposable
{
    /// <summary>
    /// The centres of buttons that Add places at x = 100 and x = 300.
    /// </summary>
    private static readonly Vector2 first = new(100, 100), second = new(300, 100);

    private readonly UIWorld world = new();

    public void Dispose() => world.Dispose();

    private T Add<T>(float x, string sends) where T : ButtonEx, new()
    {
        var button = world.Add<T>(x, 100);
        button.clickEventName = sends;
        return button;
    }

    /// <summary>
    /// Without a duration, press and release fall into the same frame, so the button must notice a
    /// pointer that is already up again.
    /// </summary>
    private string Tap(Vector2 at, float seconds = 0)
    {
        Input.Press(0, at);
        if (seconds > 0) UIWorld.Wait(seconds);
        Input.Release(0, at);
        Runtime.Frame();
        return world.Told();
    }

    [Theory]
    [InlineData(ButtonEx.TweenType.None)]
    [InlineData(ButtonEx.TweenType.Type1)]
    [InlineData(ButtonEx.TweenType.Type1Multi)]
    [InlineData(ButtonEx.TweenType.Type2)]
    [InlineData(ButtonEx.TweenType.AttachedTweenGroup)]
    public void EveryTapIsAClick(ButtonEx.TweenType type)
    {
        // There are no shared groups of the second type, and none on the button itself.
        var button = Add<ButtonEx>(100, "Tap");
        (button.tweenType, button.clickEventID) = (type, 7);
        int clicks = 0;
        button.Clicked.Add(() => clicks++);
        // The taps follow each other without a wait, so the later ones come while a tween may
        // still run. The 7 is the event ID, appended to the name.
        for (int i = 0; i < 3; i++) Assert.Equal("Tap:7", Tap(first));
        Assert.Equal("Tap:7", Tap(first, 0.5f));
        Assert.Equal(4, clicks);

        button.Interactable = false;
        // Lets the tween of the last release end, so that the scale checked below is due to the
        // disabled button alone.
        UIWorld.Wait(0.3f);
        Assert.Equal("", Tap(first));
        Assert.Equal(4, clicks);
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
    }

    [Fact]
    public void AQuickTapShowsTheWholePress()
    {
        var button = Add<ButtonEx>(100, "Tap");
        Input.Press(0, first);
        Input.Release(0, first);
        Runtime.Frame();
        // The press is over after one frame, yet the tween still has to go down and up again.
        Assert.False(button.IsPressed);
        float smallest = 1;
        for (int i = 0; i < 10; i++)
        {
            smallest = float.Min(smallest, button.Transform.LocalScale.X);
            Runtime.Frame();
        }
        // A held button goes down to 0.5. The scale is sampled once a frame and may miss the
        // lowest point, hence the range.
        Assert.InRange(smallest, 0.5f, 0.7f);
        Assert.Equal(1, button.Transform.LocalScale.X);
        Assert.False(ButtonEx.isDown(button));
    }

    [Fact]
    public void APressedButtonIsStillHitWhereItShrankAway()
    {
        Add<ButtonEx>(100, "Tap");
        // In its corner, from where the tween takes it away.
        Assert.Equal("Tap", Tap(new Vector2(148, 148), 0.3f));
        // The point is 48 units from the centre on both axes. At half scale that equals 96 units
        // of the button's own space, far outside it, and still a pointer that stays there clicks,
        // as above. This one moves by 10 units before the release and so loses the click.
        Input.Press(0, new Vector2(148, 148));
        UIWorld.Wait(0.3f);
        Input.Move(0, new Vector2(148, 138));
        Input.Release(0, new Vector2(148, 138));
        Runtime.Frame();
        Assert.Equal("", world.Told());
    }

    [Fact]
    public void ButtonsWithTheirOwnTweensMoveTogether()
    {
        ButtonEx a = Add<ButtonEx>(100, "A"), b = Add<ButtonEx>(300, "B");
        a.tweenType = b.tweenType = ButtonEx.TweenType.Type1Multi;
        Input.Press(1, first);
        Input.Press(2, second);
        UIWorld.Wait(0.2f);
        Assert.Equal((0.5f, 0.5f), (a.Transform.LocalScale.X, b.Transform.LocalScale.X));
        // Each button has two tween groups of its own on the manager, so four components must go
        // when both buttons are switched off. Being switched off while pressed must also take them
        // off the list of pressed buttons.
        int groups = UITweenManager.instance.Owner.ComponentCount;
        a.Owner.ActiveSelf = b.Owner.ActiveSelf = false;
        Runtime.Frame();
        Assert.Equal(groups - 4, UITweenManager.instance.Owner.ComponentCount);
        Assert.Equal(0, ButtonEx.downList.count);
    }

    [Fact]
    public void FiltersDropEventsAndObserversFollowThem()
    {
        string seen = "";
        // With an empty event name nothing is sent to the world, but both observers are still
        // called, the general one first.
        Add<ButtonEx>(100, "");
        ButtonEx.onEventSent = _ => seen += "sent ";
        ButtonEx.onClickEventSent = _ => seen += "clicked";
        Assert.Equal("", Tap(first));
        Assert.Equal("sent clicked", seen);
        UIWorld.Wait(0.3f);
        // A filter that returns false refuses the press, so no click follows and the observers
        // stay silent.
        ButtonEx.onPointerDown = (_, _) => false;
        Tap(first);
        Assert.Equal("sent clicked", seen);
    }

    [Theory]
    [InlineData(ButtonEx.TweenType.None)]
    [InlineData(ButtonEx.TweenType.Type1)]
    public void ALongPressTakesThePlaceOfTheClick(ButtonEx.TweenType type)
    {
        var button = Add<LongDownableButton>(100, "Tap");
        (button.tweenType, button.longDownEventName) = (type, "Hold");
        // A hold of 0.4 seconds is still a click, and no long press may come after the release.
        Assert.Equal("Tap", Tap(first, 0.4f));
        UIWorld.Wait(0.3f);
        Assert.Equal("", world.Told());

        Input.Press(0, first);
        UIWorld.Wait(0.3f);
        // Another finger does not make it come sooner.
        Input.Press(1, first);
        // The first finger has been down for 0.4 seconds by now. The event is due between 0.4 and
        // 0.8 seconds after its press, whatever the second finger does.
        UIWorld.Wait(0.1f);
        Assert.Equal("", world.Told());
        UIWorld.Wait(0.4f);
        Assert.Equal("Hold", world.Told());
        UIWorld.Wait(0.3f);
        // The button rises once the long press has fired, although both fingers are still down.
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
        Input.Release(1, first);
        Input.Release(0, first);
        Runtime.Frame();
        Assert.Equal("", world.Told());
        Assert.Equal(SelectionState.Highlighted, button.State);
    }

    [Fact]
    public void ARepeatingPressGoesOnUntilTheRelease()
    {
        var button = Add<CycleDownableButton>(100, "Tap");
        button.longDownEventName = "Hold";
        Input.Press(0, first);
        // 1.6 seconds are enough for three events, and the 0.6 seconds further down for one. The
        // release adds no click.
        UIWorld.Wait(1.6f);
        Assert.Equal("Hold Hold Hold", world.Told());
        Assert.Equal(3, button.cycleCount);
        Input.Release(0, first);
        UIWorld.Wait(1);
        Assert.Equal("", world.Told());

        // All pointers may be dropped without a release.
        Input.Press(0, first);
        UIWorld.Wait(0.6f);
        // The button gets no release here, so it has to end the repetition by itself; otherwise
        // more events would come in the next two seconds.
        UISystemManager.ClearInputDatas();
        UIWorld.Wait(2);
        Assert.Equal("Hold", world.Told());
        Assert.Equal("Tap", Tap(first));
    }

    [Fact]
    public void ALongPressEndsWithItsTouch()
    {
        var button = Add<LongDownableButton>(100, "Tap");
        button.longDownEventName = "Hold";
        Input.Press(0, first);
        // Too short for a long press. Together with the wait below it would be long enough, if the
        // dropped pointer still counted.
        UIWorld.Wait(0.3f);
        UISystemManager.ClearInputDatas();
        UIWorld.Wait(1);
        Assert.Equal("", world.Told());
        Assert.Equal("Tap", Tap(first));
    }

    [Fact]
    public void AButtonRisesWhileThePressingPointerIsOffIt()
    {
        var button = Add<ButtonEx>(100, "Tap");
        button.tweenType = ButtonEx.TweenType.Type1Multi;
        Input.Press(0, first);
        // Leaves and returns twice, as the button must go down again whenever the pressing pointer
        // comes back.
        foreach (var (at, scale) in new[] { (first, 0.5f), (second, 1), (first, 0.5f), (second, 1) })
        {
            Input.Move(0, at);
            UIWorld.Wait(0.3f);
            Assert.Equal(scale, button.Transform.LocalScale.X, 0.001f);
        }
        // Released away from the button, so there is no click.
        Input.Release(0, second);
        UIWorld.Wait(0.3f);
        Assert.Equal((1f, ""), (button.Transform.LocalScale.X, world.Told()));
        Assert.Equal("Tap", Tap(first, 0.3f));
    }

    [Fact]
    public void AButtonWhosePointerWasDroppedCanBePressedAgain()
    {
        var button = Add<ButtonEx>(100, "Tap");
        Input.Press(0, first);
        UIWorld.Wait(0.2f);
        UISystemManager.ClearInputDatas();
        UIWorld.Wait(0.2f);
        Assert.Equal((false, Vector3.One), (button.IsPressed, button.Transform.LocalScale));
        Assert.Equal("Tap", Tap(first));
    }

    [Fact]
    public void ControllerButtonsTakeTheSharedTweens()
    {
        var button = world.Add<ControlerButton>(100, 100);
        string seen = "";
        button.onPointerDown.Add(() => seen += "down ");
        button.onPointerUp.Add(() => seen += "up");
        Input.Press(0, first);
        UIWorld.Wait(0.2f);
        Assert.Equal(0.5f, button.Transform.LocalScale.X);
        Input.Release(0, first);
        UIWorld.Wait(0.2f);
        Assert.Equal(("down up", 1f), (seen, button.Transform.LocalScale.X));
    }
}
