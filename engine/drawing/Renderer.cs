namespace Engine;

/// <summary>
/// Base of all that cameras draw in the world. Draw order of a camera: sorting layer, sorting order (shared with
/// canvases), render queue of the material, then distance.
/// </summary>
public abstract partial class Renderer : Component
{
    [Saved] private Material?[] sharedMaterials = [];
    [Saved] private PropertyBlock? block;

    private Material?[]? ownMaterials;

    [Saved] public int SortingLayer { get; set; }
    [Saved] public int SortingOrder { get; set; }
    [Saved] public bool CastsShadow { get; set; } = true;
    [Saved] public bool ReceivesShadow { get; set; } = true;

    /// <summary>
    /// Materials that other renderers can share, one for each part of the mesh; further ones draw the last part again. Setting them
    /// drops this renderer's own copies.
    /// </summary>
    public Material?[] SharedMaterials
    {
        get => sharedMaterials;
        set => (sharedMaterials, ownMaterials) = ([.. value], null);
    }

    public Material? SharedMaterial
    {
        get => sharedMaterials.Length > 0 ? sharedMaterials[0] : null;
        set => SharedMaterials = [value];
    }

    /// <summary>Copies that belong to this renderer alone, made when first asked for.</summary>
    public Material?[] Materials
    {
        get => ownMaterials ??= Array.ConvertAll(sharedMaterials, static m => m == null ? null : new Material(m));
        set => ownMaterials = [.. value];
    }

    public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = [value];
    }

    /// <summary>
    /// Overrides for material properties. Setting it copies the present values, so that one
    /// block can serve many renderers; none or an empty one shows the materials again.
    /// </summary>
    public PropertyBlock? Block
    {
        get => block;
        set
        {
            if (value is null || value.IsEmpty) block?.Clear();
            else (block ??= new PropertyBlock()).CopyFrom(value);
        }
    }

    /// <summary>The triangles to draw now, or null for nothing.</summary>
    public abstract Mesh? Shape { get; }

    /// <summary>From the mesh to the world.</summary>
    protected internal virtual Matrix4x4 Placement => Transform.LocalToWorld;

    /// <summary>The box in the world that is tested against a camera's view.</summary>
    public virtual Bounds Bounds => Shape is { } mesh ? mesh.Bounds.Transformed(Placement) : new Bounds(Transform.Position, default);

    /// <summary>Bone matrices of a mesh with skin, from its corners to the world; else nothing.</summary>
    protected internal virtual ReadOnlySpan<Matrix4x4> Bones => default;

    /// <summary>Called before a camera draws this, for example to turn particles toward it.</summary>
    protected internal virtual void Prepare(Camera camera) { }

    /// <summary>The materials in use: own copies if there are any.</summary>
    internal Material?[] DrawnMaterials => ownMaterials ?? sharedMaterials;

    protected internal override void OnEnabled() => Drawing.Renderers.Add(this);
    protected internal override void OnDisabled() => Drawing.Renderers.Remove(this);
}
