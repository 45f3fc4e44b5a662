/*
 * Checks small value types and the interpolators, without a scene. Float4 and Byte4 show the same
 * memory as several kinds of number; MoveFloat and the interpolators are driven by Update with a
 * step in seconds and compared after each step.
 */
namespace FrameworkTests;

public sealed class ValueTests
{
    [Fact]
    public void FourFloatsStandForAnyKind()
    {
        Float4 v = new Vector3(1, 2, 3);
        Assert.Equal(new Vector4(1, 2, 3, 0), v.Vector4);
        v = new Vector4(1, 2, 3, 4);
        // Only x and y are overwritten; z and w keep 3 and 4.
        v.Vector2 = new Vector2(5, 6);
        Assert.Equal(new Color(5, 6, 3, 4), v.Color);
        v.Vector3 = Vector3.One;
        Assert.Equal("1, 1, 1, 4", v.ToString());
        // 0x3F800000 is the bit pattern of 1f. The equal pairs 2, 2 and 5, 5 cancel each other out
        // to 0, so different values can share a hash.
        Assert.Equal((0x3F800000, 0), (new Float4(1).GetHashCode(), new Float4(2, 2, 5, 5).GetHashCode()));
        var broken = new Float4(float.NaN);
        Assert.False(broken.Equals(broken));
        // Zero and minus zero differ in their bits, yet they are equal: the comparison goes by
        // float rules, as with NaN above.
        Assert.True(new Float4(0).Equals(new Float4(-0f)));
    }

    [Fact]
    public void FourBytesOverlayTheOtherNumbers()
    {
        var v = new Byte4(0x11223344);
        // x is the lowest byte and w the highest; short0 is the lower half.
        Assert.Equal((0x44, 0x33, 0x22, 0x11, 0x3344, 0x1122), (v.x, v.y, v.z, v.w, v.short0, v.short1));
        v.x = 0xfc;
        v.y = 0xfd;
        v.z = 0xfe;
        v.w = 0xff;
        Assert.Equal(0xfffefdfc, v.UInt);
        (v.short0, v.short1) = (-2, 3);
        // -2 is 0xfffe in the lower half, and 3 is 0x0003 in the upper.
        Assert.Equal(0x0003fffe, v.Int);
        Assert.Equal(0x3F800000u, new Byte4(1f).UInt);
        v.FromColor32(new Color32(1, 2, 3, 4));
        Assert.Equal((new Color32(1, 2, 3, 4), 0x04030201), (v.ToColor32(), v.Int));
    }

    [Fact]
    public void AMovingFloatStopsExactlyOnItsTarget()
    {
        var up = new MoveFloat(0, 1, 2);
        Assert.Equal(0.6f, up.Update(0.3f));
        Assert.True(up.isMoving);
        // 0.6 + 2 * 0.3 would be 1.2; the value stops at the target. Downwards, 1 - 1.5 stops at 0
        // in the same way.
        Assert.Equal(1, up.Update(0.3f));
        Assert.False(up.isMoving);
        Assert.Equal(0, new MoveFloat(1, 0, 2).Update(0.75f));
    }

    /// <summary>
    /// Each step is 0.4 of a pass of length 1, and -1 means the delay still runs. The Snap kinds
    /// stop at the end of a pass for one step and drop the rest: 0.8, 1, 0.4. The NonSnap kinds
    /// carry it over: with a delay of 0.9, the fifth step is at 2.0 - 0.9 = 1.1 and gives 0.1.
    /// Ping-pong turns 1.2 back into 0.8.
    /// </summary>
    [Theory]
    [InlineData(InterpolatorTime.LoopType.Once, 0f, new[] { 0.4f, 0.8f, 1, 1 })]
    [InlineData(InterpolatorTime.LoopType.Once, 1f, new[] { -1, -1, 0.2f, 0.6f, 1 })]
    [InlineData(InterpolatorTime.LoopType.SnapLoop, 0f, new[] { 0.4f, 0.8f, 1, 0.4f, 0.8f })]
    [InlineData(InterpolatorTime.LoopType.SnapPingPong, 0f, new[] { 0.4f, 0.8f, 1, 0.6f, 0.2f, 0, 0.4f })]
    [InlineData(InterpolatorTime.LoopType.NonSnapLoop, 0.9f, new[] { -1, -1, 0.3f, 0.7f, 0.1f, 0.5f })]
    [InlineData(InterpolatorTime.LoopType.NonSnapPingPong, 0f, new[] { 0.4f, 0.8f, 0.8f, 0.4f, 0, 0.4f })]
    public void TimeTurnsIntoAFraction(InterpolatorTime.LoopType loopType, float delay, float[] expected)
    {
        var time = new InterpolatorTime(1, null, loopType, delay);
        foreach (float fraction in expected) Assert.Equal(fraction, time.Update(0.4f), 1e-5);
        Assert.Equal(loopType != InterpolatorTime.LoopType.Once, time.isInterpolating);
    }

    [Theory]
    [InlineData(0f, 1)]
    [InlineData(0.5f, 3)]
    public void APassWithoutLengthEndsAfterItsDelay(float delay, int steps)
    {
        var value = new FloatInterpolator(2, 4, 0, delay: delay);
        for (int i = 1; i < steps; i++)
        {
            Assert.True(value.Update(0.2f));
            Assert.Equal(2, value.value);
        }
        // With a delay of 0.5, steps at 0.2 and 0.4 hold the start value and the one at 0.6 jumps
        // to the end. That step still returns true; only later ones return false.
        Assert.True(value.Update(0.2f));
        Assert.Equal(4, value.value);
        Assert.False(value.isInterpolating);
        Assert.False(value.Update(0.2f));
    }

    [Fact]
    public void ACurveEasesAndEndsHold()
    {
        var value = new Vector2Interpolator(new Vector2(0, 10), new Vector2(10, 20), 1, Curve.Line(0, 0, 1, 2));
        value.Update(0);
        value.Update(0.25f);
        // The curve climbs to 2 at time 1, so 0.25 gives 0.5, half of the way. At 0.75 it gives
        // 1.5, but the value is kept at its end.
        Assert.Equal(new Vector2(5, 15), value.value);
        value.Update(0.5f);
        Assert.Equal(new Vector2(10, 20), value.value);
        Assert.Equal(5, new InterpolatorValue(2, 4).CalculateUnclamped(1.5f));

        // The arguments are pairs of start and end, one pair for each of the three vectors.
        var nine = new Float9Interpolator(Vector3.Zero, Vector3.One, Vector3.One, Vector3.Zero, Vector3.Zero, new Vector3(1, 2, 3), 1);
        nine.Update(0.5f);
        Assert.Equal((new Vector3(0.5f), new Vector3(0.5f), new Vector3(0.5f, 1, 1.5f)), (nine.value0, nine.value1, nine.value2));
    }
}
