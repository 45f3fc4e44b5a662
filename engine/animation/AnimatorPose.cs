namespace Engine;

/// <summary>The values that an animator's clips animate, their targets, and their original state.</summary>
internal sealed class AnimatorPose(Transform root)
{
    private readonly record struct Target(string Path, ChannelKind Kind, Transform? Transform);

    private readonly List<Target> targets = [];
    private readonly Dictionary<AnimationClip, int[]> places = [];
    private Vector4[] rest = [];

    public int Count => targets.Count;

    /// <summary>
    /// Everything as it was before any clip; only the animator's own object stays where the game has put it.
    /// </summary>
    public void TakeRest(Span<Vector4> into)
    {
        rest.AsSpan(0, Count).CopyTo(into);
        for (int i = 0; i < Count; i++)
            if (ReferenceEquals(targets[i].Transform, root)) into[i] = Read(root, targets[i].Kind);
    }

    /// <summary>Shifts the place that a clip gives to the animator's own object.</summary>
    public void MoveRoot(Span<Vector4> values, Vector3 offset, AnimationClip clip)
    {
        int channel = clip.ChannelOf("", ChannelKind.Position);
        if (channel >= 0) values[PlacesOf(clip)[channel]] += new Vector4(offset, 0);
    }

    /// <summary>Where the values of a clip's channels go. A clip that comes for the first time may add to them.</summary>
    public int[] PlacesOf(AnimationClip clip)
    {
        if (places.TryGetValue(clip, out var known)) return known;
        var found = new int[clip.Channels.Length];
        for (int i = 0; i < found.Length; i++) found[i] = PlaceOf(clip.Channels[i]);
        return places[clip] = found;
    }

    /// <summary>Moves the objects. The values of the animator's own object can be left out.</summary>
    public void Write(ReadOnlySpan<Vector4> values, bool withRoot)
    {
        for (int i = 0; i < values.Length; i++)
        {
            var target = targets[i];
            if (target.Transform is not { Gone: false } transform || (!withRoot && ReferenceEquals(transform, root))) continue;
            var value = values[i];
            switch (target.Kind)
            {
                case ChannelKind.Rotation: transform.LocalRotation = new Quaternion(value.X, value.Y, value.Z, value.W); break;
                case ChannelKind.Position: transform.LocalPosition = new Vector3(value.X, value.Y, value.Z); break;
                case ChannelKind.Scale: transform.LocalScale = new Vector3(value.X, value.Y, value.Z); break;
                case ChannelKind.Active: transform.Owner.ActiveSelf = value.X > 0.5f; break;
            }
        }
    }

    /// <summary>Mixes another pose into one, turns along their shorter way. Halfway it takes over which objects are active.</summary>
    public void Mix(Span<Vector4> into, ReadOnlySpan<Vector4> other, float part)
    {
        for (int i = 0; i < into.Length; i++)
        {
            var value = other[i];
            if (targets[i].Kind == ChannelKind.Rotation && Vector4.Dot(into[i], value) < 0) value = -value;
            into[i] = Vector4.Lerp(into[i], value, targets[i].Kind == ChannelKind.Active ? MathF.Round(part) : part);
        }
    }

    private int PlaceOf(in ClipChannel channel)
    {
        for (int i = 0; i < targets.Count; i++)
            if (targets[i].Kind == channel.Kind && targets[i].Path == channel.Path) return i;
        var transform = channel.Path == "" ? root : root.FindChild(channel.Path) ?? FindBelow(root, channel.Path);
        if (targets.Count == rest.Length) Array.Resize(ref rest, Math.Max(16, rest.Length * 2));
        rest[targets.Count] = transform is null ? default : Read(transform, channel.Kind);
        targets.Add(new Target(channel.Path, channel.Kind, transform));
        return targets.Count - 1;
    }

    private static Vector4 Read(Transform transform, ChannelKind kind) => kind switch
    {
        ChannelKind.Rotation => new Vector4(transform.LocalRotation.X, transform.LocalRotation.Y, transform.LocalRotation.Z, transform.LocalRotation.W),
        ChannelKind.Position => new Vector4(transform.LocalPosition, 0),
        ChannelKind.Scale => new Vector4(transform.LocalScale, 0),
        _ => new Vector4(transform.Owner.ActiveSelf ? 1 : 0),
    };

    private static Transform? FindBelow(Transform at, string name)
    {
        for (int i = 0; i < at.ChildCount; i++)
        {
            var child = at.Child(i);
            if (child.Owner.Name == name) return child;
            if (FindBelow(child, name) is { } found) return found;
        }
        return null;
    }
}
