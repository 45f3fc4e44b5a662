namespace Engine;

/// <summary>What a clip moves on an object: a transform's local values, or the switch of the object.</summary>
public enum ChannelKind { Rotation, Position, Scale, Active }

/// <summary>
/// One value that a clip changes. The object is found by its path below the animator's, or by its name alone at any
/// depth; "" is the animator's own.
/// </summary>
public partial record struct ClipChannel
{
    [Saved] public string Path;
    [Saved] public ChannelKind Kind;

    public ClipChannel(string path, ChannelKind kind) => (Path, Kind) = (path, kind);
}

/// <summary>Calls a public method of the components beside the animator when the clip passes a moment.</summary>
public partial record struct ClipEvent
{
    /// <summary>In seconds.</summary>
    [Saved] public float Time;
    [Saved] public string Method;
    /// <summary>"" for a method without an argument.</summary>
    [Saved] public string Argument;

    public ClipEvent(float time, string method, string argument = "")
    {
        Time = time;
        Method = method;
        Argument = argument;
    }
}

/// <summary>
/// A motion, stored as poses at an even pace: all values of one moment lie side by side, so that playing it is
/// little more than mixing two rows.
/// </summary>
public sealed partial class AnimationClip : EngineObject
{
    public const int FramesPerSecond = 30;

    [Saved] private float length;
    [Saved] private bool loops;
    [Saved] private ClipChannel[] channels = [];
    [Saved] private Vector4[] values = [];

    public AnimationClip() { }

    /// <summary>
    /// Asks for each channel's value at each moment: a quaternion's four parts for a rotation, above 0.5 for an object
    /// that is switched on.
    /// </summary>
    public AnimationClip(string name, float length, bool loops, ClipChannel[] channels, Func<int, float, Vector4> valueAt)
    {
        Name = name;
        this.length = length;
        this.loops = loops;
        this.channels = channels;
        int rows = Math.Max((int)MathF.Ceiling(length * FramesPerSecond), 1) + 1;
        values = new Vector4[rows * channels.Length];
        for (int row = 0; row < rows; row++)
            for (int channel = 0; channel < channels.Length; channel++)
            {
                var value = valueAt(channel, length * row / (rows - 1));
                ref var stored = ref values[row * channels.Length + channel];
                // A quaternion and its negative are the same rotation; the one nearer to its neighbour lets rows be mixed as plain numbers.
                bool far = channels[channel].Kind == ChannelKind.Rotation && row > 0
                    && Vector4.Dot(values[(row - 1) * channels.Length + channel], value) < 0;
                stored = far ? -value : value;
            }
    }

    /// <summary>In seconds.</summary>
    public float Length => length;
    public bool Loops { get => loops; set => loops = value; }

    /// <summary>The channels of the animator's own object are root motion, not positions.</summary>
    [Saved] public bool HasRootMotion { get; set; }

    public ReadOnlySpan<ClipChannel> Channels => channels;

    /// <summary>In the order of their times.</summary>
    [Saved] public ClipEvent[] Events { get; set; } = [];

    /// <summary>Writes each channel's value at a moment to its place.</summary>
    internal void Sample(double seconds, ReadOnlySpan<int> places, Span<Vector4> into)
    {
        float part = Rows(seconds, out var first, out var second);
        for (int i = 0; i < places.Length; i++) into[places[i]] = Vector4.Lerp(first[i], second[i], part);
    }

    /// <summary>Blends each animated property toward the channel's value by this weight.</summary>
    internal void Mix(double seconds, ReadOnlySpan<int> places, Span<Vector4> into, float share)
    {
        float part = Rows(seconds, out var first, out var second);
        for (int i = 0; i < places.Length; i++)
        {
            var value = Vector4.Lerp(first[i], second[i], part);
            ref var mixed = ref into[places[i]];
            if (channels[i].Kind == ChannelKind.Rotation && Vector4.Dot(mixed, value) < 0) value = -value;
            mixed = Vector4.Lerp(mixed, value, share);
        }
    }

    internal Vector4 Sample(double seconds, int channel)
    {
        float part = Rows(seconds, out var first, out var second);
        return Vector4.Lerp(first[channel], second[channel], part);
    }

    internal int ChannelOf(string path, ChannelKind kind) => Array.IndexOf(channels, new ClipChannel(path, kind));

    /// <summary>The two rows around a moment, and how far it lies from the first to the second.</summary>
    private float Rows(double seconds, out ReadOnlySpan<Vector4> first, out ReadOnlySpan<Vector4> second)
    {
        int width = channels.Length, last = width == 0 ? 0 : values.Length / width - 1;
        double at = length > 0 ? Math.Clamp(seconds / length, 0, 1) * last : 0;
        int row = Math.Min((int)at, Math.Max(last - 1, 0));
        first = values.AsSpan(row * width, width);
        second = values.AsSpan(Math.Min(row + 1, last) * width, width);
        return (float)(at - row);
    }
}
