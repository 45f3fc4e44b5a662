/*
 * Checks when a TimeEventProcessor fires the events of its timelines. The constructor hands it
 * three timelines and this class as the receiver, which notes the name of each event; the end
 * callback notes "ended" in the same list. Play moves the clock and the timeline together, and
 * Heard returns what was noted since it was last called. Each test compares these lists, so the
 * order of events counts as well as their number.
 */
using Info = Quoll.ProceduralEventData.EventInfo;

namespace FrameworkTests;

/// <summary>Timelines of events on a clock of their own. A frame lasts a tenth of a second.</summary>
public sealed class TimeEventTests : TestWorld, IProceduralEventProcessor
{
    private const float Start = ProceduralEventData.firstFrameTime, End = ProceduralEventData.lastFrameTime;

    private readonly TimeEventProcessor timeline = new();
    private readonly System.Collections.Generic.List<string> heard = [];
    /// <summary>
    /// Lets a test act from inside an event, after the name has been noted. Null does nothing.
    /// </summary>
    private Action<string> onEvent;

    public TimeEventTests()
    {
        Runtime.Frame(0.1);
        // In "wave", "second" is bound to pass 1, counted from 0, so it sounds only when the
        // timeline loops. "instant" sets no timeLength, which leaves it at 0.
        timeline.Initialize(this, new TimeEventData
        {
            timelineInfos =
            [
                new() { name = "wave", timeLength = 2, eventInfos = [At("begin", Start), At("up", 0), At("second", 1, 1), At("down", 1.5f), At("over", End)] },
                new() { name = "short", timeLength = 0.3f, eventInfos = [At("blink", 0.1f)] },
                new() { name = "instant", eventInfos = [At("flash", 0), At("gone", End)] },
            ],
        });
        timeline.onEndTimelineCallback = _ => heard.Add("ended");
    }

    [Fact]
    public void ATimelinePlaysOnceAndCanPause()
    {
        timeline.StartTimeline("wave", isLoop: false, isExecuteEndEvent: false);
        // The start itself fires the events at Start and at 0, before the first update.
        Assert.Equal(["begin", "up"], Heard());
        Play(10);
        timeline.SetPause(true);
        Play(30);
        timeline.SetPause(false);
        Assert.Equal(1, timeline.progressTime, 3);
        // This brings the time to 1.4 s, just short of "down" at 1.5. The 30 paused frames did not
        // count.
        Play(4);
        Assert.Equal([], Heard());
        Play(7);
        Assert.Equal(["down", "over", "ended"], Heard());
        Assert.False(timeline.isPlay);

        timeline.speed = 0.5f;
        timeline.StartTimeline("wave", false, false);
        Heard();
        // At half speed 38 frames make 1.9 s of the timeline, and the next 3 take it to 2.05, past
        // its length of 2.
        Play(38);
        Assert.Equal(["down"], Heard());
        Play(3);
        Assert.Equal(["over", "ended"], Heard());
    }

    [Fact]
    public void ALoopCatchesUpWithAllPassesUntilItIsEnded()
    {
        timeline.StartTimeline("wave", isLoop: true, isExecuteEndEvent: false);
        Play(10);
        Heard();
        Runtime.Frame(3.6);
        timeline.OnUpdate(); // 4.6 s
        // The long frame goes from 1.0 to 4.6 s: "down" at 1.5, then in pass 1 "up" at 2, "second"
        // at 3 and "down" at 3.5, then "up" of pass 2 at 4. Events at Start and End stay out of
        // the turn from one pass to the next.
        Assert.Equal(["down", "up", "second", "down", "up"], Heard());
        Assert.True(timeline.EndTimeline(isExecuteEndEvent: true));
        Assert.Equal(["over", "ended"], Heard());
    }

    [Fact]
    public void AnEndMayStartWhatComesNext()
    {
        timeline.onEndTimelineCallback = ended =>
        {
            heard.Add("ended");
            // The count puts a limit on restarts, should each end lead to another start and so to
            // another end.
            if (heard.Count < 8) ended.StartTimeline("short", false, true);
        };
        onEvent = name =>
        {
            if (name == "over") timeline.StartTimeline("short", false, true);
        };
        timeline.StartTimeline("wave", false, false);
        Heard();
        // False tells that another timeline was started while this one ended; with nothing new
        // started, EndTimeline returns true.
        Assert.False(timeline.EndTimeline(isExecuteEndEvent: true));
        Assert.Equal(["over", "ended"], Heard());
        Play(2);
        Assert.Equal(["blink"], Heard());
        Assert.Equal("short", timeline.timelineInfo.name);
    }

    [Fact]
    public void ALoopWithoutLengthAndAnUnknownNameDoNoHarm()
    {
        timeline.StartTimeline("instant", isLoop: true, isExecuteEndEvent: false);
        Play(3);
        Assert.Equal(["flash"], Heard());
        timeline.StartTimeline("nothing", false, isExecuteEndEvent: true);
        // Here isExecuteEndEvent concerns the timeline that is being replaced: "instant" gets its
        // end event although the new name is not found, and nothing plays afterwards.
        Assert.Equal(["gone", "ended"], Heard());
        Assert.False(timeline.isPlay);
    }

    void IProceduralEventProcessor.OnProceduralEvent(ProceduralEventProcessor processor, Info info)
    {
        heard.Add(info.name);
        onEvent?.Invoke(info.name);
    }

    private static Info At(string name, float time, int loop = -1) => new() { name = name, time = time, loop = loop };

    private void Play(int frames)
    {
        for (; frames > 0; frames--)
        {
            Runtime.Frame(0.1);
            timeline.OnUpdate();
        }
    }

    private string[] Heard()
    {
        string[] all = [.. heard];
        heard.Clear();
        return all;
    }
}
