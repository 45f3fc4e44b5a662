/*
 * Builds a table of flags, indexed by character, by which MarpContext.GetToken tells what kind of
 * token begins and how far it goes.
 */
namespace Quoll;

/// <summary>What each ASCII character can be in a script. One without a class ends the script.</summary>
public static class MarpChar
{
    public const byte Number = 1, NameHead = 2, NameBody = 4, Separator = 8, Variable = 16, Operator1 = 64, Operator2 = 128;

    public static readonly byte[] attrs = Make();

    private static byte[] Make()
    {
        var made = new byte[128];
        for (char c = '\0'; c < made.Length; c++)
            if (char.IsAsciiDigit(c)) made[c] = Number | NameBody;
            else if (char.IsAsciiLetter(c) || c == '_') made[c] = NameHead | NameBody;
        made['.'] = Number;
        // Adds to the flags of the letter instead of replacing them: 'f' becomes 2 + 4 + 16 = 22
        // and can still begin a name.
        foreach (char c in "fnv") made[c] |= Variable;
        foreach (char c in "(),:;[]{}\"") made[c] = Separator;
        foreach (char c in "!%*+-/^~") made[c] = Operator1;
        foreach (char c in "&<=>|") made[c] = Operator1 | Operator2;
        return made;
    }
}
