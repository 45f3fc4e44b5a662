namespace Game;

/// <summary>Stamps: what players call to each other during a match.</summary>
[Table]
public partial class StampContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        StampType type,
        int iconid,
        float lifetime,
        string displayText,                 // in stamps that a skill raises {0} is the skill's name
        PlayerState check_type = PlayerState.Walk); // SecondSight: not raised by one who has it already
}
