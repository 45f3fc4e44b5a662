namespace Quoll;

/// <summary>The sprite image of every screen: draws with the shared materials, and not at all while fully transparent.</summary>
public partial class ImageEx : Image, IGraphicEx
{
    /// <summary>Whether masks above cut it. If not, it is drawn whole as long as a part of it lies inside them.</summary>
    [Saved] public bool clipping;

    [Saved] public UIMaterials.Type shaderType;

    public RectMask2DSoft rectMask2DSoft { get; set; }

    /// <summary>The sprite with its alpha texture, if it has one.</summary>
    public virtual SpriteData spriteData { get => new(Sprite, null); set => Sprite = value.sprite; }

    public override Material DefaultMaterial => UIMaterials.Get(shaderType, clipping, GetDefaultShaderType());

    public void SetClipping(bool b) => clipping = b;

    public bool GetClipping() => clipping;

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

    /// <summary>A sprite whose alpha may lie in a texture of its own.</summary>
    public struct SpriteData(Sprite sprite, Texture alphaTexture)
    {
        public Sprite sprite = sprite;
        public Texture alphaTexture = alphaTexture;
    }
}
