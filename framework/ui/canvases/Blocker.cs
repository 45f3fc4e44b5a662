namespace Quoll;

/// <summary>A rectangle in one colour that catches all pointers, also when it is transparent and draws nothing.</summary>
public partial class Blocker : Graphic
{
    /// <summary>How far the colour reaches beyond the rectangle on every side.</summary>
    [Saved] public float expand;

    public override Material DefaultMaterial => UIMaterials.Get(UIMaterials.Type.SolidColor, false, UIMaterials.Type.SolidColor);

    protected override void FillMesh(UIMeshBuilder mesh)
    {
        if (Color.A <= 0) return;
        var rect = PixelAdjustedRect;
        mesh.AddQuad(new Rect(rect.X - expand, rect.Y - expand, rect.Width + expand * 2, rect.Height + expand * 2), Color);
    }
}
