namespace Quoll;

// From the parsed text to its mesh
public partial class RichText
{
    /// <summary>The corners of all characters that can be seen, four each.</summary>
    [NotSaved] private List<UIVertex> textVertices;

    /// <summary>
    /// For each character the number of its quad. For one that can't be seen, such as a blank, the complement (~) of the
    /// number that comes next. Characters that were cut off have no entry.
    /// </summary>
    [NotSaved] private readonly List<int> quads = new();

    /// <summary>The rectangle round all that was laid out last.</summary>
    public Rect CalculateTextRect() => RichTextTagProcessor.Box(textVertices.datas.AsSpan(0, textVertices.count));

    /// <summary>The point of the rectangle to which the text is aligned.</summary>
    public Vector2 GetReferencePoint()
    {
        var rect = UITransform.Rect;
        return rect.Min + rect.Size * new Vector2((int)Alignment % 3 * 0.5f, 1 - (int)Alignment / 3 * 0.5f);
    }

    /// <summary>Lays the text out.</summary>
    public void BuildTextVertices()
    {
        if (displayText is null) return;
        var text = Characters;
        var layout = GetMeshSettings();
        Generator.Generate(text, layout);
        Collect(text, 1 / layout.ScaleFactor);
        for (int i = 0; i < tags.count; i++) tagProcessor.RequestCharactersInTexture(in tags.datas[i], this, styles);
    }

    /// <summary>Draws the text up to a number of corners, and the tags that belong to it.</summary>
    public void AddRichTextVertices(UIMeshBuilder mesh, int displayedCount, bool complete)
    {
        tagProcessor.PreProcess();
        mesh.Clear();
        var added = Temporary.uiVertexList;
        added.Clear();
        var parsed = new RichTextTagProcessor.Parsed(segments, styles, textVertices, quads);
        for (int i = 0; i < tags.count; i++)
            if (tags.datas[i].type == Tag.Type.ModifyVertex) tagProcessor.ModifyVertices(in tags.datas[i], this, in parsed);

        displayedCount = int.Min(displayedCount, textVertices.count);
        for (int i = 0; i < tags.count; i++)
            if (tags.datas[i].type == Tag.Type.AddVertex)
                tagProcessor.CreateAdditionalVertices(in tags.datas[i], this, displayedCount, complete, added, in parsed);

        AddTextVertices(mesh, textVertices, displayedCount);
        AddTextVertices(mesh, added, added.count);
        added.Clear();
    }

    protected override void FillMesh(UIMeshBuilder mesh) => state.PopulateMesh(this, mesh);

    private void Collect(ReadOnlySpan<char> text, float toUnits)
    {
        textVertices.Clear();
        quads.Clear();
        var corners = Generator.Vertices;
        var laidOut = Generator.Characters;
        int next = 0;
        bool isMark = false;
        for (int i = 0; i + 1 < laidOut.Length; i++)
        {
            bool isSeen = false;
            int quad = textVertices.count / 4;
            if (laidOut[i].Width > 0)
            {
                var around = corners.Slice(next, 4);
                next += 4;
                isSeen = around[0].Position != around[2].Position;
                if (isSeen)
                    foreach (ref var corner in around)
                    {
                        corner.Position *= toUnits;
                        textVertices.Add(corner);
                    }
            }
            // Counts as the parser does.
            char c = text[i];
            isMark |= c == RichTextPaser.TAG_START;
            if (!isMark && c is not ('\r' or '\n')) quads.Add(isSeen ? quad : ~quad);
            isMark &= c != RichTextPaser.TAG_END;
        }
    }
}
