namespace Game.Content;

/// <summary>Splits a sound at a frequency into its low, middle and high part.</summary>
internal struct Filter
{
    private float first, second;

    public float Low { get; private set; }
    public float Band { get; private set; }
    public float High { get; private set; }

    /// <param name="width">From 0, a single tone, to 2, no emphasis.</param>
    public void Next(float sample, float hz, float width = 1.4f)
    {
        float g = MathF.Tan(MathF.PI * Math.Min(hz, SoundBuffer.Rate * 0.45f) / SoundBuffer.Rate);
        High = (sample - (width + g) * first - second) / (1 + width * g + g * g);
        Band = High * g + first;
        first = High * g + Band;
        Low = Band * g + second;
        second = Band * g + Low;
    }
}
