namespace Quoll;

/// <summary>Draws several sprites of one texture as one mesh, each turned if wanted.</summary>
public partial class MultiImage : SplitAlphaImage
{
    [Saved] public System.Collections.Generic.List<ImageData> images;

    /// <summary>Counts only when it has as many elements as <see cref="images"/>.</summary>
    public List<ExtraData> extras;

    /// <summary>The first element that has a sprite; its texture is the one that is drawn.</summary>
    public ImageData validImageData
    {
        get
        {
            if (images is not null)
                foreach (var image in images)
                    if (image.sprite != null) return image;
            return default;
        }
    }

    public override Texture MainTexture
    {
        get
        {
            var sprite = validImageData.sprite;
            return sprite == null ? null : sprite.Texture;
        }
    }

    protected override void FillMesh(UIMeshBuilder mesh)
    {
        if (images is null || Color.A <= 0) return;
        var center = PixelAdjustedRect.Center;
        bool hasExtras = extras is not null && extras.count == images.Count;
        for (int i = 0; i < images.Count; i++)
        {
            var image = images[i];
            var extra = hasExtras ? extras.datas[i] : default;
            if (image.color.A <= 0 || image.sprite == null || extra.isInvisible) continue;
            var color = image.color == Color.White ? Color : image.color * Color;
            var place = new Rect(center + image.rect.Min, image.rect.Size);
            if (extra.angle == 0) mesh.AddQuad(place, color, image.sprite.OuterUV);
            else AddTurned(mesh, place, color, image.sprite.OuterUV, extra);
        }
    }

    private static void AddTurned(UIMeshBuilder mesh, Rect place, Color32 color, Vector4 uv, in ExtraData extra)
    {
        int start = mesh.VertexCount;
        var half = place.Size / 2;
        var (sin, cos) = (extra.sin, extra.cos);
        Add(-half.X, -half.Y, uv.X, uv.Y);
        Add(-half.X, half.Y, uv.X, uv.W);
        Add(half.X, half.Y, uv.Z, uv.W);
        Add(half.X, -half.Y, uv.Z, uv.Y);
        mesh.AddTriangle(start, start + 1, start + 2);
        mesh.AddTriangle(start + 2, start + 3, start);

        void Add(float x, float y, float u, float v) =>
            mesh.AddVertex(new Vector3(place.Center + new Vector2(x * cos - y * sin, x * sin + y * cos), 0), color, new Vector2(u, v));
    }

    /// <summary>A sprite with its place, counted from the middle of the graphic.</summary>
    [Saved]
    public partial struct ImageData(Sprite spr, Rect rect)
    {
        public Sprite sprite = spr;
        public Rect rect = rect;
        public Color color = Color.White;
    }

    /// <summary>Hides an element or turns it round its middle.</summary>
    public struct ExtraData
    {
        public bool isInvisible;

        /// <summary>Degrees, counter-clockwise; set by <see cref="SetAngle"/>.</summary>
        public int angle;

        public float sin, cos;

        public void SetAngle(int new_angle)
        {
            if (new_angle == angle) return;
            (sin, cos) = MathF.SinCos(new_angle * (MathF.PI / 180));
            angle = new_angle;
        }
    }
}
