namespace Game.Content;

/// <summary>
/// One line of a model: a shape with its sizes, its colours and what the marks say. The head of <c>models.txt</c> explains them all.
/// </summary>
public sealed class ModelPart
{
    public string Shape;

    /// <summary>For "use": the other model.</summary>
    public string Model;

    /// <summary>The groups of numbers after the shape's name.</summary>
    public readonly List<float[]> Sizes = [];

    /// <summary>The first for the shape, the second for cut ends, caps and bands; more for a colour a ring.</summary>
    public Color[] Colors = [Color.White];

    public Vector3 Place, Turn;
    public float Size = 1, Vary, Top = 1, Round = 2, Smooth, Bevel = -1;
    public int Copies = 1, Fan = 1, Sides, Squares = -1, Steps = 1, Bands, Seed;
    public bool Mirrored, Glows, Thin;

    /// <summary>Bends in the wind, the more the higher above its foot. Fronds and sails always do.</summary>
    public bool Bends;

    /// <summary>Takes the colour that the renderer is given: "accent" in recipes.</summary>
    public bool Tinted;
    public float[] Cut;

    /// <summary>Of a cylinder or a lathe.</summary>
    public float Height => Shape == "lathe" ? Sizes[^1][1] : this[2];

    public float this[int index] => Sizes[0].Length > index ? Sizes[0][index] : 0;

    public static ModelPart Parse(string line, IReadOnlyDictionary<string, Color> colors = null)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var part = new ModelPart { Shape = words[0] };
        int at = 1;
        if (part.Shape == "use") part.Model = words[at++];
        else
        {
            while (IsNumber(words[at])) part.Sizes.Add(DataFile.Numbers(words[at++]));
            part.Tinted = words[at] == "accent";
            part.Colors = Array.ConvertAll(words[at++].Split('/'), name => Palette.Parse(name, colors));
        }
        for (; at < words.Length; at++) part.Mark(words[at]);
        return part;
    }

    private void Mark(string word)
    {
        string rest = word[1..];
        switch (word[0])
        {
            case '@': Place = Vector(rest); break;
            case '~': Turn = Vector(rest); break;
            case '%': Size = DataFile.Number(rest); break;
            case '#': Seed = int.Parse(rest); break;
            case '*': Copies = int.Parse(rest); break;
            case 'x': Fan = int.Parse(rest); break;
            case 'v': Vary = DataFile.Number(rest); break;
            case '|': Mirrored = true; break;
            case 't': Top = DataFile.Number(rest); break;
            case 'n': Sides = int.Parse(rest); break;
            case 'q': Squares = int.Parse(rest); break;
            case 'e': Round = DataFile.Number(rest); break;
            case 'b': Bevel = DataFile.Number(rest); break;
            case 'k': Steps = int.Parse(rest); break;
            case 'z': Bands = int.Parse(rest); break;
            case 's': Smooth = DataFile.Number(rest); break;
            case '!': Glows = true; break;
            case '^': Thin = true; break;
            case 'w': Bends = true; break;
            case 'c': Cut = DataFile.Numbers(word["cut".Length..]); break;
            default: throw new FormatException($"Unknown mark \"{word}\".");
        }
    }

    public static Vector3 Vector(string text)
    {
        float[] numbers = DataFile.Numbers(text);
        return new Vector3(numbers[0], numbers.Length > 1 ? numbers[1] : 0, numbers.Length > 2 ? numbers[2] : 0);
    }

    private static bool IsNumber(string word) => char.IsAsciiDigit(word[0]) || word[0] is '.' or '-';
}
