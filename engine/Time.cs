using System.Diagnostics;

namespace Engine;

/// <summary>
/// The clocks of the game. All but <see cref="SinceStart"/> stand still within a frame. Inside a physics step
/// <see cref="Delta"/> is the length of that step.
/// </summary>
public static partial class Time
{
    /// <summary>Length of a physics step in seconds.</summary>
    public const float FixedDelta = 0.02f;

    // Two slow pictures a second are enough for full speed. More steps in one frame would make a slow frame slower still.
    private const int MostSteps = 25;

    private static readonly Stopwatch clock = Stopwatch.StartNew();
    private static double physicsLag;
    private static float frameDelta;

    /// <summary>Factor on game time; 0 stops it.</summary>
    public static float Scale { get; set; } = 1;

    public static int FrameCount { get; private set; }
    public static float Delta => InPhysicsStep ? FixedDelta : frameDelta;
    public static float UnscaledDelta { get; private set; }

    /// <summary>Game time since the start.</summary>
    public static float Now => (float)Exact;
    public static double Exact { get; private set; }
    public static float UnscaledNow => (float)UnscaledExact;
    public static double UnscaledExact { get; private set; }

    /// <summary>Game time that the physics steps have covered.</summary>
    public static double PhysicsNow { get; private set; }

    /// <summary>Real seconds since somebody first asked, which the program does as it starts; goes on within a frame.</summary>
    public static double SinceStart => clock.Elapsed.TotalSeconds;

    public static bool InPhysicsStep { get; private set; }

    /// <summary>Game time that has passed but is not covered by a physics step yet.</summary>
    public static float PhysicsLag => (float)physicsLag;

    internal static void BeginFrame(double seconds)
    {
        FrameCount++;
        UnscaledDelta = (float)seconds;
        UnscaledExact += seconds;
        frameDelta = (float)(seconds * Scale);
        Exact += seconds * Scale;
        physicsLag = Math.Min(physicsLag + seconds * Scale, FixedDelta * MostSteps);
    }

    internal static bool BeginPhysicsStep()
    {
        // A hair of tolerance, so that rounding does not push a step into the next frame.
        if (physicsLag < FixedDelta - 1e-6) return false;
        physicsLag = Math.Max(physicsLag - FixedDelta, 0);
        PhysicsNow += FixedDelta;
        InPhysicsStep = true;
        return true;
    }

    internal static void EndPhysicsStep() => InPhysicsStep = false;
}
