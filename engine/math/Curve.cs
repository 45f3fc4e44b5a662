/*
 * Works out a number or colour at any time from a few keys. Both lookups find the keys on either
 * side of the time and blend them, so keys must stand in ascending time; nothing here sorts or
 * checks them. Curve.At first lets Wrap bring an outside time back between the keys, then bisects
 * and evaluates one piece. Gradient.At walks its colour and alpha keys separately and joins the
 * two results. The constructors keep the array they are given, not a copy.
 */
namespace Engine;

/// <summary>A point of a curve with the slopes on its two sides.</summary>
public record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);

/// <summary>What a curve does before its first and after its last key.</summary>
public enum CurveWrap { Hold, Repeat, PingPong }

/// <summary>Keyed values joined by cubic Hermite pieces. Curves are shared: don't change one.</summary>
[Saved(Shared = true)]
public sealed partial class Curve
{
    public CurveKey[] Keys = [];
    public CurveWrap Before, After;

    public Curve() { }
    public Curve(params CurveKey[] keys) => Keys = keys;

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    public static Curve Line(float fromTime, float from, float toTime, float to)
    {
        // Equal times would divide by zero. With slope 0 the line becomes a jump: At gives the
        // first value up to that time and the second after it.
        float slope = toTime == fromTime ? 0 : (to - from) / (toTime - fromTime);
        return new Curve(new CurveKey(fromTime, from, slope, slope), new CurveKey(toTime, to, slope, slope));
    }

    /// <summary>From one value to another, level at both ends.</summary>
    public static Curve Ease(float fromTime, float from, float toTime, float to) =>
        new(new CurveKey(fromTime, from), new CurveKey(toTime, to));

    public float At(float time)
    {
        if (Keys.Length == 0) return 0;
        if (Keys.Length == 1) return Keys[0].Value;
        float first = Keys[0].Time, last = Keys[^1].Time;
        if (time < first) time = Wrap(time, first, last, Before);
        else if (time > last) time = Wrap(time, first, last, After);
        // Held times end here or on the next line. The negated test also catches NaN, which would
        // otherwise reach the search.
        if (!(time > first)) return Keys[0].Value;
        if (time >= last) return Keys[^1].Value;

        int low = 0, high = Keys.Length - 1;
        // Keeps Keys[low].Time <= time < Keys[high].Time, so the piece found has a length above
        // zero even where keys share a time.
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (Keys[middle].Time <= time) low = middle;
            else high = middle;
        }
        ref readonly var a = ref Keys[low];
        ref readonly var b = ref Keys[high];
        // An infinite slope is a step: the earlier value stays until the next key.
        if (float.IsInfinity(a.OutSlope) || float.IsInfinity(b.InSlope)) return a.Value;
        // Slopes are per unit of time but t runs from 0 to 1, hence the factor length on both
        // slope terms.
        float length = b.Time - a.Time, t = (time - a.Time) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.OutSlope
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.InSlope;
    }

    private static float Wrap(float time, float first, float last, CurveWrap wrap)
    {
        float length = last - first;
        if (wrap == CurveWrap.Hold || length <= 0) return time;
        // Floor keeps part within 0 and 1 before the first key too. For keys from 0 to 2, time
        // -0.5 gives passes -0.25, whole -1, part 0.75: Repeat reads at 1.5, PingPong mirrors the
        // odd pass and reads at 0.5.
        float passes = (time - first) / length, whole = MathF.Floor(passes), part = passes - whole;
        if (wrap == CurveWrap.PingPong && (int)whole % 2 != 0) part = 1 - part;
        return first + part * length;
    }
}

public record struct ColorKey(float Time, Color Color);
public record struct AlphaKey(float Time, float Alpha);

/// <summary>Colours and alphas along 0 to 1, each with keys of its own. Opaque white unless set.</summary>
[Saved(Shared = true)]
public sealed partial class Gradient
{
    public ColorKey[] Colors = [new(0, Color.White), new(1, Color.White)];
    public AlphaKey[] Alphas = [new(0, 1), new(1, 1)];

    public Gradient() { }

    public Gradient(params ColorKey[] colors)
    {
        Colors = colors;
        Alphas = Array.ConvertAll(colors, static key => new AlphaKey(key.Time, key.Color.A));
    }

    public Color At(float time)
    {
        var color = Color.White;
        for (int i = 0; i < Colors.Length; i++)
        {
            // Stops at the first key not before the time. Earlier times take the first colour,
            // later ones keep the last, and without keys white remains.
            if (i > 0 && time <= Colors[i].Time)
            {
                color = Color.Lerp(Colors[i - 1].Color, Colors[i].Color, Part(time, Colors[i - 1].Time, Colors[i].Time));
                break;
            }
            color = Colors[i].Color;
            if (time <= Colors[i].Time) break;
        }
        float alpha = 1;
        for (int i = 0; i < Alphas.Length; i++)
        {
            if (i > 0 && time <= Alphas[i].Time)
            {
                alpha = Vectors.Lerp(Alphas[i - 1].Alpha, Alphas[i].Alpha, Part(time, Alphas[i - 1].Time, Alphas[i].Time));
                break;
            }
            alpha = Alphas[i].Alpha;
            if (time <= Alphas[i].Time) break;
        }
        return color.WithAlpha(alpha);
    }

    /// <summary>
    /// Keys at 0.2 and 0.6 give 0.25 for time 0.3.
    /// </summary>
    private static float Part(float time, float from, float to) => to > from ? (time - from) / (to - from) : 1;
}
