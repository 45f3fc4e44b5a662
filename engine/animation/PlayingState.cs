namespace Engine;

/// <summary>A playing state and its progress.</summary>
internal struct PlayingState(MotionState state, AnimationClip? clip, int fullHash, float offset)
{
    public readonly MotionState? State = state;
    public readonly AnimationClip? Clip = clip;

    /// <summary>Number of passes through the clip now, and before the last step.</summary>
    public double Passes = offset / LengthOf(clip), Before = offset / LengthOf(clip);

    /// <summary>True until the state's behaviours have been told that it begins.</summary>
    public bool IsNew = true;

    // Passes in one step. Each one calls its events and carries the object on; no speed may make that endless.
    private const double MaxStep = 100;

    public readonly bool HasRootMotion => Clip is { HasRootMotion: true };

    public void Advance(float seconds)
    {
        if (State is null) return;
        Before = Passes;
        double step = seconds * State.Speed / LengthOf(Clip);
        if (double.IsNaN(step)) return;
        Passes += Math.Clamp(step, -MaxStep, MaxStep);
    }

    /// <summary>Writes the current pose, with the given share of the state's variant.</summary>
    public readonly void Show(AnimatorPose pose, Span<Vector4> into, float variantShare)
    {
        if (Clip is null) return;
        double part = PartOf(Passes);
        Clip.Sample(part * Clip.Length, pose.PlacesOf(Clip), into);
        if (variantShare > 0 && State!.Variant is { } variant && variant != null)
            variant.Mix(part * variant.Length, pose.PlacesOf(variant), into, Math.Min(variantShare, 1));
    }

    public readonly MotionInfo Describe(float animatorSpeed)
    {
        if (State is null) return default;
        float pace = State.Speed * animatorSpeed;
        return new MotionInfo
        {
            FullHash = fullHash,
            NameHash = State.Hash,
            Passes = (float)Passes,
            Length = pace == 0 ? float.PositiveInfinity : LengthOf(Clip) / pace,
            Speed = State.Speed,
            Loops = Clip is { Loops: true },
        };
    }

    /// <summary>An event is called in the step that reaches its time. The first step includes its start time.</summary>
    public readonly void CallEvents(SceneObject target)
    {
        double last = Clip!.Loops ? Math.Floor(Passes) : 0;
        // A pass ends where the next one begins, so events at its end are called before those of the next pass.
        for (double pass = Clip.Loops ? Math.Max(Math.Floor(Before) - 1, 0) : 0; pass <= last; pass++)
            foreach (var call in Clip.Events)
            {
                double moment = pass + call.Time / LengthOf(Clip);
                if (moment <= Passes && (moment > Before || (IsNew && moment == Before)))
                    target.Send(call.Method, call.Argument == "" ? null : call.Argument);
            }
    }

    /// <summary>The root motion of the last step, relative to the object before it.</summary>
    public readonly (Vector3 Way, Quaternion Turn) Travelled()
    {
        var (way, turn) = (Vector3.Zero, Quaternion.Identity);
        if (!HasRootMotion) return (way, turn);
        double from = Before;
        // With a loop the root motion continues from the end of one pass to the start of the next.
        while (Clip!.Loops && Math.Floor(from) < Math.Floor(Passes))
        {
            double end = Math.Floor(from) + 1;
            Go(from - Math.Floor(from), 1, ref way, ref turn);
            from = end;
        }
        double start = Clip.Loops ? Math.Floor(from) : 0;
        Go(from - start, Passes - start, ref way, ref turn);
        return (way, turn);
    }

    private readonly void Go(double from, double to, ref Vector3 way, ref Quaternion turn)
    {
        var (startPlace, startTurn) = RootAt(from);
        var (endPlace, endTurn) = RootAt(to);
        var back = Quaternion.Conjugate(startTurn);
        way += Vector3.Transform(Vector3.Transform(endPlace - startPlace, back), turn);
        turn = Quaternion.Normalize(turn * (back * endTurn));
    }

    private readonly (Vector3, Quaternion) RootAt(double passes)
    {
        int place = Clip!.ChannelOf("", ChannelKind.Position), turn = Clip.ChannelOf("", ChannelKind.Rotation);
        double seconds = Math.Clamp(passes, 0, 1) * Clip.Length;
        var p = place < 0 ? default : Clip.Sample(seconds, place);
        var q = turn < 0 ? Vector4.UnitW : Clip.Sample(seconds, turn);
        return (new Vector3(p.X, p.Y, p.Z), Quaternion.Normalize(new Quaternion(q.X, q.Y, q.Z, q.W)));
    }

    private readonly double PartOf(double passes) => Clip!.Loops ? passes - Math.Floor(passes) : Math.Clamp(passes, 0, 1);

    // A state without a clip counts as one second long.
    private static float LengthOf(AnimationClip? clip) => clip is { Length: > 0 } ? clip.Length : 1;
}
