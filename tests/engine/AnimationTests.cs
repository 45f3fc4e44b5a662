/*
 * Checks the Animator through what it reports and where it puts the parts of a small model. The
 * constructor resets the runtime and builds the model with a controller of two layers; some tests
 * put a controller of their own in its place. Time passes only through Runtime.Frame, which
 * Seconds calls 30 times for a second, so expected values can be counted in frames. A request such
 * as CrossFade shows its effect after the next frame, which is why tests step once before they
 * look.
 */
namespace EngineTests;

/// <summary>
/// A model with an arm and a leg. Each clip holds a part at a place of its own, so that the place tells which clip plays.
/// </summary>
public sealed class AnimationTests : IDisposable
{
    private readonly Animator animator;
    private readonly Transform arm, leg;

    public AnimationTests()
    {
        Runtime.Reset();
        var model = new SceneObject("model");
        arm = Child(model, "arm");
        leg = Child(model, "leg");
        animator = model.Add<Animator>();
        animator.Controller = Controller();
    }

    public void Dispose() => Runtime.Reset();

    private static Transform Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name).Transform;
        child.SetParent(parent.Transform, keepWorld: false);
        return child;
    }

    /// <summary>
    /// The clip ignores the time it is asked for and returns x throughout. A blend of two such
    /// clips therefore gives the share of each: halfway from 1 to 2 the arm is at 1.5.
    /// </summary>
    private static AnimationClip Hold(string part, float x, float length = 1, bool loops = false) =>
        new(part + x, length, loops, [new(part, ChannelKind.Position)], (_, _) => new Vector4(x, 0, 0, 0));

    /// <summary>
    /// The first state of a layer is where it starts. "hit" leaves for "end" when its clip is over,
    /// as its transition has no condition, while "swing" also needs "attack_end". The "end" of the
    /// upper layer has no clip, and that of the lower one puts the arm at 0.
    /// </summary>
    private static AnimationController Controller() => new()
    {
        Layers =
        [
            new MotionLayer
            {
                States =
                [
                    new MotionState { Name = "idle", Clip = Hold("arm", 1, loops: true) },
                    new MotionState { Name = "walk", Clip = Hold("arm", 2, 0.5f, loops: true), Speed = 2 },
                    new MotionState { Name = "hit", Clip = Hold("arm", 3, 0.5f), Transitions = [new() { To = "end" }] },
                    new MotionState { Name = "end", Clip = Hold("arm", 0) },
                ],
            },
            new MotionLayer
            {
                Name = "Action",
                States =
                [
                    new MotionState { Name = "end" },
                    new MotionState { Name = "swing", Clip = Hold("arm", 10, 0.4f), Transitions = [new() { To = "end", Conditions = [new("attack_end")] }] },
                ],
            },
        ],
    };

    private static void Seconds(double seconds)
    {
        // Rounded, because a product that falls just below a whole number would lose a frame: 0.1
        // seconds must give 3.
        for (int i = 0; i < (int)Math.Round(seconds * 30); i++) Runtime.Frame();
    }

    [Fact]
    public void ACrossFadeShowsOnlyWithTheNextEvaluation()
    {
        Seconds(0.5);
        var before = animator.Current();
        animator.CrossFade(Animator.Hash("walk"), 0.2f, offset: 0.1f);
        // The request waits for the next frame, so the state is still the old one to the last
        // digit.
        Assert.Equal(before, animator.Current());
        Assert.False(animator.IsFading());

        Runtime.Frame();
        var next = animator.Next();
        Assert.True(animator.IsFading());
        Assert.NotEqual(before, animator.Current());
        Assert.Equal((Animator.Hash("walk"), Animator.Hash("Base Layer", "walk")), (next.NameHash, next.FullHash));
        // The offset is in seconds of the clip. One frame at speed 2 adds 2/30 to 0.1, and 0.1667
        // of a clip of 0.5 seconds is a third of a pass.
        Assert.Equal((0.1f + 2f / 30) / 0.5f, next.Passes, 4);
        Seconds(0.1);
        // Four frames are 0.133 of the 0.2 seconds. An even blend from 1 to 2 is then near 1.67,
        // and the range leaves room for a frame more or less.
        Assert.InRange(arm.LocalPosition.X, 1.4f, 1.8f);
        Seconds(0.1);
        Assert.False(animator.IsFading());
        Assert.Equal(2, arm.LocalPosition.X, 4);
        Assert.Equal(Animator.Hash("walk"), animator.Current().NameHash);
    }

    [Fact]
    public void LengthIsWhatAPassReallyTakes()
    {
        animator.Play("walk");
        Runtime.Frame();
        // The clip of 0.5 seconds at speed 2 takes 0.25. The animator's own speed counts too,
        // without waiting for a frame: at half speed the pass takes 0.5 seconds.
        Assert.Equal((0.25f, 2f, true), (animator.Current().Length, animator.Current().Speed, animator.Current().Loops));
        animator.Speed = 0.5f;
        Assert.Equal(0.5f, animator.Current().Length);

        animator.Speed = 0;
        var frozen = animator.Current();
        // At speed 0 a pass never ends, so its length is infinite, and the whole report must stay
        // equal while time goes on.
        Assert.Equal(float.PositiveInfinity, frozen.Length);
        Seconds(1);
        Assert.Equal(frozen, animator.Current());
        animator.Speed = 1;
        Seconds(1);
        // Passes goes on counting beyond 1 in a loop: a second holds four passes of 0.25.
        Assert.Equal(frozen.Passes + 4, animator.Current().Passes, 3);
    }

    [Fact]
    public void TheSameStateCanBeEnteredAnew()
    {
        Seconds(0.5);
        animator.CrossFade("idle", 0.2f);
        Runtime.Frame();
        Assert.True(animator.IsFading());
        // Both sides of the fade are the same state, so their progress alone tells them apart: the
        // old one has run for half a second, the new one for a frame.
        Assert.Equal(animator.Next().FullHash, animator.Current().FullHash);
        Assert.NotEqual(animator.Current().Passes, animator.Next().Passes);
    }

    [Fact]
    public void OneShotsEndByThemselvesAndHeldOnesWhenTold()
    {
        animator.CrossFade("hit", 0.1f);
        animator.CrossFade("swing", 0.1f, layer: 1);
        Seconds(1);
        Assert.Equal(Animator.Hash("end"), animator.Current().NameHash);
        // "swing" was over after 0.4 seconds but holds its last pose, since "attack_end" isn't
        // set. Its 10 covers the 0 of the lower layer.
        Assert.Equal(Animator.Hash("swing"), animator.Current(1).NameHash);
        Assert.Equal(10, arm.LocalPosition.X, 4);

        // Stopped before its clip is over, it still plays to the end.
        animator.Play("swing", 1);
        animator.Set("attack_end", true);
        Seconds(0.3);
        // The condition is met, but 0.3 of 0.4 seconds have passed. The transition waits for both.
        Assert.False(animator.IsFading(1));
        Seconds(0.4);
        Assert.Equal(Animator.Hash("end"), animator.Current(1).NameHash);
        // Without a clip the upper layer lets the lower one show through.
        Assert.Equal(0, arm.LocalPosition.X, 4);
    }

    [Fact]
    public void AFadeCutShortGoesOnFromWhereItWas()
    {
        animator.CrossFade("walk", 0.4f);
        Seconds(0.2);
        float before = arm.LocalPosition.X;
        animator.CrossFade("hit", 0.4f);
        Runtime.Frame();
        // The arm is near 1.5 when the fade is cut short. Starting again from either clip, at 1 or
        // 2, would make it jump by about a half, more than a frame's step may be.
        Assert.InRange(arm.LocalPosition.X - before, 0, 0.2f);
        Seconds(0.2);
        animator.CrossFade("idle", 0.4f);
        before = arm.LocalPosition.X;
        Runtime.Frame();
        // On the way back to 1 the arm moves down, hence the swapped difference.
        Assert.InRange(before - arm.LocalPosition.X, 0, 0.2f);
    }

    [Fact]
    public void UnknownStatesAndLayersChangeNothing()
    {
        Runtime.Frame();
        animator.CrossFade("nowhere", 0.2f);
        animator.CrossFade("idle", 0.2f, layer: 7);
        Runtime.Frame();
        Assert.False(animator.IsFading());
        // A layer that doesn't exist answers with 0 and null instead of throwing.
        Assert.Equal((0, null), (animator.Current(7).NameHash, animator.LayerName(7)));
        Assert.Equal((0, "Action"), (Animator.Hash(""), animator.LayerName(1)));
    }

    [Fact]
    public void ActivationBeginsAnewAndDisablingHoldsThePose()
    {
        animator.Play("walk");
        Seconds(0.1);
        animator.Enabled = false;
        arm.LocalPosition = new Vector3(7, 0, 0);
        Seconds(0.1);
        // The 7 was set by hand. A disabled animator doesn't write the pose, or the arm would be
        // back at 2.
        Assert.Equal(7, arm.LocalPosition.X);
        animator.Enabled = true;
        Runtime.Frame();
        Assert.Equal(Animator.Hash("walk"), animator.Current().NameHash);

        animator.Owner.ActiveSelf = false;
        animator.Owner.ActiveSelf = true;
        // Unlike Enabled, switching the object off and on puts the layer back to its first state
        // at once, without a frame.
        Assert.Equal((Animator.Hash("idle"), 0f), (animator.Current().NameHash, animator.Current().Passes));

        animator.Owner.ActiveSelf = false;
        animator.Play("hit");
        animator.Owner.ActiveSelf = true;
        // A state asked for while the object is inactive is remembered and wins over the restart.
        Runtime.Frame();
        Assert.Equal(Animator.Hash("hit"), animator.Current().NameHash);
    }

    private sealed class Walker : Component
    {
        public Vector3 Way;
        public readonly List<string> Calls = [];
        /// <summary>
        /// A component with this method takes the motion over: the animator reports DeltaPosition
        /// and leaves the object where it is.
        /// </summary>
        protected override void OnRootMotion() => Way += Get<Animator>()!.DeltaPosition;
        /// <summary>
        /// Clip events find these methods by name, with or without a text to hand over.
        /// </summary>
        public void Step(string foot) => Calls.Add(foot);
        public void Begin() => Calls.Add("begin");
    }

    private static AnimationController Single(AnimationClip clip) =>
        new() { Layers = [new MotionLayer { States = [new MotionState { Name = "only", Clip = clip }] }] };

    [Fact]
    public void RootMotionCarriesTheObjectOverManyPasses()
    {
        // The model itself moves 1 along z in each pass of 0.5 seconds, then the curve falls back
        // to 0. The animator must add up the passes and not follow that jump.
        var clip = new AnimationClip("go", 0.5f, true, [new("", ChannelKind.Position)], (_, time) => new Vector4(0, 0, time * 2, 0)) { HasRootMotion = true };
        animator.Controller = Single(clip);
        animator.Transform.Euler = new Vector3(0, 90, 0);
        Seconds(2);
        Assert.Equal(Vector3.Zero, animator.Transform.Position);
        animator.AppliesRootMotion = true;
        Seconds(2);
        // Two seconds are four passes, so 4 units. The turn by 90 degrees leads z to x.
        Assert.True(Vector3.Distance(animator.Transform.Position, new Vector3(4, 0, 0)) < 0.01f, $"{animator.Transform.Position}");

        var walker = animator.Add<Walker>();
        Seconds(1);
        Assert.Equal(2, walker.Way.X, 2);
        // Still 4: the last second went into the walker's Way, which holds its 2 units.
        Assert.Equal(4, animator.Transform.Position.X, 2);
    }

    [Fact]
    public void ClipsCallMethodsOnceAPass()
    {
        var clip = Hold("arm", 1, 0.5f, loops: true);
        clip.Events = [new(0, "Begin"), new(0.25f, "Step", "left"), new(0.5f, "Step", "right")];
        var walker = animator.Add<Walker>();
        animator.Controller = Single(clip);
        Seconds(1.1);
        // 33 frames are 2.2 passes. The event at 0.5 lies on the end of the clip, where the next
        // pass begins, so "right" has to come before "begin" and neither may come twice.
        Assert.Equal("begin left right begin left right begin", string.Join(" ", walker.Calls));
    }

    [Fact]
    public void ObjectsAreSwitchedAndRestoredByStates()
    {
        var clip = new AnimationClip("hide", 1, false, [new("leg", ChannelKind.Active)], (_, _) => Vector4.Zero);
        animator.Controller = new AnimationController
        {
            Layers = [new MotionLayer { States = [new MotionState { Name = "hide", Clip = clip }, new MotionState { Name = "show", Clip = Hold("arm", 1) }] }],
        };
        Runtime.Frame();
        Assert.False(leg.Owner.ActiveSelf);
        animator.Play("show");
        Runtime.Frame();
        // "show" has no channel for the leg. The animator gives back the activity that the leg had
        // before "hide" switched it off.
        Assert.True(leg.Owner.ActiveSelf);
    }

    [Fact]
    public void AVariantTakesOverAsFarAsItsParameterSays()
    {
        animator.Controller = new AnimationController
        {
            Layers = [new MotionLayer { States = [new() { Name = "walk", Clip = Hold("arm", 2, loops: true), Variant = Hold("arm", 4), VariantShare = "tool" }] }],
        };
        foreach (float share in new[] { 0, 0.5f, 1 })
        {
            animator.Set("tool", share);
            Runtime.Frame();
            // The parameter named by VariantShare blends from 2 to 4: shares of 0, 0.5 and 1 give
            // 2, 3 and 4.
            Assert.Equal(2 + 2 * share, arm.LocalPosition.X, 3);
        }
    }

    [Fact]
    public void AnOverrideControllerPlaysOtherClips()
    {
        var original = animator.Controller!;
        var clips = new List<AnimationClip>();
        original.GetClips(clips);
        // The first clip listed is that of "idle". "walk" isn't replaced and must still play its
        // own.
        animator.Controller = new AnimationController { Original = original, Overrides = [new(clips[0], Hold("arm", 5))] };
        Runtime.Frame();
        Assert.Equal(5, arm.LocalPosition.X);
        animator.Play("walk");
        Runtime.Frame();
        Assert.Equal(2, arm.LocalPosition.X);
    }

    [Fact]
    public void SkinFollowsItsBonesAndBlendShapesStayInBounds()
    {
        var mesh = new Mesh();
        mesh.SetVertices([new(new(1, 0, 0), default, Color32.White), new(new(1, 1, 0), default, Color32.White), new(new(2, 0, 0), default, Color32.White)]);
        mesh.SetTriangles([0, 1, 2]);
        mesh.SetSkin([new(0), new(0), new(0)]);
        var skin = animator.Add<SkinnedMeshRenderer>();
        skin.Mesh = mesh;
        arm.LocalPosition = new Vector3(1, 0, 0);
        // The bones' places at this call count as the rest pose, so it must come between the two
        // moves. The arm then goes from 1 to 11, and corners at 1 to 2 show at 11 to 12.
        skin.SetBones([arm]);
        arm.LocalPosition = new Vector3(11, 0, 0);
        Assert.True(skin.Bounds.Contains(new Vector3(12, 0, 0)));
        Assert.False(skin.Bounds.Contains(new Vector3(1, 0, 0)));

        skin.Shapes = [new BlendShape { Corners = [1], Moves = [new Vector3(0, -1, 0)] }];
        skin.SetShapeWeight(0, 50);
        // Weights are percentages: half of the move by -1 takes the corner from 1 to 0.5.
        Assert.Equal(0.5f, skin.Shape!.Vertices[1].Position.Y);
        skin.SetShapeWeight(0, 150);
        // The move stops at 100 percent, though the weight reads back as it was set. The mesh
        // itself, which others may share, keeps its 1.
        Assert.Equal((0f, 150f), (skin.Shape!.Vertices[1].Position.Y, skin.GetShapeWeight(0)));
        Assert.Equal(1, mesh.Vertices[1].Position.Y);
    }

    [Theory]
    [InlineData(float.PositiveInfinity), InlineData(float.NegativeInfinity), InlineData(float.NaN), InlineData(1e30f)]
    public void NoSpeedMakesAFrameEndless(float speed)
    {
        var clip = Hold("arm", 1, loops: true);
        // The event matters: looking for events pass by pass would take forever with so many
        // passes in a frame.
        clip.Events = [new ClipEvent { Time = 0.5f, Method = "Nobody" }];
        animator.Controller = new() { Layers = [new MotionLayer { States = [new MotionState { Name = "run", Clip = clip }] }] };
        animator.Speed = speed;
        for (int i = 0; i < 3; i++) Runtime.Frame();
        animator.Speed = 1;
        Runtime.Frame();
        // Back at speed 1 the pose must be a number again, not a NaN left from the frames before.
        Assert.Equal(1, arm.LocalPosition.X);
    }
}
