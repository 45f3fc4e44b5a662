/*
 * Draws each character without a graphics card and packs two pictures of it, the body and the head
 * on a tile. The figure is posed on its bones, lit at each corner and rasterized at three times
 * the final size, then shrunk, which smooths its edges. The finished bitmap is split into a colour
 * texture and a shape texture and released. Posing and packing run one after the other; only the
 * drawing between them is parallel.
 */
using SkiaSharp;

namespace Game.Content;

/// <summary>
/// Pictures of the characters, as the world's light falls on them: the whole body, and the head alone for small places.
/// Drawn here, since content is also built where there is no graphics card.
/// </summary>
public sealed class Portraits : ContentPart
{
    private const int Side = 224, Finer = 3;

    // The upright square of the world that a picture shows
    private readonly record struct View(float Middle, float Bottom, float Side);

    /// <summary>
    /// Of length 1, so that its dot product with a unit normal is the cosine of the angle between
    /// them.
    /// </summary>
    private static readonly Vector3 toSun = Vector3.Normalize(new Vector3(-0.55f, 0.75f, -0.6f));
    private static readonly Vector3 sun = new(1.02f, 0.88f, 0.7f), sky = new(0.52f, 0.57f, 0.62f), ground = new(0.36f, 0.3f, 0.24f);

    public override void Build(Pack pack)
    {
        var models = CharModels.Rows.Select(static row => Posed(row.asset_name[(row.asset_name.LastIndexOf('/') + 1)..])).ToArray();
        // AsOrdered keeps the pictures in the order of the rows; without it Zip could give a
        // character somebody else's picture. The view spans x from -0.62 to 0.62 and y from -0.04
        // to 1.2.
        var pictures = models.AsParallel().AsOrdered().Select(static model => (Draw(model, new View(0, -0.04f, 1.24f)), DrawFace(model)));
        foreach (var (row, (body, face)) in CharModels.Rows.Zip(pictures))
        {
            Add(pack, $"charaicon_{row.override_icon_id:D8}", body);
            Add(pack, $"charaface_{row.override_icon_id:D8}", face);
        }
    }

    /// <summary>The head with its hat on a tile. Its chin lies on the lower edge.</summary>
    private static SKBitmap DrawFace(Model posed)
    {
        const float widest = 0.84f, highest = 0.94f; // of the tile
        var head = new Model();
        head.Corners.AddRange(posed.Corners.Where(static corner => IsOfHead(corner.Bone)));
        // Min and Max throw on an empty list, so a character needs at least one corner on the head
        // or on a bone below it.
        float left = head.Corners.Min(static corner => corner.Position.X), right = head.Corners.Max(static corner => corner.Position.X);
        float bottom = head.Corners.Min(static corner => corner.Position.Y), top = head.Corners.Max(static corner => corner.Position.Y);
        var face = new SKBitmap(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(face);
        var tile = SKRect.Create(Side, Side);
        // The larger demand sets the square: a head 0.42 wide and 0.3 high needs 0.5 for its width
        // and about 0.32 for its height, so 0.5 is taken.
        using var picture = Draw(head, new View((left + right) / 2, bottom, Math.Max((right - left) / widest, (top - bottom) / highest)));
        using var image = SKImage.FromBitmap(picture);
        canvas.Within(tile, Side / 4f, _ =>
        {
            canvas.Body(tile, 0, Paint.Ink(UIColors.Shoal), Paint.Ink(UIColors.ReefLight));
            canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        });
        return face;
    }

    /// <summary>
    /// Climbs from bone to parent until it meets the head; a negative parent ends the climb. Hats
    /// count through the bones that hang from the head.
    /// </summary>
    private static bool IsOfHead(int bone) => Skeleton.Bones[bone] is var (name, parent, _, _) && (name == "head" || parent >= 0 && IsOfHead(parent));

    private static void Add(Pack pack, string name, SKBitmap picture)
    {
        // Split must read the pixels before the bitmap is disposed. This method takes over the
        // picture, so callers can't use it afterwards.
        var (color, shape) = Split(picture);
        picture.Dispose();
        shape.Name = name + "__a";
        pack.Add("xor/one/icon/" + name, new Sprite(color), shape);
    }

    /// <summary>The character at ease, turned a little to one side.</summary>
    private static Model Posed(string name)
    {
        var (job, changes) = Figures.Find(name).Value;
        var bones = BodyMotion.Places(BodyMotion.Get("idle").At(0.5f));
        // The viewer looks from the side of low z, so about half a turn brings the figure's +z
        // side to the front.
        var turn = Matrix4x4.CreateRotationY(MathF.PI - 0.3f);
        var posed = new Model();
        foreach (var part in new[] { Figures.Body(job, changes), Figures.Face(Figures.Faces[0], job, changes) })
        {
            foreach (var corner in part.Corners)
            {
                // Takes the corner from its bone's rest place to the origin, then into the pose,
                // and turns the whole figure last.
                var place = Matrix4x4.CreateTranslation(-Skeleton.RestPlaces[corner.Bone]) * bones[corner.Bone] * turn;
                posed.Corners.Add(corner with { Position = Vector3.Transform(corner.Position, place), Normal = Vector3.TransformNormal(corner.Normal, place) });
            }
        }
        return posed;
    }

    private static SKBitmap Draw(Model model, View view)
    {
        const int side = Side * Finer;
        float scale = side / view.Side;
        // Pixels that no triangle covers keep the default colour, which is fully transparent;
        // drawn ones are opaque.
        var colors = new SKColor[side * side];
        var raster = new Raster(side, side);
        for (int i = 0; i < model.Corners.Count; i += 3)
        {
            Model.Corner a = model.Corners[i], b = model.Corners[i + 1], c = model.Corners[i + 2];
            Vector3 lightA = Lit(a), lightB = Lit(b), lightC = Lit(c);
            // A nearer triangle overwrites a farther one, so their order doesn't matter. v and w
            // are the shares of the second and third corner, and the first gets the rest.
            raster.Fill(OnPicture(a.Position), OnPicture(b.Position), OnPicture(c.Position), covers: true, (at, v, w) =>
            {
                var light = lightA * (1 - v - w) + lightB * v + lightC * w;
                colors[at] = new SKColor(Channel(light.X), Channel(light.Y), Channel(light.Z));
            });
        }

        using var large = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul)) { Pixels = colors };
        // Shrinking mixes opaque and empty pixels, which gives the outline its partial alpha.
        return large.Resize(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

        // Nobody is thicker than a metre.
        Vector3 OnPicture(Vector3 p) => new(side / 2f + (p.X - view.Middle) * scale, (view.Bottom + view.Side - p.Y) * scale, 2 - p.Z);
    }

    /// <summary>As the shader of the world lights it: squared colours, the root at the end.</summary>
    private static Vector3 Lit(in Model.Corner corner)
    {
        var color = new Vector3(corner.Color.R, corner.Color.G, corner.Color.B);
        color *= color;
        // A glowing corner has no normal. It must leave before the normalizing below, which would
        // divide by zero.
        if (corner.Normal.LengthSquared() < 1e-6f) return color * 1.25f;
        var normal = Vector3.Normalize(corner.Normal);
        // The sun reaches a little past the edge: a face at right angles to it still gets 0.14,
        // and light ends at about 99 degrees.
        float shade = corner.Color.A, lit = MathF.Max(Vector3.Dot(normal, toSun) * 0.86f + 0.14f, 0);
        // Normals pointing down take the ground's light, those pointing up the sky's. Baked shade
        // dims that light in full but the sun by 45 percent at most.
        return color * (Vector3.Lerp(ground, sky, normal.Y * 0.5f + 0.5f) * shade * 1.15f + sun * lit * (1 - 0.45f * (1 - shade)));
    }

    /// <summary>
    /// The root undoes the squaring in Lit, so it comes after corners are blended. Light can exceed
    /// 1 and is clamped first: 0.25 becomes 127.
    /// </summary>
    private static byte Channel(float light) => (byte)(MathF.Sqrt(Math.Clamp(light, 0, 1)) * 255);

    /// <summary>The game's pictures keep their shapes in a second texture.</summary>
    private static (Texture2D Color, Texture2D Shape) Split(SKBitmap picture)
    {
        var color = new Texture2D(Side, Side) { Filter = TextureFilter.Layered };
        var shape = new Texture2D(Side, Side) { Filter = TextureFilter.Layered };
        var colors = new Color32[Side * Side];
        var shapes = new Color32[Side * Side];
        var pixels = picture.Pixels;
        for (int y = 0; y < Side; y++)
        {
            for (int x = 0; x < Side; x++)
            {
                // The bitmap starts at its upper row and the texture at its lower one, so y = 0
                // reads row 223.
                var pixel = pixels[(Side - 1 - y) * Side + x];
                colors[y * Side + x] = new Color32(pixel.Red, pixel.Green, pixel.Blue);
                // Alpha goes into all three channels: 128 becomes a middle grey.
                shapes[y * Side + x] = new Color32(pixel.Alpha, pixel.Alpha, pixel.Alpha);
            }
        }
        color.SetPixels(colors);
        shape.SetPixels(shapes);
        return (color, shape);
    }
}
