/*
 * Checks small controls in a UIWorld: switcher groups, safe area, static hooks, toggle look,
 * slider events, fading scrollbars and hits on world objects. Tests build their controls at screen
 * positions, feed Input and run frames, so clicks and drags take the way through the raycasters.
 * xUnit makes a new instance for each test, so each one gets its own world, which Dispose takes
 * down. UIWorld.Wait lets time pass where a control animates.
 */
namespace FrameworkTests.UI;

public sealed class SmallControlTests : IDisposable
{
    private readonly UIWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Press and release are both queued before the one frame that handles them.
    /// </summary>
    private static void Click(float x, float y)
    {
        Input.Press(0, new Vector2(x, y));
        Input.Release(0, new Vector2(x, y));
        Runtime.Frame();
    }

    [Fact]
    public void OneSwitcherOfAGroupIsOn()
    {
        var group = world.Add<SwitcherGroup>(0, 0);
        // Gives a switcher three states: 0 is off, 1 is on, and 2 is a further one. State 1 blocks
        // the button and is the one that shows the extra image.
        Switcher Make(int x)
        {
            var switcher = world.Add<Switcher>(x, 100);
            switcher.graphic = switcher.Add<Image>();
            switcher.button = switcher.Add<ButtonEx>();
            switcher.datas = [new() { color = Color.Black }, new() { interactable = false, activateObject = world.Add<Image>(x, 200).Owner }, new()];
            switcher.group = group;
            switcher.UpdateSwitching();
            return switcher;
        }
        Switcher a = Make(100), b = Make(200), c = Make(300);
        group.switchers = [a, b, c];
        // State 2 is neither on nor off. The group must leave c there while a and b change places.
        c.SetCurrentIndex(2, false, false);

        a.IsOn = true;
        Assert.Equal((1, 0, 2, a), (a.currentIndex, b.currentIndex, c.currentIndex, group.activeSwitcher));
        Assert.Equal((Color.White, false, true), (a.graphic.Color, a.button.Interactable, a.datas[1].activateObject.ActiveSelf));
        Assert.Equal((Color.Black, true, false), (b.graphic.Color, b.button.Interactable, b.datas[1].activateObject.ActiveSelf));
        // Switching b on makes the group switch a off.
        b.Switch();
        Assert.Equal((0, 1, 2), (a.currentIndex, b.currentIndex, c.currentIndex));
        // Switching the active one off leaves the group without any, which is index -1.
        b.IsOn = false;
        Assert.Equal((0, -1), (b.currentIndex, group.activeSwitcherIndex));
    }

    [Fact]
    public void NothingOutsideTheSafeAreaIsHit()
    {
        UIUtility.getSafeAreaFunc = static () => new Rect(80, 0, 1000, 750);
        var edge = world.Add<SafeAreaAnchors>(0, 0);
        edge.left = 0.5f;
        world.Add<ButtonEx>(50, 100).clickEventName = "Edge";
        Runtime.Frame();
        // The left inset of 80 counts by the factor 0.5, which gives 40 of the screen's 1334.
        Assert.Equal(40 / 1334f, edge.UITransform.AnchorMin.X, 1e-5f);
        // The button's middle at x 50 lies left of the safe area, which begins at 80.
        Click(50, 100);
        Assert.Equal("", world.Told());
        world.Root.GetInParents<GraphicRaycasterEx>().ignoreSafeArea = true;
        Click(50, 100);
        Assert.Equal("Edge", world.Told());

        // An empty rectangle counts as no limit, so the anchors span the whole screen.
        UIUtility.getSafeAreaFunc = static () => default;
        Runtime.Frame();
        Assert.Equal((Vector2.Zero, Vector2.One), (edge.UITransform.AnchorMin, edge.UITransform.AnchorMax));
    }

    [Fact]
    public void HooksSeeClicksAndStatesOfAllControls()
    {
        int states = 0, clicks = 0;
        // Counts the calls. The count is already at least 1 when it is compared, so the hook
        // returns false.
        UIUtility.onStateTransition = (_, _, _) => ++states == 0;
        var toggle = world.Add<ToggleEx>(100, 100);
        var dropdown = world.Add<DropdownEx>(300, 100);
        world.Add<SliderEx>(500, 100);
        world.Add<InputFieldEx>(700, 100);
        world.Add<ScrollbarEx>(900, 100);
        // Each of the five controls reports one state as it is added.
        Assert.Equal(5, states);

        DropdownEx.onClick = clicked => clicks += clicked == dropdown ? 1 : 0;
        Click(300, 100);
        Assert.Equal(1, clicks);
        // A hook that returns false keeps the click from the toggle; without a hook the click gets
        // through.
        ToggleEx.onPointerClick = (_, _) => false;
        Click(100, 100);
        Assert.False(toggle.IsOn);
        ToggleEx.onPointerClick = null;
        Click(100, 100);
        Assert.True(toggle.IsOn);
    }

    [Fact]
    public void ASwitchThatHidesWhileItSlidesShowsItsStateAfterwards()
    {
        var look = world.Build<ToggleLook>(100, 100, 72, 40, look =>
        {
            look.toggle = look.Add<Toggle>();
            look.knob = world.Add<Image>(0, 0, 32, 32, look.Transform).UITransform;
            look.way = 32;
        });
        look.toggle.IsOn = true;
        // Stops in the middle of the slide, so that the object is hidden with the knob under way.
        UIWorld.Wait(0.05f);
        look.Owner.ActiveSelf = false;
        look.toggle.IsOn = false;
        look.Owner.ActiveSelf = true;
        UIWorld.Wait(0.3f);
        // Off is half of the way 32 to the left of the middle, hence -16.
        Assert.Equal(-16, look.knob.AnchoredPosition.X);
    }

    [Fact]
    public void ASlidersEndOfDragIsTold()
    {
        var slider = world.Add<SliderEx>(300, 100, 200);
        var fill = world.Add<Image>(0, 0, 200, 20, slider.Transform).UITransform;
        slider.Fill = fill;
        var sender = slider.Add<SliderDragEventSender>();
        (sender.slider, string told) = (slider, "");
        sender.SetValueChange(value => told += $"{value:0.0} ");
        sender.onEndDrag = value => told += $"end {value:0.0}";
        // The slider spans x 200 to 400, so the drag runs from 0.25 to 0.75, which the format
        // rounds to 0.8. Just the end of told is compared, as the number of value changes on the
        // way does not matter.
        Input.Press(0, new Vector2(250, 100));
        Runtime.Frame();
        Input.Move(0, new Vector2(350, 100));
        Runtime.Frame();
        Input.Release(0, new Vector2(350, 100));
        Runtime.Frame();
        Assert.EndsWith("end 0.8", told);
    }

    [Fact]
    public void ScrollbarsFadeWhenTheContentRests()
    {
        var view = world.Build<ScrollRectEx>(300, 300, 200, 200, view =>
        {
            // The content is five times as high as the view, so there is something to scroll.
            view.Content = world.Add<Image>(0, 0, 200, 1000, view.Transform).UITransform;
            view.VerticalBar = world.Add<ScrollbarEx>(95, 0, 10, 200, view.Transform);
            view.VerticalBar.Add<GraphicRaycastHitbox>();
            view.verticalScrollbarGroup = view.VerticalBar.Add<CanvasGroup>();
        });
        view.autoFadeOutScrollbar = true;
        view.Velocity = new Vector2(0, 300);
        UIWorld.Wait(0.5f);
        Assert.Equal(1, view.verticalScrollbarGroup.Alpha);
        view.StopMovement();
        UIWorld.Wait(0.9f);
        // The bar stays in full sight for 0.9 seconds after the stop, is partly faded at 1.15 and
        // gone at 1.45.
        Assert.Equal(1, view.verticalScrollbarGroup.Alpha);
        UIWorld.Wait(0.25f);
        Assert.InRange(view.verticalScrollbarGroup.Alpha, 0.1f, 0.9f);
        UIWorld.Wait(0.3f);
        Assert.Equal(0, view.verticalScrollbarGroup.Alpha);
        // One turn of the wheel brings the bar back within a single frame, without a fade.
        Input.Scroll(new Vector2(300, 300), new Vector2(0, -1));
        Runtime.Frame();
        Assert.Equal(1, view.verticalScrollbarGroup.Alpha);
        UIWorld.Wait(3);
        Assert.Equal(0, view.verticalScrollbarGroup.Alpha);

        // They also stay in sight while the mouse is on them, pressed or not.
        Input.Move(0, new Vector2(395, 300));
        UIWorld.Wait(3);
        Assert.Equal(1, view.verticalScrollbarGroup.Alpha);
        Input.Press(0, new Vector2(395, 300));
        Runtime.Frame();
        // The pointer leaves the bar at x 395 while it is pressed. The press alone has to hold the
        // bar in sight until the release.
        Input.Move(0, new Vector2(600, 300));
        UIWorld.Wait(3);
        Assert.Equal(1, view.verticalScrollbarGroup.Alpha);
        Input.Release(0, new Vector2(600, 300));
        UIWorld.Wait(3);
        Assert.Equal(0, view.verticalScrollbarGroup.Alpha);
        view.autoFadeOutScrollbar = false;
        // Turning the fading off shows the bar at once; no frame runs in between.
        Assert.Equal(1, view.verticalScrollbarGroup.Alpha);
    }

    [Fact]
    public void ThingsInTheWorldAreHitAboveTheHud()
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        var canvas = new SceneObject("World").Add<Canvas>();
        canvas.Mode = CanvasMode.World;
        canvas.Transform.Position = Vector3.Zero;
        var thing = new SceneObject("Thing") { Layer = 21 };
        thing.Transform.SetParent(canvas.Transform, keepWorld: false);
        thing.Add<BoxCollider>();
        Runtime.Frame();

        // The raycaster sits on the HUD's canvas but finds the collider in the world through the
        // main camera. The hit is sorted one above the given top order, 2004 + 1.
        var raycaster = world.Root.GetInParents<Canvas>().Add<GraphicRaycaster3D>();
        Runtime.Frame();
        GraphicRaycaster3D.inGameTopOrderInLayer = 2004;
        var hits = new System.Collections.Generic.List<PointerHit>();
        raycaster.Raycast(new PointerData(0) { Position = Screen.Size / 2 }, hits);
        Assert.Equal((1, thing, 2005), (hits.Count, hits[0].Object, hits[0].SortingOrder));
        GraphicRaycaster3D.inGameTopOrderInLayer = -1;
        // The list still holds the first hit, so a count of one means that the corner of the
        // screen added nothing.
        raycaster.Raycast(new PointerData(0) { Position = Vector2.Zero }, hits);
        Assert.Single(hits);
    }
}
