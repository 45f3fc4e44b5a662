namespace Quoll;

/// <summary>
/// A token is a number: its type above, below it what an operator is written with, and last how tightly that binds.
/// Variables, statements and separators have their first character there.
/// </summary>
public static class MarpToken
{
    public const int None = 0, Number = 0x01000000, String = 0x02000000, Operator = 0x03000000, Variable = 0x04000000, Function = 0x05000000;
    public const int Method = 0x06000000, Keyword = 0x07000000, Statement = 0x08000000, Separator = 0x09000000, Error = 0x0F000000;
    public const int TYPE_MASK = 0x0F000000, PRIORITY_MASK = 15;

    /// <summary>All of its bits are set in operators that can stand before a single value.</summary>
    public const int MONOMIAL = 0x03000010;

    public const int E = 0x03003D01, AddE = 0x033D2B01, SubE = 0x033D2D01;
    public const int OO = 0x037C7C03, AA = 0x03262604, Or = 0x03007C05, Xor = 0x03005E06, And = 0x03002607;
    public const int EE = 0x033D3D08, NE = 0x033D2108, R = 0x03003C09, L = 0x03003E09, RE = 0x033D3C09, LE = 0x033D3E09;
    public const int BSL = 0x033C3C0A, BSR = 0x033E3E0A, Add = 0x03002B1B, Sub = 0x03002D1B;
    public const int Mul = 0x03002A0C, Div = 0x03002F0C, Mod = 0x0300250C, N = 0x0300211D, Not = 0x03007E1D;

    private static readonly int[] pairs = [NE, AA, AddE, SubE, BSL, RE, EE, LE, BSR, OO];
    private static readonly int[] singles = [N, Mod, And, Mul, Add, Sub, Div, R, E, L, Xor, Or, Not];

    /// <summary>The operator written with both characters; 0 when there is none.</summary>
    internal static int FindPair(byte first, byte second) => Find(pairs, second << 16 | first << 8);

    internal static int FindSingle(byte character) => Find(singles, character << 8);

    internal static bool IsOperator(int token) => (token & TYPE_MASK) == Operator;

    internal static bool HasPrefixForm(int token) => (token & MONOMIAL) == MONOMIAL;

    private static int Find(int[] operators, int characters)
    {
        foreach (int token in operators)
            if ((token & 0xFFFF00) == characters) return token;
        return None;
    }
}
