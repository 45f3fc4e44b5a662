namespace Engine;

/// <summary>Draws the selection, the caret and the underline of composed text behind an input field's text.</summary>
internal sealed class InputCaret : Graphic
{
    private readonly List<(Rect Rect, Color Color)> marks = [];

    public InputCaret() => RaycastTarget = false;

    public void Clear()
    {
        if (marks.Count == 0) return;
        marks.Clear();
        SetVerticesDirty();
    }

    public void Add(Rect rect, Color color)
    {
        marks.Add((rect, color));
        SetVerticesDirty();
    }

    protected override void FillMesh(UIMeshBuilder mesh)
    {
        foreach (var (rect, color) in marks) mesh.AddQuad(rect, color);
    }
}
