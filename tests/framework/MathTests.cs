/*
 * Holds the framework's approximate math, its 2D hit tests and its path helpers to fixed results.
 * The aliases make Math and Path mean Quoll's own here, so the expected roots and distances are
 * those of quick estimates and not of exact formulas. The tests share no state: they pass literals
 * to static helpers and compare what comes back.
 */
namespace FrameworkTests;

// These go before the global ones.
using Math = Quoll.Math;
using Path = Quoll.Path;

public sealed class MathTests
{
    /// <summary>
    /// Tight enough that an exact root fails: 0.5 is 0.00085 away from the expected 0.49915.
    /// </summary>
    private const float Near = 1e-5f;

    [Fact]
    public void QuickRootsAndDistances()
    {
        Assert.Equal(0.49915f, Math.RSqrt(4), Near);
        Assert.True(Vector3.Distance(new(0.59907f, 0, 0.79876f), Math.Normalize(new(3, 0, 4))) < Near);
        Assert.Equal(Vector3.Zero, Math.Normalize(Vector3.Zero));
        // The limit itself still counts as near: (3, 4, 0) is exactly 5 away.
        Assert.True(Math.NearEqual(Vector3.Zero, new(3, 4, 0), 5));
        Assert.False(Math.NearEqual(Vector3.Zero, new(3, 4, 0), 4.99f));
        // The estimate comes out low, by about 8 percent for a true length of 1 and 3 percent for
        // 5.
        Assert.Equal(0.92339f, Math.Distance(Vector3.Zero, Vector3.UnitX), Near);
        Assert.Equal(1.30626f, Math.Distance(Vector3.Zero, new(1, 1, 0)), Near);
        Assert.Equal(4.84222f, Math.Distance(new(3, 4, 0), Vector3.Zero), Near);
        Assert.Equal(960.9f, Math.Distance(Vector3.Zero, new(0, 0, 1000)), 0.1f); // farther than any trail is long
    }

    [Fact]
    public void CurvesPassWhereTheyShould()
    {
        Vector3 begin = Vector3.Zero, middle = new(1, 1, 0), end = new(2, 0, 0);
        // The control point is 2 * middle - (begin + end) / 2, here (2, 2, 0) - (1, 0, 0), which
        // brings the curve through middle at 0.5.
        var control = Math.CalcWayOfSpline(begin, middle, end);
        Assert.Equal(new Vector3(1, 2, 0), control);
        Assert.Equal(middle, Math.CalcSpline(begin, control, end, 0.5f));
        // The end point comes second, before the two control points: at 0.5 the ends weigh 1/8 and
        // the controls 3/8, so y = 3/8 + 3/8.
        Assert.Equal(new Vector2(0.5f, 0.75f), Math.CalcBezier(new Vector2(0, 0), new(1, 0), new(0, 1), new(1, 1), 0.5f));
        Assert.Equal(new Rect(3, 3, 4, 4), Math.Lerp(new Rect(0, 0, 2, 2), new Rect(1.5f, 1.5f, 3, 3), 2));
    }

    /// <summary>
    /// With y up, (1, 0) to (0, 1) is a quarter turn counterclockwise and so reads as three
    /// quarters. Equal vectors and a zero vector give 0.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 1, 1.5f * MathF.PI)]
    [InlineData(1, 0, 0, -1, 0.5f * MathF.PI)]
    [InlineData(0.1f, 0.3f, 0.1f, 0.3f, 0)]
    [InlineData(0, 0, 1, 0, 0)]
    public void AnglesTurnClockwise(float x0, float y0, float x1, float y1, float expected) =>
        Assert.Equal(expected, Math.CalcAngle(new(x0, y0), new(x1, y1)), 1e-3f);

    [Fact]
    public void TouchingCountsWhenAsked()
    {
        Vector2 zero = default, x1 = new(1, 0), x2 = new(2, 0), x3 = new(3, 0), up = new(1, 1);
        Assert.True(HitUtility.CalcHitPosLineToLine(out var pos, zero, x2, x1, up));
        Assert.Equal(x1, pos);
        Assert.False(HitUtility.IsHitLineToLine(zero, x2, x1, up, false));
        // Segments on one line count as touching even with a gap between them, here from 1 to 2;
        // the position is then (0, 0).
        Assert.True(HitUtility.CalcHitPosLineToLine(out pos, zero, x1, x2, x3));
        Assert.Equal(zero, pos);
        Assert.False(HitUtility.CalcHitPosLineToLine(out _, zero, x1, x2, x3, false));
        Assert.True(HitUtility.CalcHitPosLineToLine(out pos, new(0, 1), new(2, 1), new(0.5f, 0), new(0.5f, 4), false));
        Assert.Equal(new Vector2(0.5f, 1), pos);

        Vector2 a = new(0, 0), b = new(4, 0), c = new(0, 4), inA = new(1, 1), inB = new(1.5f, 1), inC = new(1, 1.5f);
        // Both orders of the corners, since the winding must not matter.
        foreach (var (second, third) in new[] { (b, c), (c, b) })
        {
            Assert.True(HitUtility.IsHitPointToTriangle(x1, a, second, third));
            Assert.False(HitUtility.IsHitPointToTriangle(x1, a, second, third, false));
            Assert.True(HitUtility.IsHitPointToTriangle(inA, a, second, third, false));
        }
        Assert.True(HitUtility.IsHitTriangleToTriangle(a, b, c, inA, inB, inC));
        // The order of the triangles matters when no sides cross: the second is found inside the
        // first, but not the first inside the second.
        Assert.False(HitUtility.IsHitTriangleToTriangle(inA, inB, inC, a, b, c));
        Assert.False(HitUtility.IsHitLineToTriangle(new(5, 5), new(6, 5), a, b, c));
    }

    [Fact]
    public void PathsHaveOneSlashBetweenTheirParts()
    {
        // Combine puts in a slash without looking for one, hence "a//b"; an empty left or a null
        // right part adds none.
        Assert.Equal(("b", "a", "a/b", "a//b"), (Path.Combine("", "b"), Path.Combine("a", null), Path.Combine("a", "b"), Path.Combine("a/", "b")));
        Assert.Equal(("/data/and", "bundle", ".bin"),
            (Path.GetDirectoryName("/data/and/bundle.bin"), Path.GetFileNameWithoutExtension("/data/and/bundle.bin"), Path.GetExtension("bundle.bin")));
        // Except on Windows, a backslash is an ordinary character in a name and must not split the
        // path.
        if (!OperatingSystem.IsWindows()) Assert.Equal("/data/a\\b", Path.GetDirectoryName("/data/a\\b/bundle.bin"));
    }
}
