using System.Collections;
using System.Numerics;

namespace Servers.Matches;

/// <summary>The ground of a stage, in squares that can be walked on or not.</summary>
public sealed class Ground
{
    /// <summary>Half the width of the largest island.</summary>
    public const float HalfWidth = 40;

    private const float Side = 0.5f;
    private const int Squares = (int)(2 * HalfWidth / Side);

    // How far players may stand beyond the edge.
    private const float Tolerance = 0.75f;

    private readonly BitArray isLand = new(Squares * Squares);

    public Ground(GroundLocationContainer outlines)
    {
        var lines = new List<(Vector2 From, Vector2 To)>();
        for (var outline = outlines.GetTop(); outline.isValid; outline.Next())
        {
            var corners = new List<Vector2>();
            for (var corner = outline.GetTop(); corner.isValid; corner.Next()) corners.Add(new(corner.x_position, corner.z_position));
            for (int i = 0; i < corners.Count; i++) lines.Add((corners[i], corners[(i + 1) % corners.Count]));
        }
        for (int i = 0; i < isLand.Length; i++)
            isLand[i] = IsInside(new Vector2(i % Squares + 0.5f, i / Squares + 0.5f) * Side - new Vector2(HalfWidth), lines);
    }

    /// <summary>True where somebody can stand. False in the sea, and for coordinates that are not finite.</summary>
    public bool Has(Vector3 place)
    {
        float x = (place.X + HalfWidth) / Side, z = (place.Z + HalfWidth) / Side;
        return x >= 0 && x < Squares && z >= 0 && z < Squares && isLand[(int)z * Squares + (int)x];
    }

    // Counts the edges of the coast and of pools on one side of the place: an odd number means land. Places close to an edge
    // count as land.
    private static bool IsInside(Vector2 place, List<(Vector2, Vector2)> lines)
    {
        bool isInside = false;
        foreach (var (from, to) in lines)
        {
            var way = to - from;
            float along = Math.Clamp(Vector2.Dot(place - from, way) / way.LengthSquared(), 0, 1);
            if (Vector2.Distance(place, from + way * along) < Tolerance) return true;
            if (from.Y > place.Y != to.Y > place.Y && place.X < from.X + way.X * (place.Y - from.Y) / way.Y) isInside = !isInside;
        }
        return isInside;
    }
}
