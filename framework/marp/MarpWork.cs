namespace Quoll;

/// <summary>An operation that is being read: its left value, its operator, and then its right value.</summary>
public partial struct MarpWork
{
    public MarpValue l, r;

    /// <summary>A token; 0 for none yet.</summary>
    public int ope;

    /// <summary>An operator has no right value yet.</summary>
    internal readonly bool isWaiting => ope != 0 && !r.isValid;

    public void Clear()
    {
        l.Clear();
        r.Clear();
        ope = 0;
    }

    /// <summary>Takes a value in at the place that waits for one. A complete operation is carried out and forgotten before.</summary>
    public void PushValue(ref MarpValue value, ref Marp marp)
    {
        if (ope != 0 && l.isValid && r.isValid)
        {
            Operate(ref marp);
            Clear();
        }
        if (isWaiting) r = value;
        else l = value;
        value.Clear();
    }

    /// <summary>Carries out a complete operation, for its effects alone.</summary>
    public void Remnant(ref Marp marp)
    {
        if (ope == 0 || !l.isValid || !r.isValid) return;
        Operate(ref marp);
        Clear();
    }

    public void Operate(ref Marp marp) => Operate(ref l, ref r, ref ope, ref marp);

    /// <summary>The result is left in <paramref name="l"/>.</summary>
    public static void Operate(ref MarpValue l, ref MarpValue r, ref int ope, ref Marp marp)
    {
        if (!l.isValid)
        {
            if (!r.isValid) return;
            l = r;
            r.Clear();
        }
        if (ope == 0) return;
        if (r.isValid) OperateBoth(ref l, ref r, ope, ref marp);
        else if (MarpToken.HasPrefixForm(ope)) Operate(ref l, ope, ref marp);
        r.Clear();
        ope = 0;
    }

    /// <summary>An operator before a single value.</summary>
    public static void Operate(ref MarpValue v, int ope, ref Marp marp)
    {
        var number = v.GetNumber(ref marp);
        v.SetupNumber(ope switch
        {
            MarpToken.N => FromBool(number >= Fp.One || number <= Fp.MinusOne),
            MarpToken.Sub => -number,
            MarpToken.Not => ~number,
            _ => number,
        });
    }

    private static void OperateBoth(ref MarpValue l, ref MarpValue r, int ope, ref Marp marp)
    {
        if (l.type == MarpValue.Type.Vector3)
        {
            if (r.type == MarpValue.Type.Vector3) OperateVectors(ref l, ref r, ope, ref marp);
            else OperateVector(ref l, r.GetNumber(ref marp), ope);
        }
        else if (l.type == MarpValue.Type.ValueVariable && ope == MarpToken.E) l.SetValue(ref r, ref marp);
        else
        {
            var (a, b) = (l.GetNumber(ref marp), r.GetNumber(ref marp));
            if (ope is MarpToken.E or MarpToken.AddE or MarpToken.SubE)
            {
                l.SetNumber(ope == MarpToken.E ? b : ope == MarpToken.AddE ? a + b : a - b, ref marp);
                // The host may have changed the value while storing it.
                l.SetupNumber(l.GetNumber(ref marp));
            }
            else l.SetupNumber(Operate(a, b, ope));
        }
    }

    private static Fp FromBool(bool value) => value ? Fp.One : Fp.Zero;
}
