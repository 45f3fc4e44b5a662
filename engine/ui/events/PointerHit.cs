namespace Engine;

/// <summary>Something under a pointer, with all that decides which of several things is on top.</summary>
public record struct PointerHit
{
    public SceneObject? Object;
    public Raycaster? Raycaster;
    public float Distance;

    /// <summary>Index in the order of detection; breaks ties.</summary>
    public int Index;

    /// <summary>Place in the draw order of the canvas.</summary>
    public int Depth;

    public int SortingLayer, SortingOrder;
    public Vector2 ScreenPosition;
}
