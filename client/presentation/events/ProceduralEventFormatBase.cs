namespace Quoll;

/// <summary>Which enum names the kinds of events. A game sets its own at start-up.</summary>
public partial class ProceduralEventFormatBase
{
    public static Type formatEnumType = typeof(ID_BASE);

    public enum ID_BASE { EVENT_COLLIDER }

    public static void SetFormatEnumType(Type type) => formatEnumType = type;
}
