namespace Engine;

/// <summary>A step function under way. It ends with its object: when that is deactivated or destroyed.</summary>
public sealed class StepFunction
{
    internal Component? Host;
    internal StepFunction? Next, Previous; // the others of the same component

    // Limit for segments without a frame between them. Beyond it the function is taken for an endless loop.
    private const int MostAtOnce = 100_000;

    private readonly Stack<IEnumerator> nested = new(2);
    private IEnumerator current;
    private object? waitingFor;
    private int waitingSince = -1; // a new one is ready
    private double wakeTime;

    internal StepFunction(Component host, IEnumerator steps)
    {
        Host = host;
        current = steps;
    }

    public bool IsDone { get; private set; }

    /// <summary>Ends the function at its current wait.</summary>
    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        StepFunctions.Unlink(this);
        Host = null;
        waitingFor = null;
        nested.Clear();
    }

    /// <summary>Resumes if its wait is over; with a moment only if it waits for that moment.</summary>
    internal void Resume(Wait? moment)
    {
        try
        {
            if (moment is null ? IsReady() : ReferenceEquals(waitingFor, moment)) Advance();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, Host);
            Stop();
        }
    }

    private bool IsReady() => waitingFor switch
    {
        StepFunction other => other.IsDone,
        WaitSeconds => Time.Exact >= wakeTime && Time.FrameCount > waitingSince,
        Wait wait => !ReferenceEquals(wait, Wait.EndOfFrame) && !ReferenceEquals(wait, Wait.PhysicsStep) && wait.IsOver,
        _ => Time.FrameCount > waitingSince,
    };

    /// <summary>Runs until the next wait.</summary>
    private void Advance()
    {
        waitingFor = null;
        for (int segments = 0; !IsDone; segments++)
        {
            if (segments == MostAtOnce)
            {
                Log.Error("A step function that never waits for a frame was ended.", Host);
                Stop();
                return;
            }
            bool more = current.MoveNext();
            if (IsDone) return;
            if (!more)
            {
                if (!nested.TryPop(out var outer))
                {
                    Stop();
                    return;
                }
                current = outer;
                continue;
            }
            switch (current.Current)
            {
                case IEnumerator inner:
                    nested.Push(current);
                    current = inner;
                    continue;
                case StepFunction { IsDone: true }:
                case Wait { IsOver: true }:
                    continue;
                case WaitSeconds seconds:
                    wakeTime = Time.Exact + seconds.Length;
                    waitingFor = seconds;
                    break;
                case var other:
                    waitingFor = other;
                    break;
            }
            waitingSince = Time.FrameCount;
            return;
        }
    }
}
