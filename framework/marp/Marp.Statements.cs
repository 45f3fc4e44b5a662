/*
 * Runs the chosen branches of a script. ReadStatement gets the token of a word already read;
 * ReadIf tests the condition and hands the chosen block to ReadBlock, which evaluates it through
 * _Interpret and pushes its value into the work. Other blocks are passed over by counting braces,
 * without being evaluated. The methods share the cursor in context, and give back a token read too
 * far by setting it to that token's start.
 */
using static Quoll.MarpToken;

namespace Quoll;

// "if", "else" and "return"
public partial struct Marp
{
    // Statements are told apart by their first letter.
    private const char If = 'i', Else = 'e', Return = 'r';

    private bool ReadStatement(ref MarpWork work, int token)
    {
        // A complete operation before the statement is carried out first, so that an assignment is
        // stored before a condition reads the variable.
        work.Remnant(ref this);
        switch ((char)(token & 0xFF))
        {
            case Return:
                var value = _Interpret(token);
                if (value.isError) return Fail(ref work, -89);
                value.SetPrimitive(ref this);
                work.PushValue(ref value, ref this);
                // This makes isEnded true, so an enclosing ReadBlock does not ask for its '}' and
                // Interpret calls Finish.
                context.current = context.end;
                return false;
            case If: return ReadIf(ref work);
            default:
                // A run that went on inside the block before comes here.
                return !context.SkipBlock('{', '}', 0) ? Fail(ref work, -81) : SkipElses(ref work, -82);
        }
    }

    private bool ReadIf(ref MarpWork work)
    {
        var none = default(MarpValue);
        int opener = context.GetToken(out _);
        if (opener != (Separator | '(')) return Fail(ref work, -71);
        if (!ReadEnclosed(ref none, opener, ')', -72, -73, out var condition)) return Fail(ref work, 0);
        if (context.GetToken(out _) != (Separator | '{')) return Fail(ref work, -74);
        // Negative numbers count as true as well; a vector gives 0 here and so counts as false.
        if (condition.GetNumber(ref this).isNotZero) return ReadBlock(ref work, -75, -76);

        if (!context.SkipBlock('{', '}', 1)) return Fail(ref work, -77);
        if (context.GetToken(out int start) != (Statement | Else))
        {
            context.current = start;
            return false;
        }
        int next = context.GetToken(out start);
        if (next == (Separator | '{')) return ReadBlock(ref work, -78, -79);
        if (next == (Statement | If)) context.current = start;
        return false;
    }

    /// <summary>Runs the block that has just been opened, and skips the block for the other case.</summary>
    private bool ReadBlock(ref MarpWork work, int valueError, int closeError)
    {
        var value = _Interpret(Separator | '{');
        if (value.isError) return Fail(ref work, valueError);
        if (!isEnded && !context.SkipChar('}')) return Fail(ref work, closeError);
        value.SetPrimitive(ref this);
        work.PushValue(ref value, ref this);
        // startPoint is -1 when a run begins, so it is only set here if Break was called
        // meanwhile.
        return context.startPoint >= 0 ? Pause(ref work) : SkipElses(ref work, -80);
    }

    /// <summary>
    /// After "if (a) {1}", the rest "else if (b) {2} else {3}" takes two rounds; nest 0 passes over
    /// "if (b)" too.
    /// </summary>
    private bool SkipElses(ref MarpWork work, int error_code)
    {
        int start;
        while (context.GetToken(out start) == (Statement | Else))
            if (!context.SkipBlock('{', '}', 0)) return Fail(ref work, error_code);
        context.current = start;
        return false;
    }
}
