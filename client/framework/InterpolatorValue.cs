namespace Quoll;

/// <summary>One number on its way from a start to an end.</summary>
public struct InterpolatorValue
{
    public float startValue, endValue, nowValue;

    public InterpolatorValue(float start, float end) => Initialize(start, end);

    public void Initialize(float start, float end)
    {
        startValue = nowValue = start;
        endValue = end;
    }

    /// <summary>Moves to a fraction of the way, held within its ends.</summary>
    public float Update(float fraction) => nowValue = CalculateClamped(fraction);

    public readonly float CalculateClamped(float fraction) =>
        fraction <= 0 ? startValue : fraction >= 1 ? endValue : CalculateUnclamped(fraction);

    public readonly float CalculateUnclamped(float fraction) => startValue + (endValue - startValue) * fraction;
}
