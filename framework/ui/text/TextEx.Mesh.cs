namespace Quoll;

// The mesh with its effects
public partial class TextEx
{
    private bool hasGradient => enableGradient && gradientColor != Color;
    private bool hasShadow => enableShadow && shadowColor.A > 0 && shadowDisrance != Vector2.Zero;
    private bool hasOutline => enableOutline && outlineColor.A > 0 && outlineDisrance != Vector2.Zero;

    protected override void FillMesh(UIMeshBuilder mesh)
    {
        bool isPlain = paraBold is null && stringBuilder is null && spacing == 0 && !hasGradient && !hasShadow && !hasOutline;
        if (isPlain) base.FillMesh(mesh);
        else PopulateMeshEx(Characters, mesh);
    }

    /// <summary>Fills the mesh with any text in the look of this one.</summary>
    protected void PopulateMeshEx(ReadOnlySpan<char> text, UIMeshBuilder mesh)
    {
        var settings = GetMeshSettings();
        Generator.Generate(text, settings);
        var signs = Temporary.uiVertexList;
        Collect(signs, 1 / settings.ScaleFactor);
        AddTextVertices(mesh, signs, signs.count);
        signs.Clear();
    }

    /// <summary>The layout to draw. What the text makes bold by itself is laid out in the plain face.</summary>
    protected TextSettings GetMeshSettings()
    {
        var settings = GetSettings(UITransform.Rect.Size);
        if (paraBold is not null) settings.Style &= ~FontStyle.Bold;
        return settings;
    }

    /// <summary>Draws the first signs of a list, four corners each, with all effects.</summary>
    protected void AddTextVertices(UIMeshBuilder mesh, List<UIVertex> corners, int count)
    {
        var signs = corners.datas.AsSpan(0, count);
        float bold = paraBold is null ? 0 : paraBold.GetOffset(FontSize) * 0.5f;
        if (hasShadow) AddVerts(mesh, signs, Widen(shadowDisrance, bold), Fade(shadowColor));
        if (hasOutline)
        {
            var away = Widen(outlineDisrance, bold);
            var color = Fade(outlineColor);
            AddVerts(mesh, signs, away, color);
            AddVerts(mesh, signs, away * new Vector2(1, -1), color);
            AddVerts(mesh, signs, away * new Vector2(-1, 1), color);
            AddVerts(mesh, signs, -away, color);
        }
        Color32? lower = hasGradient ? gradientColor : null;
        AddVerts(mesh, signs, new Vector2(bold, 0), null, lower);
        if (paraBold is not null) AddVerts(mesh, signs, new Vector2(-bold, 0), null, lower);
    }

    /// <summary>Takes the corners of all signs that can be seen, in units, moved apart by the spacing.</summary>
    private void Collect(List<UIVertex> signs, float toUnits)
    {
        float step = spacing, anchor = (int)Alignment % 3 * 0.5f;
        var vertices = Generator.Vertices;
        int next = 0;
        for (int line = 0; line < Generator.Lines.Length; line++)
        {
            float shift = step == 0 ? 0 : -anchor * step * (GetLineStrNum(Generator, line) - 1);
            foreach (var character in GetLine(Generator, line))
            {
                if (character.Width <= 0) continue;
                var corners = vertices.Slice(next, 4);
                next += 4;
                if (corners[0].Position != corners[2].Position)
                    foreach (ref var corner in corners)
                    {
                        corner.Position = corner.Position * toUnits + new Vector3(shift, 0, 0);
                        signs.Add(corner);
                    }
                shift += step;
            }
        }
    }

    /// <summary>Draws all signs once: moved, in one colour if given, or with another colour at their lower edges.</summary>
    private static void AddVerts(UIMeshBuilder mesh, ReadOnlySpan<UIVertex> signs, Vector2 offset, Color32? color, Color32? lower = null)
    {
        var away = new Vector3(offset, 0);
        Span<UIVertex> quad = stackalloc UIVertex[4];
        for (int i = 0; i + 3 < signs.Length; i += 4)
        {
            signs.Slice(i, 4).CopyTo(quad);
            for (int corner = 0; corner < 4; corner++)
            {
                quad[corner].Position += away;
                quad[corner].Color = color ?? (corner >= 2 ? lower : null) ?? quad[corner].Color;
            }
            mesh.AddQuad(quad);
        }
    }

    private static Vector2 Widen(Vector2 distance, float bold) => new(distance.X + (distance.X < 0 ? -bold : bold), distance.Y);

    // Multiplies a colour's alpha with that of the text.
    private Color32 Fade(Color color) => color.WithAlpha(color.A * Color.A);
}
