namespace Engine;

/// <summary>A step function under way. It ends with its object: when that is deactivated or destroyed.</summary>
public sealed class StepFunction
{
    internal Component? Host;
    internal StepFunction? Next, Previous; // the others of the same component

    private readonly Stack<IEnumerator> nested = new(2);
    private IEnumerator current;
    private object? waitingFor;
    private int waitingSince;
    private double wakeTime;

    internal StepFunction(Component host, IEnumerator steps)
    {
        Host = host;
        current = steps;
    }

    public bool IsDone { get; private set; }

    internal bool WaitsFor(Wait moment) => ReferenceEquals(waitingFor, moment);

    /// <summary>Ends it where it waits; the rest never runs.</summary>
    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        StepFunctions.Unlink(this);
        Host = null;
        waitingFor = null;
        nested.Clear();
    }

    /// <summary>Whether the wait is over in this frame.</summary>
    internal bool IsReady()
    {
        switch (waitingFor)
        {
            case StepFunction other: return other.IsDone;
            case WaitSeconds: return Time.Exact >= wakeTime && Time.FrameCount > waitingSince;
            case Wait wait: return !ReferenceEquals(wait, Wait.EndOfFrame) && !ReferenceEquals(wait, Wait.PhysicsStep) && wait.IsOver;
            default: return Time.FrameCount > waitingSince;
        }
    }

    /// <summary>Runs on until something has to be waited for.</summary>
    internal void Advance()
    {
        waitingFor = null;
        while (!IsDone)
        {
            bool more;
            try
            {
                more = current.MoveNext();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, Host);
                Stop();
                return;
            }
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
