using static Quoll.MarpToken;

namespace Quoll;

// Each call reads one expression or block and calculates it on the way; groups, indexes, arguments and what binds tighter
// are read by calls within. The opener is the token that began the call, 0 at the top.
public partial struct Marp
{
    // Far from the end of the stack, and deeper than anybody writes.
    private const int mostDepth = 200;

    /// <summary>Reads up to where the part that began with this token ends.</summary>
    public MarpValue _Interpret(int prev_token)
    {
        var none = default(MarpValue);
        return Interpret(ref none, prev_token);
    }

    /// <param name="l">A value that was read before, and is taken over.</param>
    /// <param name="outer">How tightly the operator outside binds. An operand ends at one that binds no tighter.</param>
    private MarpValue Interpret(ref MarpValue l, int prev_token, int outer = 0)
    {
        if (depth == mostDepth) return Error(-91);
        depth++;
        var work = new MarpWork { l = l, ope = IsOperator(prev_token) ? prev_token : 0 };
        l.Clear();
        while (!ReadToken(ref work, prev_token, outer)) { }
        depth--;
        return work.l;
    }

    /// <summary>Takes in the next token. True when the part has ended, with its value on the left.</summary>
    private bool ReadToken(ref MarpWork work, int opener, int outer)
    {
        int token = context.GetToken(out int start), type = token & TYPE_MASK;
        // A value right behind another one begins a new statement.
        if (type is Number or MarpToken.String or Variable or Function or Statement && IsOperator(opener) && (work.ope == 0 ? work.l.isValid : work.r.isValid))
            return GiveBack(ref work, start);
        switch (type)
        {
            case Number:
                var number = new MarpValue(GetNumber(start, context.current));
                work.PushValue(ref number, ref this);
                return false;
            case MarpToken.String:
                var text = new MarpValue((Fp)(start + 1), (Fp)(context.current - 1));
                work.PushValue(ref text, ref this);
                return false;
            case Variable: return ReadVariable(ref work, token);
            case Operator: return ReadOperator(ref work, token, start, opener, outer);
            case Separator: return ReadSeparator(ref work, token, start, opener);
            case Function: return CallFunction(ref work, start);
            case Method: return CallMethod(ref work, start);
            case Statement: return ReadStatement(ref work, token);
            case Keyword: return Fail(ref work, -2);
            case None: return work.isWaiting ? Fail(ref work, -90) : End(ref work);
            default: return Fail(ref work, -1);
        }
    }

    private bool ReadVariable(ref MarpWork work, int token)
    {
        var none = default(MarpValue);
        if (!ReadEnclosed(ref none, token, ']', -21, -22, out var index)) return Fail(ref work, 0);
        work.Remnant(ref this);
        var type = (char)(token & 0xFF) switch
        {
            'f' => MarpValue.Type.FlagVariable,
            'n' => MarpValue.Type.NumberVariable,
            _ => MarpValue.Type.ValueVariable,
        };
        var variable = new MarpValue(type, index.GetNumber(ref this).ToInt());
        work.PushValue(ref variable, ref this);
        return false;
    }

    private bool ReadOperator(ref MarpWork work, int token, int start, int opener, int outer)
    {
        if (HasPrefixForm(token) && (work.isWaiting || work.ope == 0 && !work.l.isValid)) return ReadPrefix(ref work, token, outer);
        int priority = token & PRIORITY_MASK, pending = work.ope & PRIORITY_MASK;
        if (priority <= outer) return GiveBack(ref work, start);
        if (work.ope != 0 && pending < priority)
        {
            var right = Interpret(ref work.r, token);
            if (!right.isValid) return Fail(ref work, -33);
            work.PushValue(ref right, ref this);
            return false;
        }
        int floor = IsOperator(opener) ? int.Max(pending, opener & PRIORITY_MASK) : 0;
        if (floor > priority) return GiveBack(ref work, start);
        work.Operate(ref this);
        work.ope = token;
        return false;
    }

    private bool ReadPrefix(ref MarpWork work, int token, int outer)
    {
        var (none, value) = (default(MarpValue), default(MarpValue));
        int next = context.GetToken(out int start);
        if (next == (Separator | '('))
        {
            if (!ReadEnclosed(ref none, next, ')', -31, -42, out value)) return Fail(ref work, 0);
            MarpWork.Operate(ref value, token, ref this);
        }
        else if (next == Number)
        {
            value = new MarpValue(GetNumber(start, context.current));
            MarpWork.Operate(ref value, token, ref this);
        }
        else
        {
            context.current = start;
            value = Interpret(ref none, token, int.Max(outer, work.ope & PRIORITY_MASK));
            if (!value.isValid) return Fail(ref work, -32);
        }
        work.PushValue(ref value, ref this);
        return false;
    }

    private bool ReadSeparator(ref MarpWork work, int token, int start, int opener)
    {
        switch ((char)(token & 0xFF))
        {
            case '(':
                if (!ReadEnclosed(ref work.r, token, ')', -41, -42, out var value)) return Fail(ref work, 0);
                work.PushValue(ref value, ref this);
                return false;
            case '}' when opener == 0:
                // The last run has stopped inside a block. This one went on there and has reached its end.
                work.Operate(ref this);
                return false;
            case ')' or ']' or '}':
                return opener == 0 || work.isWaiting ? Fail(ref work, -43) : GiveBack(ref work, start);
            case ',':
                if (work.isWaiting) return Fail(ref work, -1);
                if (IsOperator(opener) || opener == Function) return GiveBack(ref work, start);
                break;
            case ';':
                if (IsOperator(opener) || opener == (Statement | Return)) return GiveBack(ref work, start);
                break;
            case '[': return Fail(ref work, -1);
            default: return false;
        }
        work.Operate(ref this);
        work.Clear();
        return false;
    }

    /// <summary>The value up to a closing character. False when something is wrong, which is an error then.</summary>
    private bool ReadEnclosed(ref MarpValue l, int opener, char close, int emptyError, int openError, out MarpValue value)
    {
        value = Interpret(ref l, opener);
        if (!value.isValid) Error(emptyError);
        else if (!context.SkipChar(close)) Error(openError);
        else return true;
        return false;
    }

    // The part ends before a token that belongs to the enclosing expression.
    private bool GiveBack(ref MarpWork work, int start)
    {
        context.current = start;
        work.Operate(ref this);
        return true;
    }

    private bool End(ref MarpWork work)
    {
        work.Operate(ref this);
        work.l.SetPrimitive(ref this);
        if (context.isFailed) work.l = Error(context.errorCode);
        return true;
    }

    /// <param name="error_code">Counts only when nothing went wrong before.</param>
    private bool Fail(ref MarpWork work, int error_code)
    {
        work.l = Error(error_code);
        return true;
    }
}
