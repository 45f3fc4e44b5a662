namespace Quoll;

/// <summary>Something that can be told that work is under way, as often as it is told later that it has ended.</summary>
public interface IWork
{
    void Busy();
    void Unbusy();
}
