namespace Quoll;

/// <summary>The texture image of every screen. It does for textures what <see cref="ImageEx"/> does for sprites.</summary>
public partial class RawImageEx : RawImage, IGraphicEx
{
    /// <summary>Whether masks above cut it.</summary>
    [Saved] public bool clipping;

    [Saved] public UIMaterials.Type shaderType;

    public RectMask2DSoft rectMask2DSoft { get; set; }

    public override Material DefaultMaterial => UIMaterials.Get(shaderType, clipping, GetDefaultShaderType());

    public void SetClipping(bool b) => clipping = b;

    public bool GetClipping() => clipping;

    /// <summary>Shows the part of the texture that the sprite has.</summary>
    public void SetUVRect(Sprite sprite)
    {
        if (sprite == null) return;
        var uv = sprite.OuterUV;
        UVRect = Rect.FromCorners(uv.X, uv.Y, uv.Z, uv.W);
    }

    public override void SetClipRect(Rect rect, bool valid)
    {
        base.SetClipRect(rect, valid);
        RectMask2DSoft.CheckMaterialDirty(this);
    }

    protected virtual UIMaterials.Type GetDefaultShaderType() => UIMaterials.Type.Basic;

    protected override Material ModifyMaterial(Material source) =>
        clipping ? RectMask2DSoft.GetModifiedMaterial(this, source) : source;

    protected override void FillMesh(UIMeshBuilder mesh)
    {
        if (Color.A != 0) base.FillMesh(mesh);
    }
}
