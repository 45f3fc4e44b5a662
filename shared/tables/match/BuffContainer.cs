namespace Game;

/// <summary>States that last for a while, each changing up to two things about a character.</summary>
[Table]
public partial class BuffContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        BuffTriggerType trigger_type,
        int trigger_value,
        int trigger_id,
        [Repeat(2)] (BuffParamType param1_type, BuffParamRefType param1_ref_type, int param1_value)[] param1,
        bool is_show_fx);
}
