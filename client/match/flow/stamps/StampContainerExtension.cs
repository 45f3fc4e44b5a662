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
}
