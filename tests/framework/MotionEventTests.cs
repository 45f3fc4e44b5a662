/*
 * Plays short motions on an Animator and checks which events an AnimEventProcessor reports, and in
 * what order. The constructor builds one object with a two-layer animator and a Figure, which owns
 * the processor and writes down the names it hears. A test hands over event data, asks for a
 * motion through figure.Events, steps the world with Wait and takes the record with Heard. In a
 * frame the figure looks before the motion moves on, so after n frames it has seen the motion at
 * (n - 1) / 30 s.
 */
using Info = Quoll.ProceduralEventData.EventInfo;

namespace FrameworkTests;

/// <summary>Events of a figure's motions, in the order in which it hears of them. A frame lasts a thirtieth of a second.</summary>
public sealed class MotionEventTests : TestWorld
{
    /// <summary>
    /// Markers, not moments within the motion: Start is heard on entering it, even part way in, and
    /// End on leaving it, even when it is cut short.
    /// </summary>
    private const float Start = ProceduralEventData.firstFrameTime, End = ProceduralEventData.lastFrameTime;

    private readonly Animator animator;
    private readonly Figure figure;

    public MotionEventTests()
    {
        ProceduralEventFormat.InitializeID();
        var model = new SceneObject("figure");
        animator = model.Add<Animator>();
        // A state with a next name goes on to it without being asked: "hit" ends after 0.6 s and
        // gives way to "end".
        animator.Controller = new AnimationController
        {
            Layers =
            [
                new MotionLayer { States = [State("idle", 1, true), State("step", 0.5f, true), State("hit", 0.6f, false, "end"), State("end", 1, true)] },
                new MotionLayer { Name = "Hands", States = [new() { Name = "end" }, State("swing", 0.5f, false, "end")] },
            ],
        };
        figure = model.Add<Figure>();
    }

    [Fact]
    public void AMotionTellsItsBeginningItsMomentsAndItsEnd()
    {
        figure.Watch(animator, null, Data(("hit", [At("begin", Start), At("ready", 0), At("blow", 0.3f), At("over", End)])));
        Wait(1);
        // Events at Start and at time 0 are reported from within ChangeMotion, before another
        // frame runs.
        figure.Events.ChangeMotion("hit", 0.2f);
        Assert.Equal(["begin", "ready"], figure.Heard());
        Assert.Equal(Animator.Hash("hit"), figure.Events.GetChangingStateHash(0));
        // Nine frames outlast the fade of 0.2 s, so no change is pending any more. The figure has
        // seen the motion at 8/30 s, just short of the blow at 0.3.
        Wait(9);
        Assert.Equal([], figure.Heard());
        Assert.Equal(0, figure.Events.GetChangingStateHash(0));
        Wait(2);
        Assert.Equal(["blow"], figure.Heard());
        Wait(12);
        Assert.Equal(["over"], figure.Heard());
        Assert.Equal(Animator.Hash("end"), figure.LastMotion);
    }

    [Theory]
    [InlineData(0.32f, "blow,over")]
    [InlineData(0.35f, "over")]
    public void WhatWasDueWhenTheMotionChangesStillHappens(float moment, string heard)
    {
        figure.Watch(animator, null, Data(("hit", [At("blow", moment), At("over", End)])));
        figure.Events.ChangeMotion("hit", 0);
        Wait(10); // the figure last looked at 0.3 s, and the motion has come to 0.33
        // Runs in the next frame, just before OnUpdate. An event at 0.32 lies between the last
        // look and the change and is still reported; one at 0.35 is dropped, while End is heard in
        // both cases.
        figure.OnDecide = () => figure.Events.ChangeMotion("idle", 0.2f);
        Wait(1);
        Assert.Equal(heard, string.Join(',', figure.Heard()));
    }

    /// <summary>
    /// The second number is when the first foot falls in real time, 0.2 / speed.
    /// </summary>
    [Theory]
    [InlineData(1, 0.2f)]
    [InlineData(0.5f, 0.4f)]
    [InlineData(2, 0.1f)]
    public void StepsSoundInEveryPassAtAnySpeed(float speed, float first)
    {
        figure.Watch(animator, null, Data(("step", [At("foot", 0.2f), At("second pass", 0.3f, loop: 1), At("last", 0.5f)])));
        animator.Speed = speed;
        figure.Events.ChangeMotion("step", 0);
        Wait((int)(first * 30) - 1);
        Assert.Equal([], figure.Heard());
        // Both waits together cover a little over 1.5 s of motion, which is three passes, and stop
        // before the fourth foot at 1.7. Passes count from 0, so loop 1 is the second one.
        Wait((int)(1.5f / speed * 30) + 3 - (int)(first * 30));
        Assert.Equal(["foot", "last", "foot", "second pass", "last", "foot", "last"], figure.Heard());
    }

    [Fact]
    public void WhoeverEntersAMotionLateHearsOnlyWhatFollows()
    {
        figure.Watch(animator, null, Data(("hit", [At("begin", Start), At("early", 0.1f), At("blow", 0.4f)])));
        // Entering at 0.2 skips "early" at 0.1 for good, but not the Start event.
        figure.Events.ChangeMotion("hit", 0.2f, fixedTime: 0.2f);
        Wait(12);
        Assert.Equal(["begin", "blow"], figure.Heard());
    }

    [Fact]
    public void MutedEventsReturnWithTheNextMotionAskedFor()
    {
        // States of the first layer go by their bare name, those of the second by "Hands." and the
        // name.
        figure.Watch(animator, [0, 1], Data(("hit", [At("blow", 0.1f), At("over", End)]), ("end", [At("rest", 0)]), ("Hands.swing", [At("cut", 0.1f)])));
        figure.Events.ChangeMotion("hit", 0);
        figure.Events.ChangeMotion("swing", 0, 1);
        // Mutes the first layer alone, after "hit" has begun. Its blow, its end and the animator's
        // own step to "end" stay silent; it takes another ChangeMotion to lift this.
        figure.Events.SetDisableToNextChangeMotion(0);
        Wait(30); // the animator goes to "end" by itself
        Assert.Equal(["cut"], figure.Heard());
        figure.Events.ChangeMotion("hit", 0);
        Wait(5);
        Assert.Equal(["blow"], figure.Heard());
    }

    [Fact]
    public void AnEventThatChangesTheMotionEndsTheOldOneThere()
    {
        figure.Watch(animator, null, Data(("hit", [At("blow", 0.1f), At("never", 0.1f), At("over", End)]), ("idle", [At("calm", 0)])));
        figure.OnEvent = name =>
        {
            // Called from within the report of "blow". The change drops "never", though it is due
            // at the same time, and reports "over", which asks for "idle" once more; "calm" must
            // still be heard just once.
            if (name is "blow" or "over") figure.Events.ChangeMotion("idle", 0.2f);
        };
        figure.Events.ChangeMotion("hit", 0);
        Wait(10);
        Assert.Equal(["blow", "over", "calm"], figure.Heard());

        // Clearing from within an event ends the reports at once, without even the End event.
        figure.OnEvent = name => figure.Events.Clear();
        figure.Events.ChangeMotion("hit", 0);
        Wait(10);
        Assert.Equal(["blow"], figure.Heard());
    }

    [Theory]
    [InlineData(false, "new,old")]
    [InlineData(true, "new")]
    public void TheLastDataComesFirstAndMayBeTheOnlyOne(bool isSingle, string heard)
    {
        // A null between the data is passed over. The last entry is heard first, and with isSingle
        // it alone counts.
        AnimEventData[] datas = [Data(("hit", [At("old", 0)])), null, Data(("hit", [At("new", 0)]))];
        figure.Events.Initialize(figure, datas, animator, null, isSingle);
        figure.Events.ChangeMotion("hit", 0.2f);
        Assert.Equal(heard, string.Join(',', figure.Heard()));
    }

    [Fact]
    public void EventsOfAClipFollowTheOneThatPlaysInItsPlace()
    {
        var own = new AnimationClip("own_hit", 0.5f, false, [], (_, _) => default);
        var original = animator.Controller;
        var hit = original.Layers[0].States[2].Clip;
        // Index 2 is "hit". Events of clips are looked up by the name of the clip that really
        // plays, so "own_hit" hides those of "hit".
        animator.Controller = new AnimationController { Original = original, Overrides = [new ClipOverride(hit, own)] };
        var data = new AnimEventData { clipInfos = [Clip("hit", "usual"), Clip("own_hit", "own")] };
        figure.Watch(animator, null, data);
        figure.Events.ChangeMotion("hit", 0);
        Assert.Equal(["own"], figure.Heard());

        animator.Controller.Overrides = [];
        // Tells the processor that the overrides have changed before the motion is asked for
        // again.
        figure.Events.OnChangeAnimatorOverrideClip();
        figure.Events.ChangeMotion("hit", 0);
        Assert.Equal(["usual"], figure.Heard());
    }

    [Fact]
    public void KindsAndParametersAreReadSafely()
    {
        var info = new Info { name = "SOUND_SE", intParams = [5, 0], floatParams = [1.5f], stringParams = ["stone", "none"] };
        info.Initialize();
        Assert.Equal((int)ProceduralEventFormat.ID.SOUND_SE, info.enumValue);
        // Names must match exactly, in case too, and a number is no name, though Enum.Parse would
        // take "3". What does not match gives -1.
        foreach (string unknown in new[] { "sound_se", "3", "", null })
        {
            var other = new Info { name = unknown };
            other.Initialize();
            Assert.Equal(-1, other.enumValue);
        }
        // An index outside the array, negative ones included, gives the default passed in, or 0.
        Assert.Equal((5, 7, 0), (info.GetIntParamSafe(0), info.GetIntParamSafe(2, 7), info.GetIntParamSafe(-1)));
        Assert.Equal((1.5f, 0f), (info.GetFloatParamSafe(0), info.GetFloatParamSafe(-1)));
        // Booleans are read from intParams: 5 is true, 0 is false.
        Assert.Equal((true, false, true), (info.GetBoolParamSafe(0), info.GetBoolParamSafe(1), info.GetBoolParamSafe(2, true)));
        Assert.Equal((true, false), (info.IsValidParam(typeof(Material), 1), info.IsValidParam(typeof(double), 0)));
        var stone = new Material { Name = "stone" };
        var data = new AnimEventData { objectDatas = [new() { name = "stone", obj = stone }, new() { name = "stone" }] };
        // The string parameter at the index names the object. Two entries are called "stone", and
        // the first is taken.
        Assert.Same(stone, info.GetObjectParamSafe(0, data));
        // "none" matches no entry, and the result is null although a third argument is given.
        Assert.Null(info.GetObjectParamSafe(1, data, stone));
    }

    private static MotionState State(string name, float length, bool loops, string next = null) => new()
    {
        Name = name,
        Clip = new AnimationClip(name, length, loops, [], (_, _) => default),
        Transitions = next is null ? [] : [new() { To = next }],
    };

    private static AnimEventData Data(params (string Motion, Info[] Events)[] motions) =>
        new() { stateInfos = [.. motions.Select(static m => new AnimEventData.StateInfo { name = m.Motion, eventInfos = m.Events })] };

    private static AnimEventData.ClipInfo Clip(string name, string heard) => new() { name = name, eventInfos = [At(heard, 0)] };

    /// <summary>
    /// A loop of -1 lets the event happen in every pass.
    /// </summary>
    private static Info At(string name, float time, int loop = -1) => new() { name = name, time = time, loop = loop };

    private static void Wait(int frames)
    {
        for (; frames > 0; frames--) Runtime.Frame();
    }

    /// <summary>
    /// Stands in for a game character: it passes its frames on to the processor and can answer an
    /// event, or act once before an update, as a test tells it to.
    /// </summary>
    private sealed class Figure : Component, IProceduralEventProcessor
    {
        public readonly AnimEventProcessor Events = new();
        public Action<string> OnEvent;
        public Action OnDecide;
        public int LastMotion;

        private readonly System.Collections.Generic.List<string> heard = [];

        public void Watch(Animator animator, int[] layers, AnimEventData data)
        {
            Events.Initialize(this, data, animator, layers);
            Events.onChangeMotionCallback = (hash, _) => LastMotion = hash;
        }

        public string[] Heard()
        {
            // Copied before the list is cleared, so a call returns what was heard since the one
            // before.
            string[] all = [.. heard];
            heard.Clear();
            return all;
        }

        public void OnProceduralEvent(ProceduralEventProcessor processor, Info info)
        {
            // Written down before the answer runs, because the answer may change the motion and so
            // report further events from within this call.
            heard.Add(info.name);
            OnEvent?.Invoke(info.name);
        }

        protected override void OnFrame()
        {
            // Must come before OnUpdate, so that a change is made while the latest stretch of the
            // motion is still unreported. It is dropped after one use.
            OnDecide?.Invoke();
            OnDecide = null;
            Events.OnUpdate();
        }
    }
}
