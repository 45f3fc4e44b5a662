namespace Quoll;

/// <summary>
/// Texts that the game keeps under names, and that placeholders of that name are filled with: {gold}, {gold:N} with its digits
/// grouped, {gold:P 12} filled up with blanks to 12 characters. Without a bank nothing is kept.
/// </summary>
public partial class NamedStringBank : Singleton<NamedStringBank>, StringNamedFormat.IConverter
{
    private readonly Dictionary dictionary = new();

    public static void Set(string name, string text) => instance?.dictionary.Set(name, text);

    /// <param name="digitCount">A shorter number is filled up on the left.</param>
    public static void Set(string name, int value, int digitCount, char padChar) => instance?.dictionary.Set(name, value, digitCount, padChar);

    public static void Set(string name, long value) => instance?.dictionary.Set(name, value.ToString());

    public static void Set(string name, double value) => instance?.dictionary.Set(name, value.ToString("G15"));

    public static void Remove(string name) => instance?.dictionary.Remove(name);

    public override void OnSCreate()
    {
        StringNamedFormat.converter ??= this;
        dictionary.list.Capacity = 32;
    }

    public override void OnSDelete()
    {
        if (StringNamedFormat.converter == this) StringNamedFormat.converter = null;
        dictionary.list.Clear();
    }

    /// <summary>The options change the text in the bank: the name keeps its new form.</summary>
    public virtual StringBuilder FormatNameToString(StringBuilder name, StringBuilder option, out bool returnStrToPool)
    {
        returnStrToPool = false;
        if (dictionary.TryGetValue(name, out var text)) ProcessOption(ref text, option, ref returnStrToPool);
        return text;
    }

    protected virtual void ProcessOption(ref StringBuilder text, StringBuilder option, ref bool returnStrToPool)
    {
        if (option is null) return;
        for (int i = 0; i < option.Length; i++)
        {
            if (option[i] == 'N') GroupDigits(text);
            else if (option[i] != 'P') ProcessOption(ref text, option, ref i, ref returnStrToPool);
            else if (i + 1 < option.Length)
            {
                char c = option[++i];
                i++;
                Pad(text, c, option.ParseInt(ref i));
                i--;
            }
        }
    }

    /// <summary>For letters of derived banks, which set <paramref name="index"/> to the last character that they have read.</summary>
    protected virtual void ProcessOption(ref StringBuilder text, StringBuilder option, ref int index, ref bool returnStrToPool) { }

    private static void GroupDigits(StringBuilder text)
    {
        int digits = 0;
        for (int i = text.Length - 1; i >= 0; i--)
        {
            digits = char.IsAsciiDigit(text[i]) ? digits + 1 : 0;
            if (digits > 1 && digits % 3 == 1) text.Insert(i + 1, ',');
        }
    }

    /// <param name="width">Negative to fill up on the right.</param>
    private static void Pad(StringBuilder text, char c, int width)
    {
        int missing = int.Abs(width) - text.Length;
        if (missing > 0) text.Insert(width < 0 ? text.Length : 0, c.ToString(), missing);
    }
}
