namespace Engine;

/// <summary>
/// What a step function may yield besides null (one frame), another IEnumerator (run to its end) and a running
/// <see cref="StepFunction"/>. Waiting for something that is already over costs no frame.
/// </summary>
public abstract class Wait
{
    /// <summary>Goes on after the frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new Moment();

    /// <summary>Goes on after the next physics step.</summary>
    public static readonly Wait PhysicsStep = new Moment();

    /// <summary>Asked once per frame, and once when the wait begins.</summary>
    public abstract bool IsOver { get; }

    /// <summary>Seconds of game time. One object may be used by many step functions, again and again.</summary>
    public static WaitSeconds Seconds(float seconds) => new(seconds);

    public static Wait Until(Func<bool> condition) => new Condition(condition, true);
    public static Wait While(Func<bool> condition) => new Condition(condition, false);

    private sealed class Moment : Wait
    {
        public override bool IsOver => false;
    }

    private sealed class Condition(Func<bool> test, bool wanted) : Wait
    {
        public override bool IsOver => test() == wanted;
    }
}

/// <summary>A wait of so many seconds of game time, counted by each step function that yields it.</summary>
public sealed class WaitSeconds(float seconds) : Wait
{
    public float Length { get; } = seconds;
    public override bool IsOver => Length <= 0;
}

/// <summary>Something that is under way: a scene load, an asset request, a download.</summary>
public class AsyncOperation : Wait
{
    public static readonly AsyncOperation Failed = new() { IsDone = true };

    private volatile bool done;

    public bool IsDone { get => done; private init => done = value; }
    public virtual float Progress => IsDone ? 1 : 0;
    public override bool IsOver => IsDone;

    /// <summary>Ends the wait. Any thread may call it, once the results are ready.</summary>
    public void Finish() => done = true;
}
