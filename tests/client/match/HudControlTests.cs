/*
 * Checks single HUD controls by the events they send, written as one text whose order matters. The
 * hold button tests build a button in a UIWorld and name that world as its receiver, so that
 * world.Told() gives back the sent events. The stamp test needs no screen and uses the Seen class
 * below as its recorder instead. Time passes only in UIWorld.Wait, so a press and a release
 * without a wait between them fall into the same moment.
 */
namespace ClientTests.Match;

/// <summary>Single controls and signs of the HUD, without a match.</summary>
public sealed class HudControlTests : IDisposable
{
    private readonly UIWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(0.2f, false, "StartRecover:7 EndRecover:7")]
    [InlineData(1.5f, false, "StartRecover:7")] // long enough
    [InlineData(0.2f, true, "StartRecover:7 EndRecover:7")] // the fallen player is out of reach
    public void ARescueEndsWhenItIsLetGo(float held, bool vanishes, string told)
    {
        // The hold is complete after one second, the longDownTime. Letting go at 0.2 seconds
        // therefore sends the cancel event as well, while after 1.5 seconds only the start is
        // told.
        var button = world.Build<HoldButton>(600, 300, 100, 100, button =>
        {
            button.TargetGraphic = button.Add<ImageEx>();
            button.clickEventName = "StartRecover";
            button.clickEventID = 7;
            button.cancelEventName = "EndRecover";
            button.cancelEventID = 7;
            (button.longDownTime, button.tweenType) = (1, ButtonEx.TweenType.None);
        });
        button.eventReceiver = world;
        Input.Press(1, new(600, 300));
        UIWorld.Wait(held);
        // The picture fills in step with the hold: 0.2 of 1 second is about 0.2, and the range
        // leaves room for the length of a frame.
        if (held < 1) Assert.InRange(button.Image.FillAmount, 0.1f, 0.3f);
        // Hidden before the release, the button can no longer be hit by the finger, yet it still
        // has to send its cancel event.
        if (vanishes) button.Owner.ActiveSelf = false;
        Input.Release(1, new(600, 300));
        UIWorld.Wait(0.1f);
        Assert.Equal(told, world.Told());
    }

    /// <summary>The second press comes while the button still moves. Otherwise the rescue would go on by itself.</summary>
    [Fact]
    public void ARescueEndsAfterADoublePress()
    {
        var button = world.Build<HoldButton>(600, 300, 100, 100, static button =>
        {
            button.TargetGraphic = button.Add<ImageEx>();
            (button.clickEventName, button.cancelEventName) = ("StartRecover", "EndRecover");
            (button.longDownTime, button.tweenType) = (1, ButtonEx.TweenType.Type1Multi);
        });
        button.eventReceiver = world;
        // Both presses fit into about 0.12 seconds, and each of them must bring its own pair of
        // events.
        for (int i = 0; i < 2; i++)
        {
            Input.Press(1, new(600, 300));
            UIWorld.Wait(0.03f);
            Input.Release(1, new(600, 300));
            UIWorld.Wait(0.03f);
        }
        UIWorld.Wait(0.5f);
        Assert.Equal("StartRecover EndRecover StartRecover EndRecover", world.Told());
    }

    [Fact]
    public void EverybodyHasOneStampAtATime()
    {
        var stamps = new StampScreenManager.StampManager();
        var seen = new Seen();
        stamps.stampEventReceiver = seen;
        IStamp first = new Said(2, 0), second = new Said(2, 9);
        stamps.AddStamp(2, first);
        stamps.AddStamp(2, second);
        // A sender's new stamp first takes away his old one, which is told as "-2" between the two
        // "+2".
        Assert.Equal("+2 -2 +2 ", seen.Told);
        Assert.Equal(second, stamps.GetStamp(2));
        // The question is about the target, and only the second stamp is aimed at 9.
        Assert.True(stamps.IsShowNameStamp(9));
        stamps.RemoveStamp(2);
        stamps.RemoveStamp(2);
        // The second removal found nothing and told nothing.
        Assert.Equal("+2 -2 +2 -2 ", seen.Told);
        Assert.False(stamps.IsShowNameStamp(9));
        Assert.False(stamps.IsShowNameStamp(0));
    }

    /// <summary>
    /// A line holds four characters, so "Bruna" breaks after "Brun", and a name that has a break
    /// already stays as it is. The crab takes two chars in UTF-16: a cut after four would split it,
    /// so the break goes before it.
    /// </summary>
    [Theory]
    [InlineData("Wren", "Wren")]
    [InlineData("Bruna", "Brun\na")]
    [InlineData("Bru\nna", "Bru\nna")]
    [InlineData("Ana🦀x", "Ana\n🦀x")]
    public void LongNamesAreFoldedBetweenSigns(string name, string folded) => Assert.Equal(folded, StampObject.CheckHalfFold(name));

    private sealed record Said(int senderId, int targetId) : IStamp
    {
        public int stampId => 0;
        public int iconId => 0;
        public IStampObject stampObject { get; set; }
        public float displayTime => 1;
        public string displayText => "";
    }

    private sealed class Seen : IStampEventReceiver
    {
        public string Told = "";

        public void OnAddStamp(int senderId, IStamp stamp) => Told += $"+{senderId} ";
        public void OnRemoveStamp(int senderId, IStamp stamp) => Told += $"-{senderId} ";
    }
}
