/*
 * Checks ray, sphere and capsule casts, and the bounds that colliders report, against shapes whose
 * distances can be worked out by hand. Tests place colliders with Make, cast into the shared hits
 * buffer and compare the result of Names, or a raw distance, with the expected value. The engine
 * is global state, so Runtime.Reset runs before and after a test. No frame is run here: queries
 * have to see new and changed colliders at once.
 */
namespace EngineTests;

public sealed class CastTests : IDisposable
{
    private readonly CastHit[] hits = new CastHit[8];

    public CastTests() => Runtime.Reset();

    public void Dispose() => Runtime.Reset();

    private static T Make<T>(string name, Vector3 position, int layer = 0) where T : Collider, new()
    {
        var made = new SceneObject(name) { Layer = layer };
        made.Transform.Position = position;
        return made.Add<T>();
    }

    /// <summary>
    /// Cuts to count first, since entries beyond it may be left from an earlier cast, then sorts,
    /// so that tests don't depend on the order in which a cast fills the buffer.
    /// </summary>
    private string Names(int count) => string.Join(" ", hits.Take(count).OrderBy(hit => hit.Distance).Select(hit => hit.Collider!.Name));

    [Fact]
    public void RayTellsWhatItMeets()
    {
        Make<BoxCollider>("box", new(0, 0, 5)).Transform.Rotation = Rotation3.Euler(0, 45, 0);
        // The sphere grows by its largest scale: 0.5 * 4 gives a radius of 2, so its front is at
        // 10 - 2 = 8.
        Make<SphereCollider>("ball", new(0, 0, 10), layer: 12).Transform.LocalScale = new(2, 4, 2);
        Make<CapsuleCollider>("area", new(0, 0, 3)).IsTrigger = true;

        // The length of the direction is no reach: 7 long, it still finds the ball at 8.
        Assert.Equal("box ball", Names(Physics.RayCast(Vector3.Zero, new(0, 0, 7), hits)));
        Assert.Equal("area box ball", Names(Physics.RayCast(Vector3.Zero, Vector3.UnitZ, hits, hitTriggers: true)));
        Assert.Equal("ball", Names(Physics.RayCast(Vector3.Zero, Vector3.UnitZ, hits, layerMask: 1 << 12)));
        // The turned box begins at 5 - 0.707 = 4.29, just out of reach, and the nearer area is a
        // trigger.
        Assert.Equal("", Names(Physics.RayCast(Vector3.Zero, Vector3.UnitZ, hits, maxDistance: 4)));
        Assert.Equal(1, Physics.RayCast(Vector3.Zero, Vector3.UnitZ, new CastHit[1]));
        Assert.Equal(0, Physics.RayCast(Vector3.Zero, Vector3.Zero, hits));

        Assert.True(Physics.RayCast(new(0.1f, 0, 0), Vector3.UnitZ, out var hit));
        // 0.1 beside the corner, a face sloping at 45 degrees is met 0.1 later: 4.393.
        Assert.Equal(5 - MathF.Sqrt(0.5f) + 0.1f, hit.Distance, 3);
        Assert.Equal(new Vector3(0.1f, 0, hit.Distance), hit.Point);
        Assert.True(Vectors.Near(new Vector3(MathF.Sqrt(0.5f), 0, -MathF.Sqrt(0.5f)), hit.Normal));
        Assert.True(Physics.RayCast(Vector3.Zero, Vector3.UnitZ, out hit, layerMask: 1 << 12));
        Assert.Equal(8, hit.Distance, 3);
    }

    [Fact]
    public void StartInsideIsDistanceZero()
    {
        Make<BoxCollider>("here", Vector3.Zero);
        Make<BoxCollider>("there", new(0, 0, 3));
        foreach (int count in new[]
        {
            Physics.RayCast(Vector3.Zero, Vector3.UnitZ, hits),
            Physics.SphereCast(Vector3.Zero, 0.2f, Vector3.UnitZ, hits),
            Physics.CapsuleCast(Vector3.Zero, Vector3.UnitY, 0.2f, Vector3.UnitZ, hits),
        })
        {
            Assert.Equal("here there", Names(count));
            Assert.Equal(0, hits.Take(count).Min(hit => hit.Distance));
        }
    }

    [Fact]
    public void ThickCastsStopWhereTheyTouch()
    {
        Make<BoxCollider>("wall", new(0, 0, 5)).Size = new(1, 4, 1);
        Assert.Equal(1, Physics.SphereCast(new(0.9f, 0, 0), 0.5f, Vector3.UnitZ, hits));
        // The centre passes 0.9 - 0.5 = 0.4 beside the wall, so the sphere touches its edge
        // sqrt(0.25 - 0.16) = 0.3 before the front at 4.5.
        Assert.Equal(4.5f - 0.3f, hits[0].Distance, 2);
        Assert.Equal(1, Physics.CapsuleCast(new(-2, 2.2f, 0), new(2, 2.2f, 0), 0.5f, Vector3.UnitZ, hits));
        Assert.Equal(4.5f - MathF.Sqrt(0.25f - 0.04f), hits[0].Distance, 2);
        Assert.Equal(0, Physics.CapsuleCast(new(-2, 2.6f, 0), new(2, 2.6f, 0), 0.5f, Vector3.UnitZ, hits));
    }

    [Fact]
    public void MeshHasNoHolesAtItsEdgesAndIsOneCollider()
    {
        const int side = 8;
        var mesh = new Mesh();
        mesh.SetVertices(Enumerable.Range(0, (side + 1) * (side + 1))
            .Select(i => new MeshVertex(new(i % (side + 1), 0, i / (side + 1)), Vector3.UnitY, default)).ToArray());
        mesh.SetTriangles(Enumerable.Range(0, side * side).SelectMany(i =>
        {
            // First corner of cell i, in rows of side + 1 vertices: cell 9 is row 1, column 1, so
            // 9 + 1 = 10.
            int at = i / side * (side + 1) + i % side;
            return new[] { at, at + side + 1, at + 1, at + 1, at + side + 1, at + side + 2 };
        }).ToArray());
        var ground = Make<MeshCollider>("ground", new(0, 1, 0));
        ground.Mesh = mesh;
        ground.Transform.LocalScale = new(2, 1, 2);
        // At scale 2 the cells are 2 wide, so many rays fall on edges and diagonals that triangles
        // share. They must neither slip through nor count twice.
        for (float x = 0.25f; x < 2 * side; x += 0.25f)
            for (float z = 0.25f; z < 2 * side; z += 0.25f)
            {
                Assert.Equal(1, Physics.RayCast(new(x, 5, z), -Vector3.UnitY, hits));
                Assert.Equal(4, hits[0].Distance, 4);
            }
        Assert.False(Physics.RayCast(new(1, -5, 1), Vector3.UnitY, out _)); // solid from its front only

        ground.Convex = true;
        Assert.Equal(0, Physics.RayCast(new(1, 5, 1), -Vector3.UnitY, hits)); // flat: no hull, no crash
        Assert.Contains("can't be a collider", LoggedErrors.TakeOne());
    }

    [Fact]
    public void BoundsFollowTheObject()
    {
        var box = Make<BoxCollider>("box", new(1, 2, 3));
        box.Size = new(2, 4, 6);
        box.Transform.Rotation = Rotation3.Euler(0, 90, 0);
        Assert.Equal(new Vector3(1, 2, 3), box.Bounds.Center);
        // A quarter turn about Y swaps the half sizes of X and Z: (1, 2, 3) becomes (3, 2, 1).
        Assert.True(Vectors.Near(new Vector3(3, 2, 1), box.Bounds.Extents));
        box.Transform.Position = new(5, 0, 0);
        box.Center = new(0, 1, 0);
        Assert.Equal(new Vector3(5, 1, 0), box.Bounds.Center);
        box.Enabled = false;
        Assert.Equal(Vector3.Zero, box.Bounds.Size);
    }
}
