using System.Globalization;

namespace Quoll;

/// <summary>A named command with texts as arguments, as definitions of pages and scenes carry them.</summary>
[Saved]
public partial class CommandData
{
    public string name;
    public string[] args;

    public CommandData() { }

    public CommandData(string name, params string[] args)
    {
        this.name = name;
        this.args = args;
    }

    /// <summary>The first command of that name, or null.</summary>
    public static CommandData Find(CommandData[] datas, string name) =>
        datas is null ? null : Array.Find(datas, data => data is not null && data.name == name);

    /// <summary>Empty when there is no such argument.</summary>
    public string GetString(int argIndex) => args is not null && (uint)argIndex < (uint)args.Length ? args[argIndex] ?? "" : "";

    /// <summary>0 when the argument is no whole number.</summary>
    public int GetInt(int argIndex) =>
        int.TryParse(GetString(argIndex), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;

    public float GetFloat(int argIndex) => ParseFloat(GetString(argIndex));

    /// <summary>Up to three numbers with commas between them. Missing ones are 0.</summary>
    public Vector3 GetVector3(int argIndex)
    {
        string[] parts = GetString(argIndex).Split(',');
        return new Vector3(Part(0), Part(1), Part(2));

        float Part(int index) => index < parts.Length ? ParseFloat(parts[index]) : 0;
    }

    private static float ParseFloat(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : 0;
}
