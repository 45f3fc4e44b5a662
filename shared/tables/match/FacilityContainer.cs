namespace Game;

/// <summary>The fixed installations of a stage: camp, fire, water, store, start, and the raft that must be repaired.</summary>
[Table]
public partial class FacilityContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,
        int modelID,                        // template "xor/one/facility/fac_{modelID}"
        FacilityType type,
        int needFacilityPoint,              // repair points that complete it
        int elapsedItemid = 0,              // the item it yields every elapsedTime seconds
        int elapsedNum = 0,
        int elapsedTime = 0,
        int needItemId_0 = 0,
        int needItemNum_0 = 0,
        int needItemId_1 = 0,
        int needItemNum_1 = 0,
        int needItemId_2 = 0,
        int needItemNum_2 = 0,
        int needItemId_3 = 0,
        int needItemNum_3 = 0,
        int recovery_ItemId_0 = 0,
        int recoveryItemNum_0 = 0,
        int recovery_ItemId_1 = 0,
        int recoveryItemNum_1 = 0);
}
