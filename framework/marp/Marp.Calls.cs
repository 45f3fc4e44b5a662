using static Quoll.MarpToken;

namespace Quoll;

// Functions and methods of the host
public partial struct Marp
{
    /// <summary>The next argument of the call that the host is carrying out. False when there is none left.</summary>
    public bool GetArgument(out MarpValue arg)
    {
        arg = default;
        if (context.current <= context.start || context.current >= context.end)
        {
            Error(-11);
            return false;
        }
        char next = context.code[context.current];
        if (next == ')') return false;
        if (next is '}' or ']')
        {
            Error(-12);
            return false;
        }
        int before = context.current;
        arg = _Interpret(Function);
        context.SkipChar(',');
        // The reader never moves past a character that scripts can't contain. There the arguments end.
        return context.current > before;
    }

    private bool CallFunction(ref MarpWork work, int name_start)
    {
        work.Remnant(ref this);
        var value = default(MarpValue);
        if (!DoFunction(name_start, context.current - 1, ref value)) return Fail(ref work, -51);
        if (context.isFailed) return Fail(ref work, context.errorCode);
        value.SetPrimitive(ref this);
        work.PushValue(ref value, ref this);
        if (!DropArguments()) return Fail(ref work, -52);
        if (!context.SkipChar(')')) return Fail(ref work, -53);
        if (context.startPoint == int.MaxValue) context.startPoint = context.current;
        return context.startPoint >= 0 && Pause(ref work);
    }

    private bool CallMethod(ref MarpWork work, int name_start)
    {
        bool isRight = work.r.isValid;
        var target = isRight ? work.r : work.l;
        if (!target.isValid) return Fail(ref work, -61);
        var value = default(MarpValue);
        if (!DoMethod(name_start + 1, context.current - 1, ref target, ref value)) return Fail(ref work, -62);
        if (isRight) work.r = value;
        else work.l = value;
        if (!DropArguments()) return Fail(ref work, -63);
        return !context.SkipChar(')') && Fail(ref work, -1);
    }

    // Reads the arguments that the host did not ask for, because they may set variables or call functions. False when one is an error.
    private bool DropArguments()
    {
        while (GetArgument(out var rest))
            if (rest.isError) return false;
        return true;
    }

    private bool Pause(ref MarpWork work)
    {
        work.Operate(ref this);
        work.l.SetPrimitive(ref this);
        return true;
    }
}
