/*
 * Works out an operation for which OperateBoth has found both values. Two single numbers go to
 * Operate; a vector on the left goes to OperateVectors, or to OperateVector if the right value is
 * none, and the result replaces l. All three rest on Calculate and Compare, which take one pair of
 * numbers at a time.
 */
using static Quoll.MarpToken;

namespace Quoll;

// What the operators do with numbers and with vectors.
public partial struct MarpWork
{
    private static Fp Operate(Fp a, Fp b, int ope) => ope switch
    {
        Mod when b.isZero => Fp.Zero,
        AA => FromBool(a.isNotZero && b.isNotZero),
        OO => FromBool(a.isNotZero || b.isNotZero),
        _ when IsComparison(ope) => FromBool(Compare(a, b, ope)),
        _ => Calculate(a, b, ope),
    };

    // Calculations give a vector, comparisons 1 or 0.
    private static void OperateVectors(ref MarpValue l, ref MarpValue r, int ope, ref Marp marp)
    {
        // The order of the tests matters, as IsCalculation lets through all but two operators.
        // Vectors are ordered by squared length: (3,0,0) < (0,4,0) compares 9 with 16 and gives 1.
        if (ope == E) l = r;
        else if (ope is EE or NE) l.SetupNumber(FromBool(Compare(l.x, r.x, ope) && Compare(l.y, r.y, ope) && Compare(l.z, r.z, ope)));
        else if (IsComparison(ope)) l.SetupNumber(FromBool(Compare(l.GetSqrLength(ref marp), r.GetSqrLength(ref marp), ope)));
        else if (ope == AA) l.SetupNumber(FromBool(HasNoZero(l) && HasNoZero(r)));
        else if (ope == OO) l.SetupNumber(FromBool(HasNoZero(l) || HasNoZero(r)));
        else if (IsCalculation(ope)) l.SetupVector3(Calculate(l.x, r.x, ope), Calculate(l.y, r.y, ope), Calculate(l.z, r.z, ope));
    }

    /// <summary>
    /// Here each part is compared, not the length: (1,2,3) &lt; 3 gives 0, because 3 &lt; 3 fails.
    /// </summary>
    private static void OperateVector(ref MarpValue l, Fp number, int ope)
    {
        if (ope == E) l.SetupVector3(number, number, number);
        else if (IsComparison(ope)) l.SetupNumber(FromBool(Compare(l.x, number, ope) && Compare(l.y, number, ope) && Compare(l.z, number, ope)));
        else if (ope == AA) l.SetupNumber(FromBool(HasNoZero(l) && number.isNotZero));
        else if (ope == OO) l.SetupNumber(FromBool(HasNoZero(l) || number.isNotZero));
        else if (IsCalculation(ope)) l.SetupVector3(Calculate(l.x, number, ope), Calculate(l.y, number, ope), Calculate(l.z, number, ope));
    }

    private static bool IsComparison(int ope) => ope is R or L or RE or LE or EE or NE;

    // "!" and "~" stand between two values by mistake only.
    private static bool IsCalculation(int ope) => ope is not (N or Not);

    /// <summary>
    /// A vector counts as true only without a zero part, so (1,0,2) &amp;&amp; 1 gives 0.
    /// </summary>
    private static bool HasNoZero(in MarpValue v) => v.x.isNotZero && v.y.isNotZero && v.z.isNotZero;

    /// <summary>
    /// AddE and SubE come here for vectors only, since OperateBoth adds and subtracts single
    /// numbers itself before storing them.
    /// </summary>
    private static Fp Calculate(Fp a, Fp b, int ope) => ope switch
    {
        Add or AddE => a + b,
        Sub or SubE => a - b,
        Mul => a * b,
        Div => a / b,
        Mod => a % b,
        And => a & b,
        Or => a | b,
        Xor => a ^ b,
        BSL => a << b.ToInt(),
        BSR => a >> b.ToInt(),
        _ => Fp.Zero,
    };

    /// <summary>
    /// R is written "&lt;" and L "&gt;". Any operator not listed is taken for NE, so callers must
    /// check the operator first.
    /// </summary>
    private static bool Compare(Fp a, Fp b, int ope) => ope switch
    {
        R => a < b,
        L => a > b,
        RE => a <= b,
        LE => a >= b,
        EE => a == b,
        _ => a != b,
    };
}
