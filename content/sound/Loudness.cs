namespace Game.Content;

/// <summary>Brings all music to one loudness and all effects to another, as the ear judges them.</summary>
internal static class Loudness
{
    public const float Music = 0.11f, Effect = 0.143f;

    private const float Peak = 0.89f;

    /// <summary>Music is judged as a whole, a short sound by its loudest tenth of a second.</summary>
    public static void Level(SoundBuffer buffer, float wanted)
    {
        float gain = wanted / Math.Max(Measure(buffer), 1e-6f);
        foreach (var channel in (float[][])[buffer.Left, buffer.Right])
            for (int i = 0; i < channel.Length; i++) channel[i] = Soften(channel[i] * gain);
    }

    public static float Measure(SoundBuffer buffer)
    {
        const int window = SoundBuffer.Rate / 10;
        double sum = 0, loudest = 0, all = 0;
        var heard = new float[buffer.Length];
        Filter bass = new(), treble = new();
        for (int i = 0; i < heard.Length; i++)
        {
            // The ear is less sensitive to low sounds, and more to those above 1500 Hz.
            float sample = (buffer.Left[i] + buffer.Right[i]) / 2;
            bass.Next(sample, 90);
            treble.Next(bass.High, 1500);
            heard[i] = bass.High + treble.High * 0.58f;
            all += heard[i] * heard[i];
            sum += heard[i] * heard[i] - (i >= window ? heard[i - window] * heard[i - window] : 0);
            loudest = Math.Max(loudest, sum);
        }
        return (float)Math.Sqrt(buffer.Length > SoundBuffer.Rate * 10 ? all / buffer.Length : loudest / window);
    }

    // Leaves soft samples as they are, and bends those beyond the peak.
    private static float Soften(float sample)
    {
        float size = MathF.Abs(sample);
        if (size < 0.5f) return sample;
        return MathF.Sign(sample) * (0.5f + (Peak - 0.5f) * MathF.Tanh((size - 0.5f) / (Peak - 0.5f)));
    }
}
