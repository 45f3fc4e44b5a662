namespace Engine;

/// <summary>Another form of a mesh: the corners that differ, and how far they move at full weight.</summary>
public sealed partial class BlendShape
{
    [Saved] public int[] Corners = [];
    [Saved] public Vector3[] Moves = [];
}
