/*
 * Works out the colour of one point at a time on surfaces, in the sky and on the sea, from the
 * scene's render settings, its lamp and the water's material. Solid and Sea end in Fade, which
 * mixes in the Air of that direction, and Sky starts from Air too. They give squared colours, so
 * Finish has to come last, and only once, to take the root. No state is kept between calls, as
 * StagePainter lights pixels on several threads with one instance.
 */
namespace Game.Content;

/// <summary>The light, air and water of a stage in numbers, as the world's shaders have them, for pictures painted without a graphics card.</summary>
internal sealed class StageLight(RenderSettings air, Light lamp, Material water)
{
    private readonly Vector3 sky = Of(air.SkyLight), ground = Of(air.GroundLight), sun = Of(lamp.Color), halo = Of(air.Halo);
    private readonly Vector3 horizon = Squared(air.Horizon), zenith = Squared(air.Zenith);
    private readonly Vector3 shallow = Of(water.GetColor("_Shallow")), mid = Of(water.GetColor("_Mid")), deep = Of(water.GetColor("_Deep"));

    /// <summary>The direction to the sun.</summary>
    public readonly Vector3 ToSun = -lamp.Transform.Forward;

    /// <summary>The colour of a lit surface. Its own has the baked shade as alpha.</summary>
    public Vector3 Solid(Vector4 own, Vector3 normal, Vector3 way, float thin, float open)
    {
        var color = new Vector3(own.X * own.X, own.Y * own.Y, own.Z * own.Z);
        // A normal of zero marks a surface that glows. It leaves here because normalizing it would
        // give NaN.
        if (normal.LengthSquared() < 1e-6f) return Fade(color * 1.25f, way);
        normal = Vector3.Normalize(normal);
        // The sun reaches a little round the edge: a = 0 still gives 0.14, and it ends near a =
        // -0.16. Thin surfaces lit from behind get up to 0.75.
        float a = Vector3.Dot(normal, ToSun), lit = MathF.Max(a * 0.86f + 0.14f, 0) + thin * MathF.Max(-a, 0) * 0.75f;
        // The baked shade can take away all light of sky and ground, but leaves the sun at least
        // 0.55.
        color *= Vector3.Lerp(ground, sky, normal.Y * 0.5f + 0.5f) * own.W + sun * lit * open * (1 - 0.45f * (1 - own.W));
        return Fade(color, way);
    }

    /// <summary>
    /// The way must have length 1 here, since its dot product is read as a cosine. The sun's disc
    /// is full within 2.4 degrees and gone at 2.9.
    /// </summary>
    public Vector3 Sky(Vector3 way)
    {
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(way, ToSun), -1, 1)) * 180 / MathF.PI;
        return Vector3.Lerp(Air(way), new Vector3(1.15f, 1.02f, 0.78f), 1 - Step(2.4f, 2.9f, angle));
    }

    /// <summary>Deeper the further from the shore, with the sky in it and a path of light.</summary>
    public (Vector3 Color, float Alpha) Sea(Vector3 place, Vector3 way, float shore, float open)
    {
        var toward = Vector3.Normalize(way);
        var normal = Vector3.Normalize(new Vector3(Wave(place.X * 1.7f, place.Z * 0.9f), 9, Wave(place.Z * 2.3f, place.X * 0.7f)));
        var color = Vector3.Lerp(Vector3.Lerp(shallow, mid, Step(0, 4.5f, shore)), deep, Step(3, 20, shore));
        color *= color * (sky * 1.05f + sun * MathF.Max(Vector3.Dot(normal, ToSun) * 0.86f + 0.14f, 0) * (0.35f + 0.65f * open));
        var mirrored = Vector3.Reflect(toward, normal);
        // The mirrored way is turned upward so that it meets the sky. Looking straight down
        // mirrors 0.03 of it, looking level 0.53.
        color = Vector3.Lerp(color, Air(Vector3.Normalize(mirrored with { Y = MathF.Abs(mirrored.Y) + 0.1f })), 0.03f + 0.5f * MathF.Pow(Math.Clamp(1 + toward.Y, 0, 1), 5));
        color += sun * 0.4f * MathF.Pow(MathF.Max(Vector3.Dot(mirrored, ToSun), 0), 60) * open;
        float foam = 0.9f * (1 - Step(0.2f, 0.6f, shore + 0.12f * Wave(place.X * 2, place.Z * 2)));
        color = Vector3.Lerp(color, new Vector3(0.93f, 0.97f, 0.92f) * (sky * 0.9f + sun * 0.75f * (0.3f + 0.7f * open)), foam);
        // Water at the shore is about 0.42 opaque and from 3.2 on fully; foam keeps its own share
        // where that is higher.
        return (Fade(color, way), MathF.Max(0.42f + 0.58f * Step(-0.1f, 3.2f, shore), foam));

        static float Wave(float x, float y) => MathF.Sin(x + 1.7f * MathF.Sin(y)) * 0.6f + MathF.Sin(x * 2.3f - y * 1.9f) * 0.4f;
    }

    /// <summary>The last step: a little darker toward the edges, and back from squared colours.</summary>
    public Vector3 Finish(Vector3 color, Vector2 onPicture)
    {
        color *= 1 - 0.28f * onPicture.LengthSquared();
        // Only what exceeds 0.6 is pressed down: 1 becomes 1 / 1.048, about 0.95, before the root.
        return Vector3.SquareRoot(Vector3.Clamp(color / (Vector3.One + 0.12f * Vector3.Max(color - new Vector3(0.6f), Vector3.Zero)), Vector3.Zero, Vector3.One));
    }

    private Vector3 Air(Vector3 direction)
    {
        float near = MathF.Max(Vector3.Dot(direction, ToSun), 0);
        return Vector3.Lerp(horizon, zenith, 1 - MathF.Exp(-MathF.Max(direction.Y, 0) * air.Haze.W)) + halo * (0.45f * MathF.Pow(near, 6) + 0.55f * MathF.Pow(near, 40));
    }

    /// <summary>
    /// The length of the way is the distance, so it must come in unnormalized. Halfway through the
    /// haze, far * (2 - far) already gives 0.75 of its full strength.
    /// </summary>
    private Vector3 Fade(Vector3 color, Vector3 way)
    {
        float far = Math.Clamp((way.Length() - air.Haze.X) / (air.Haze.Y - air.Haze.X), 0, 1);
        return Vector3.Lerp(color, Air(Vector3.Normalize(way)), far * (2 - far) * air.Haze.Z);
    }

    private static float Step(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    private static Vector3 Of(Color color) => new(color.R, color.G, color.B);
    private static Vector3 Squared(Color color) => Of(color) * Of(color);
}
