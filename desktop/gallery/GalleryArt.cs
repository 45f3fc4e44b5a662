using Engine;

namespace Desktop;

/// <summary>Colours of the gallery, and its few sprites, painted by code at two pixels a unit.</summary>
internal static class GalleryArt
{
    public static readonly Color
        Abyss = Color.Hex("#061A20"), Ink = Color.Hex("#0A242B"), Deep = Color.Hex("#103740"), Lagoon = Color.Hex("#164752"),
        ReefLight = Color.Hex("#226372"), Cream = Color.Hex("#FBF1DC"), Sand = Color.Hex("#D9CBA9"),
        Gold = Color.Hex("#F6BD4B"), Ember = Color.Hex("#D2461F");

    private const int Density = 2;

    /// <summary>A box with round corners and a lip along the bottom, to be drawn sliced.</summary>
    public static Sprite Box(float radius, Color body, float lip = 0, Color lipColor = default)
    {
        float inset = radius + 1;
        int side = (int)MathF.Ceiling((2 * inset + lip + 2) * Density);
        var texture = new Texture2D(side, side) { Name = "Box" };
        var pixels = new Color32[side * side];
        var size = new Vector2(side / (float)Density);
        for (int y = 0; y < side; y++)
            for (int x = 0; x < side; x++)
            {
                var point = new Vector2(x + 0.5f, y + 0.5f) / Density;
                var color = Over(lip > 0 ? lipColor : body, body, Cover(point, new Vector2(0, lip), size, radius));
                pixels[y * side + x] = color.WithAlpha(color.A * Cover(point, Vector2.Zero, size, radius));
            }
        texture.SetPixels(pixels);
        float edge = inset * Density;
        return new Sprite(texture, border: new Vector4(edge, edge + lip * Density, edge, edge)) { PixelsPerUnit = 100 * Density };
    }

    // The share of a pixel that lies inside a box with round corners.
    private static float Cover(Vector2 point, Vector2 min, Vector2 max, float radius)
    {
        radius = Math.Max(radius, 0);
        var half = (max - min) / 2;
        var away = Vector2.Abs(point - min - half) - half + new Vector2(radius);
        float distance = Vector2.Max(away, Vector2.Zero).Length() + Math.Min(Math.Max(away.X, away.Y), 0) - radius;
        return Math.Clamp(0.5f - distance * Density, 0, 1);
    }

    private static Color Over(Color below, Color above, float share) => Color.Lerp(below, above, share);
}
