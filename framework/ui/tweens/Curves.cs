/*
 * Each curve runs between the keys (0, 0) and (1, 1); they differ only in the further key
 * arguments, and all callers share the instances.
 */
namespace Quoll;

/// <summary>Ready-made curves from 0 to 1 for content.</summary>
public static class Curves
{
    public static readonly Curve linear = new(new CurveKey(0, 0, 0, 1), new CurveKey(1, 1, 1, 0));
    public static readonly Curve easeInOut = new(new CurveKey(0, 0), new CurveKey(1, 1));
    public static readonly Curve easeOut = new(new CurveKey(0, 0, 0, 2), new CurveKey(1, 1));
    public static readonly Curve easeIn = new(new CurveKey(0, 0), new CurveKey(1, 1, 2, 0));
}
