/*
 * Paints a stage on the processor by filling triangles into a raster. The constructor reads
 * camera, sun and water, and Collect flattens the posed meshes into lists of corners in world
 * space. Painting then fills the shadow map, finds the nearest solid triangle of each pixel,
 * lights those pixels through StageLight, and last blends soft discs and the sea over them. Each
 * carries triangles to the screen and Between mixes their corners back at a pixel. The result is
 * painted larger by Finer and scaled down, which smooths the edges.
 */
using System.Threading;
using System.Threading.Tasks;
using SkiaSharp;

namespace Game.Content;

/// <summary>
/// Paints a stage as its camera sees it, for pictures that are part of the content, which is also built where there is no
/// graphics card. Light and air are those of the world's shaders; nothing moves.
/// </summary>
internal sealed class StagePainter
{
    /// <summary>The parts of a view: everything, only the figures right before the camera, or everything without these.</summary>
    public enum Layer { All, Behind, Front }

    // Pixels across and down that are painted for one of the picture
    private const int Finer = 2;

    private const int ShadowSide = 2048;

    // Figures closer to the camera than this belong to the front.
    private const float FrontEnds = 4.4f;

    /// <summary>
    /// A vertex in world space. Thin says how much light comes through from behind, but for the sea
    /// it holds the distance from the shore.
    /// </summary>
    private readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector4 Color, float Thin);

    private enum Kind { Solid, Soft, Sea }

    // One as large as the screen takes 300 MB while it is painted.
    private static readonly SemaphoreSlim atOnce = new(3);

    /// <summary>
    /// Size in painted pixels, already multiplied by Finer.
    /// </summary>
    private readonly int width, height;
    private Raster raster, shadow;
    private readonly StageLight light;
    private readonly Matrix4x4 toEye, toSun;
    private readonly Vector3 eye;
    /// <summary>
    /// The lens is the distance in pixels at which the picture would stand before the eye;
    /// shadowReach is half the width that the shadow map covers.
    /// </summary>
    private readonly float lens, shadowReach;

    /// <summary>
    /// Three corners in a row make a triangle, so triangle n starts at n * 3.
    /// </summary>
    private readonly List<Corner> solid = [], soft = [], sea = [];
    /// <summary>
    /// Both hold triangle numbers of the solid list only.
    /// </summary>
    private readonly List<int> casting = [];
    private readonly HashSet<int> front = [];

    private StagePainter(SceneObject stage, int width, int height, float seen)
    {
        (this.width, this.height) = (width, height);
        var camera = stage.GetInChildren<Camera>(inactiveToo: true);
        toEye = camera.Transform.WorldToLocal;
        eye = camera.Transform.Position;
        // Dividing by 360 gives half the angle in radians. With seen = 0.5 the lens is half as
        // long, so the camera's angle fills only half the height and more shows above and below.
        lens = height * seen / 2 / MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        var sun = stage.GetInChildren<Light>(inactiveToo: true);
        (toSun, shadowReach) = (sun.Transform.WorldToLocal, sun.ShadowSize);
        light = new StageLight(stage.GetInChildren<RenderSettings>(inactiveToo: true), sun,
            stage.Transform.FindChild("Sea").Get<MeshRenderer>().SharedMaterial);
        // Has to come after toEye is set, which tells the figures in front from the rest.
        Collect(stage);
    }

    /// <summary>Builds the stage at once and paints it on other threads, so that several can be painted side by side.</summary>
    public static async Task<SKBitmap> Paint(string stage, int width, int height, Layer layer = Layer.All, bool withPeople = true, float seen = 1)
    {
        var painter = new StagePainter(StageBuilder.Build(stage, withPeople: withPeople), width * Finer, height * Finer, seen);
        await atOnce.WaitAsync();
        try
        {
            return await Task.Run(() => painter.Paint(width, height, layer));
        }
        finally
        {
            // Given back even when painting fails; otherwise three failures would leave later
            // pictures waiting forever.
            atOnce.Release();
        }
    }

    private SKBitmap Paint(int width, int height, Layer layer)
    {
        // The front has empty pixels. Premultiplied, they bring no colour of their own into the
        // edges when the picture is scaled down.
        var size = new SKImageInfo(width, height, SKColorType.Rgba8888, layer == Layer.Front ? SKAlphaType.Premul : SKAlphaType.Opaque);
        using var picture = new SKBitmap(size.WithSize(width * Finer, height * Finer)) { Pixels = Paint(layer) };
        return picture.Resize(size, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    private void Collect(SceneObject stage)
    {
        var animators = new List<Animator>();
        stage.GetAllInChildren(animators);
        // Poses the figures before the matrices of their bones are read below.
        foreach (var animator in animators) animator.Evaluate(0);

        var renderers = new List<Renderer>();
        stage.GetAllInChildren(renderers);
        foreach (var renderer in renderers)
        {
            var mesh = renderer.Shape;
            if (mesh == null) continue;
            var kind = renderer.SharedMaterial == WorldMaterials.Disc ? Kind.Soft : mesh.Name == "sea" ? Kind.Sea : Kind.Solid;
            var corners = kind switch { Kind.Soft => soft, Kind.Sea => sea, _ => solid };
            // The numbers that this mesh's triangles are about to get, so the count is taken
            // before corners are added. With 300 corners there and 36 indices they are 100 to 111.
            var triangles = Enumerable.Range(corners.Count / 3, mesh.Indices.Length / 3);
            if (kind == Kind.Solid && renderer.CastsShadow) casting.AddRange(triangles);
            if (kind == Kind.Solid && IsInFront(renderer)) front.UnionWith(triangles);
            var place = renderer.Transform.LocalToWorld;
            var bones = renderer is SkinnedMeshRenderer { BoneTransforms.Length: > 0 } skinned ? BonesOf(skinned) : null;
            foreach (int index in mesh.Indices)
            {
                var vertex = mesh.Vertices[index];
                // Each vertex follows its first bone alone, and the renderer's own place does not
                // count then.
                var to = bones is null ? place : bones[mesh.Skin[index].Bone0];
                Color color = vertex.Color;
                // Normals take on the scale of the matrix here and are normalized only when lit.
                // One of zero stays zero and so still glows.
                corners.Add(new Corner(Vector3.Transform(vertex.Position, to), Vector3.TransformNormal(vertex.Normal, to),
                    new Vector4(color.R, color.G, color.B, color.A), kind == Kind.Sea ? vertex.UV.X : MathF.Floor(vertex.UV.X)));
            }
        }
    }

    /// <summary>
    /// Measures the place of the whole figure, not of the renderer, so that its parts are not torn
    /// between the layers. What has no Animator above it is never in front.
    /// </summary>
    private bool IsInFront(Renderer renderer) =>
        renderer.GetInParents<Animator>() is var figure && figure != null && Vector3.Transform(figure.Transform.Position, toEye).Z < FrontEnds;

    private static Matrix4x4[] BonesOf(SkinnedMeshRenderer renderer)
    {
        var bones = new Matrix4x4[renderer.BoneTransforms.Length];
        // Takes a vertex from the rest pose to the bone's origin, then to where the bone is now.
        // RestPlaces must have the same order as the renderer's bones.
        for (int i = 0; i < bones.Length; i++) bones[i] = Matrix4x4.CreateTranslation(-Skeleton.RestPlaces[i]) * renderer.BoneTransforms[i].LocalToWorld;
        return bones;
    }

    private SKColor[] Paint(Layer layer)
    {
        (raster, shadow) = (new Raster(width, height), new Raster(ShadowSide, ShadowSide));
        // Casters of both layers go in, so figures left out of the back still throw their shadow
        // there. Sunlit reads this map, so it is filled first.
        foreach (int triangle in casting)
            shadow.Fill(OnShadow(solid[triangle * 3].Place), OnShadow(solid[triangle * 3 + 1].Place), OnShadow(solid[triangle * 3 + 2].Place), covers: true, null);

        // First finds the visible triangle of each pixel; then lights each pixel once.
        var seen = new (int Triangle, float B, float C)[width * height];
        // Triangle 0 exists, so -1 stands for a pixel where nothing is.
        Array.Fill(seen, (-1, 0, 0));
        // Triangles of the other layer are skipped entirely and hide nothing.
        Each(solid, covers: true, (triangle, at, b, c) => seen[at] = (triangle, b, c),
            triangle => layer == Layer.All || front.Contains(triangle) == (layer == Layer.Front));
        var colors = new Vector3[seen.Length];
        // Each row writes only its own pixels, so the rows need no lock.
        Parallel.For(0, height, y =>
        {
            for (int at = y * width; at < (y + 1) * width; at++)
            {
                var (triangle, b, c) = seen[at];
                colors[at] = triangle < 0 ? light.Finish(light.Sky(Way(at)), OnPicture(at)) : Lit(Between(solid, triangle, b, c), at);
            }
        });

        // The front ends here, without discs or sea; pixels that no triangle reached become
        // transparent.
        if (layer == Layer.Front)
        {
            var cut = Array.ConvertAll(colors, Ink);
            for (int at = 0; at < cut.Length; at++)
                if (seen[at].Triangle < 0) cut[at] = SKColors.Transparent;
            return cut;
        }

        // Discs take their colour as it is, without light, and blend over pixels that are already
        // finished.
        Each(soft, covers: false, (triangle, at, b, c) =>
        {
            var color = Between(soft, triangle, b, c).Color;
            colors[at] = Vector3.Lerp(colors[at], new Vector3(color.X, color.Y, color.Z), color.W);
        });
        // The sea is finished before it is blended, since the colours below it are too.
        Each(sea, covers: false, (triangle, at, b, c) =>
        {
            var corner = Between(sea, triangle, b, c);
            var (color, alpha) = light.Sea(corner.Place, corner.Place - eye, corner.Thin, Sunlit(corner.Place));
            colors[at] = Vector3.Lerp(colors[at], light.Finish(color, OnPicture(at)), alpha);
        });
        return Array.ConvertAll(colors, Ink);
    }

    private Vector3 Lit(in Corner corner, int at)
    {
        var way = corner.Place - eye;
        bool glows = corner.Normal.LengthSquared() < 1e-6f;
        // Starts the shadow test a little off the surface and toward the sun, or surfaces would
        // shade themselves.
        var toLight = glows ? Vector3.Zero : Vector3.Normalize(corner.Normal) * 0.05f + light.ToSun * 0.12f;
        return light.Finish(light.Solid(corner.Color, corner.Normal, way, corner.Thin, glows ? 1 : Sunlit(corner.Place + toLight)), OnPicture(at));
    }

    /// <summary>Calls back for all pixels of triangles, with the corners' shares as they are in the world.</summary>
    private void Each(List<Corner> corners, bool covers, Action<int, int, float, float> draw, Predicate<int> isMeant = null)
    {
        // Nothing nearer than this is drawn, which also keeps OnScreen from dividing by zero or a
        // negative depth.
        const float closest = 0.2f;
        Span<Vector3> cut = stackalloc Vector3[4], shares = stackalloc Vector3[4];
        for (int i = 0; i < corners.Count; i += 3)
        {
            int count = 0, triangle = i / 3;
            if (isMeant?.Invoke(triangle) == false) continue;
            // What reaches behind the camera loses that part: up to four corners remain.
            for (int k = 0; k < 3; k++)
            {
                Vector3 from = Vector3.Transform(corners[i + k].Place, toEye), to = Vector3.Transform(corners[i + (k + 1) % 3].Place, toEye);
                Vector3 share = Share(k), next = Share((k + 1) % 3);
                if (from.Z >= closest) (cut[count], shares[count++]) = (from, share);
                // Only an edge with one end on each side adds a cut point. From depth 0.1 to 0.6
                // it lies at t = 0.2.
                if (from.Z >= closest == to.Z >= closest) continue;
                float t = (closest - from.Z) / (to.Z - from.Z);
                (cut[count], shares[count++]) = (Vector3.Lerp(from, to, t), Vector3.Lerp(share, next, t));
            }
            for (int k = 2; k < count; k++)
            {
                // Draws what remains as a fan around its first corner. The values are copied
                // because a lambda cannot capture a span.
                Vector3 a = OnScreen(cut[0]), b = OnScreen(cut[k - 1]), c = OnScreen(cut[k]), ofA = shares[0], ofB = shares[k - 1], ofC = shares[k];
                raster.Fill(a, b, c, covers, (at, v, w) =>
                {
                    // Shares on the screen are weighted by 1 / depth to get those in the world.
                    // Halfway between depths 1 and 3 they become 0.75 and 0.25.
                    float nearA = (1 - v - w) * a.Z, nearB = v * b.Z, nearC = w * c.Z;
                    var share = (ofA * nearA + ofB * nearB + ofC * nearC) / (nearA + nearB + nearC);
                    draw(triangle, at, share.Y, share.Z);
                });
            }
        }
        static Vector3 Share(int corner) => corner switch { 0 => Vector3.UnitX, 1 => Vector3.UnitY, _ => Vector3.UnitZ };
    }

    private static Corner Between(List<Corner> corners, int triangle, float second, float third)
    {
        Corner a = corners[triangle * 3], b = corners[triangle * 3 + 1], c = corners[triangle * 3 + 2];
        float first = 1 - second - third;
        return new Corner(a.Place * first + b.Place * second + c.Place * third, a.Normal * first + b.Normal * second + c.Normal * third,
            a.Color * first + b.Color * second + c.Color * third, a.Thin * first + b.Thin * second + c.Thin * third);
    }

    /// <summary>
    /// Rows count downward, so Y is turned over. Z becomes 1 / depth, which is larger for what is
    /// nearer and runs evenly across the screen.
    /// </summary>
    private Vector3 OnScreen(Vector3 fromEye) => new(width / 2f + fromEye.X / fromEye.Z * lens, height / 2f - fromEye.Y / fromEye.Z * lens, 1 / fromEye.Z);

    private Vector3 OnShadow(Vector3 place)
    {
        var seen = Vector3.Transform(place, toSun);
        // Maps -shadowReach to shadowReach onto the side of the map, with 0 at 1024. As on the
        // screen, a larger Z is nearer, here to the sun.
        return new Vector3((seen.X / shadowReach + 1) * ShadowSide / 2, (1 - seen.Y / shadowReach) * ShadowSide / 2, 1000 - seen.Z);
    }

    private float Sunlit(Vector3 place)
    {
        var seen = OnShadow(place);
        int x = (int)seen.X, y = (int)seen.Y, lit = 0;
        // Outside the map everything counts as lit. The margin keeps the neighbours read below
        // inside it.
        if (x < 2 || y < 2 || x >= ShadowSide - 2 || y >= ShadowSide - 2) return 1;
        for (int dy = -1; dy <= 1; dy++)
            for (int dx = -1; dx <= 1; dx++)
                if (shadow.Near(x + dx, y + dy) <= seen.Z) lit++;
        // The share of nine cells without a nearer caster softens the shadow's edge: six of them
        // give 0.67.
        return lit / 9f;
    }

    /// <summary>
    /// The middle of a pixel, from -0.5 to 0.5 with Y downward. In a width of 4, pixel 5 is column
    /// 1 and gives X = -0.125.
    /// </summary>
    private Vector2 OnPicture(int at) => new((at % width + 0.5f) / width - 0.5f, (at / width + 0.5f) / height - 0.5f);

    /// <summary>
    /// Undoes OnScreen at depth 1 and turns the result into the world, with the length of 1 that
    /// Sky needs.
    /// </summary>
    private Vector3 Way(int at)
    {
        var seen = OnPicture(at) * new Vector2(width, -height) / lens;
        Matrix4x4.Invert(toEye, out var fromEye);
        return Vector3.Normalize(Vector3.TransformNormal(new Vector3(seen, 1), fromEye));
    }

    private static SKColor Ink(Vector3 color) => new(Channel(color.X), Channel(color.Y), Channel(color.Z));

    private static byte Channel(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
