namespace Engine;

/// <summary>Runs all step functions, in the order in which they were started.</summary>
internal static partial class StepFunctions
{
    private static readonly List<StepFunction> running = [];
    private static bool walking;

    public static StepFunction Start(Component host, IEnumerator steps)
    {
        var function = new StepFunction(host, steps);
        if (host.Gone || !host.Owner.Active)
        {
            Log.Warning($"A step function can't start on an inactive object: {steps}", host);
            function.Stop();
            return function;
        }
        function.Next = host.FirstStep;
        if (host.FirstStep is not null) host.FirstStep.Previous = function;
        host.FirstStep = function;
        running.Add(function);
        function.Resume(null);
        return function;
    }

    public static void Unlink(StepFunction function)
    {
        if (function.Next is not null) function.Next.Previous = function.Previous;
        if (function.Previous is not null) function.Previous.Next = function.Next;
        else if (function.Host is not null && ReferenceEquals(function.Host.FirstStep, function)) function.Host.FirstStep = function.Next;
        function.Next = function.Previous = null;
    }

    /// <summary>Once per frame: resumes all whose wait is over.</summary>
    public static void Resume() => Walk(null);

    /// <summary>Resumes all that wait for the given moment of the frame.</summary>
    public static void Resume(Wait moment) => Walk(moment);

    public static void Clear()
    {
        foreach (var function in running.ToArray()) function.Stop();
        running.Clear();
    }

    private static void Walk(Wait? moment)
    {
        if (walking) return;
        walking = true;
        // Step functions started meanwhile have already run their first segment.
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (!running[i].IsDone) running[i].Resume(moment);
        running.RemoveAll(static function => function.IsDone);
        walking = false;
    }
}
