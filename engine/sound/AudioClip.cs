namespace Engine;

/// <summary>A sound as 16-bit samples, one or two channels side by side.</summary>
public sealed partial class AudioClip : EngineObject
{
    [Saved] private short[] samples = [];
    [Saved] private int channels = 1, frequency = Mixer.Frequency;

    public AudioClip() { }

    /// <summary>Takes samples from -1 to 1; what lies beyond is cut.</summary>
    public AudioClip(ReadOnlySpan<float> samples, int channels = 1, int frequency = Mixer.Frequency)
    {
        this.channels = channels;
        this.frequency = frequency;
        this.samples = new short[samples.Length / channels * channels];
        for (int i = 0; i < this.samples.Length; i++)
            this.samples[i] = (short)MathF.Round(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
    }

    public AudioClip(short[] samples, int channels, int frequency) =>
        (this.samples, this.channels, this.frequency) = (samples, channels, frequency);

    public int Channels => channels;

    /// <summary>Samples a second of each channel.</summary>
    public int Frequency => frequency;

    /// <summary>In seconds.</summary>
    public float Length => channels * frequency <= 0 ? 0 : (float)samples.Length / channels / frequency;

    /// <summary>Those of all channels side by side.</summary>
    public ReadOnlySpan<short> Samples => samples;

    internal short[] Data => samples;
}
