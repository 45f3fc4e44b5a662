namespace Quoll;

/// <summary>Stands in for the owner of a timeline's events.</summary>
public class TimeEventViewer : ProceduralEventViewer;
