namespace Game.Content;

/// <summary>The floor that characters walk on, and the bodies that stand in their way.</summary>
public sealed partial class StageBuilder
{
    private const int GroundLayer = 12, FloorLayer = 11;

    /// <summary>The floor is there twice: to stand on, and for rays that look for floors.</summary>
    private void AddFloor()
    {
        var mesh = new Mesh { Name = "floor" };
        var (points, triangles) = coast.Floor();
        mesh.SetVertices(Array.ConvertAll(points, static point => new MeshVertex(point, Vector3.UnitY, Color32.White)));
        mesh.SetTriangles(triangles);
        foreach (var (name, layer) in new[] { ("Ground", GroundLayer), ("Floor", FloorLayer) })
        {
            var floor = AddEmpty(name);
            floor.Owner.Layer = layer;
            floor.Add<MeshCollider>().Mesh = mesh;
        }
    }

    /// <summary>A low rock wall that nobody climbs: "cliff", its height and the corners of its outline.</summary>
    private void AddCliff(string[] words)
    {
        var model = new ModelBuilder(ModelBuilder.Seed(words[2]), brightness: 0.06f);
        model.Add(ModelPart.Parse(string.Join(' ', words) + " clayd/clayl/clay*.92/clayl/clay*.84/clay*1.06"));
        scenery.AddWide(Scenery.Kind.Thing, model.Result);
        AddBody(words);
    }

    /// <summary>An invisible obstacle: its height and the corners of its outline.</summary>
    private void AddBody(string[] words)
    {
        var mesh = new Mesh { Name = "body" };
        float height = DataFile.Number(words[1]);
        var corners = Array.ConvertAll(words[2..], Pair);
        mesh.SetVertices([.. corners.SelectMany(corner => (MeshVertex[])[Corner(corner, 0), Corner(corner, height)])]);
        mesh.SetTriangles([.. corners.SelectMany((_, i) => (int[])[2 * i, 2 * i + 1, (2 * i + 2) % (2 * corners.Length)])]);
        var body = AddEmpty("Body").Add<MeshCollider>();
        (body.Mesh, body.Convex) = (mesh, true);

        static MeshVertex Corner(Vector2 at, float y) => new(new Vector3(at.X, y, at.Y), Vector3.UnitY, Color32.White);
    }

    /// <summary>An invisible round obstacle.</summary>
    private void AddBody(Vector2 place, float radius)
    {
        var body = AddEmpty("Body").Add<CapsuleCollider>();
        body.Transform.LocalPosition = new Vector3(place.X, 0.5f, place.Y);
        // As wide at the bottom as at the height of a player's head.
        (body.Radius, body.Height) = (radius, 2 * radius + 1);
    }
}
