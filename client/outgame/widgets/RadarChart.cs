/*
 * Builds a UI mesh: a fan of triangles around the centre for the values and, if wanted, quads for
 * the outline and the spokes. SetValue stores the array and asks for a rebuild, which reaches
 * OnPopulateMesh through FillMesh. Fill and frame both take their spokes from Direction, so they
 * line up.
 */
namespace Game;

/// <summary>Draws values as a polygon, each on a spoke of its own, clockwise from the top.</summary>
public sealed partial class RadarChart : Graphic
{
    [Saved] public bool drawFrame = true;
    [Saved] public float frameWidth = 3;
    [Saved] public Color frameColor = Color.Black;

    /// <summary>The value whose corner lies on the frame.</summary>
    [Saved] public float max = 100;

    [Saved] public float[] values = [50, 50, 50, 50, 50];

    /// <summary>Keeps the array. Call it again after changes.</summary>
    public void SetValue(float[] values)
    {
        this.values = values;
        SetVerticesDirty();
    }

    public void SetMax(float max) => this.max = max;

    protected override void FillMesh(UIMeshBuilder mesh) => OnPopulateMesh(mesh);

    public void OnPopulateMesh(UIMeshBuilder mesh)
    {
        int count = values?.Length ?? 0;
        if (count == 0) return;
        float radius = UITransform.Rect.Width / 2;
        mesh.AddVertex(default, Color);
        // The centre is vertex 0, so corner i is vertex i + 1. With a max of 4, a value of 2 lies
        // halfway out and 10 is cut to 4.
        for (int i = 0; i < count; i++) mesh.AddVertex(Direction(i, count) * radius * (float.Clamp(values[i], 0, max) / max), Color);
        // The remainder closes the polygon: with five values the last triangle is 0, 5, 1.
        for (int i = 0; i < count; i++) mesh.AddTriangle(0, i + 1, (i + 1) % count + 1);
        if (!drawFrame) return;
        float half = frameWidth / 2;
        for (int i = 0; i < count; i++)
        {
            // The side vector is the spoke turned by 90 degrees and half a line long, so the
            // spoke's quad is frameWidth across.
            Vector3 corner = Direction(i, count), next = Direction((i + 1) % count, count), side = new Vector3(-corner.Y, corner.X, 0) * half;
            AddQuad(mesh, corner * (radius + half), next * (radius + half), next * (radius - half), corner * (radius - half));
            AddQuad(mesh, corner * radius + side, side, -side, corner * radius - side);
        }
    }

    private void AddQuad(UIMeshBuilder mesh, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        int first = mesh.VertexCount;
        mesh.AddVertex(a, frameColor);
        mesh.AddVertex(b, frameColor);
        mesh.AddVertex(c, frameColor);
        mesh.AddVertex(d, frameColor);
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first + 2, first + 3, first);
    }

    private static Vector3 Direction(int spoke, int count)
    {
        // Five spokes lie at 90, 18, -54, -126 and -198 degrees.
        var (sin, cos) = float.SinCos((90 - 360f * spoke / count) * float.Pi / 180);
        return new Vector3(cos, sin, 0);
    }
}
