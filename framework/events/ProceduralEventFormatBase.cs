namespace Quoll;

/// <summary>Which enums name the kinds of events and their tags. A game sets its own at start-up.</summary>
public partial class ProceduralEventFormatBase
{
    public static Type formatEnumType = typeof(ID_BASE);
    public static Type tagEnumType;

    public enum ID_BASE { EVENT_COLLIDER }

    public static void SetFormatEnumType(Type type) => formatEnumType = type;
    public static void SetTagEnumType(Type type) => tagEnumType = type;
}
