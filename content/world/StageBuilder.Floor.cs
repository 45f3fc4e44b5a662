namespace Game.Content;

/// <summary>What characters walk on.</summary>
public sealed partial class StageBuilder
{
    private const int GroundLayer = 12, FloorLayer = 11;

    /// <summary>Flat to the beach, then down into the water, where nobody goes. Once to stand on and once for rays that look for floors.</summary>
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
}
