namespace Game.Content;

/// <summary>What characters walk on.</summary>
public sealed partial class StageBuilder
{
    private const int GroundLayer = 12, FloorLayer = 11;

    /// <summary>Once to stand on, and once for rays that look for floors.</summary>
    private void AddFloor()
    {
        var mesh = new Mesh { Name = "floor" };
        var (points, triangles) = Island.Floor();
        mesh.SetVertices(Array.ConvertAll(points, static point => new MeshVertex(point, Vector3.UnitY, Color32.White)));
        mesh.SetTriangles(triangles);
        foreach (var (name, layer) in new[] { ("Ground", GroundLayer), ("Floor", FloorLayer) })
        {
            var floor = AddEmpty(name);
            floor.Owner.Layer = layer;
            floor.Add<MeshCollider>().Mesh = mesh;
        }
    }

    /// <summary>Stands in the way like a pillar.</summary>
    private void AddBody(Vector2 place, float radius)
    {
        var body = AddEmpty("Body").Add<CapsuleCollider>();
        body.Transform.LocalPosition = new Vector3(place.X, 0.5f, place.Y);
        // As wide at the feet as at the head of whoever bumps into it.
        (body.Radius, body.Height) = (radius, 2 * radius + 1);
    }
}
