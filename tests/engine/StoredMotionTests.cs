/*
 * Checks that a scene saved to a bundle still works after loading. Build makes the object tree,
 * the bundle writer stores it, and the test copies the loaded template and runs frames on the
 * copy. The checks read the copy alone, so a reference still pointing into the template would show
 * up as a wrong bone or a part that doesn't move.
 */
namespace EngineTests;

/// <summary>A whole presentation out of a bundle: a model with skin and motions, its timeline, particles and a sound.</summary>
public sealed class StoredMotionTests : IDisposable
{
    public StoredMotionTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    private static SceneObject Build()
    {
        // The flag is static, so it has to be false again before returning, or the copy and later
        // objects would be made under it.
        SceneObject.MakeTemplates = true;
        var root = new SceneObject("show");
        var model = new SceneObject("model");
        model.Transform.SetParent(root.Transform, keepWorld: false);
        var arm = new SceneObject("arm");
        arm.Transform.SetParent(model.Transform, keepWorld: false);

        // X equals the clip's time, so the arm's position tells how far the motion has run. The
        // event at 0.1 s is what starts the sound, as the test never plays it directly.
        var clip = new AnimationClip("wave", 1, true, [new("arm", ChannelKind.Position)], (_, time) => new Vector4(time, 0, 0, 0)) { Events = [new(0.1f, "Play")] };
        model.Add<Animator>().Controller = new AnimationController
        {
            Layers = [new MotionLayer { States = [new() { Name = "still" }, new() { Name = "wave", Clip = clip }] }],
        };
        model.Add<SkinnedMeshRenderer>().SetBones([arm.Transform]);
        var voice = model.Add<AudioSource>();
        voice.Clip = new AudioClip([0.5f, 0.5f], 1, 2);

        var dust = model.Add<ParticleSystem>();
        // With no steady rate, one burst of three and a lifetime of 9 s, exactly three particles
        // are alive at the check.
        dust.Rate = 0;
        dust.Bursts = [new(0, (3, 3))];
        dust.Lifetime = (9, 9);

        var signals = new SignalTrack { Name = "Signal Track", Markers = [new SignalEmitter { Name = "Open", Time = 0.2f }] };
        var lamp = new ActivationTrack { Clips = [new() { Start = 0.1f, Duration = 1, Asset = new PlainClip() }] };
        var director = root.Add<Director>();
        director.Asset = new TimelineAsset { Tracks = [signals, lamp] };
        director.SetBinding(lamp, arm);
        director.PlaysWhenEnabled = true;
        SceneObject.MakeTemplates = false;
        return root;
    }

    [Fact]
    public void EverythingPlaysAfterABundle()
    {
        var writer = new BundleWriter("shows");
        writer.Add("show", Build());
        var template = Bundle.Open(writer.Write())!.Load<SceneObject>("show")!;
        var show = EngineObject.Copy(template);
        var model = show.Transform.FindChild("model")!.Owner;
        var arm = model.Transform.FindChild("arm")!;

        Runtime.Frame();
        // The activation clip starts at 0.1 s, so the arm is still off in the first frame.
        Assert.False(arm.Owner.ActiveSelf);
        Assert.Equal(3, model.Get<ParticleSystem>()!.Particles.Length);
        Assert.Same(arm, model.Get<SkinnedMeshRenderer>()!.BoneTransforms[0]);

        model.Get<Animator>()!.Play("wave");
        for (int i = 0; i < 15; i++) Runtime.Frame();
        Assert.Equal(0.5f, arm.LocalPosition.X, 2);
        Assert.True(arm.Owner.ActiveSelf);
        Assert.True(model.Get<AudioSource>()!.IsPlaying);
        Assert.Equal("Signal Track", show.Get<Director>()!.Asset!.Tracks.First().Name);
    }
}
