namespace Engine;

/// <summary>The meshes of the image types.</summary>
internal static class ImageMesh
{
    public static void Fill(Image image, UIMesh mesh)
    {
        var rect = image.PixelAdjustedRect;
        if (image.OverrideSprite is not { } sprite)
        {
            mesh.AddQuad(rect, image.Color);
            return;
        }
        mesh.AddQuad(rect, image.Color, sprite.OuterUV);
    }
}
