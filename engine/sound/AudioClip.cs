using System.Threading;

namespace Engine;

/// <summary>A sound as 16-bit samples, one or two channels side by side.</summary>
public sealed partial class AudioClip : EngineObject
{
    [Saved] private int count, channels = 1, frequency = Mixer.Frequency;
    [Saved] private SavedArray<byte> packed;

    private readonly Lock unpacking = new();
    [NotSaved] private short[]? samples;

    public AudioClip() { }

    public AudioClip(short[] samples, int channels, int frequency)
    {
        if (samples.Length % channels != 0) throw new ArgumentException($"{samples.Length} samples can't be shared out to {channels} channels.");
        this.samples = samples;
        count = samples.Length;
        this.channels = channels;
        this.frequency = frequency;
    }

    /// <summary>Takes samples from -1 to 1; others are clamped.</summary>
    public AudioClip(ReadOnlySpan<float> samples, int channels = 1, int frequency = Mixer.Frequency)
        : this(Round(samples[..(samples.Length / channels * channels)]), channels, frequency) { }

    public int Channels => channels;

    /// <summary>Samples a second of each channel.</summary>
    public int Frequency => frequency;

    /// <summary>In seconds.</summary>
    public float Length => channels * frequency <= 0 ? 0 : (float)count / channels / frequency;

    /// <summary>How far its pitch may differ from one time to the next, so that many blows don't sound like a machine: 0.05 for 5 percent up or down.</summary>
    [Saved] public float PitchVariation { get; set; }

    /// <summary>The samples, interleaved by channel.</summary>
    public ReadOnlySpan<short> Samples => Data;

    // The mixer's thread may ask while another one still prepares the clip.
    internal short[] Data
    {
        get
        {
            if (samples is { } ready) return ready;
            lock (unpacking) return samples ??= Unpack();
        }
    }

    protected internal override void BeforeSave() => packed = new(SamplePacking.Pack(Data, channels));

    internal int Count => count;

    protected internal override void Prepare()
    {
        if (!Mixer.IsHeard) return;
        lock (unpacking)
        {
            samples ??= Unpack();
            packed = default;
        }
    }

    private short[] Unpack() => SamplePacking.Unpack(packed.Items, count, channels);

    private static short[] Round(ReadOnlySpan<float> samples)
    {
        var rounded = new short[samples.Length];
        for (int i = 0; i < rounded.Length; i++) rounded[i] = (short)MathF.Round(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        return rounded;
    }
}
