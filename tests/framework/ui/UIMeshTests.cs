/*
 * Judges meshes by their triangles and not by their vertex lists. Frame authors a mesh of nine
 * parts, UpdateMesh fits it to a colour, pivot and size, and Reach and Area measure what comes
 * out. The two belong together: with the right bounds, too small an area means a gap and too large
 * a one an overlap. The last two tests do without Frame and look at size snapping and at primitive
 * meshes.
 */
using Quoll.UIMesh;
using ImageType = Quoll.UIMesh.ImageType;

namespace FrameworkTests.UI;

/// <summary>Authored meshes at the size, pivot and colour of an element.</summary>
public class UIMeshTests : TestWorld
{
    // Nine parts between four lines in each direction, 40 by 40 in all
    private static UIMeshProcessData Frame(ImageType type, Vector2 tile, float slant = 0, params GradientEx[] gradients)
    {
        float[] lines = [-20, -10, 10, 20];
        var vertices = new UIMeshVertex[16];
        // Rows run from top to bottom, so vertex 0 lies at (-20, 20) and vertex 15 at (20, -20).
        // slant lifts vertex 1 alone, which makes the top edge uneven.
        for (int i = 0; i < 16; i++) vertices[i].position = new Vector2(lines[i % 4], lines[3 - i / 4] + (i == 1 ? slant : 0));
        var parts = new UIMeshPart[9];
        for (int i = 0; i < 9; i++)
        {
            // A row has four vertices but three parts. Part 4, the centre, starts at 1 * 4 + 1 = 5
            // and is made of 5, 6, 10 and 5, 10, 9.
            int corner = i / 3 * 4 + i % 3;
            parts[i].indexList = [corner, corner + 1, corner + 5, corner, corner + 5, corner + 4];
        }
        var sprite = new SpriteEx { innerUV = new Vector4(0.25f, 0, 0.75f, 1), size = tile, imageType = type };
        return new() { draws = [new() { splitType = SplitType.Sliced9, vertices = vertices, parts = parts, spriteExs = [sprite], gradientExs = gradients }] };
    }

    // What the triangles cover, counted as the sum of their areas
    private static float Area(UIMeshDataBase mesh)
    {
        float sum = 0;
        for (int i = 0; i < mesh.indices.Count; i += 3)
        {
            Vector3 a = mesh.verts[mesh.indices[i]].Position, b = mesh.verts[mesh.indices[i + 1]].Position, c = mesh.verts[mesh.indices[i + 2]].Position;
            // Half the length of the cross product is the area whichever way the triangle winds,
            // so overlapping triangles add up and do not cancel out.
            sum += Vector3.Cross(b - a, c - a).Length() / 2;
        }
        return sum;
    }

    private static (Vector2 Min, Vector2 Max) Reach(UIMeshDataBase mesh)
    {
        // Going through the indices leaves out vertices that no triangle uses.
        var places = mesh.indices.Select(i => mesh.verts[i].Position.ToVector2()).ToArray();
        return (places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));
    }

    [Theory]
    [InlineData(ImageType.Simple, 9)]
    // 80 across and 40 up between the corners, from 10 on: tiles begin at 0, 25, 50 and 75; 0 and 25.
    [InlineData(ImageType.Tiled, 4 + 4 + 4 + 2 + 2 + 8)]
    // From both sides, 50 and 30 to the middle
    [InlineData(ImageType.MirrorTiled, 4 + 4 + 4 + 4 + 4 + 16)]
    public void AMeshCoversTheElementOnce(ImageType type, int quads)
    {
        var mesh = Frame(type, new Vector2(25));
        mesh.UpdateMesh(Color.White, new Vector2(0.5f, 0), new Vector2(100, 60));
        // The pivot is the origin: 0.5 of 100 puts the left edge at -50, and 0 of 60 puts the
        // lower edge at 0.
        Assert.Equal((new Vector2(-50, 0), new Vector2(50, 60)), Reach(mesh));
        Assert.Equal(6000, Area(mesh), 0.1);
        Assert.Equal(quads, mesh.indices.Count / 6);
        // Tiles that are cut short must also stay within the innerUV that Frame has set, or they
        // would show the sprite's border.
        Assert.All(mesh.indices, i => Assert.InRange(mesh.verts[i].UV0.X, 0.25f, 0.75f));
    }

    [Fact]
    public void TilesFollowASlantingEdge()
    {
        var mesh = Frame(ImageType.Tiled, new Vector2(7), slant: 8);
        // 48 is the authored height of 40 and the slant of 8, so the plain mesh below keeps its
        // shape and gives the outline to compare with.
        mesh.UpdateMesh(Color.White, Vector2.Zero, new Vector2(40, 48));
        var straight = Frame(ImageType.Simple, new Vector2(7), slant: 8);
        straight.UpdateMesh(Color.White, Vector2.Zero, new Vector2(40, 48));
        Assert.Equal(Reach(straight), Reach(mesh));
    }

    [Fact]
    public void OnlyWhatHasChangedIsWorkedOutAgain()
    {
        var mesh = Frame(ImageType.Simple, new Vector2(25));
        mesh.UpdateMesh(Color.White, new Vector2(0.5f), new Vector2(200, 100));
        Assert.Equal(new Vector2(-100, -50), Reach(mesh).Min);
        // The size is the same as before while pivot and colour differ, so a check of the size
        // alone would leave the corner at (-100, -50).
        mesh.UpdateMesh(new Color(0.5f, 1, 1), Vector2.Zero, new Vector2(200, 100));
        Assert.Equal(Vector2.Zero, Reach(mesh).Min);
        // 0.5 * 255 = 127.5 is cut down to 127, not rounded up.
        Assert.Equal(new Color32(127, 255, 255), mesh.verts[0].Color);
        // It keeps its own size in a smaller element.
        mesh.UpdateMesh(Color.White, Vector2.Zero, new Vector2(10, 50));
        Assert.Equal(new Vector2(40, 50), Reach(mesh).Max);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void InvisibleTrianglesGo(bool isAcross)
    {
        // Alpha falls from 1 to 0 at the middle and stays 0 from there on.
        var half = new Gradient { Alphas = [new(0, 1), new(0.5f, 0), new(1, 0)] };
        var mesh = Frame(ImageType.Simple, new Vector2(25), 0, isAcross ? new GradientEx { x = half } : new GradientEx { y = half });
        // The borders stay 10 wide, so the lines lie at 0, 10, 70 and 80 and alpha is 0 from 40
        // on. The three parts from 70 to 80 are wholly clear and go; those from 10 to 70 are still
        // visible at one end and stay.
        mesh.UpdateMesh(Color.White, Vector2.Zero, isAcross ? new Vector2(80, 40) : new Vector2(40, 80));
        // A third of the mesh lies in the clear half.
        Assert.Equal(6, mesh.indices.Count / 6);
    }

    [Theory]
    [InlineData(25, 26)] // authored up to 6, tiles of 10: it ends where a tile does
    [InlineData(4, 6)]
    public void ASnappedMeshEndsWithAWholeTile(float width, float expected)
    {
        // A tile is the sprite without its borders, 12 - 1 - 1 = 10, so whole tiles end at 6, 16
        // and 26. A width of 25 becomes 26, and 4 becomes 6, the authored end.
        var draw = new UIMeshDraw { spriteExs = [new SpriteEx { size = new Vector2(12, 10), border = new Vector4(1, 0, 1, 0) }] };
        UIMeshUtility.CalcUVSnapSize(out var size, in draw, new Rect(0, 0, 6, 50), new Vector2(width, 50));
        Assert.Equal(new Vector2(expected, 50), size);
    }

    [Fact]
    public void AShortListGoesOnWithItsLastEntry()
    {
        // One colour for three positions: vertices 1 and 2 must take the colour of entry 0.
        var mesh = new UIMeshPrimitiveData { positions = [default, new(1, 0), new(1, 1)], colors = [new Color32(9, 9, 9)], indexList = [0, 1, 2] };
        var filled = new UIMeshBuilder();
        var element = new SceneObject("element", new UITransform());
        mesh.Draw(filled, Color.White, (UITransform)element.Transform);
        Assert.Equal(3, filled.IndexCount);
        Assert.Equal(new Color32(9, 9, 9), filled[2].Color);
        mesh.Clear();
        // filled is not emptied in between, so a count of still 3 means that the cleared mesh has
        // added nothing.
        mesh.Draw(filled, Color.White, (UITransform)element.Transform);
        Assert.Equal(3, filled.IndexCount);
    }
}
