/*
 * Checks KeyPress, which lets a key act as a touch on the control it sits on. The constructor
 * resets the engine and then builds the event system and a canvas with a raycaster, which presses
 * need to reach a control; Area places controls there. Touches runs one frame and lists the
 * touches as positions, with "up" for an ended one.
 */
namespace EngineTests;

public sealed class KeyTouchTests : IDisposable
{
    private readonly Canvas canvas;

    public KeyTouchTests()
    {
        Runtime.Reset();
        var system = new SceneObject("events");
        system.Add<EventSystem>();
        system.Add<InputModule>();
        canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Add<GraphicRaycaster>();
    }

    public void Dispose() => Runtime.Reset();

    private T Area<T>(float x, float y, float width, float height) where T : Component, new()
    {
        var area = new SceneObject("area").Add<Image>();
        // Later areas become later siblings and so lie over earlier ones where they overlap; the
        // tests cover a control that way.
        area.Transform.SetParent(canvas.Transform, keepWorld: false);
        // With anchors and pivot at zero, x and y are the lower left corner and SizeDelta is the
        // plain size.
        area.UITransform.AnchorMin = area.UITransform.AnchorMax = Vector2.Zero;
        area.UITransform.Pivot = Vector2.Zero;
        area.UITransform.AnchoredPosition = new Vector2(x, y);
        area.UITransform.SizeDelta = new Vector2(width, height);
        return area.Add<T>();
    }

    private static string Touches()
    {
        Runtime.Frame();
        return string.Join(" ", Input.Touches.Select(t => $"{t.Position.X:0},{t.Position.Y:0}{(t.Ended ? " up" : "")}"));
    }

    [Fact]
    public void AKeyPressesItsControlUnlessSomethingLiesOverIt()
    {
        int clicks = 0;
        var key = Area<KeyPress>(100, 100, 50, 50);
        key.Key = Key.Space;
        key.Add<Button>().Clicked.Add(() => clicks++);
        Input.Press(Key.Space);
        // The touch is at the middle of the control, 100 + 50 / 2, and stays there while the key
        // is held.
        Assert.Equal("125,125", Touches());
        Assert.Equal("125,125", Touches());
        Input.Release(Key.Space);
        Touches();
        Press();
        Assert.Equal(2, clicks);

        // The window takes in (125, 125), so the key's touch is withheld and the count stays 2
        // until the window is inactive.
        var window = Area<Button>(0, 0, 500, 500);
        Press();
        Assert.Equal(2, clicks);
        window.Owner.ActiveSelf = false;
        Press();
        Assert.Equal(3, clicks);

        // Both calls come before the same frame, so even the shortest press has to give a full
        // click.
        static void Press()
        {
            Input.Press(Key.Space);
            Input.Release(Key.Space);
            Touches();
        }
    }

    /// <summary>A window that is just closing must not make a player press twice.</summary>
    [Theory, InlineData(false, ""), InlineData(true, "125,125")]
    public void AKeyThatIsHeldMayPressWhenNothingCoversItsControlAnyMore(bool pressesLate, string touches)
    {
        var key = Area<KeyPress>(100, 100, 50, 50);
        (key.Key, key.PressesLate) = (Key.Space, pressesLate);
        var window = Area<Button>(0, 0, 500, 500);
        Input.Press(Key.Space);
        Assert.Equal("", Touches());
        // Space has been down since the window was there. Only with PressesLate may the held key
        // still begin its touch.
        window.Owner.ActiveSelf = false;
        Assert.Equal(touches, Touches());
    }

    /// <summary>
    /// In a text of several lines Enter writes a line break. A player who is sent back to the field has confirmed nothing.
    /// </summary>
    [Theory]
    [InlineData(LineMode.Single, false, 1), InlineData(LineMode.MultiNewline, false, 0), InlineData(LineMode.Single, true, 0)]
    public void TheEnterThatEndsALinePressesItsControl(LineMode lines, bool isSentBack, int presses)
    {
        int clicks = 0;
        var key = Area<KeyPress>(100, 100, 50, 50);
        key.Key = Key.Enter;
        key.Add<Button>().Clicked.Add(() => clicks++);
        var input = Area<InputField>(0, 0, 50, 50);
        input.LineMode = lines;
        // Activating the field from its own EditEnded gives it the focus back within the same
        // Enter, which must then not press the button.
        if (isSentBack) input.EditEnded.Add(_ => input.Activate());
        input.Activate();
        Input.Type("Robin");
        Input.Press(Key.Enter);
        Input.Release(Key.Enter);
        // Ending the line, pressing and releasing may take more than one frame.
        for (int i = 0; i < 3; i++) Touches();
        // The field keeps the focus exactly in the cases without a click.
        Assert.Equal((presses, presses == 0), (clicks, input.IsFocused));
        // Only the beginning is compared, as Enter adds a line break in the field of several
        // lines.
        Assert.StartsWith("Robin", input.Text);
    }

    [Fact]
    public void SwitchingAControlOffLetsItsKeyGo()
    {
        var key = Area<KeyPress>(100, 100, 50, 50);
        key.Key = Key.Space;
        Input.Press(Key.Space);
        Touches();
        // The key is still down, so the touch must be ended by the control going inactive.
        key.Owner.ActiveSelf = false;
        Assert.Equal("125,125 up", Touches());
    }
}
