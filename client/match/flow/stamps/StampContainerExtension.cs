namespace Game;

public static class StampContainerExtension
{
    /// <summary>The first id of a type's stamps; 0 for an unknown type.</summary>
    public static int GetStampBaseId(this StampContainer stamps, StampType type) => type switch
    {
        StampType.Greeting => StampIds.Ahoy,
        StampType.Name => StampIds.HeyYou,
        StampType.Relief => StampIds.Help,
        StampType.Doubt => StampIds.Suspicion,
        StampType.Search => StampIds.OverHere,
        _ => 0,
    };

    /// <summary>The number of stamps of a type. Name stamps are one for each member of the room.</summary>
    public static int GetTypeCount(this StampContainer stamps, StampType type)
    {
        if (type == StampType.Name) return RoomManager.instance.roomMemeber.count;
        int count = 0;
        for (var row = stamps.GetTop(); row.isValid; row.Next())
            if (row.type == type) count++;
        return count;
    }
}
