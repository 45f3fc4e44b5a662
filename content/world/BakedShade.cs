/*
 * Bakes into the alpha of each corner of a model how much open sky it sees. Apply copies the
 * corners, gets one byte for each from the build cache or from Bake, and writes them back in the
 * same order. Bake gathers the triangles near each face, and Shade sends a fixed set of rays from
 * each corner, which Hit tests against them.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Threading.Tasks;

namespace Game.Content;

/// <summary>Darkens the corners of a model where the model itself or the ground hides the sky from them.</summary>
public static class BakedShade
{
    /// <summary>
    /// The key doesn't include this number or the factors in Shade. If they change, its text must
    /// change too, or cached shades may be used again.
    /// </summary>
    private const int Rays = 40;
    private static readonly Vector3[] directions = HalfSphere();

    public static void Apply(Model model, float reach)
    {
        var corners = model.Corners.ToArray();
        byte[] shades = BuildCache.Get(Key(corners, reach), () => Bake(corners, reach));
        for (int i = 0; i < corners.Length; i++)
            model.Corners[i] = corners[i] with { Color = corners[i].Color.WithAlpha(shades[i] / 255f) };
    }

    // The shape alone decides the shades.
    private static string Key(Model.Corner[] corners, float reach)
    {
        var places = Array.ConvertAll(corners, static corner => corner.Position);
        return $"shade 1 {reach} {Convert.ToHexString(SHA1.HashData(MemoryMarshal.AsBytes(places.AsSpan())))}";
    }

    private static byte[] Bake(Model.Corner[] corners, float reach)
    {
        // Three corners in a row form a triangle.
        int triangles = corners.Length / 3;
        var shades = new byte[corners.Length];
        // Each pass writes only the three bytes of its own triangle and otherwise just reads, so
        // no lock is needed.
        Parallel.For(0, triangles, triangle =>
        {
            Vector3 a = corners[triangle * 3].Position, b = corners[triangle * 3 + 1].Position, c = corners[triangle * 3 + 2].Position;
            // Triangles whose boxes miss this box, widened by the reach, are left out before the
            // costly ray tests.
            var low = Vector3.Min(a, Vector3.Min(b, c)) - new Vector3(reach);
            var high = Vector3.Max(a, Vector3.Max(b, c)) + new Vector3(reach);
            var near = new List<int>();
            for (int i = 0; i < triangles; i++)
            {
                if (i == triangle) continue;
                Vector3 d = corners[i * 3].Position, e = corners[i * 3 + 1].Position, f = corners[i * 3 + 2].Position;
                var min = Vector3.Min(d, Vector3.Min(e, f));
                var max = Vector3.Max(d, Vector3.Max(e, f));
                if (min.X <= high.X && min.Y <= high.Y && min.Z <= high.Z && max.X >= low.X && max.Y >= low.Y && max.Z >= low.Z) near.Add(i);
            }
            var flat = Vectors.Normalize(Vector3.Cross(b - a, c - a));
            var middle = (a + b + c) / 3;
            for (int k = 0; k < 3; k++)
            {
                // Starts a little inside the face and above it, so that neighbours in the same plane don't count.
                var from = Vector3.Lerp(corners[triangle * 3 + k].Position, middle, 0.08f) + flat * (reach * 0.01f);
                // The cast cuts off decimals, so adding a half rounds: 0.595 becomes 152.
                shades[triangle * 3 + k] = (byte)(Shade(corners, near, from, flat, reach) * 255 + 0.5f);
            }
        });
        return shades;
    }

    /// <summary>
    /// Gives 1 under open sky and 0.4 at the darkest. If 20 of 40 rays are blocked at once, 1.35 *
    /// 0.5 * 0.6 = 0.405 is taken away, which leaves 0.595.
    /// </summary>
    private static float Shade(Model.Corner[] corners, List<int> near, Vector3 from, Vector3 normal, float reach)
    {
        var turn = Rotation3.FromTo(Vector3.UnitY, normal);
        float hidden = 0;
        foreach (var direction in directions)
        {
            var ray = Vector3.Transform(direction, turn);
            float distance = reach;
            // The ground at height 0 blocks too. A start below it gives a negative distance, which
            // becomes 0 and counts as fully hidden.
            if (ray.Y < 0) distance = MathF.Min(distance, MathF.Max(-from.Y / ray.Y, 0));
            foreach (int i in near)
                distance = MathF.Min(distance, Hit(from, ray, corners[i * 3].Position, corners[i * 3 + 1].Position, corners[i * 3 + 2].Position));
            // Near things hide more: a hit at a quarter of the reach counts 0.75, and a miss
            // counts 0.
            hidden += 1 - distance / reach;
        }
        return 1 - 0.6f * MathF.Min(1, 1.35f * hidden / Rays);
    }

    /// <summary>
    /// MaxValue stands for a miss, so the caller's minimum ignores it. Both sides of a triangle
    /// block. The result is a true distance only because the rays have length 1.
    /// </summary>
    private static float Hit(Vector3 from, Vector3 ray, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a, ac = c - a, p = Vector3.Cross(ray, ac);
        float determinant = Vector3.Dot(ab, p);
        if (MathF.Abs(determinant) < 1e-12f) return float.MaxValue;
        var start = from - a;
        float u = Vector3.Dot(start, p) / determinant;
        if (u is < 0 or > 1) return float.MaxValue;
        var q = Vector3.Cross(start, ab);
        float v = Vector3.Dot(ray, q) / determinant;
        if (v < 0 || u + v > 1) return float.MaxValue;
        float distance = Vector3.Dot(ac, q) / determinant;
        return distance > 0 ? distance : float.MaxValue;
    }

    // Evenly distributed over the half-sphere, with fewer rays near the horizon.
    private static Vector3[] HalfSphere()
    {
        var all = new Vector3[Rays];
        for (int i = 0; i < Rays; i++)
        {
            // The root spreads the points evenly over the disc below, so raising them to the
            // sphere crowds them towards the top. Heights run from 0.994 down to 0.112.
            float radius = MathF.Sqrt((i + 0.5f) / Rays);
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            all[i] = new Vector3(radius * cos, MathF.Sqrt(1 - radius * radius), radius * sin);
        }
        return all;
    }
}
