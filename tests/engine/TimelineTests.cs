/*
 * Drives a Director through play, pause, stop, wrapping, signals, activation and animation, and
 * compares what it reports with exact lists. The constructor makes one director whose Played and
 * Stopped events write to the shared list, and Spy tracks add their mixer's calls to the same
 * list, so the order between the two can be checked. Show gives the director its tracks and Frames
 * moves time in fixed steps. A test that leaves time to Evaluate sets it by hand instead.
 */
namespace EngineTests;

public sealed class TimelineTests : IDisposable
{
    private readonly Director director;
    private readonly List<string> heard = [];

    public TimelineTests()
    {
        Runtime.Reset();
        director = new SceneObject("director").Add<Director>();
        director.Wrap = DirectorWrap.None;
        director.Played += _ => heard.Add("played");
        director.Stopped += _ => heard.Add("stopped");
    }

    public void Dispose() => Runtime.Reset();

    /// <summary>
    /// Steps of 0.1 s against the 1 s timeline of Show: ten steps cross it, but the first frame
    /// after Play doesn't advance, so reaching the end takes eleven frames.
    /// </summary>
    private static void Frames(int count)
    {
        for (int i = 0; i < count; i++) Runtime.Frame(0.1);
    }

    /// <summary>
    /// The duration is set here and doesn't come from the clips, so a track without clips still
    /// lasts 1 s.
    /// </summary>
    private void Show(params TimelineTrack[] tracks) => director.Asset = new TimelineAsset { Tracks = tracks, Duration = 1 };

    private static TimelineClip Clip(float start, float duration) => new() { Start = start, Duration = duration, Asset = new PlainClip() };

    /// <summary>
    /// Ignores the director and the clip count it is given; its mixer only writes down the calls it
    /// gets, in the order they come.
    /// </summary>
    private sealed class Spy(List<string> heard) : TimelineTrack
    {
        public override TimelineBehaviour MakeTrackMixer(Director director, int clipCount) => new TrackMixer(heard);

        private sealed class TrackMixer(List<string> heard) : TimelineBehaviour
        {
            public override void OnClipPlay() => heard.Add("begin");
            public override void OnMixerRemove() => heard.Add("remove");

            public override void OnMixFrame(in MixFrame frame)
            {
                string weights = "";
                foreach (var input in frame.Inputs) weights += $" {input.Weight:0.0}@{input.Time:0.0}";
                heard.Add(weights.Trim());
            }
        }
    }

    [Fact]
    public void OverlappingClipsAreFadedAndTheLastOneShowsAtTheEnd()
    {
        // The clips run from 0 to 0.6 and from 0.4 to 1, so they share 0.4 to 0.6. At 0.5 both
        // weigh a half, with own times 0.5 and 0.5 - 0.4 = 0.1. Outside its range a clip's time is
        // held at its nearer end, 0 or 0.6. At 1 the last clip is over, yet it keeps its full
        // weight.
        Show(new Spy(heard) { Clips = [Clip(0, 0.6f), Clip(0.4f, 0.6f)] });
        director.Evaluate();
        director.Time = 0.5;
        director.Evaluate();
        director.Time = 1;
        director.Evaluate();
        Assert.Equal(["1.0@0.0 0.0@0.0", "0.5@0.5 0.5@0.1", "0.0@0.6 1.0@0.6"], heard);
    }

    [Fact]
    public void PlaysOnceAndStops()
    {
        Show(new Spy(heard));
        director.Play();
        // The first frame shows the first picture.
        Frames(1);
        Assert.Equal(0, director.Time);
        director.Pause();
        Frames(3);
        Assert.Equal(0, director.Time);
        director.Play();
        // Twelve frames are more than the eleven needed, so the director has ended by itself.
        Frames(12);
        Assert.False(director.IsPlaying);
        heard.RemoveAll(static text => text == "");
        // Resuming after a pause counts as a new begin, while the pause itself is not reported.
        // The mixer hears of the start and the end before the director's own listeners do.
        Assert.Equal(["begin", "played", "begin", "played", "remove", "stopped"], heard);

        heard.Clear();
        director.Play();
        director.Pause();
        // Only the first Stop is reported. Neither the second nor the destruction of a stopped
        // director adds anything.
        director.Stop();
        director.Stop();
        EngineObject.Destroy(director.Owner);
        Frames(1);
        Assert.Equal(["begin", "played", "remove", "stopped"], heard);
    }

    [Fact]
    public void HoldNeverStopsAndLoopBeginsAgain()
    {
        Show(new Spy(heard));
        director.Wrap = DirectorWrap.Hold;
        director.Play();
        Frames(20);
        // After 2 s of frames the time rests at the duration of 1 and the director still counts as
        // playing.
        Assert.Equal((1, true), (director.Time, director.IsPlaying));
        director.Stop();
        director.Wrap = DirectorWrap.Loop;
        director.Play();
        // The first frame shows 0 and the other thirteen add 1.3 s, which wraps round to 0.3.
        Frames(14);
        Assert.Equal(0.3, director.Time, 3);
    }

    [Fact]
    public void DestroyingItWhilePlayingStopsItOnce()
    {
        Show();
        // The handler asks for the destruction of an object already being destroyed, which must
        // not raise Stopped a second time.
        director.Stopped += d => EngineObject.Destroy(d.Owner);
        director.Play();
        EngineObject.Destroy(director.Owner);
        Frames(2);
        Assert.Equal(["played", "stopped"], heard);
    }

    /// <summary>
    /// Keeps the names in a list that the test also writes "stopped" to, so signals and the stop
    /// can be put in one order.
    /// </summary>
    private sealed class Receiver : Component, INotificationReceiver
    {
        public readonly List<string> Names = [];
        public void OnNotify(Director origin, Marker notification, object? context) => Names.Add(notification.Name);
    }

    private static SignalEmitter Signal(string name, float time) => new() { Name = name, Time = time };

    [Fact]
    public void SignalsPassedOverAreToldInOrderBeforeTheEnd()
    {
        // The markers are listed out of order, so the expected result holds only if they are told
        // by time and not by place in the list.
        var track = new SignalTrack { Markers = [Signal("late", 1), Signal("start", 0), Signal("Open", 0.5f)] };
        var receiver = new SceneObject("page").Add<Receiver>();
        Show(track);
        director.SetBinding(track, receiver);
        director.Stopped += _ => receiver.Names.Add("stopped");
        director.Evaluate();
        Assert.Equal(["start"], receiver.Names);
        // Playing on from 0 must not tell "start" again, since Evaluate has already told it there.
        director.Play();
        Frames(2);
        // The jump from 0.1 to 1 passes "Open" at 0.5 and lands on "late", which lies exactly on
        // the end. Both are told at once, but the stop waits for the next frame.
        director.Time = director.Duration;
        director.Evaluate();
        Assert.Equal(["start", "Open", "late"], receiver.Names);
        Frames(1);
        Assert.Equal(["start", "Open", "late", "stopped"], receiver.Names);
    }

    [Fact]
    public void ActivationFollowsTheClips()
    {
        var box = new SceneObject("box");
        var track = new ActivationTrack { Clips = [Clip(0.2f, 0.3f)] };
        Show(track);
        director.SetBinding(track, box);
        var seen = new List<bool>();
        // Samples 0, 0.25 and 0.5 against a clip from 0.2 to 0.5. The last sample falls on the
        // clip's end, where the box is already off again.
        for (director.Time = 0; director.Time < 0.75; director.Time += 0.25)
        {
            director.Evaluate();
            seen.Add(box.ActiveSelf);
        }
        Assert.Equal([false, true, false], seen);
    }

    [Fact]
    public void AnimationTakesOverAndHandsBack()
    {
        // X names the clip and Y shows its time, so one position tells both which motion is in
        // charge and how far it has come. The empty path moves the animated object itself, the
        // other one its child.
        static AnimationClip Hold(float x) => new("clip", 1, false, [new("", ChannelKind.Position), new("lens", ChannelKind.Position)], (_, time) => new Vector4(x, time, 0, 0));
        SceneObject camera = new("camera"), lens = new("lens");
        lens.Transform.SetParent(camera.Transform, keepWorld: false);
        var hero = new SceneObject("hero").Add<Animator>();
        hero.Controller = new AnimationController { Layers = [new MotionLayer { States = [new MotionState { Name = "idle", Clip = Hold(1) }] }] };
        // The clip covers only the first half of the 1 s timeline, which leaves time to see what
        // happens once it no longer rules.
        AnimationTrack Track(float x) => new() { Clips = [new() { Duration = 0.5f, Asset = new AnimationClipAsset { Clip = Hold(x) } }] };
        var (cameraTrack, heroTrack) = (Track(5), Track(7));
        cameraTrack.PositionOffset = new Vector3(0, 0, 3);
        Show(cameraTrack, heroTrack);
        director.SetBinding(cameraTrack, camera);
        director.SetBinding(heroTrack, hero);
        director.Play();
        Frames(5);
        // Five frames make four steps, so Y is 0.4. The offset of the track adds the 3 in Z.
        Assert.True(Vectors.Near(camera.Transform.Position, new Vector3(5, 0.4f, 3)), $"{camera.Transform.Position}");
        Assert.Equal(7, hero.Transform.Position.X);
        Frames(10);
        // The camera has no Animator to take it back, so it and its lens keep the last pose. The
        // hero's controller puts its idle motion, with X at 1, in charge again.
        Assert.Equal((5, 5), (camera.Transform.Position.X, lens.Transform.LocalPosition.X));
        Assert.Equal(1, hero.Transform.Position.X);
    }
}
