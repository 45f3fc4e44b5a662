namespace Quoll;

/// <summary>A texture whose alpha lies in a second one.</summary>
public partial class SplitAlphaRawImage : RawImageEx
{
    [Saved] public Texture alphaTexture;

    protected override UIMaterials.Type GetDefaultShaderType() => UIMaterials.Type.SplitAlpha;

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        Slot.AlphaTexture = alphaTexture;
    }
}
