using System.Buffers;

namespace Engine;

/// <summary>
/// Emits particles and draws them. Unless told otherwise it begins whenever its object is activated. Particle systems
/// below it are played and stopped along with it.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    private static List<ParticleSystem> enabled = [];

    // Emptied after each use, because it would keep destroyed objects in memory.
    private static readonly List<ParticleSystem> family = [];

    /// <summary>Seconds of one round, after the delay.</summary>
    [Saved] public float Duration = 5, StartDelay;
    [Saved] public bool Loops = true, PlaysWhenEnabled = true;

    /// <summary>Particles stay where they are when the object moves on.</summary>
    [Saved] public bool InWorld;
    [Saved] public int MaxCount = 1000;
    [Saved] public float SimulationSpeed = 1;

    /// <summary>Particles a second, particles for each unit that the object moves, and bursts.</summary>
    [Saved] public float Rate = 10, RateByWay;
    [Saved] public ParticleBurst[] Bursts = [];

    [Saved] public ParticleShape Source = ParticleShape.Cone;
    [Saved] public float SourceRadius = 0.5f;
    /// <summary>Degrees between the axis of a cone and its side.</summary>
    [Saved] public float SourceAngle = 25;
    [Saved] public Vector3 SourceSize = Vector3.One;

    // The values of a new particle.
    [Saved] public FloatRange Lifetime = 5, Speed = 5, Size = 1;
    /// <summary>Degrees; the second is added at random about z.</summary>
    [Saved] public Vector3 StartRotation;
    [Saved] public FloatRange StartTurn;
    /// <summary>Any colour between the two.</summary>
    [Saved] public Color ColorFrom = Color.White, ColorTo = Color.White;

    // How a particle changes over its life.
    [Saved] public Curve? SizeOverLife;
    [Saved] public Gradient? ColorOverLife;
    /// <summary>Degrees a second about the axis toward the viewer, or about all three.</summary>
    [Saved] public FloatRange Spin;
    [Saved] public Vector3 SpinPerAxis;
    /// <summary>The share of the world's gravity, a constant push, and how fast particles lose speed.</summary>
    [Saved] public float Gravity, Drag;
    [Saved] public Vector3 Force;

    [Saved] public ParticleFacing Facing;
    /// <summary>For particles that face along their way: the length as a multiple of the size.</summary>
    [Saved] public float Length = 1;
    /// <summary>The mesh of each particle; null for a square.</summary>
    [Saved] public Mesh? ParticleMesh;

    /// <summary>Factor on the lifetime of new particles. At 0 or below there are none.</summary>
    [Saved] public float LifetimeFactor = 1;

    private readonly ParticleGeometry geometry = new();
    private readonly ParticleSource source = new();
    private Particle[] particles = [];
    private int count;
    private float time;
    private Camera? viewer;
    private bool isShapeStale;

    /// <summary>Emitting, or waiting for its last particles to end.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The live ones, oldest first, to read and to write.</summary>
    public Span<Particle> Particles => particles.AsSpan(0, count);

    public bool SpinsOverLife => !Spin.IsZero || SpinsPerAxis;
    public bool SpinsPerAxis => SpinPerAxis != Vector3.Zero;

    /// <summary>Begins from the start; one that is playing already goes on.</summary>
    public void Play(bool withChildren = true)
    {
        foreach (var system in Family(withChildren))
        {
            if (system.IsPlaying || !system.ActiveAndEnabled) continue;
            system.IsPlaying = true;
            system.time = 0;
            system.source.Begin(system);
        }
        family.Clear();
    }

    /// <summary>Emits no more particles. Those alive live on, unless <paramref name="clear"/> is set.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        foreach (var system in Family(withChildren))
        {
            system.IsPlaying = false;
            if (clear) system.count = 0;
        }
        family.Clear();
    }

    /// <summary>True while there are particles, or some are still to come.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        bool isAlive = Family(withChildren).Exists(static system => system.IsPlaying || system.count > 0);
        family.Clear();
        return isAlive;
    }

    /// <summary>Makes room for all particles, so that the first run needn't.</summary>
    public void MakeRoom()
    {
        if (UsualMost > particles.Length) ChangeRoom(UsualMost);
        geometry.MakeRoom(this);
    }

    public override Mesh? Shape
    {
        get
        {
            if (count == 0) return null;
            if (isShapeStale && viewer != null) geometry.Build(this, viewer);
            isShapeStale = false;
            return geometry.Mesh;
        }
    }

    public override Bounds Bounds => geometry.BoundsOf(this);

    /// <summary>The mesh is made in the world, where the camera is.</summary>
    protected internal override Matrix4x4 Placement => Matrix4x4.Identity;

    protected internal override void Prepare(Camera camera) => (viewer, isShapeStale) = (camera, true);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        enabled.Add(this);
        if (PlaysWhenEnabled) Play(withChildren: false);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        enabled.Remove(this);
        IsPlaying = false;
        count = 0;
        GiveRoomBack();
    }

    // One that never ran may hold room as well.
    protected internal override void Release() => GiveRoomBack();

    /// <summary>Updates all systems, after the step functions and animation and before OnLateFrame.</summary>
    internal static void Frame()
    {
        for (int i = 0; i < enabled.Count; i++) enabled[i].Advance(Time.Delta * enabled[i].SimulationSpeed);
    }

    /// <summary>So many particles there will be at a time, unless bursts follow each other closely.</summary>
    internal int UsualMost
    {
        get
        {
            if (RateByWay > 0) return MaxCount;
            float most = Rate * Math.Min(Lifetime.To, Duration);
            foreach (var burst in Bursts) most += burst.Count.To;
            return (int)Math.Clamp(MathF.Ceiling(most), 1, MaxCount);
        }
    }

    /// <summary>Makes room for one more. False when there are enough.</summary>
    internal bool TryAdd(in Particle particle)
    {
        if (count >= MaxCount) return false;
        if (count == particles.Length) ChangeRoom(Math.Max(count * 2, UsualMost));
        particles[count++] = particle;
        return true;
    }

    private void Advance(float seconds)
    {
        if (count > 0) Move(seconds);
        if (!IsPlaying) return;
        float before = time - StartDelay;
        time += seconds;
        float now = time - StartDelay;
        bool ended = !Loops && now >= Duration;
        if (now > 0 && (Loops || before < Duration)) source.Emit(this, Math.Max(before, 0), ended ? Duration : now, seconds);
        if (ended && count == 0) IsPlaying = false;
    }

    private void Move(float seconds)
    {
        var push = Force - new Vector3(0, 9.81f * Gravity, 0);
        if (!InWorld && push != Vector3.Zero) push = Transform.DirectionToLocal(push);
        push *= seconds;
        float kept = Drag > 0 ? MathF.Exp(-Drag * seconds) : 1;
        int alive = 0;
        for (int i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Remaining -= seconds;
            if (!(particle.Remaining > 0)) continue;
            particle.Velocity = (particle.Velocity + push) * kept;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
            if (alive != i) particles[alive] = particle;
            alive++;
        }
        count = alive;
    }

    private void GiveRoomBack()
    {
        ChangeRoom(0);
        geometry.Release();
    }

    private void ChangeRoom(int needed)
    {
        var old = particles;
        particles = needed > 0 ? ArrayPool<Particle>.Shared.Rent(needed) : [];
        old.AsSpan(0, count).CopyTo(particles);
        if (old.Length > 0) ArrayPool<Particle>.Shared.Return(old);
    }

    private List<ParticleSystem> Family(bool withChildren)
    {
        family.Clear();
        if (withChildren) Owner.GetAllInChildren(family, inactiveToo: true);
        else family.Add(this);
        return family;
    }
}
