/*
 * Small recording components note each event as "name event" in one shared list, and tests compare
 * that list with the exact order expected. Input is queued on the static Input, then Frame clears
 * the list, runs one frame and returns what was noted in it. Box places images that pointers can
 * hit, and each test adds the recorders it needs. Runtime, Input and the list are static, so the
 * constructor clears what earlier tests left.
 */
namespace EngineTests;

/// <summary>Which events a pointer causes, on what, and in which order.</summary>
public sealed class PointerTests : IDisposable
{
    /// <summary>
    /// Static so that recorders, which hold no reference to the test, can write to it. That works
    /// because xUnit does not run the tests of one class in parallel.
    /// </summary>
    private static readonly List<string> calls = [];

    private readonly Canvas canvas;

    public PointerTests()
    {
        Runtime.Reset();
        calls.Clear();
        new SceneObject("events").Add<EventSystem>().Add<InputModule>();
        canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Add<GraphicRaycaster>();
    }

    public void Dispose() => Runtime.Reset();

    private class Recorder : Component
    {
        protected void Note(string call) => calls.Add($"{Name} {call}");
    }

    private sealed class Clickable : Recorder, IPointerDown, IPointerUp, IPointerClick
    {
        public void OnPointerDown(PointerData data) => Note("down");
        public void OnPointerUp(PointerData data) => Note("up");
        public void OnPointerClick(PointerData data) => Note("click");
    }

    private sealed class Draggable : Recorder, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
    {
        public void OnPotentialDrag(PointerData data) => Note("potential");
        public void OnBeginDrag(PointerData data) => Note("begin");
        public void OnDrag(PointerData data) => Note("drag");
        public void OnEndDrag(PointerData data) => Note("end");
    }

    private sealed class Hoverable : Recorder, IPointerEnter, IPointerExit
    {
        public void OnPointerEnter(PointerData data) => Note("enter");
        public void OnPointerExit(PointerData data) => Note("exit");
    }

    private sealed class DropPlace : Recorder, IDrop
    {
        /// <summary>
        /// Relies on the dragged object still being set when the drop is told, so the drop must
        /// come before the drag's data is cleared.
        /// </summary>
        public void OnDrop(PointerData data) => Note("drop of " + data.Dragged!.Name);
    }

    /// <summary>
    /// Places the centre, as the pivot is left alone. Children sit at y = 150 from the parent's
    /// lower left corner, which suits a parent of size 300: one centred at (200, 100) begins at
    /// (50, -50), so a child at x = 150 is centred at (200, 100) too.
    /// </summary>
    private SceneObject Box(string name, float x, Transform? parent = null, float size = 100)
    {
        var image = new SceneObject(name).Add<Image>();
        image.Transform.SetParent(parent ?? canvas.Transform, keepWorld: false);
        (image.UITransform.AnchorMin, image.UITransform.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        image.UITransform.AnchoredPosition = new Vector2(x, parent == null ? 100 : 150);
        image.UITransform.Size = new Vector2(size);
        return image.Owner;
    }

    /// <summary>
    /// Clears first, so the result holds only what this frame caused. Anything noted between frames
    /// is lost.
    /// </summary>
    private static string Frame()
    {
        calls.Clear();
        Runtime.Frame();
        return string.Join(", ", calls);
    }

    [Fact]
    public void ATapWithinOneFrameIsAWholeClick()
    {
        Box("a", 100).Add<Clickable>();
        Input.Press(0, new Vector2(100, 100));
        // Moving 2 between press and release still makes a click. In the second round the release
        // lies outside the box, so it gets its up but no click.
        Input.Release(0, new Vector2(102, 100));
        Assert.Equal("a down, a up, a click", Frame());
        Input.Press(0, new Vector2(100, 100));
        Frame();
        Input.Release(0, new Vector2(500, 100));
        Assert.Equal("a up", Frame());
    }

    [Fact]
    public void ADragTakesThePressFromTheButtonInsideAndEndsAfterTheDrop()
    {
        var list = Box("list", 200, size: 300);
        list.Add<Draggable>();
        Box("button", 150, list.Transform, 20).Add<Clickable>();
        Box("place", 600).Add<DropPlace>();
        var at = new Vector2(200, 100);
        Input.Press(0, at);
        // One press serves two objects: the button takes the down, and the list around it hears
        // that a drag may follow.
        Assert.Equal("button down, list potential", Frame());
        // A move of 5 is too short to begin a drag, one of 11 is enough. Once it begins, the
        // button gets its up without a click, so dragging a list never presses what lies in it.
        Input.Move(0, at + new Vector2(5, 0));
        Assert.Equal("", Frame());
        Input.Move(0, at + new Vector2(11, 0));
        Assert.Equal("list begin, button up, list drag", Frame());
        // The pointer rested, so a held drag without movement tells nothing.
        Assert.Equal("", Frame());
        Input.Move(0, new Vector2(600, 100));
        Input.Release(0, new Vector2(600, 100));
        Assert.Equal("list drag, place drop of list, list end", Frame());
    }

    [Fact]
    public void ADragEndsEvenForWhatWasSwitchedOff()
    {
        var thing = Box("thing", 100);
        thing.Add<Draggable>();
        Input.Press(0, new Vector2(100, 100));
        // 30 is past the threshold, so the drag has begun before the object is switched off. It
        // must still hear the end, or it would stay in its dragged state.
        Input.Move(0, new Vector2(130, 100));
        Frame();
        thing.ActiveSelf = false;
        Input.Release(0, new Vector2(130, 100));
        Assert.Equal("thing end", Frame());
    }

    [Fact]
    public void PointersEnterAndLeaveTheWholeBranch()
    {
        var outer = Box("outer", 200, size: 300);
        outer.Add<Hoverable>();
        Box("inner", 150, outer.Transform, 20).Add<Hoverable>();
        // The inner box covers 190 to 210 and the outer one 50 to 350. Being on a child counts as
        // being on its parent, so the move to 250 leaves only the inner one.
        Input.Move(0, new Vector2(200, 100));
        Assert.Equal("inner enter, outer enter", Frame());
        Input.Move(0, new Vector2(250, 100));
        Assert.Equal("inner exit", Frame());
        Input.Move(0, new Vector2(900, 600));
        Assert.Equal("outer exit", Frame());
    }

    [Fact]
    public void TheMouseShowsWhatItCanPress()
    {
        // The ground lies under everything and takes presses, yet shows an arrow: handling clicks
        // alone does not make the hand appear.
        Box("ground", 400, size: 800).Add<Clickable>();
        Box("button", 100).Add<Button>();
        Box("locked", 250).Add<Button>().Interactable = false;
        Box("slider", 400).Add<Slider>();
        Box("field", 550).Add<InputField>();
        foreach (var (x, cursor) in ((int, MouseCursor)[])[(100, MouseCursor.Hand), (250, MouseCursor.Arrow), (400, MouseCursor.Hand), (550, MouseCursor.Text)])
            Assert.Equal(cursor, At(x));

        // While a slider is dragged, the mouse stays a hand. Dragged from the ground, it is none over a button.
        Input.Press(0, new Vector2(400, 100));
        Assert.Equal(MouseCursor.Hand, At(420));
        Assert.Equal(MouseCursor.Hand, At(700));
        Input.Release(0, new Vector2(700, 100));
        // This press belongs to the ground, so the button at 100 could not be clicked with it; the
        // hand returns only after the release.
        Input.Press(0, new Vector2(700, 100));
        Assert.Equal(MouseCursor.Arrow, At(100));
        Input.Release(0, new Vector2(100, 100));
        Assert.Equal(MouseCursor.Hand, At(100));
        Input.Press(Key.RightMouse);
        Assert.Equal(MouseCursor.Arrow, At(100));

        // The cursor is settled during the frame, so it is read after it.
        static MouseCursor At(float x)
        {
            Input.Move(0, new Vector2(x, 100));
            Runtime.Frame();
            return Window.Cursor;
        }
    }

    [Fact]
    public void SeveralPointersWorkSideBySide()
    {
        Box("a", 100).Add<Clickable>();
        Box("b", 300).Add<Clickable>();
        Input.Press(1, new Vector2(100, 100));
        Input.Press(2, new Vector2(300, 100));
        Assert.Equal("a down, b down", Frame());
        // A cancelled pointer gives its target the up but no click, while the other pointer
        // completes its click in the same frame.
        Input.Cancel(1);
        Input.Release(2, new Vector2(300, 100));
        Assert.Equal("a up, b up, b click", Frame());
    }

    [Fact]
    public void DroppedPointersTellNobody()
    {
        Box("a", 100).Add<Clickable>();
        Input.Press(1, new Vector2(100, 100));
        Frame();
        // The pointer is forgotten here, so the rest of its move and release finds no press to
        // finish. The same id works again from its next press.
        EventSystem.Current!.Module!.Deactivate();
        Input.Move(1, new Vector2(101, 100));
        Input.Release(1, new Vector2(101, 100));
        Assert.Equal("", Frame());
        Input.Press(1, new Vector2(100, 100));
        Input.Release(1, new Vector2(100, 100));
        Assert.Equal("a down, a up, a click", Frame());
    }

    [Fact]
    public void TheTopmostTakesThePointerUnlessAGroupLetsItThrough()
    {
        Box("lower", 100).Add<Clickable>();
        var cover = Box("cover", 100);
        cover.Add<Clickable>();
        var group = cover.Add<CanvasGroup>();
        // Neither a clear colour nor an alpha of 0 lets pointers through; only BlocksRaycasts
        // does.
        cover.Get<Image>()!.Color = Color.Clear;
        group.Alpha = 0;
        Input.Press(0, new Vector2(100, 100));
        Input.Release(0, new Vector2(100, 100));
        Assert.Equal("cover down, cover up, cover click", Frame());
        group.BlocksRaycasts = false;
        // 20 away from the last click, far enough that the guard against double clicks on
        // uncovered things does not swallow this one.
        Input.Press(0, new Vector2(120, 100));
        Input.Release(0, new Vector2(120, 100));
        Assert.Equal("lower down, lower up, lower click", Frame());
    }

    /// <summary>Players who click quickly through what they see aren't slowed down.</summary>
    [Fact]
    public void ADoubleClickDoesNotClickWhatItsFirstClickHasUncovered()
    {
        Box("lower", 100).Add<Clickable>();
        var window = Box("window", 100);
        window.Add<Clickable>();
        // Quick clicks on the same target all count; the guard concerns only a change of target.
        foreach (int _ in (int[])[1, 2]) Assert.Equal("window down, window up, window click", Click(100));
        window.ActiveSelf = false;
        // Only 3 from the last click and on something else, so down and up arrive but no click.
        // The second try is held back as well.
        foreach (int _ in (int[])[1, 2]) Assert.Equal("lower down, lower up", Click(103));
        // 17 away from the last try, this counts as a deliberate click.
        Assert.Equal("lower down, lower up, lower click", Click(120));

        EventSystem.ForgetClick(canvas.Transform); // it has another meaning now
        // The same place and target that just took a click is now held back, as if it had only now
        // been uncovered.
        Assert.Equal("lower down, lower up", Click(120));
        // Half a second of frames ends the wait, and the same click counts again.
        for (int i = 0; i < Runtime.FramesPerSecond / 2; i++) Runtime.Frame();
        Assert.Equal("lower down, lower up, lower click", Click(120));

        static string Click(float x)
        {
            Input.Press(0, new Vector2(x, 100));
            Input.Release(0, new Vector2(x, 100));
            return Frame();
        }
    }

    /// <summary>
    /// Begins by letting hits through, so that the press lands, and throws only once a test sets
    /// Breaks.
    /// </summary>
    private sealed class BrokenFilter : Component, IRaycastFilter
    {
        public bool Breaks;
        public bool IsHit(Vector2 screenPoint, Camera? camera) => Breaks ? throw new InvalidOperationException("on purpose") : true;
    }

    [Fact]
    public void AFilterThatFailsLeavesNothingPressed()
    {
        var box = Box("box", 100);
        box.Add<Clickable>();
        var filter = box.Add<BrokenFilter>();
        Input.Press(0, new Vector2(110, 110));
        Runtime.Frame();
        filter.Breaks = true;
        Input.Release(0, new Vector2(110, 110));
        Runtime.Frame();
        // Runtime.Frame is called directly, so the list spans both frames. The failed hit test
        // costs the click, but the box still gets its up.
        Assert.Equal(["box down", "box up"], calls);
        Assert.All(LoggedErrors.Take(), static error => Assert.Contains("on purpose", error));
    }
}
