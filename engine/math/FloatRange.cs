namespace Engine;

/// <summary>A range of numbers. A single number converts to a range that holds only this number.</summary>
public record struct FloatRange(float From, float To)
{
    public readonly bool IsZero => From == 0 && To == 0;

    /// <summary>From 0 to 1 between the two.</summary>
    public readonly float At(float part) => From + (To - From) * part;

    public static implicit operator FloatRange(float value) => new(value, value);
    public static implicit operator FloatRange((float From, float To) range) => new(range.From, range.To);
}
