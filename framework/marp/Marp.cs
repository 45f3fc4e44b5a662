namespace Quoll;

/// <summary>
/// Runs small scripts: sums, conditions, and variables and functions of a host. It calculates while it reads, so a script
/// costs no memory, and a function of the host can make it wait for its next run. Whatever the text is, a run ends.
/// </summary>
public partial struct Marp
{
    /// <summary>For hosts to share; the interpreter itself leaves it alone.</summary>
    public static Marp temporary;

    /// <summary>The host of those that have none when they begin.</summary>
    public static IMarpExtension defaultExtension;

    public IMarpExtension extension;
    public MarpContext context;

    /// <summary>How many parts that lie within each other are being read.</summary>
    private int depth;

    public readonly bool isEnded => context.current >= context.end;

    /// <param name="end">Does not belong to the script.</param>
    /// <param name="encryption_key">Its lowest byte is XOR-ed into each character.</param>
    public void Initialize(byte[] source, int start, int end, int encryption_key) => Initialize(new VariousCodeReader(source, encryption_key & 0xFF), start, end);

    public void Initialize(string source, int start, int end, int encryption_key) => Initialize(new VariousCodeReader(source, encryption_key & 0xFF), start, end);

    public void Initialize(StringBuilder source, int start, int end, int encryption_key) => Initialize(new VariousCodeReader(source, encryption_key & 0xFF), start, end);

    /// <summary>The number that a script comes to; the smallest of all after an error.</summary>
    public Fp Interpret(byte[] source, int start, int end, int encryption_key)
    {
        Initialize(source, start, end, encryption_key);
        return Interpret().GetNumber(ref this);
    }

    public Fp Interpret(string source, int start, int end, int encryption_key)
    {
        Initialize(source, start, end, encryption_key);
        return Interpret().GetNumber(ref this);
    }

    public Fp Interpret(StringBuilder source, int start, int end, int encryption_key)
    {
        Initialize(source, start, end, encryption_key);
        return Interpret().GetNumber(ref this);
    }

    /// <summary>One run, up to the end, an error, or a function that makes the script wait.</summary>
    public MarpValue Interpret()
    {
        if (context.code.length == 0) return new MarpValue(Fp.Zero);
        if (context.startPoint >= 0)
        {
            context.current = int.Min(context.startPoint, context.end);
            context.startPoint = -1;
        }
        depth = 0;
        var result = _Interpret(0);
        if (isEnded) Finish();
        return result;
    }

    /// <summary>Back to the beginning of the same script.</summary>
    public void Reset() => context.Setup(context.start, context.end);

    public void Clear() => context.Clear();

    /// <summary>Makes the script wait after the function that is running.</summary>
    /// <param name="continue_pointer">Where the next run goes on: int.MaxValue for after the function, negative for where the cursor is.</param>
    public void Break(int continue_pointer) => context.startPoint = continue_pointer < 0 ? context.current : continue_pointer;

    /// <summary>Whether a part of the script is this text. Hosts recognise their functions by it.</summary>
    public readonly bool IsEqual(int start, int end, string text) => context.IsEqual(start, end, text);

    public readonly Fp GetNumber(int start, int end) => FpUtility.ToFp(context.code, start, end - start);

    /// <summary>Ends the run with an error. Only the first one counts, and the host hears of it once.</summary>
    /// <param name="error_code">-1 for the host's operation that is running.</param>
    public MarpValue Error(int error_code)
    {
        if (context.errorCode < 0 || context.isErrorTold) return MarpValue.Error(context.errorCode);
        if (error_code == -1 && context.errorCode > 0) error_code = -context.errorCode;
        context.errorCode = error_code;
        context.isErrorTold = true;
        var value = MarpValue.Error(error_code);
        extension?.OnMarpError(ref this, error_code, ref value);
        return value;
    }

    private void Initialize(VariousCodeReader source, int start, int end)
    {
        context.Clear();
        if (source.length == 0) return;
        context.code = source;
        context.Setup(start, int.Min(end, source.length));
        extension ??= defaultExtension;
        if (extension is null) return;
        int before = Enter(1001);
        extension.OnMarpInitialize(ref this);
        Leave(before, 1001);
    }

    private void Finish()
    {
        if (extension is null) return;
        int before = Enter(1002);
        extension.OnMarpFinished(ref this);
        Leave(before, 1002);
    }
}
