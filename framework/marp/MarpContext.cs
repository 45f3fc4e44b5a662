using static Quoll.MarpChar;

namespace Quoll;

/// <summary>A place in the text of a script, which is read token by token.</summary>
public struct MarpContext
{
    public VariousCodeReader code;

    /// <summary>The part that is read; the end does not belong to it.</summary>
    public int start, end;

    public int current;

    /// <summary>Where the next run goes on; -1 for where the last one stopped.</summary>
    public int startPoint;

    /// <summary>0, the host's operation that is running, or what went wrong first.</summary>
    public int errorCode;

    /// <summary>The host has heard of the error.</summary>
    internal bool isErrorTold;

    // The host's operations count from 1001 to 1011.
    internal readonly bool isFailed => errorCode is < 0 or > 0 and (< 1001 or > 1011);

    public void Setup(int start, int end)
    {
        this.start = current = int.Clamp(start, 0, int.Max(end, 0));
        this.end = int.Max(end, 0);
        startPoint = -1;
        errorCode = 0;
        isErrorTold = false;
    }

    public void Clear()
    {
        code.Clear(poolStringBuilder: false);
        start = end = current = 0;
        startPoint = -1;
    }

    /// <summary>Reads past the next token.</summary>
    /// <param name="token_start">Setting the cursor there gives the token back.</param>
    public int GetToken(out int token_start)
    {
        SkipBlank();
        token_start = current;
        if (current >= end) return MarpToken.None;
        byte first = code.GetByte(current), attr = attrs[first];
        byte second = current + 1 < end ? code.GetByte(current + 1) : (byte)0;
        if (attr == 0) return MarpToken.None;
        if ((attr & Variable) != 0 && second == '[')
        {
            current += 2;
            return MarpToken.Variable | first;
        }
        if (first == '.' && (attrs[second] & NameHead) != 0)
        {
            current++;
            Skip(NameBody);
            return SkipChar('(') ? MarpToken.Method : MarpToken.Error;
        }
        if ((attr & NameHead) != 0) return GetName();
        if ((attr & Number) != 0)
        {
            Skip(Number);
            return MarpToken.Number;
        }
        if (first == '"') return GetString();
        current++;
        if ((attr & Separator) != 0) return MarpToken.Separator | first;
        if ((attrs[second] & Operator2) == 0 || MarpToken.FindPair(first, second) is not (> 0 and int pair)) return MarpToken.FindSingle(first);
        current++;
        return pair;
    }

    /// <summary>Reads past blanks and comments.</summary>
    public void SkipBlank()
    {
        for (; current < end; current++)
        {
            byte c = code.GetByte(current);
            if (c is (byte)'\t' or (byte)'\n' or (byte)'\r' or (byte)' ') continue;
            byte next = c == '/' && current + 1 < end ? code.GetByte(current + 1) : (byte)0;
            if (next == '*')
            {
                for (current += 3; current < end && !(code.GetByte(current) == '/' && code.GetByte(current - 1) == '*'); current++) { }
            }
            else if (next == '/')
            {
                while (current < end && code.GetByte(current) != '\n') current++;
            }
            else return;
        }
        current = int.Min(current, end);
    }

    /// <summary>Reads past the character that closes as many as are open. False when the script ends first.</summary>
    /// <param name="nest">How many are open already. With 0 all before the first one is passed over too.</param>
    public bool SkipBlock(char open, char close, int nest)
    {
        for (SkipBlank(); current < end; SkipBlank())
        {
            byte c = code.GetByte(current++);
            if (c == open) nest++;
            else if (c == close && --nest == 0) break;
        }
        return nest == 0;
    }

    public bool SkipChar(char c)
    {
        if (current >= end || code[current] != c) return false;
        current++;
        return true;
    }

    /// <summary>Whether this part of the script is the text.</summary>
    public readonly bool IsEqual(int start, int end, string text)
    {
        if (start < 0 || end - start != text.Length || start + text.Length > this.end) return false;
        for (int i = 0; i < text.Length; i++)
            if (code.GetByte(start + i) != (byte)text[i]) return false;
        return true;
    }

    public readonly string GetCurrentMarkCode() => "";

    private int GetName()
    {
        int from = current;
        Skip(NameBody);
        if (IsEqual(from, current, "if") || IsEqual(from, current, "else") || IsEqual(from, current, "return"))
            return MarpToken.Statement | code.GetByte(from);
        return SkipChar('(') ? MarpToken.Function : MarpToken.Keyword;
    }

    private int GetString()
    {
        for (current++; current < end; current++)
            if (SkipChar('"')) return MarpToken.String;
        return MarpToken.Error;
    }

    private void Skip(byte attr)
    {
        while (current < end && (attrs[code.GetByte(current)] & attr) != 0) current++;
    }
}
