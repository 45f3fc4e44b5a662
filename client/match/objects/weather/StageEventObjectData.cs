namespace Game;

/// <summary>Marks a stage object that belongs to a part of an event.</summary>
public partial class StageEventObjectData : Component
{
    [Saved] public GlobalEventParameterType stageEventType;
}
