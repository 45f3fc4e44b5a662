/*
 * Plays presses, moves and releases of numbered pointers into an InputArea and checks which
 * gestures it makes of them. Each event appends its name and pointer id to one string, so a test
 * compares kinds and order at once. Frame empties that string, runs frames and returns what they
 * told; input given between two calls shows up in the next one. The conditions of the fingers that
 * are down are looked up with Find or in eventDataList, whose entries go away after the end event.
 */
using Conditions = Quoll.InputArea.Conditions;

namespace FrameworkTests.UI;

/// <summary>Gestures, told in the order of the area's events.</summary>
public sealed class InputAreaTests : IDisposable
{
    private static readonly Vector2 a = new(300, 300), b = new(500, 300);

    private readonly UIWorld world = new();
    private readonly InputArea area;
    private readonly EventReceiver<InputArea.EventData>[] receivers; // held here, because senders hold them weakly
    private string told = "";

    public InputAreaTests()
    {
        area = world.Add<InputArea>(600, 375, 1200, 700);
        area.SetMain();
        receivers =
        [
            Listen(area.onInputFlick, "flick"), Listen(area.onInputUp, "up"), Listen(area.onInputEnd, "end"), Listen(area.onInputDown, "down"),
            Listen(area.onInputDragMove, "drag"), Listen(area.onInputLong, "long"), Listen(area.onInputPinchUpdate, "pinch"),
        ];
        Runtime.Frame();
    }

    public void Dispose()
    {
        world.Dispose();
        // Keeps the receivers reachable up to this point, so that the garbage collector cannot
        // take them in the middle of a test.
        GC.KeepAlive(receivers);
    }

    private EventReceiver<InputArea.EventData> Listen(EventSender<InputArea.EventData> sender, string name)
    {
        var receiver = new EventReceiver<InputArea.EventData> { action = data => told += $"{name}{data.pointerEventData.Id} " };
        sender.Attach(receiver);
        return receiver;
    }

    /// <summary>
    /// Drops what was told before the call. Events that come outside of a frame must therefore be
    /// read from the field itself.
    /// </summary>
    private string Frame(int count = 1)
    {
        told = "";
        for (int i = 0; i < count; i++) Runtime.Frame();
        return told.Trim();
    }

    private InputArea.EventData Find(Conditions conditions) => area.GetEventDataByConditions(conditions, false, false);

    [Fact]
    public void ATapGoesDownAndUp()
    {
        Input.Press(1, a);
        Assert.Equal("down1", Frame());
        Assert.Equal(Conditions.Down | Conditions.MainTouch, area.eventDataList.datas[0].conditions);
        Input.Release(1, a);
        Assert.Equal("up1 end1", Frame());
        Assert.Equal(0, area.eventDataList.count);
    }

    [Fact]
    public void AClickWithinOneFrameLeavesNothingBehind()
    {
        Input.Press(0, a);
        Input.Release(0, a);
        // Press and release are spread over two frames, so that listeners see the finger down for
        // at least one frame.
        Assert.Equal("down0", Frame());
        Assert.Equal("up0 end0", Frame());
        Assert.Equal(0, area.eventDataList.count);
        // The first of two such clicks is swallowed; the second one counts.
        for (int i = 0; i < 2; i++)
        {
            Input.Press(2, a);
            Input.Release(2, a);
        }
        Assert.Equal("down2 up2 end2", Frame(3));
    }

    [Fact]
    public void HoldingStillIsALongPressUntilItMoves()
    {
        Input.Press(1, a);
        // Too short for a long press by a few frames. After that the event is repeated in each
        // frame while the finger stays.
        Assert.Equal("down1", Frame(24));
        Assert.StartsWith("long1 long1", Frame(3));
        Assert.Same(area.eventDataList.datas[0], Find(Conditions.MainLong));
        Input.Move(1, a + new Vector2(20, 0));
        // One event for two frames: a drag is told only when the finger has moved.
        Assert.Equal("drag1", Frame(2));
        Assert.Null(Find(Conditions.Long));
        // The condition has ended with the movement, but the record still knows that there was a
        // long press.
        Assert.NotNull(area.GetEventDataByConditions(Conditions.Long, false, is_record: true));
    }

    [Fact]
    public void TheMainDragBelongsToTheFirstFinger()
    {
        Input.Press(1, a);
        Input.Press(2, b);
        Frame();
        Input.Move(1, a + new Vector2(0, 9));
        Frame();
        // 9 units are still within what counts as holding still; 30 are a drag.
        Assert.Null(Find(Conditions.MainDrag));
        Input.Move(1, a + new Vector2(0, 30));
        Frame();
        Assert.Equal(a + new Vector2(0, 30), Find(Conditions.MainDrag).position);
        Input.Move(2, b + new Vector2(0, 30));
        Frame();
        Input.Release(1, a);
        Frame();
        // The second finger goes on dragging but does not move up to the main one.
        Assert.Null(Find(Conditions.MainDrag));
        Assert.NotNull(Find(Conditions.Drag));
    }

    [Theory]
    [InlineData(30, "flick1 up1 end1")]
    [InlineData(5, "up1 end1")]
    public void AQuickReleaseIsAFlick(float step, string expected)
    {
        Input.Press(1, a);
        Frame();
        for (int i = 1; i < 6; i++)
        {
            Input.Move(1, a + new Vector2(step * i, 0));
            Frame();
        }
        var data = area.eventDataList.datas[0];
        // The data is read after its end event, so a reference is held to keep it from being given
        // back with the release.
        data.IncRefCount();
        Input.Release(1, a + new Vector2(step * 5, 0));
        // The flick comes before the up event. At 5 units per frame the finger is too slow, and
        // only the release is told.
        Assert.Equal(expected, Frame());
        if (step > 10) Assert.Equal((Vector2.UnitX, 900f), (data.flickVector, MathF.Round(data.flickSpeed)));
    }

    [Fact]
    public void TwoFingersPinch()
    {
        Input.Press(1, a);
        Input.Press(2, b);
        Input.Press(3, b + new Vector2(0, 200));
        Frame();
        // The fingers are 200 apart at first and 300 after this move, hence the scale of 1.5. The
        // third finger takes no part.
        Input.Move(1, a - new Vector2(100, 0));
        Assert.Equal("drag1 pinch1", Frame());
        var owner = Find(Conditions.GroupOwner);
        Assert.Equal((200f, new Vector2(-100, 0), 1.5f), (owner.pinchStartWidth, owner.pinchStartCenter, owner.pinchWidthScale));
        Assert.Equal(Conditions.MainPinch, Find(Conditions.GroupSub).conditions & Conditions.MainPinch);
        Input.Release(2, b);
        Frame();
        // The pinch ends with one of its two fingers. The first and the third are still down, but
        // do not form a new one.
        Assert.Null(Find(Conditions.Pinch));
        Assert.Equal(2, area.eventDataList.count);
    }

    [Fact]
    public void ClearingEndsAllAndIgnoresTheNextFrame()
    {
        Input.Press(1, a);
        Frame();
        told = "";
        area.Clear();
        // Clear sends the end at once, without a frame and without an up event.
        Assert.Equal("end1 ", told);
        Input.Press(2, a);
        // The press falls into the frame that is skipped after Clear and is lost, also for later
        // frames.
        Assert.Equal("", Frame());
        Input.Press(3, a);
        Assert.Equal("down3", Frame());

        // Nobody tells of a release when the event system drops its pointers.
        UISystemManager.ClearInputDatas();
        // The area has to notice by itself that the pointer is gone. It ends the gesture, but
        // tells no up event.
        Assert.Equal("end3", Frame());
        EngineObject.DestroyNow(area.Owner);
        Assert.Null(InputArea.main);
    }

    [Fact]
    public void OnlySoManyFingersCount()
    {
        for (int i = 1; i <= 3; i++) Input.Press(i, a + new Vector2(i * 20, 0));
        Frame();
        for (int i = 4; i <= 5; i++) Input.Press(i, a + new Vector2(i * 20, 0));
        Frame();
        Assert.Equal(5, area.eventDataList.count);
        Input.Press(6, a);
        Frame();
        // Five is the limit; a sixth finger is left out and does not push out another.
        Assert.Equal(5, area.eventDataList.count);
    }
}
