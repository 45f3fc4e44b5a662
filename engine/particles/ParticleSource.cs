/*
 * Adds new particles to a ParticleSystem over time. Play calls Begin, which must come before the
 * first Emit because it seeds the random numbers; then Advance calls Emit once a frame while time
 * passes. Emit works out how many are due from rate, movement and bursts, and Add makes each from
 * a Birthplace and random values.
 */
namespace Engine;

/// <summary>Decides when and where the particles of a system are born.</summary>
internal sealed class ParticleSource
{
    private uint random;
    private float owed;

    // Null before the first particles, so that placing a new object does not count as moving it.
    private Vector3? lastPlace;

    public void Begin(ParticleSystem system)
    {
        (owed, lastPlace) = (0, null);
        // From 0, Next would return 0 forever; setting the last bit prevents that. Later runs go
        // on with the sequence.
        if (random == 0) random = (uint)system.Id * 2654435761 | 1;
    }

    /// <summary>
    /// Emits what falls due between two moments since the beginning. Those born early in a long frame have come some
    /// way by its end.
    /// </summary>
    public void Emit(ParticleSystem system, float from, float to, float frame)
    {
        if (to <= from) return;
        var place = system.Transform.Position;
        var way = place - (lastPlace ?? place);
        // Fractions are carried over: at 10 a second and 0.016 seconds a frame, the seventh frame
        // reaches 1.12, emits one and keeps 0.12.
        owed += system.Rate * (to - from) + system.RateByWay * way.Length();
        int due = (int)Math.Min(owed, system.MaxCount);
        // Whole particles above MaxCount are dropped: with a limit of 1000, 1500.4 leaves 0.4.
        owed -= MathF.Floor(owed);
        for (int i = 0; i < due; i++)
        {
            // With four due, the first is three quarters of a frame old and as far back on the
            // way; the last is new.
            float part = (i + 1f) / due;
            Add(system, way * (part - 1), frame * (1 - part));
        }
        foreach (var burst in system.Bursts)
        {
            int times = TimesDue(system, burst.Time, from, to);
            for (int i = 0; i < times; i++)
                for (int left = (int)MathF.Round(burst.Count.At(Next())); left > 0; left--) Add(system, default, 0);
        }
        lastPlace = place;
    }

    /// <summary>
    /// A burst at `from` counts, one at `to` doesn't, so adjoining spans don't count it twice.
    /// Looping every 5 seconds, a burst at 1 falls between 5.9 and 6.1: 2 - 1 = 1.
    /// </summary>
    private static int TimesDue(ParticleSystem system, float at, float from, float to)
    {
        if (!system.Loops || system.Duration <= 0) return at >= from && at < to ? 1 : 0;
        // Counts the repetitions of a moment between two points of time.
        return (int)(MathF.Ceiling((to - at) / system.Duration) - MathF.Ceiling((from - at) / system.Duration));
    }

    private void Add(ParticleSystem system, Vector3 behind, float age)
    {
        float lifetime = system.Lifetime.At(Next()) * system.LifetimeFactor;
        // It would be over by the end of the frame. This also keeps Lifetime above 0, by which
        // ParticleGeometry divides.
        if (!(lifetime > age)) return;
        var (position, direction) = Birthplace(system);
        var velocity = direction * system.Speed.At(Next());
        if (system.InWorld)
        {
            var transform = system.Transform;
            position = transform.ToWorld(position) + behind;
            velocity = transform.DirectionToWorld(velocity);
        }
        // Advance moves the older particles before it emits, so the step for `age` isn't made
        // twice.
        system.TryAdd(new Particle
        {
            Position = position + velocity * age,
            Velocity = velocity,
            Rotation = system.StartRotation + new Vector3(0, 0, system.StartTurn.At(Next())),
            Spin = system.SpinPerAxis + new Vector3(0, 0, system.Spin.At(Next())),
            Size = system.Size.At(Next()),
            Color = Color.Lerp(system.ColorFrom, system.ColorTo, Next()),
            Lifetime = lifetime,
            Remaining = lifetime - age,
        });
    }

    private (Vector3 Position, Vector3 Direction) Birthplace(ParticleSystem system)
    {
        switch (system.Source)
        {
            case ParticleShape.Sphere:
            {
                var way = OnSphere();
                // The cube root fills the volume evenly: half the radius encloses an eighth of it,
                // and 0.125 gives 0.5.
                return (way * system.SourceRadius * MathF.Cbrt(Next()), way);
            }
            case ParticleShape.Hemisphere:
            {
                var way = OnSphere();
                way.Z = MathF.Abs(way.Z);
                return (way * system.SourceRadius * MathF.Cbrt(Next()), way);
            }
            case ParticleShape.Cone:
            {
                var (side, distance) = (OnCircle(), MathF.Sqrt(Next()));
                // Straight ahead in the middle, tilted by the whole SourceAngle at the rim.
                var (sin, cos) = MathF.SinCos(system.SourceAngle * distance * (MathF.PI / 180));
                return (side * distance * system.SourceRadius, side * sin + Vector3.UnitZ * cos);
            }
            case ParticleShape.Ring:
            {
                var side = OnCircle();
                return (side * system.SourceRadius, side);
            }
            case ParticleShape.Box:
                return (new Vector3(Next() - 0.5f, Next() - 0.5f, Next() - 0.5f) * system.SourceSize, Vector3.UnitZ);
            default:
                return (default, Vector3.UnitZ);
        }
    }

    private Vector3 OnCircle()
    {
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        return new Vector3(cos, sin, 0);
    }

    private Vector3 OnSphere()
    {
        // Slices of equal height have equal area on a sphere, so an even z spreads the directions
        // evenly.
        float z = Next() * 2 - 1;
        return OnCircle() * MathF.Sqrt(1 - z * z) + new Vector3(0, 0, z);
    }

    // A separate generator, so that effects don't influence the game's random numbers.
    private float Next()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        // A float holds these 24 bits exactly, so the result can be 0 but stays below 1.
        return (random >> 8) / 16777216f;
    }
}
