namespace Engine;

/// <summary>A kind of agent. It needs as much room as it is wide and high.</summary>
public sealed record AgentType(int Id, string Name, float Radius = 0.3f, float Height = 1);

/// <summary>
/// The world as the path search sees it: a grid of square cells, each with one height of ground. A cell is free for an agent
/// that touches nothing when it stands in its middle.
/// </summary>
public static partial class Navigation
{
    internal const float CellSize = 0.25f;

    // Agents step over anything lower.
    internal const float StepHeight = 0.2f;

    private const int UsualGround = 1 << 12;

    private static int groundLayers = UsualGround;

    /// <summary>All kinds there are; surfaces and agents name theirs by its id.</summary>
    public static List<AgentType> AgentTypes { get; private set; } = [];

    /// <summary>The layers to stand on. Colliders on any other layer are obstacles.</summary>
    public static int GroundLayers
    {
        get => groundLayers;
        set
        {
            groundLayers = value;
            GroundHeights.Forget();
        }
    }

    internal static int ToCell(float place) => (int)MathF.Floor(place / CellSize);
    internal static float MiddleOf(int cell) => (cell + 0.5f) * CellSize;

    internal static AgentType? FindType(int id)
    {
        foreach (var type in AgentTypes)
            if (type.Id == id) return type;
        return null;
    }
}
