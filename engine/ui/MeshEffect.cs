namespace Engine;

/// <summary>Modifies the mesh of the graphic on its object each time it is filled, in component order.</summary>
public abstract class MeshEffect : UIComponent
{
    private Graphic? graphic;

    public Graphic? Graphic
    {
        get
        {
            if (graphic == null) graphic = Owner.Get<Graphic>();
            return graphic;
        }
    }

    public abstract void ModifyMesh(UIMeshBuilder mesh);

    /// <summary>Marks the graphic's mesh dirty.</summary>
    protected void SetDirty()
    {
        if (Graphic is { } found) found.SetVerticesDirty();
    }

    protected internal override void OnEnabled() => SetDirty();
    protected internal override void OnDisabled() => SetDirty();
}
