/*
 * Moves a scroll view by drag, wheel, scrollbar and code, then checks the content's place, its
 * velocity and what ValueChanged tells. The constructor builds a view that scrolls only vertically
 * and empties the told list, so tests see only their own changes. Y is measured from the top: 0
 * shows the start of the content, and 1000 - 300 = 700 its end. Drag leaves the pointer down, so a
 * test that wants the glide or the return must release or drop it.
 */
namespace EngineTests;

public sealed class ScrollTests : IDisposable
{
    private readonly Canvas canvas;
    private readonly ScrollView view;
    private readonly List<Vector2> told = [];

    /// <summary>A list 200 wide and 300 high with its lower left corner at (100, 100); the content is 1000 high.</summary>
    public ScrollTests()
    {
        Runtime.Reset();
        new SceneObject("events").Add<EventSystem>().Add<InputModule>();
        canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Add<GraphicRaycaster>();
        view = Make<Image>(canvas.Transform, Vector2.Zero, new Vector2(100, 100), new Vector2(200, 300)).Add<ScrollView>();
        // Hung by its top left corner, so a growing Y moves the content up and a new height
        // changes only its lower end.
        view.Content = Make<LayoutElement>(view.Transform, new Vector2(0, 1), Vector2.Zero, new Vector2(200, 1000)).UITransform;
        view.Horizontal = false;
        view.ValueChanged.Add(told.Add);
        // The first frame may tell the starting position; that is cleared here.
        Runtime.Frame();
        told.Clear();
    }

    public void Dispose() => Runtime.Reset();

    /// <summary>
    /// The corner serves as both anchors and as pivot, so place is the distance between that corner
    /// of the parent and the same corner of the new rectangle.
    /// </summary>
    private static T Make<T>(Transform parent, Vector2 corner, Vector2 place, Vector2 size) where T : Component, new()
    {
        var made = (UITransform)new SceneObject(typeof(T).Name, new UITransform()).Transform;
        made.SetParent(parent, keepWorld: false);
        made.AnchorMin = made.AnchorMax = made.Pivot = corner;
        (made.AnchoredPosition, made.Size) = (place, size);
        return made.Add<T>();
    }

    private float Y => view.Content!.AnchoredPosition.Y;

    /// <summary>
    /// Starts at y = 250 and ends at 250 + 12 + by, with the sign of 12 following by. Tests release
    /// there to add no movement: 362 for 100, 118 for -120, 342 for 80.
    /// </summary>
    private void Drag(float by, int frames = 5)
    {
        var at = new Vector2(200, 250);
        Input.Press(0, at);
        // The way to the threshold moves nothing.
        at.Y += MathF.CopySign(12, by);
        Input.Move(0, at);
        Runtime.Frame();
        for (int i = 1; i <= frames; i++)
        {
            Input.Move(0, at + new Vector2(0, by * i / frames));
            Runtime.Frame();
        }
    }

    [Fact]
    public void TheContentFollowsThePointerAndGlidesOn()
    {
        Drag(100);
        Assert.Equal(100, Y, 0.01f);
        Assert.Equal(0, view.Content!.AnchoredPosition.X);
        Input.Release(0, new Vector2(200, 362));
        Runtime.Frame();
        float speed = view.Velocity.Y;
        Assert.True(speed > 100);
        Assert.True(Y > 100);
        for (int i = 0; i < 30; i++) Runtime.Frame();
        // After 30 frames the velocity is down to the share given by DecelerationRate, within 2
        // percent.
        Assert.Equal(speed * view.DecelerationRate, view.Velocity.Y, speed * 0.02f);
        for (int i = 0; i < 150; i++) Runtime.Frame();
        // It must reach exactly zero and not just creep towards it, or the view would go on
        // telling changes.
        Assert.Equal(Vector2.Zero, view.Velocity);
        told.Clear();
        Runtime.Frame();
        Assert.Empty(told);
    }

    /// <summary>
    /// Each drag pulls the top of the content 120 down into the view, where there is nothing more
    /// to show.
    /// </summary>
    [Theory]
    [InlineData(MovementType.Unrestricted, -120)]
    [InlineData(MovementType.Clamped, 0)]
    // (1 - 1 / (0.55 * 120 / 300 + 1)) * 300
    [InlineData(MovementType.Elastic, -54.1f)]
    public void BeyondTheEndEachMovementTypeActsInItsWay(MovementType type, float place)
    {
        view.MovementType = type;
        Drag(-120);
        Assert.Equal(place, Y, 0.1f);
        // Velocity and inertia are taken away so that only the pull back to the edge can move the
        // content after the release.
        view.Velocity = Vector2.Zero;
        view.Inertia = false;
        Input.Release(0, new Vector2(200, 118));
        for (int i = 0; i < 60; i++) Runtime.Frame();
        Assert.Equal(type == MovementType.Unrestricted ? -120 : 0, Y, 0.1f);
    }

    [Fact]
    public void CodeThatMovesTheContentIsNoticedInTheSameFrame()
    {
        view.MovementType = MovementType.Unrestricted;
        // Half of the 700 that can be scrolled. The vertical position counts from the bottom, so 1
        // - 350 / 700 = 0.5.
        view.Content!.LocalPosition += new Vector3(0, 350, 0);
        Runtime.Frame();
        Assert.Equal([new Vector2(0, 0.5f)], told);
        Assert.Equal(350, Y);
        // The content stays at 350 but can now scroll 1000, so its normalized position changes and
        // is told a second time.
        view.Content.Height = 1300;
        Runtime.Frame();
        Assert.Equal(2, told.Count);
        view.NormalizedPosition = Vector2.Zero;
        Assert.Equal(1000, Y, 0.01f);
    }

    [Fact]
    public void TheWheelTurnsTheWayThatTheViewCanGo()
    {
        // Turning the wheel down moves the content up, by ScrollSensitivity for each step.
        Input.Scroll(new Vector2(200, 250), new Vector2(0, -2));
        Runtime.Frame();
        Assert.Equal(2 * view.ScrollSensitivity, Y);
        view.Horizontal = true;
        view.Vertical = false;
        // Wider than the view, so there is room to move sideways; the vertical wheel then drives
        // the horizontal axis.
        view.Content!.Width = 1000;
        Input.Scroll(new Vector2(200, 250), new Vector2(0, -1));
        Runtime.Frame();
        Assert.Equal(-view.ScrollSensitivity, view.Content.AnchoredPosition.X);
    }

    [Fact]
    public void ASmallContentRestsAtTheEdgeOfItsPivot()
    {
        // Shorter than the view's 300, so there is nothing to scroll and the drag must be undone
        // towards the top, where the pivot is.
        view.Content!.Height = 100;
        Drag(80);
        Input.Release(0, new Vector2(200, 342));
        for (int i = 0; i < 60; i++) Runtime.Frame();
        Assert.Equal(0, Y, 0.1f);
    }

    [Fact]
    public void ADragThatWasDroppedSetsTheContentFree()
    {
        Drag(-100);
        // No release ever comes. The view must still notice that its drag is over, or the content
        // would stay held out of place.
        EventSystem.Current!.Module!.Deactivate();
        for (int i = 0; i < 60; i++) Runtime.Frame();
        Assert.Equal(0, Y, 0.1f);
    }

    [Fact]
    public void ScrollbarsShowAndMoveTheView()
    {
        var bar = Make<Image>(view.Transform, Vector2.Zero, new Vector2(180, 0), new Vector2(20, 300)).Add<Scrollbar>();
        bar.Direction = Direction.BottomToTop;
        // Made without a size, because the bar gives the handle its extent.
        bar.Handle = Make<Image>(bar.Transform, Vector2.Zero, Vector2.Zero, Vector2.Zero).UITransform;
        view.VerticalBar = bar;
        view.VerticalBarVisibility = ScrollbarVisibility.AutoHide;
        view.Content!.AnchoredPosition = new Vector2(0, 70);
        Runtime.Frame();
        // The bar shows 300 of 1000, so 0.3, and stands at 1 - 70 / 700 = 0.9. The handle takes
        // 0.3 of the bar's 300, so 90.
        Assert.Equal((0.3f, 0.9f), (bar.Size, MathF.Round(bar.Value, 3)));
        Assert.Equal(90, bar.Handle.Rect.Height, 0.01f);
        // The other direction works at once, without a frame: the bottom of the bar is the end of
        // the content, 700.
        bar.Value = 0;
        Assert.Equal(700, Y, 0.01f);

        // All 200 fit into the view, so the bar is switched off.
        view.Content.Height = 200;
        Runtime.Frame();
        Assert.False(bar.Owner.ActiveSelf);
    }

    [Fact]
    public void WhatIsNoNumberMovesNothing()
    {
        float place = Y;
        view.NormalizedPosition = new Vector2(float.NaN);
        view.Velocity = new Vector2(0, float.NaN);
        Runtime.Frame();
        Assert.Equal(place, Y);
        // A valid position afterwards shows that no NaN was kept inside the view.
        view.NormalizedPosition = Vector2.Zero;
        Runtime.Frame();
        Assert.Equal(0, view.NormalizedPosition.Y, 0.01f);
    }
}
