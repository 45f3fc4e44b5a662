/*
 * Checks how raw presses, moves, releases and typing become the events, touches and key states of
 * a frame. Calls on Input are only collected; Runtime.Frame hands them out, and the next frame
 * drops what lasted one frame. Seen runs such a frame and writes the result as events, a bar, then
 * touches, with b for began and e for ended.
 */
namespace EngineTests;

public sealed class InputTests : IDisposable
{
    public InputTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    private static string Seen()
    {
        Runtime.Frame();
        return string.Join(" ", Input.Events.Select(e => $"{e.Kind}{e.Pointer}"))
            + "|" + string.Join(" ", Input.Touches.Select(t => $"{t.Id}{(t.Began ? "b" : "")}{(t.Ended ? "e" : "")}"));
    }

    [Fact]
    public void SeveralPointersAndTapsWithinAFrame()
    {
        Input.Press(0, new(10, 10));
        Input.Release(0, new(11, 10));
        Input.Press(0, new(12, 10));
        Input.Press(1, new(500, 10));
        // A tap within one frame gives a touch that both began and ended, and the same pointer's
        // next press is a touch of its own.
        Assert.Equal("PointerDown0 PointerUp0 PointerDown0 PointerDown1|0be 0b 1b", Seen());
        Assert.Equal("|0 1", Seen());
        Input.Move(1, new(600, 10));
        // Pointer 2 isn't pressed, so its move makes neither event nor touch.
        Input.Move(2, new(1, 1));
        Assert.Equal("PointerMove1|0 1", Seen());
        Assert.Equal(new Vector2(600, 10), Input.Touches[1].Position);
        Input.Release(1, new(600, 20));
        // The second release finds no press to end and is ignored.
        Input.Release(1, new(600, 20));
        Assert.Equal("PointerUp1|0 1e", Seen());
        Assert.Equal("|0", Seen());
        // The release was lost: a new press cuts the old one off.
        Input.Press(0, new(1, 1));
        Assert.Equal("PointerCancel0 PointerDown0|0e 0b", Seen());
    }

    /// <summary>Where drawing is slow, several frames pass before each picture.</summary>
    [Fact]
    public void AShortPressLastsAFrameWhenThereAreSomeBeforeThePicture()
    {
        Input.Press(Key.W);
        Input.Release(Key.W);
        Input.Press(0, new(10, 10));
        Input.Move(0, new(90, 10));
        var seen = new List<(bool, float)>();
        for (int left = 2; left >= 0; left--)
        {
            // Only the last of the three frames is drawn. The first has the key down, the second
            // its release and the press at 10, the third the move to 90. What follows a delayed
            // step waits too, so the pointer is still at 0 in the first.
            Runtime.Frame(isDrawn: left == 0);
            seen.Add((Input.KeyHeld(Key.W), Input.MousePosition.X));
        }
        Assert.Equal([(true, 0), (false, 10), (false, 90)], seen);
    }

    [Fact]
    public void LosingFocusEndsTouchesAndKeys()
    {
        Input.Press(0, new(10, 20));
        Input.Press(Key.W);
        // The presses must have arrived before focus is lost, or there would be nothing to cancel.
        Runtime.Frame();
        Window.Events.Add(new(WindowEventKind.Focus));
        Assert.Equal("PointerCancel0 Focus0|0e", Seen());
        // The cancel carries the pointer's last position.
        Assert.Equal(new Vector2(10, 20), Input.Events[0].Position);
        Assert.True(Input.KeyUp(Key.W));
        Assert.False(Input.KeyHeld(Key.W));
    }

    [Fact]
    public void KeysAndText()
    {
        Input.Press(Key.LeftControl);
        Input.Press(Key.V);
        Input.Release(Key.V);
        Input.Release(Key.LeftControl);
        Input.Type("ä");
        Input.Type("b");
        Runtime.Frame();
        Assert.True(Input.KeyDown(Key.V));
        Assert.True(Input.KeyUp(Key.V));
        Assert.False(Input.KeyHeld(Key.V));
        // Control is noted as it was at the moment of the event: held for V, already released for
        // the text at index 4.
        Assert.True(Input.Events[1].Control);
        Assert.False(Input.Events[4].Control);
        Assert.Equal("äb", Input.TypedText);
        Runtime.Frame();
        Assert.False(Input.KeyDown(Key.V));
        Assert.False(Input.KeyUp(Key.V));
        Assert.Equal("", Input.TypedText);
    }
}
