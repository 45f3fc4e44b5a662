/*
 * Turns an image's rectangle, sprite and type into coloured quads in the graphic's local space.
 * Fill picks the way: sliced and tiled images get from Lines a grid of three by three fields, cut
 * alike from rectangle and sprite, and draw it field by field. The other types draw the whole
 * sprite where Place puts it, and filled ones leave the geometry to ImageFill. No state is kept
 * between calls.
 */
namespace Engine;

/// <summary>The meshes of the image types. Texture coordinates and borders are left, bottom, right, top.</summary>
internal static class ImageMesh
{
    /// <summary>
    /// Limits the repeats of the middle field only. Doubling both sides of a tile quarters their
    /// number, so 20000 become 5000.
    /// </summary>
    private const int MostTiles = 8000;

    public static void Fill(Image image, UIMeshBuilder mesh)
    {
        var rect = image.PixelAdjustedRect;
        if (image.OverrideSprite is not { } sprite)
        {
            if (image.Type == ImageType.Filled) ImageFill.Fill(image, mesh, rect, default);
            else mesh.AddQuad(rect, image.Color);
            return;
        }
        // A sliced image without borders falls through to the default case and is drawn whole, so
        // only there does it keep its aspect.
        bool sliced = sprite.Border != Vector4.Zero;
        switch (image.Type)
        {
            case ImageType.Sliced when sliced: Slice(image, sprite, mesh, rect); break;
            case ImageType.Tiled: Tile(image, sprite, mesh, rect); break;
            case ImageType.Filled: ImageFill.Fill(image, mesh, Place(image, sprite, rect), sprite.OuterUV); break;
            default: mesh.AddQuad(Place(image, sprite, rect), image.Color, sprite.OuterUV); break;
        }
    }

    /// <summary>Where a whole sprite is drawn: in its own shape if wanted, without the empty edge that packing cut off.</summary>
    private static Rect Place(Image image, Sprite sprite, Rect rect)
    {
        var padding = sprite.Padding;
        var size = sprite.Rect.Size + new Vector2(padding.X + padding.Z, padding.Y + padding.W);
        if (image.PreserveAspect && size.X > 0 && size.Y > 0 && rect is { Width: > 0, Height: > 0 })
        {
            // The pivot shares out the space left over. A sprite of 200 by 100 in a square of 100
            // becomes 100 by 50, and a pivot of 0.5 leaves 25 below and above.
            var pivot = image.UITransform.Pivot;
            float aspect = size.X / size.Y;
            var fitted = aspect > rect.Width / rect.Height ? new Vector2(rect.Width, rect.Width / aspect) : new Vector2(rect.Height * aspect, rect.Height);
            rect = new Rect(rect.Min + (rect.Size - fitted) * pivot, fitted);
        }
        // Padding counts in sprite pixels, so it is taken as a share of the full size: 10 of 100
        // pixels cut off at the left move the left side of a rectangle 50 wide by 5.
        return padding == Vector4.Zero ? rect : Inset(rect, padding / new Vector4(size.X, size.Y, size.X, size.Y) * Sides(rect));
    }

    private static void Slice(Image image, Sprite sprite, UIMeshBuilder mesh, Rect rect)
    {
        var (places, uvs) = Lines(image, sprite, ref rect);
        for (int column = 0; column < 3; column++)
            for (int row = 0; row < 3; row++)
            {
                var part = Rect.FromCorners(places[column].X, places[row].Y, places[column + 1].X, places[row + 1].Y);
                // A side without a border gives a field of no width or height.
                if (part is not { Width: > 0, Height: > 0 }) continue;
                mesh.AddQuad(part, image.Color, new Vector4(uvs[column].X, uvs[row].Y, uvs[column + 1].X, uvs[row + 1].Y));
            }
    }

    /// <summary>Repeats the middle in both directions and the edges along theirs; corners come once.</summary>
    private static void Tile(Image image, Sprite sprite, UIMeshBuilder mesh, Rect rect)
    {
        var (places, uvs) = Lines(image, sprite, ref rect);
        var border = sprite.Border;
        // The size of the sprite's middle in canvas units: 32 pixels with borders of 8 on both
        // sides give 16 at one pixel per unit.
        var tile = (sprite.Rect.Size - new Vector2(border.X + border.Z, border.Y + border.W)) / (image.PixelsPerUnit * image.PixelsPerUnitMultiplier);
        var inner = places[2] - places[1];
        // A sprite with hardly any middle is stretched once over the inner field, as steps of
        // almost nothing would take endless tiles.
        if (tile.X < 0.01f) tile.X = inner.X;
        if (tile.Y < 0.01f) tile.Y = inner.Y;
        if (tile.X <= 0 || tile.Y <= 0) return;
        // A tiny sprite in a large rectangle: larger tiles rather than a mesh without end.
        while (inner.X / tile.X * (inner.Y / tile.Y) > MostTiles) tile *= 2;

        for (int column = 0; column < 3; column++)
            for (int row = 0; row < 3; row++)
            {
                var from = new Vector2(places[column].X, places[row].Y);
                var to = new Vector2(places[column + 1].X, places[row + 1].Y);
                var uvFrom = new Vector2(uvs[column].X, uvs[row].Y);
                var uvTo = new Vector2(uvs[column + 1].X, uvs[row + 1].Y);
                // Only the middle column and row advance by tiles. Elsewhere the step is the whole
                // field, so its loop runs once.
                var step = new Vector2(column == 1 ? tile.X : to.X - from.X, row == 1 ? tile.Y : to.Y - from.Y);
                // A step of zero would never reach the end of the loops below.
                if (step.X <= 0 || step.Y <= 0) continue;
                // The small slack keeps rounding errors in the sum from adding a sliver of a tile
                // at the end.
                for (float y = from.Y; y < to.Y - 0.001f; y += step.Y)
                    for (float x = from.X; x < to.X - 0.001f; x += step.X)
                    {
                        // The last tile of a row is cut off, not squeezed.
                        var size = Vector2.Min(step, to - new Vector2(x, y));
                        // Texture coordinates are cut in proportion: with tiles of 10 in a field
                        // of 25, the third is 5 wide and ends halfway through the sprite's middle.
                        var uvEnd = uvFrom + (uvTo - uvFrom) * size / step;
                        mesh.AddQuad(new Rect(new Vector2(x, y), size), image.Color, new Vector4(uvFrom, uvEnd.X, uvEnd.Y));
                    }
            }
    }

    /// <summary>The four upright and four level lines that cut the rectangle and the sprite at the borders.</summary>
    private static (Four Places, Four UVs) Lines(Image image, Sprite sprite, ref Rect rect)
    {
        float toUnits = 1 / (image.PixelsPerUnit * image.PixelsPerUnitMultiplier);
        // Padding is scaled like the borders here, not with the rectangle as in Place.
        rect = Inset(rect, sprite.Padding * toUnits);
        var border = sprite.Border * toUnits;
        // Borders that do not fit shrink alike.
        for (int axis = 0; axis < 2; axis++)
        {
            // Index axis is the left or bottom border, axis + 2 the one opposite. Borders of 30
            // and 10 in a width of 20 become 15 and 5, which leaves no middle.
            float both = border[axis] + border[axis + 2];
            if (both <= rect.Size[axis] || both <= 0) continue;
            border[axis] *= rect.Size[axis] / both;
            border[axis + 2] *= rect.Size[axis] / both;
        }
        // These ignore any shrinking above, so borders that do not fit are squeezed, not cropped.
        Vector4 outer = sprite.OuterUV, inner = sprite.InnerUV;
        // Each point holds one upright line in X and one level line in Y; callers combine the X of
        // one with the Y of another.
        var places = new Four(rect.Min, rect.Min + new Vector2(border.X, border.Y), rect.Max - new Vector2(border.Z, border.W), rect.Max);
        var uvs = new Four(new(outer.X, outer.Y), new(inner.X, inner.Y), new(inner.Z, inner.W), new(outer.Z, outer.W));
        return (places, uvs);
    }

    private static Rect Inset(Rect rect, Vector4 sides) =>
        Rect.FromCorners(rect.XMin + sides.X, rect.YMin + sides.Y, rect.XMax - sides.Z, rect.YMax - sides.W);

    private static Vector4 Sides(Rect rect) => new(rect.Width, rect.Height, rect.Width, rect.Height);

    private readonly record struct Four(Vector2 A, Vector2 B, Vector2 C, Vector2 D)
    {
        public Vector2 this[int index] => index switch { 0 => A, 1 => B, 2 => C, _ => D };
    }
}
