/*
 * Checks when components are created, enabled, run and removed, how scenes replace each other, how
 * step functions wait, and that exceptions in user code don't stop a frame. Small private
 * components provoke one situation each, and Recorder writes its hooks to the static list calls.
 * Taken returns that list and empties it, so an assertion sees just what happened since the last
 * one. Time moves only through Runtime.Frame, which makes frame counts exact. Expected errors are
 * fetched from LoggedErrors.
 */
using System.Collections;

namespace EngineTests;

public sealed class LifeCycleTests : IDisposable
{
    /// <summary>
    /// Static so that recorders can reach it without a reference to the test; the constructor
    /// therefore empties it for the next test.
    /// </summary>
    private static readonly List<string> calls = [];

    public LifeCycleTests()
    {
        Runtime.Reset();
        // Comes after Reset, so that hooks set off by the reset leave no notes.
        calls.Clear();
    }

    public void Dispose() => Runtime.Reset();

    private class Recorder : Component
    {
        protected override void OnCreate() => Note("create");
        protected override void OnEnabled() => Note("enabled");
        protected override void OnStart() => Note("start");
        protected override void OnFrame() => Note("frame");
        protected override void OnLateFrame() => Note("late");
        protected override void OnDisabled() => Note("disabled");
        protected override void OnRemove() => Note("remove");
        /// <summary>
        /// Name is read when the hook runs, so a copy renamed before it wakes is noted under its
        /// new name.
        /// </summary>
        private void Note(string hook) => calls.Add(Name + " " + hook);
    }

    private static string Taken()
    {
        string all = string.Join(", ", calls);
        calls.Clear();
        return all;
    }

    [Fact]
    public void HooksRunInTheirOrder()
    {
        var a = new SceneObject("a");
        // Kept to show at the end that the hash and equality used by collections survive
        // destruction, although == null is then true.
        var known = new HashSet<SceneObject> { a };
        var recorder = a.Add<Recorder>();
        // Adding to an active object creates and enables at once; start waits for the first frame.
        Assert.Equal("a create, a enabled", Taken());
        Runtime.Frame();
        Assert.Equal("a start, a frame, a late", Taken());
        a.ActiveSelf = false;
        Assert.Equal("a disabled", Taken());
        // An inactive object gets no frame hooks, which the next Taken confirms.
        Runtime.Frame();
        a.ActiveSelf = true;
        recorder.Enabled = false;
        Assert.Equal("a enabled, a disabled", Taken());
        recorder.Enabled = true;
        EngineObject.Destroy(a);
        // Destroy hides the object from Find immediately, but its hooks still run for this frame
        // and removal comes at its end. Start isn't repeated after switching off and on.
        Assert.Null(SceneObject.Find("a"));
        Runtime.Frame();
        Assert.Equal("a enabled, a frame, a late, a disabled, a remove", Taken());
        Assert.True(a == null);
        Assert.True(recorder == null);
        Assert.Contains(a!, known);
    }

    [Fact]
    public void NothingWakesBelowAnInactiveParentUntilItMovesOut()
    {
        var shelf = new SceneObject("shelf") { ActiveSelf = false };
        var template = new SceneObject("t");
        template.Add<Recorder>();
        // Drops the notes of the template, which is active and woke by itself.
        Taken();
        var copy = EngineObject.Copy(template, shelf.Transform);
        copy.Name = "c";
        Assert.Equal("", Taken());
        // A null parent makes it a root object, so nothing inactive is above it any more and the
        // postponed create comes now.
        copy.Transform.SetParent(null, keepWorld: false);
        Assert.Equal("c create, c enabled", Taken());

        var neverActive = EngineObject.Copy(template, shelf.Transform);
        // What was never created isn't told of its removal either.
        EngineObject.DestroyNow(neverActive);
        Assert.Equal("", Taken());
    }

    private sealed class Thrower : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void AnExceptionEndsNeitherTheFrameNorTheOthers()
    {
        new SceneObject("bad").Add<Thrower>();
        new SceneObject("good").Add<Recorder>();
        Runtime.Frame();
        string logged = LoggedErrors.TakeOne();
        Assert.Contains("good frame", calls);
        // The log names the object in brackets along with the exception's message.
        Assert.Contains("[bad]", logged);
        Assert.Contains("on purpose", logged);
    }

    private sealed class Maker : Component
    {
        protected override void OnFrame()
        {
            new SceneObject("made").Add<Recorder>();
            // Off after one turn, so that it makes a single object.
            Enabled = false;
        }
    }

    [Fact]
    public void WhatIsMadeInAFrameFindsItsPlaceBeforeItIsDrawn()
    {
        new SceneObject("maker").Add<Maker>();
        Runtime.Frame();
        // Made during the frame hooks, the object misses that round but still gets start and late
        // before the picture.
        Assert.Equal("made create, made enabled, made start, made late", Taken());
    }

    private sealed class Cleaner : Component
    {
        /// <summary>
        /// Needs the child to be still attached while the parent's remove hook runs.
        /// </summary>
        protected override void OnRemove() => EngineObject.DestroyNow(Transform.Child(0).Owner);
    }

    [Fact]
    public void WhatGoesWithinARemovalIsRemovedOnce()
    {
        var parent = new SceneObject("parent");
        parent.Add<Cleaner>();
        var child = new SceneObject("child");
        child.Transform.SetParent(parent.Transform, keepWorld: false);
        child.Add<Recorder>();
        Taken();
        // The child is destroyed by Cleaner in the midst of the parent's own removal, which would
        // otherwise reach it a second time.
        EngineObject.DestroyNow(parent);
        Assert.Equal("child disabled, child remove", Taken());
    }

    [Fact]
    public void ScenesReplaceEachOtherAndSpareSurvivors()
    {
        Scenes.Register("Beach", () => [new SceneObject("palm")]);
        Scenes.Register("Cave", () => [new SceneObject("rock")]);
        var main = new SceneObject("main") { SurvivesLoads = true };
        new SceneObject("old");
        // Loads only take place in the next frame, so IsDone is false until then.
        var load = Scenes.Load("Beach");
        Scenes.Load("Beach");
        // Registered as "Cave": names are found whatever their case. Additive keeps the other
        // scene and doesn't become the active one.
        var added = Scenes.Load("cave", additive: true);
        Assert.False(load.IsDone);
        Runtime.Frame();
        Assert.True(load.IsDone);
        Assert.True(added.IsDone);
        Assert.True(main != null);
        Assert.Null(SceneObject.Find("old"));
        Assert.NotNull(SceneObject.Find("palm"));
        Assert.NotNull(SceneObject.Find("rock"));
        Assert.Equal("Beach", Scenes.Active.Name);
        // An unknown scene has nothing to wait for: its load is done at once and the error logged.
        Assert.True(Scenes.Load("nowhere").IsDone);
        Assert.Contains("\"nowhere\"", LoggedErrors.TakeOne());
        Scenes.Load("Cave");
        Runtime.Frame();
        Assert.Null(SceneObject.Find("palm"));
        Assert.Same(main, SceneObject.Find("main"));
    }

    private sealed class Heir : Component
    {
        /// <summary>
        /// Makes an object while the old scene is being taken down, the moment where it is unclear
        /// which scene owns it.
        /// </summary>
        protected override void OnRemove() => new SceneObject("left behind").Add<Recorder>();
    }

    [Fact]
    public void ASceneThatFailsToLoadEndsNeitherTheFrameNorTheLoad()
    {
        Scenes.Register("Ruin", () => throw new InvalidOperationException("on purpose"));
        Scenes.Register("Beach", () => [new SceneObject("palm")]);
        Scenes.SceneLoaded += (_, _) => throw new InvalidOperationException("on purpose");
        var ruin = Scenes.Load("Ruin");
        var beach = Scenes.Load("Beach", additive: true);
        Runtime.Frame();
        Assert.True(ruin.IsDone);
        Assert.True(beach.IsDone);
        Assert.NotNull(SceneObject.Find("palm"));
        // One error is from the scene's maker and one from the listener, called for Beach alone
        // since Ruin never loaded.
        Assert.Equal(2, LoggedErrors.Take().Length);
    }

    [Fact]
    public void WhatASceneMakesWhileItGoesBelongsToTheNextOne()
    {
        Scenes.Register("Beach", () => [new SceneObject("palm")]);
        new SceneObject("old").Add<Heir>();
        Scenes.Load("Beach");
        Runtime.Frame();
        Assert.NotNull(SceneObject.Find("left behind"));
        // The second load must take the object away, which shows that it belonged to the first
        // Beach and wasn't spared for good.
        Scenes.Load("Beach");
        Runtime.Frame();
        Assert.Null(SceneObject.Find("left behind"));
    }

    private sealed class Host : Component;

    [Fact]
    public void StepFunctionsWaitAsAsked()
    {
        var host = new SceneObject("host").Add<Host>();
        var log = new List<string>();
        bool open = false;
        IEnumerator Inner()
        {
            log.Add("inner");
            yield return null;
        }
        IEnumerator Outer()
        {
            log.Add("begin");
            yield return Wait.While(() => false);
            yield return Inner();
            log.Add("after inner");
            yield return Wait.Until(() => open);
            log.Add("opened");
            yield return Wait.Seconds(0.1f);
            log.Add("slept");
            yield return Wait.EndOfFrame;
            log.Add("drawn");
        }
        var first = host.Run(Outer());
        // Run goes on to the first real wait within the call. A While that is false at once costs
        // no frame, and the inner function starts straight away.
        Assert.Equal(["begin", "inner"], log);
        Runtime.Frame();
        // The end of the inner function resumes the outer one in the same frame.
        Assert.Equal("after inner", log[^1]);
        Runtime.Frame();
        open = true;
        Runtime.Frame();
        Assert.Equal("opened", log[^1]);
        // Two frames are too short for 0.1 seconds; after the two that follow, both the sleep and
        // the end of the frame are past.
        for (int i = 0; i < 2; i++) Runtime.Frame();
        Assert.Equal("opened", log[^1]);
        Runtime.Frame();
        Runtime.Frame();
        Assert.Equal("drawn", log[^1]);
        Assert.True(first.IsDone);

        var cut = host.Run(Outer());
        // Disabling the component doesn't stop its step functions: the frame still takes this one
        // through the open condition to "opened". Only the inactive object ends it.
        host.Enabled = false;
        Runtime.Frame();
        Assert.Equal("opened", log[^1]);
        host.Owner.ActiveSelf = false;
        Assert.True(cut.IsDone);
    }

    [Fact]
    public void AConditionThatFailsEndsItsStepFunctionAlone()
    {
        var host = new SceneObject("host").Add<Host>();
        bool fail = false;
        int steps = 0;
        IEnumerator Failing()
        {
            yield return Wait.Until(() => fail ? throw new InvalidOperationException("on purpose") : false);
        }
        IEnumerator Counting()
        {
            while (true)
            {
                steps++;
                yield return null;
            }
        }
        var failing = host.Run(Failing());
        host.Run(Counting());
        fail = true;
        for (int i = 0; i < 3; i++) Runtime.Frame();
        Assert.True(failing.IsDone);
        // One step within Run and one in each of the three frames, so the failing neighbour cost
        // none.
        Assert.Equal(4, steps);
        // The condition now throws on its first check, inside Run; that too is logged and ends the
        // function instead of reaching the caller.
        Assert.True(host.Run(Failing()).IsDone);
        Assert.Equal(2, LoggedErrors.Take().Length);
    }

    [Fact]
    public void PhysicsStepsComeAtTheirOwnPace()
    {
        var counter = new SceneObject("n").Add<StepCounter>();
        for (int i = 0; i < 30; i++) Runtime.Frame();
        // 50 steps in 30 frames are 5 for every 3 frames, so some frames hold two steps and others
        // one.
        Assert.Equal(50, counter.Steps);
        // Scaled time stands still: no step falls due and Delta is 0, though the frame itself
        // runs.
        Time.Scale = 0;
        Runtime.Frame();
        Assert.Equal(50, counter.Steps);
        Assert.Equal(0, Time.Delta);
    }

    private sealed class StepCounter : Component
    {
        public int Steps;
        protected override void OnPhysicsStep()
        {
            Steps++;
            // During a physics step Delta is the step's length, not the frame's.
            Assert.Equal(Time.FixedDelta, Time.Delta);
        }
    }

    [Fact]
    public void AnEndlessLoopOfWaitsThatAreOverIsGivenUp()
    {
        static IEnumerator Endless()
        {
            while (true) yield return Wait.Until(static () => true);
        }
        // A condition that is already true continues without a frame, so this loop would never
        // return from Run; the engine has to give up and end it.
        Assert.True(new SceneObject("host").Add<Host>().Run(Endless()).IsDone);
        Assert.Contains("never waits", LoggedErrors.TakeOne());
    }

    /// <summary>Moves to another parent when its own is destroyed, as pooled effects do.</summary>
    private sealed class Leaver : Component
    {
        /// <summary>
        /// Chooses the hook that moves the object: OnRemove if true, otherwise OnDisabled, which
        /// comes before it.
        /// </summary>
        public bool LeavesLate;
        public Transform? Home;

        protected override void OnDisabled()
        {
            if (!LeavesLate) Transform.SetParent(Home, keepWorld: false);
        }

        protected override void OnRemove()
        {
            if (LeavesLate) Transform.SetParent(Home, keepWorld: false);
        }
    }

    [Fact]
    public void WhoLeavesADyingParentLivesOn()
    {
        SceneObject pool = new("pool"), parent = new("parent"), early = new("early"), late = new("late");
        foreach (var child in new[] { early, late })
        {
            child.Transform.SetParent(parent.Transform, keepWorld: false);
            var leaver = child.Add<Leaver>();
            (leaver.LeavesLate, leaver.Home) = (child == late, pool.Transform);
            child.Add<Recorder>();
        }
        EngineObject.DestroyNow(parent);
        // Leaving during OnDisabled is early enough: the object escapes and is enabled again below
        // the pool.
        Assert.True(early != null);
        Assert.True(early.Get<Recorder>()!.ActiveAndEnabled);
        // A component that has been told of its removal can't stay alive.
        Assert.True(late == null);
        // The late one had moved to the pool too, yet doesn't remain among its children.
        Assert.Equal(1, pool.Transform.ChildCount);
        Taken();
        Runtime.Frame();
        // Start comes only now, because no frame ran before the move.
        Assert.Equal("early start, early frame, early late", Taken());
    }

    private sealed class BadEnd : Component
    {
        protected override void Release() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void NeitherTheEndOfAnObjectNorAListenerOfTheLogLeavesTheFrame()
    {
        var bad = new SceneObject("bad").Add<BadEnd>();
        // Removal is postponed to the frame, so Release throws inside Runtime.Frame, and logging
        // that calls the listener, which throws as well.
        EngineObject.Destroy(bad.Owner);
        static void Fail(LogLevel level, string text) => throw new InvalidOperationException("a listener");
        Log.Written += Fail;
        Runtime.Frame();
        // Taken off again so that it doesn't throw at later messages.
        Log.Written -= Fail;
        // The object counts as destroyed although its Release failed.
        Assert.True(bad == null);
        Assert.Contains("on purpose", LoggedErrors.TakeOne());
    }
}
