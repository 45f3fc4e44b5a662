namespace Engine;

/// <summary>A live particle. Places and directions are those of the world or of the system's object.</summary>
public record struct Particle
{
    public Vector3 Position, Velocity;

    /// <summary>Degrees. What always faces the camera turns by z alone.</summary>
    public Vector3 Rotation;

    /// <summary>Degrees a second.</summary>
    public Vector3 Spin;

    /// <summary>At birth; size and colour over life are factors on these.</summary>
    public float Size;
    public Color Color;

    /// <summary>Seconds: all of them, and those that are left.</summary>
    public float Lifetime, Remaining;
}

/// <summary>Particles that come all at once, so many seconds after each beginning.</summary>
public record struct ParticleBurst(float Time, FloatRange Count);

/// <summary>Where particles are born and where they fly: out of a volume, or along the forward axis for a box.</summary>
public enum ParticleShape { Point, Sphere, Hemisphere, Cone, Ring, Box }

/// <summary>
/// How particles are turned: toward the camera; along their way, as seen by the camera; or by their rotation in the
/// world or on their object.
/// </summary>
public enum ParticleFacing { Camera, Velocity, World, Object }
