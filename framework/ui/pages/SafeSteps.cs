namespace Quoll;

/// <summary>
/// Steps that an exception ends without ending those who wait for them: it is logged, and they go on. They may also be
/// none at all.
/// </summary>
internal sealed class SafeSteps(Func<IEnumerator> begin, EngineObject owner = null, Action onFailed = null) : IEnumerator
{
    private readonly System.Collections.Generic.Stack<IEnumerator> nested = new(2);
    private bool hasBegun;

    public object Current { get; private set; }

    public bool MoveNext()
    {
        try
        {
            if (!hasBegun)
            {
                hasBegun = true;
                if (begin() is { } steps) nested.Push(steps);
            }
            while (nested.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                {
                    nested.Pop();
                    continue;
                }
                Current = steps.Current;
                if (Current is not IEnumerator inner) return true;
                nested.Push(inner);
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, owner);
            nested.Clear();
            onFailed?.Invoke();
        }
        return false;
    }

    public void Reset() => throw new NotSupportedException();
}
