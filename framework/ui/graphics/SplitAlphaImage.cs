/*
 * Hands the second texture to the slot whenever the material updates, and picks the default shader
 * type from that texture and the sprite's shape.
 */
namespace Quoll;

/// <summary>A sprite whose alpha lies in a second texture, or in the other half of its own.</summary>
public partial class SplitAlphaImage : ImageEx
{
    [Saved] public Texture alphaTexture;

    public override SpriteData spriteData
    {
        get => new(Sprite, alphaTexture);
        set
        {
            Sprite = value.sprite;
            if (alphaTexture == value.alphaTexture) return;
            alphaTexture = value.alphaTexture;
            // The slot gets the new texture only in UpdateMaterial, hence the dirty mark.
            SetMaterialDirty();
        }
    }

    protected override UIMaterials.Type GetDefaultShaderType()
    {
        var shown = OverrideSprite;
        if (alphaTexture != null || shown == null) return UIMaterials.Type.SplitAlpha;
        var size = shown.Rect.Size;
        // 64 x 128 gives SplitAlphaOneTexU, 128 x 64 SplitAlphaOneTexV, a square SplitAlpha.
        return size.X < size.Y ? UIMaterials.Type.SplitAlphaOneTexU
            : size.X > size.Y ? UIMaterials.Type.SplitAlphaOneTexV
            : UIMaterials.Type.SplitAlpha;
    }

    protected override void UpdateMaterial()
    {
        base.UpdateMaterial();
        Slot.AlphaTexture = alphaTexture;
    }
}
