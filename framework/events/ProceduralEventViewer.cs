namespace Quoll;

/// <summary>Stands in for the owner when events are only looked at.</summary>
public class ProceduralEventViewer : QuollComponent, IProceduralEventProcessor
{
    public void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo) { }
}
