namespace Engine;

/// <summary>Plays the states of one layer of an animator, and fades from one to the next.</summary>
internal sealed class LayerPlayer(Animator animator, MotionLayer layer, int index)
{
    private PlayingState current, next;
    private float fade, faded;

    // A cross-fade or jump asked for since the last evaluation; the last one counts.
    private MotionState? wanted;
    private float wantedFade, wantedOffset;

    // The pose last shown during a fade. When the fade is cut short, the next one starts from it.
    private Vector4[] shown = [], source = [];
    private bool fromSource;

    public string Name => layer.Name;
    public bool IsFading { get; private set; }
    public MotionInfo Current => current.Describe(animator.Speed);
    public MotionInfo Next => IsFading ? next.Describe(animator.Speed) : default;
    public bool HasRootMotion => current.HasRootMotion || (IsFading && next.HasRootMotion);

    /// <summary>Back to the first state.</summary>
    public void Begin()
    {
        wanted = null;
        IsFading = fromSource = false;
        current = layer.States.Length > 0 ? New(layer.States[0], 0) : default;
    }

    /// <summary>Finds a state by the hash of its name, with or without the name of the layer before it.</summary>
    public MotionState? Find(int hash)
    {
        foreach (var state in layer.States)
            if (state.Hash == hash || Animator.Hash(layer.Name, state.Name) == hash) return state;
        return null;
    }

    public void Ask(MotionState state, float seconds, float offset)
    {
        wanted = state;
        wantedFade = seconds;
        wantedOffset = offset;
    }

    public void Advance(float seconds)
    {
        if (wanted is { } asked)
        {
            wanted = null;
            Enter(asked, wantedFade, wantedOffset);
        }
        else if (!IsFading && current.State is { } state) LeaveByItself(state);

        current.Advance(seconds);
        if (!IsFading) return;
        next.Advance(seconds);
        faded += seconds;
        if (faded < fade) return;
        current = next;
        IsFading = fromSource = false;
    }

    /// <summary>Blends this layer over the pose of the layers below. The other two spans are scratch space.</summary>
    public void Cover(AnimatorPose pose, Span<Vector4> below, Span<Vector4> first, Span<Vector4> second)
    {
        if (layer.Weight <= 0 || (current.Clip is null && !IsFading)) return;
        below.CopyTo(first);
        if (fromSource) source.AsSpan(0, Math.Min(source.Length, first.Length)).CopyTo(first);
        else current.Show(pose, first, animator.VariantShare(current.State));
        if (IsFading)
        {
            below.CopyTo(second);
            next.Show(pose, second, animator.VariantShare(next.State));
            pose.Mix(first, second, faded / fade);
            if (shown.Length != first.Length) shown = new Vector4[first.Length];
            first.CopyTo(shown);
        }
        if (layer.Weight >= 1) first.CopyTo(below);
        else pose.Mix(below, first, layer.Weight);
    }

    /// <summary>How far the clips have carried the object in this evaluation, in its own axes.</summary>
    public (Vector3 Way, Quaternion Turn) Travelled()
    {
        var (way, turn) = current.Travelled();
        if (!IsFading) return (way, turn);
        var (nextWay, nextTurn) = next.Travelled();
        return (Vector3.Lerp(way, nextWay, faded / fade), Quaternion.Slerp(turn, nextTurn, faded / fade));
    }

    /// <summary>Calls the state's behaviours and the clip events of the last step.</summary>
    public void CallOut()
    {
        // State changes requested in here take effect with the next evaluation.
        var playing = IsFading ? next : current;
        if (IsFading) next.IsNew = false;
        else current.IsNew = false;
        if (playing.State is not { } state) return;
        if (state.Behaviours.Length > 0) animator.CallBehaviours(state, playing.IsNew, playing.Describe(animator.Speed), index);
        if (playing.Clip is { Events.Length: > 0 }) playing.CallEvents(animator.Owner);
    }

    private PlayingState New(MotionState state, float offset) => new(state, animator.Bind(state), Animator.Hash(layer.Name, state.Name), offset);

    private void Enter(MotionState state, float seconds, float offset)
    {
        if (seconds <= 0 || current.State is null)
        {
            current = New(state, offset);
            IsFading = fromSource = false;
            return;
        }
        if (IsFading)
        {
            (source, shown) = (shown, source);
            fromSource = true;
            current = next;
        }
        next = New(state, offset);
        IsFading = true;
        fade = seconds;
        faded = 0;
    }

    private void LeaveByItself(MotionState state)
    {
        foreach (var transition in state.Transitions)
        {
            if (current.Passes < transition.ExitTime || !animator.Holds(transition.Conditions)) continue;
            if (Find(Animator.Hash(transition.To)) is not { } target) continue;
            animator.UseTriggers(transition.Conditions);
            Enter(target, transition.Duration, 0);
            return;
        }
    }
}
