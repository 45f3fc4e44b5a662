namespace Engine;

/// <summary>Rewrites the mesh of the graphic on its object after every filling, in the order of the components.</summary>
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

    public abstract void ModifyMesh(UIMesh mesh);

    /// <summary>Something about the effect changed.</summary>
    protected void SetDirty()
    {
        if (Graphic is { } found) found.SetVerticesDirty();
    }

    protected internal override void OnEnabled() => SetDirty();
    protected internal override void OnDisabled() => SetDirty();
}
