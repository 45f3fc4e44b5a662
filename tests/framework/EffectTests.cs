/*
 * Follows effects from a packed template through loading, playing and ending to being used again.
 * Start packs a template, lets EffectManager find it by name and finishes the loading, after which
 * manager.Create hands out instances. Wait then runs whole frames, and the tests compare the
 * effect's state shortly before and shortly after a moment at which it should change. Templates
 * must be complete before Start, as it packs them.
 */
using Flag = Quoll.EffectCtrl.Flag;

namespace FrameworkTests;

/// <summary>Effects from their packed templates to their end. Frames last a thirtieth of a second.</summary>
public sealed class EffectTests : IDisposable
{
    private readonly AssetWorld world = new();
    private EffectManager manager;

    public void Dispose()
    {
        // The delegate is static and would otherwise still answer in the next test.
        EffectManager.nameToPath = null;
        world.Dispose();
    }

    [Fact]
    public void AnEffectPlaysEndsAndIsUsedAgain()
    {
        Start("ef_plain");
        var effect = manager.Create("ef_plain");
        int ends = 0;
        effect.OnEnd = ended =>
        {
            ends++;
            // Deleting an effect from within its own end must not put it back twice.
            ended.Delete(); // it ends anyway
        };
        Wait(2);
        Assert.True(effect.isPlaying);
        Assert.True(effect.Owner.Active);
        Wait(2);
        Assert.Equal((1, true, false), (ends, effect.isEnd, effect.Owner.Active));
        effect.Delete();

        var again = manager.Create("ef_plain");
        Assert.Equal(effect, again);
        // Had the effect been put back twice, this call would return the same instance again.
        Assert.NotEqual(effect, manager.Create("ef_plain"));
        Assert.Equal((false, 0f), (again.isEnd, again.progressTime));

        var thing = new SceneObject("thing");
        var onThing = manager.Create("ef_plain", thing.Transform);
        // Takes the effect off the object before that is destroyed. It survives and is the next
        // one handed out.
        manager.TakeBack(thing.Transform);
        EngineObject.Destroy(thing);
        Runtime.Frame();
        Assert.True(again.Owner.Active);
        Assert.Equal(onThing, manager.Create("ef_plain"));
    }

    [Fact]
    public void WhatIsNotLoadedDoesNotPlay()
    {
        Start("ef_plain");
        manager.LoadAhead("ef_missing");
        world.Finish();
        Assert.Contains("ef_missing", LoggedErrors.TakeOne());
        Assert.False(manager.IsLoaded("ef_missing"));
        Assert.Null(manager.Create("ef_missing"));
        // Neither call may throw: one effect failed to load, the other was never asked for.
        manager.PlayOneShot(Vector3.One, "ef_missing");
        manager.PlayOneShot(Vector3.One, Quaternion.Identity, "ef_unknown");

        Assert.True(manager.IsLoaded("ef_plain"));
        var effect = manager.Create("ef_plain");
        // Clear destroys the instances and forgets what was loaded, so the name must be loaded
        // anew before Create works again.
        manager.Clear();
        Runtime.Frame();
        Assert.True(effect == null);
        Assert.Null(manager.Create("ef_plain"));
        manager.LoadAhead("ef_plain");
        world.Finish();
        Assert.NotNull(manager.Create("ef_plain"));
    }

    [Fact]
    public void CallbacksMayRemoveOtherEffects()
    {
        Start("ef_plain");
        var effects = Enumerable.Range(0, 4).Select(_ => manager.Create("ef_plain")).ToArray();
        // Removes another effect while the manager is going through them. Four different instances
        // afterwards show that none was put back twice.
        effects[2].OnEnd = _ => effects[0].Delete();
        Wait(4);
        Assert.Equal(4, Enumerable.Range(0, 4).Select(_ => manager.Create("ef_plain")).Distinct().Count());
    }

    private sealed class PhysicsPass : Component
    {
        public EffectCtrl Effect;
        /// <summary>
        /// Drives the effect from the physics step, the pass that isUpdatePhysics is meant for.
        /// </summary>
        protected override void OnPhysicsStep() => Effect.OnUpdate();
    }

    [Theory, InlineData(1), InlineData(0.5f)]
    public void RealTimeIsRealInThePhysicsPass(float scale)
    {
        var effect = new SceneObject("effect").Add<EffectCtrl>();
        effect.time = 10;
        effect.isUpdatePhysics = true;
        effect.isRealTime = true;
        effect.Add<PhysicsPass>().Effect = effect;
        Time.Scale = scale;
        float before = effect.progressTime;
        // Thirty frames are one second of real time, and the effect must show that second at
        // either time scale.
        Wait(30);
        Assert.Equal(1, effect.progressTime - before, 0.05f);
    }

    [Fact]
    public void ALoopGoesOnUntilItIsStopped()
    {
        var template = Template("ef_loop");
        var glow = new SceneObject("Glow");
        glow.Transform.SetParent(template.Transform, keepWorld: false);
        var ctrl = template.Add<EffectCtrl>();
        ctrl.flags |= Flag.IsLoop | Flag.IsRealTime;
        (ctrl.time, ctrl.loopStartTime) = (2, 0.5f);
        ctrl.objectInfos = [new EffectCtrl.ObjectInfo { obj = glow, startTime = 1, endTime = 1.5f }];
        ctrl.Reset();
        Start(template);
        // Game time stands still, so only an effect that runs on real time can move on.
        Time.Scale = 0;

        var effect = manager.Create("ef_loop");
        Transform part = effect.Transform.Child(0);
        Assert.False(part.Owner.ActiveSelf);
        // 31 frames are 1.03 seconds, just after the part's start at 1. Another 15 make 1.53, just
        // after its end at 1.5.
        Wait(31);
        Assert.True(part.Owner.ActiveSelf);
        Wait(15);
        Assert.False(part.Owner.ActiveSelf);
        effect.progressTime = 2;
        Runtime.Frame(0.03f);
        Assert.Equal(0.47f, effect.progressTime, 3);
        // Ten more seconds are several times the length of 2, so only the loop can keep the effect
        // alive.
        Wait(300);
        Assert.False(effect.isEnd);
        effect.Stop();
        Wait(1);
        Assert.True(effect.isEnd);
    }

    [Fact]
    public void RepeatingAlphasFadeWhenALoopEnds()
    {
        var template = Template("ef_pulse");
        template.Add<CanvasGroup>();
        var group = template.Add<TweenGroup>();
        group.playOnCreate = true;
        group.tweenArray =
        [
            new TweenAction(TweenAction.ActionType.UICanvasGroupAlpha) { from = new Vector3(1), to = new Vector3(1), animType = Tween.AnimType.Loop },
        ];
        var ctrl = template.Add<EffectCtrl>();
        ctrl.flags |= Flag.IsLoop;
        ctrl.loopEndTweenAlphaFadeOutTime = 0.5f;
        ctrl.Reset();
        Start(template);

        var effect = manager.Create("ef_pulse");
        Wait(10);
        Assert.Equal(1, effect.Get<CanvasGroup>().Alpha);
        effect.Stop();
        // 8 of the 15 frames that the fade of 0.5 seconds takes leave an alpha of about 0.47.
        // After 14 frames it is still running, after 17 it is over.
        Wait(8);
        Assert.InRange(effect.Get<CanvasGroup>().Alpha, 0.4f, 0.55f);
        Wait(6);
        Assert.False(effect.isEnd);
        Wait(3);
        Assert.True(effect.isEnd);
    }

    [Fact]
    public void ParticlesLiveOnAndSoundsEndWithTheEffect()
    {
        var template = Template("ef_smoke");
        var smoke = template.Add<ParticleSystem>();
        smoke.Rate = 30;
        smoke.Lifetime = 0.5f;
        smoke.Duration = 1;
        var ctrl = template.Add<EffectCtrl>();
        ctrl.flags |= Flag.Is2D;
        // The sound loops and would last 100 seconds, so if it falls silent, the end of the effect
        // is the reason.
        ctrl.soundInfos = [new EffectCtrl.SoundInfo { isLoop = true, endTime = 100, clip = new AudioClip(new float[48000]) }];
        ctrl.Reset();
        Start(template);
        var sounds = new SceneObject("Sounds").Add<SoundManager>();

        var effect = manager.Create("ef_smoke");
        // 29 frames lie just within the particles' round of one second, and 32 lie beyond it. The
        // last particles live half a second longer, so the effect ends only after about 45 frames,
        // before the 52 reached below.
        Wait(29);
        Assert.True(effect.isPlaying);
        Assert.True(IsSounding());
        Wait(3); // its round is over
        Assert.False(effect.isPlaying);
        Assert.False(effect.isEnd);
        Wait(20);
        Assert.True(effect.isEnd);
        // Gives the sound a few frames to stop after the effect has ended.
        Wait(3);
        Assert.False(IsSounding());

        bool IsSounding()
        {
            var sources = new System.Collections.Generic.List<AudioSource>();
            sounds.Owner.GetAll(sources);
            return sources.Exists(source => source.IsPlaying);
        }
    }

    private static SceneObject Template(string name)
    {
        // The switch is static and affects objects made while it is on, so it is turned off again
        // even if the constructor throws.
        SceneObject.MakeTemplates = true;
        try
        {
            return new SceneObject(name);
        }
        finally
        {
            SceneObject.MakeTemplates = false;
        }
    }

    private void Start(string name) => Start(Template(name));

    private void Start(SceneObject template)
    {
        string name = template.Name;
        // The path must consist of the same parts as the AssetPath built below, or the manager
        // won't find the template.
        world.Pack(pack => pack.Add("xor/one/ef_prefab/" + name, template));
        Assert.True(world.Update());
        EffectManager.nameToPath = (string effect, out AssetPath path) => path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "ef_prefab", effect);
        manager = new SceneObject("Effects").Add<EffectManager>();
        manager.LoadAhead(name);
        // LoadAhead only begins the loading. Without this step Create would find nothing.
        world.Finish();
    }

    private static void Wait(int frames)
    {
        for (; frames > 0; frames--) Runtime.Frame();
    }
}
