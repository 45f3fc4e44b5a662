namespace Quoll;

/// <summary>A texture on a shape of its own, instead of a rectangle. A drawer goes before the asset.</summary>
public partial class MeshRawImage : SplitAlphaRawImage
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

    protected override void FillMesh(UIMeshBuilder toFill) => MeshImage.Fill(toFill, this, _drawer, meshData);
}
