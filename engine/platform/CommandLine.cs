using System.Text;

namespace Engine;

/// <summary>The switches of a program: answers --help and refuses unknown arguments.</summary>
/// <param name="usage">How the program is called.</param>
/// <param name="switches">"--name", "--name=VALUE" or "--name[=VALUE]", and its help text. Without a name, the head of those that follow.</param>
public sealed class CommandLine(string usage, params (string Switch, string Meaning)[] switches)
{
    /// <summary>The result with which the program has to end at once, or null when it may go on.</summary>
    /// <param name="takesWords">The program also takes words that aren't switches.</param>
    public int? Answer(string[] args, bool takesWords = false)
    {
        if (Array.Exists(args, static arg => arg is "--help" or "-h"))
        {
            Console.WriteLine(Help);
            return 0;
        }
        string? unknown = Array.Find(args, arg => (!takesWords || arg.StartsWith('-')) && !Array.Exists(switches, known => Fits(known.Switch, arg)));
        if (unknown is null) return null;
        Console.Error.WriteLine($"{unknown} means nothing here.\n{Help}");
        return 2;
    }

    private string Help
    {
        get
        {
            var text = new StringBuilder("Usage: " + usage);
            foreach (var (name, meaning) in switches.Prepend(("--help", "shows this")))
                text.Append(name == "" ? $"\n\n{meaning}" : $"\n  {name,-28} {meaning}");
            return text.ToString();
        }
    }

    private static bool Fits(string known, string arg)
    {
        int value = known.IndexOfAny(['=', '[']);
        if (value < 0) return arg == known;
        return arg.StartsWith(known[..value] + "=", StringComparison.Ordinal) || known[value] == '[' && arg == known[..value];
    }
}
