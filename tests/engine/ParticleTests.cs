/*
 * Checks particle systems and trails by stepping the engine frame by frame and reading what is
 * alive afterwards. Tests build a system with System, advance with Seconds or Runtime.Frame, then
 * look at Particles, IsPlaying and IsAlive. The engine keeps its state in statics such as Runtime
 * and Time, so the constructor and Dispose both reset it, and xUnit makes a new instance for each
 * test. Time is counted in thirtieths of a second, so the expected numbers follow from rate,
 * lifetime and frames passed.
 */
namespace EngineTests;

public sealed class ParticleTests : IDisposable
{
    public ParticleTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    /// <summary>
    /// The holder is inactive while the component is added and set up, so settings such as
    /// StartDelay and Bursts are in place before the system first wakes. Activating it last is what
    /// starts it. Without that order the defaults could already be at work when the callback runs.
    /// </summary>
    private static ParticleSystem System(Action<ParticleSystem>? set = null)
    {
        var holder = new SceneObject("holder") { ActiveSelf = false };
        var system = holder.Add<ParticleSystem>();
        system.Source = ParticleShape.Point;
        set?.Invoke(system);
        holder.ActiveSelf = true;
        return system;
    }

    /// <summary>
    /// Rounds to whole frames at 30 a second: 0.4 becomes 12 frames and 1.1 becomes 33. Rounding,
    /// not truncating, keeps a product just under a whole number from losing a frame.
    /// </summary>
    private static void Seconds(double seconds)
    {
        for (int i = 0; i < (int)Math.Round(seconds * 30); i++) Runtime.Frame();
    }

    [Fact]
    public void EmitsAtItsRateUntilItsParticlesAreGone()
    {
        var system = System(s =>
        {
            s.Loops = false;
            s.Duration = 2;
            s.Rate = 10;
            s.Lifetime = 1;
            s.StartDelay = 0.5f;
        });
        Seconds(0.4);
        Assert.Equal(0, system.Particles.Length);
        // 1.5 seconds have passed, of which 0.5 were delay, so one second at 10 a second gives
        // about 10. The range allows one either way at the frame edges.
        Seconds(1.1);
        Assert.InRange(system.Particles.Length, 9, 11);
        // At 2.7 seconds emission is over, since delay and duration end at 2.5, but particles born
        // after 1.7 still live. The system counts as playing until they are gone, at 3.5 at the
        // latest.
        Seconds(1.2);
        Assert.True(system.IsPlaying);
        Assert.True(system.Particles.Length > 0);
        Seconds(1);
        Assert.False(system.IsPlaying);
        Assert.False(system.IsAlive());
    }

    [Fact]
    public void BurstsComeOnceARound()
    {
        var system = System(s =>
        {
            s.Rate = 0;
            s.Duration = 1;
            // Outlives the test, so the count is the sum of the bursts so far and nothing is lost
            // to age.
            s.Lifetime = 100;
            s.Bursts = [new(0, 3), new(0.5f, 2)];
        });
        Seconds(0.4);
        Assert.Equal(3, system.Particles.Length);
        Seconds(0.2);
        Assert.Equal(5, system.Particles.Length);
        // 2.6 seconds reach into the third round, whose second burst came at 2.5: three rounds of
        // 3 + 2 make 15.
        Seconds(2);
        Assert.Equal(15, system.Particles.Length);
    }

    [Fact]
    public void StopLetsLiveOnesFinishAndClearDoesNot()
    {
        var system = System();
        var child = new SceneObject("child").Add<ParticleSystem>();
        // Parenting puts the child under the system's control: Stop and Play are called on the
        // parent alone, yet the child is expected to follow.
        child.Transform.Parent = system.Transform;
        Seconds(1);
        system.Stop();
        int left = child.Particles.Length;
        Seconds(1);
        Assert.True(left > 0);
        Assert.False(child.IsPlaying);
        Assert.True(system.IsAlive());
        // An unchanged count shows both that emission ended and that no live particle was removed
        // by a plain Stop.
        Assert.Equal(left, child.Particles.Length);
        system.Play();
        Seconds(1);
        Assert.True(child.Particles.Length > left);
        system.Stop(clear: true);
        Assert.False(system.IsAlive());

        // Switching the owner off and on starts the whole tree again, even after an explicit Stop.
        system.Owner.ActiveSelf = false;
        system.Owner.ActiveSelf = true;
        Assert.True(system.IsPlaying);
        Assert.True(child.IsPlaying);
    }

    [Fact]
    public void ALifetimeFactorOfZeroOrLessEmitsNothing()
    {
        var system = System();
        system.LifetimeFactor = -0.01f;
        Seconds(1);
        Assert.Equal(0, system.Particles.Length);
        // The factor shortens lives and not the rate, so after a second births and deaths balance
        // at a small, steady number.
        system.LifetimeFactor = 0.1f;
        Seconds(1);
        Assert.InRange(system.Particles.Length, 4, 6);
    }

    [Fact]
    public void ParticlesInTheWorldStayBehind()
    {
        foreach (bool inWorld in new[] { false, true })
        {
            var system = System(s =>
            {
                s.InWorld = inWorld;
                s.Speed = 0;
                // Three births a frame, so each frame has particles of its own to look at.
                s.Rate = 90;
            });
            system.Transform.Position = new Vector3(5, 0, 0); // its way begins here
            Runtime.Frame();
            foreach (var particle in system.Particles) Assert.Equal(inWorld ? 5 : 0, particle.Position.X, 3);
            system.Transform.Position = new Vector3(10, 0, 0);
            // The first particle is the oldest and the last the newest. In the world the oldest
            // stays at 5 while the newest is born at 10; otherwise positions are relative to the
            // system and both read 0.
            Runtime.Frame();
            Assert.Equal(inWorld ? 5 : 0, system.Particles[0].Position.X, 3);
            Assert.Equal(inWorld ? 10 : 0, system.Particles[^1].Position.X, 3);
        }
    }

    private sealed class LayFlat : Component
    {
        public Bounds Seen;

        protected override void OnBeforeRender(Camera camera)
        {
            var system = Get<ParticleSystem>()!;
            // The ref loop variable writes into the system's own particles; a plain one would be a
            // copy. Shape is read only afterwards, so its bounds have to reflect these late
            // changes.
            foreach (ref var particle in system.Particles) (particle.Position, particle.Rotation) = (new Vector3(0, 0, 5), new Vector3(90, 0, 0));
            Seen = system.Shape!.Bounds;
        }
    }

    [Fact]
    public void WhatIsWrittenJustBeforeDrawingIsDrawn()
    {
        new SceneObject("camera").Add<Camera>().Transform.Position = new Vector3(0, 0, -5);
        var system = System(s =>
        {
            s.Rate = 0;
            s.Bursts = [new(0, 1)];
            s.Speed = 0;
            s.Facing = ParticleFacing.World;
        });
        var flat = system.Add<LayFlat>();
        Runtime.Frame();
        Assert.True(Vectors.Near(flat.Seen.Center, new Vector3(0, 0, 5)), $"{flat.Seen}");
        // A quad of side 1 turned 90 degrees about X lies in the XZ plane, hence no height. World
        // facing is needed here, as the particle's own rotation must decide how it lies.
        Assert.True(Vector3.Distance(flat.Seen.Size, new Vector3(1, 0, 1)) < 1e-4f, $"{flat.Seen}");
    }

    [Fact]
    public void ATrailFollowsAndFades()
    {
        var trail = new SceneObject("trail").Add<TrailRenderer>();
        for (int i = 0; i < 10; i++)
        {
            trail.Transform.Position += Vector3.UnitX;
            Runtime.Frame();
        }
        Assert.Equal(10, trail.PointCount);
        // Ten points at X 1 to 10 span 9, and the bounds reach 0.2 further in all.
        Assert.Equal(9.2f, trail.Bounds.Size.X, 3);
        trail.Clear();
        // Clear empties the trail, and the next frame lays a first point where the object now
        // stands.
        Runtime.Frame();
        Assert.Equal(1, trail.PointCount);
        Time.Scale = 0;
        Runtime.Frame();
        Assert.Equal(1, trail.PointCount);
    }
}
