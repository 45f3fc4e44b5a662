namespace Quoll;

/// <summary>Interpolates one number between a start and an end.</summary>
public struct InterpolatorValue
{
    public float startValue, endValue, nowValue;

    public InterpolatorValue(float start, float end) => Initialize(start, end);

    public void Initialize(float start, float end)
    {
        startValue = nowValue = start;
        endValue = end;
    }

    /// <summary>Sets the value at a fraction of the way, clamped to 0 … 1.</summary>
    public float Update(float fraction) => nowValue = CalculateClamped(fraction);

    public readonly float CalculateClamped(float fraction) =>
        fraction <= 0 ? startValue : fraction >= 1 ? endValue : CalculateUnclamped(fraction);

    public readonly float CalculateUnclamped(float fraction) => startValue + (endValue - startValue) * fraction;
}
