namespace Game;

public static class StampContainerExtension
{
    /// <summary>The first id of a type's stamps; 0 for an unknown type.</summary>
    public static int GetStampBaseId(this StampContainer stamps, StampType type) => type switch
    {
        StampType.Greeting => 1,
        StampType.Name => 100,
        StampType.Relief => 300,
        StampType.Doubt => 400,
        StampType.Search => 1000,
        _ => 0,
    };
}
