/*
 * Draws one quad over the pixel-adjusted rectangle in the graphic's colour; a new texture marks
 * mesh and material dirty, a new part of it the mesh alone.
 */
namespace Engine;

/// <summary>Shows a texture, or a part of it.</summary>
public partial class RawImage : Graphic
{
    [Saved] private Texture? texture;
    [Saved] private Rect uvRect = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => texture == null ? null : texture;
        set
        {
            // By reference, since == may call a texture null that the field still holds; setting
            // null then still clears it.
            if (ReferenceEquals(texture, value)) return;
            texture = value;
            SetVerticesDirty();
            SetMaterialDirty();
        }
    }

    /// <summary>The part of the texture, in texture coordinates.</summary>
    public Rect UVRect
    {
        get => uvRect;
        set
        {
            if (uvRect == value) return;
            uvRect = value;
            SetVerticesDirty();
        }
    }

    public override Texture? MainTexture => Texture;

    protected override void FillMesh(UIMeshBuilder mesh) =>
        mesh.AddQuad(PixelAdjustedRect, Color, new Vector4(uvRect.XMin, uvRect.YMin, uvRect.XMax, uvRect.YMax));
}
