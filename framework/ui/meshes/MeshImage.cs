namespace Quoll;

/// <summary>A sprite on a shape of its own, instead of a rectangle. A drawer goes before the asset.</summary>
public partial class MeshImage : SplitAlphaImage
{
    [Saved] public UIMeshDataBase meshData;

    private IMeshDrawer _drawer;

    public UIMeshDataBase mesh
    {
        get => meshData;
        set
        {
            if (meshData == value) return;
            meshData = value;
            UpdateMesh();
        }
    }

    public IMeshDrawer drawer
    {
        get => _drawer;
        set
        {
            if (ReferenceEquals(_drawer, value)) return;
            _drawer = value;
            UpdateMesh();
        }
    }

    /// <summary>To be called when the shape itself has changed.</summary>
    public void UpdateMesh()
    {
        if (ActiveAndEnabled) SetVerticesDirty();
    }

    protected override void FillMesh(UIMeshBuilder toFill) => Fill(toFill, this, _drawer, meshData);

    internal static void Fill(UIMeshBuilder toFill, Graphic graphic, IMeshDrawer drawer, UIMeshDataBase mesh)
    {
        if (graphic.Color.A == 0) return;
        if (EngineObject.Exists(drawer)) drawer.Draw(toFill, graphic.Color, graphic.UITransform);
        else if (mesh != null && mesh.IsValid()) mesh.Draw(toFill, graphic.Color, graphic.UITransform);
    }
}
