namespace Engine;

/// <summary>
/// Runs the frames. With a window the program's loop calls <see cref="Frame"/> 30 times a second;
/// without one, tests and benchmarks do.
/// </summary>
public static partial class Runtime
{
    public const int FramesPerSecond = 30;

    /// <summary>The program has been asked to end; the loop leaves after the frame.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>
    /// Asked when the player wants to leave the game, with what follows. False keeps him there; what follows may still run later.
    /// </summary>
    public static Func<Action, bool>? MayLeave;

    public static void Quit() => IsQuitting = true;

    /// <summary>The player has closed the window, or says that he wants to leave.</summary>
    public static void Close() => Leave(Quit);

    /// <summary>Does what ends the game, if nothing speaks against it.</summary>
    public static void Leave(Action leave)
    {
        if (MayLeave?.Invoke(leave) != false) leave();
    }

    /// <summary>Whether the current frame is drawn. After a frame that isn't, the next one follows at once.</summary>
    public static bool IsFrameDrawn { get; private set; }

    /// <summary>One frame of so many real seconds.</summary>
    public static void Frame(double seconds = 1.0 / FramesPerSecond, bool isDrawn = true)
    {
        IsFrameDrawn = isDrawn;
        Time.BeginFrame(seconds);
        Background.Finish();
        if (isDrawn) GpuUploads.Frame();
        Scenes.RunRequests();
        LifeCycle.CallStarts();

        // Pointers
        Input.BeginFrame();
        KeyTouch.Frame();
        EventSystem.Process();
        Ads.Frame();

        while (Time.BeginPhysicsStep())
        {
            PhysicsWorld.BeginStep();
            NavigationAgent.StepAll();
            LifeCycle.PhysicsSteps.Call();
            PhysicsWorld.Step();
            StepFunctions.Resume(Wait.PhysicsStep);
            Time.EndPhysicsStep();
        }
        PhysicsWorld.EndSteps();

        LifeCycle.CallStarts();
        LifeCycle.Frames.Call();
        StepFunctions.Resume();

        // Animation
        Director.Frame();
        Animator.Frame();

        // Particles
        ParticleSystem.Frame();

        // Objects made in this frame get their place before they are drawn.
        LifeCycle.CallStarts();
        LifeCycle.LateFrames.Call();
        TrailRenderer.Frame();

        // Sound
        Mixer.Frame();

        // Canvases
        Canvas.Frame();

        // Drawing
        if (isDrawn)
        {
            Drawing.Frame();
            StepFunctions.Resume(Wait.EndOfFrame);
        }
        Destruction.Flush();
    }

    /// <summary>The window was minimised or shown again.</summary>
    public static void Pause(bool paused)
    {
        LifeCycle.AppPause(paused);
        if (paused) Preferences.Save();
    }

    public static void Focus(bool focused) => LifeCycle.AppFocus(focused);

    /// <summary>Tells everyone that the program ends.</summary>
    public static void End()
    {
        LifeCycle.AppQuit();
        Scenes.Clear();
        Files.AwaitHeldAgain();
        Preferences.Save();
    }

    /// <summary>
    /// Back to the state of a program that has just started; each test begins with it. The window and its devices stay.
    /// </summary>
    public static void Reset() => EngineState.Reset();
}
