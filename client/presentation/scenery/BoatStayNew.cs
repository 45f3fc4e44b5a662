namespace Game;

/// <summary>Rocks a boat on the water: now it leans to one side and the other, now it lies level for a while.</summary>
public partial class BoatStayNew : Component
{
    /// <summary>How far it may lean, as parts of a quaternion.</summary>
    [Saved] public float angleZ = 0.006f, angleX = 0.003f;

    /// <summary>Seconds in which it leans, and in which it lies level.</summary>
    [Saved] public float delay = 4, delayStable = 4;

    /// <summary>Whether the boat leans at all, and whether it lies level in between.</summary>
    [Saved] public bool swingstart = true, stabilazing = true;

    /// <summary>Its heading, without the lean. Unless given, the one it begins with.</summary>
    [Saved] public Quaternion EndTransf;

    /// <summary>How quickly it leans, and comes back.</summary>
    [Saved] public float speed = 0.6f, StableSpeed = 0.6f;

    /// <summary>The height at which it floats.</summary>
    [Saved] public float BoatHigh = 0.4f;

    private bool StableGO = true;
    private float rX, rZ;

    protected override void OnStart()
    {
        if (EndTransf is { Y: 0, W: 0 }) EndTransf = Rotation3.Euler(0, Transform.Euler.Y, 0);
        if (swingstart) Run(Swing());
        if (stabilazing) Run(Stabilize());
    }

    protected override void OnFrame()
    {
        float dt = float.Min(Time.Delta, 1);
        var place = Transform.Position;
        Transform.Position = place with { Y = place.Y + (BoatHigh - place.Y) * dt };
        if (StableGO)
        {
            (EndTransf.X, EndTransf.Z) = (rX, rZ);
            Transform.Rotation = Rotation3.Slerp(Transform.Rotation, EndTransf, float.Min(dt * speed, 1));
        }
        else Transform.Rotation = Rotation3.Slerp(Transform.Rotation, Rotation3.Euler(0, Transform.Euler.Y, 0), float.Min(dt * StableSpeed, 1));
    }

    private IEnumerator Swing()
    {
        while (true)
        {
            rX = RandomNumbers.Range(-angleX, angleX);
            rZ = RandomNumbers.Range(-angleZ, angleZ);
            yield return Wait.Seconds(delay);
        }
    }

    private IEnumerator Stabilize()
    {
        while (true)
        {
            StableGO = true;
            yield return Wait.Seconds(delay);
            StableGO = false;
            yield return Wait.Seconds(delayStable);
        }
    }
}
