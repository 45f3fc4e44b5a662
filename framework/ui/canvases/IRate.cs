namespace Quoll;

/// <summary>An effect with a strength from 0 to 1.</summary>
public interface IRate
{
    void SetRate(float rate);
    float GetRate();

    /// <summary>Sets the effect up again, after the size of the picture has changed.</summary>
    void Refresh();
}
