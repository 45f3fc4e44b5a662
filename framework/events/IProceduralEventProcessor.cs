namespace Quoll;

/// <summary>Acts on the events of its motions or timelines.</summary>
public interface IProceduralEventProcessor
{
    void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo);
}
