using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>How drawn colours are blended with those of the target.</summary>
public enum Blend
{
    Off, Alpha, Add, Premultiplied,

    /// <summary>
    /// <see cref="Alpha"/> that lowers the target's alpha. Canvases in the world are drawn with it, so that a shader can tell them from the
    /// world behind them.
    /// </summary>
    AlphaOut,
}

/// <summary>Which triangles are culled. Front faces are clockwise.</summary>
public enum Cull { Back, Front, Nothing }

/// <summary>
/// A program for the graphics card as data: GLSL 3.3 texts without a version line, and the state that goes with
/// them. What they may use without declaring it stands in <see cref="ShaderText"/>. Uniforms they declare are the
/// properties of materials, with the value given there as default. Words in their #if lines are keywords.
/// </summary>
public sealed partial class Shader : EngineObject
{
    [Saved] public string Vertex = ShaderText.PlainVertex;
    [Saved] public string Fragment = "";
    [Saved] public Blend Blend;
    [Saved] public Cull Cull;
    [Saved] public bool DepthTest = true, DepthWrite = true;

    /// <summary>When it is drawn: up to 2500 sorted by material, above that from far to near.</summary>
    [Saved] public int RenderQueue = Engine.RenderQueue.Opaque;

    private static Dictionary<string, Shader> named = [];
    private static HashSet<string> globalKeywords = [];

    private Dictionary<int, Vector4>? defaults;
    private string[]? keywords;
    private string name = "";
    private bool? readsShadows, movesWholeMeshes;

    /// <summary>A shader with a name is found by it.</summary>
    public override string Name
    {
        get => name;
        set
        {
            name = value;
            if (value.Length > 0) named[value] = this;
        }
    }

    public static Shader? Find(string name)
    {
        if (named.TryGetValue(name, out var shader) && shader != null) return shader;
        var own = BuiltInShaders.Find(name);
        if (own is not null) own.IsBuiltIn = true;
        return own;
    }

    /// <summary>Values that all shaders read when neither renderer nor material sets them.</summary>
    public static PropertyBlock Globals { get; private set; } = new();

    /// <summary>Switches a keyword for all materials.</summary>
    public static void SetKeyword(string keyword, bool on)
    {
        if (on ? globalKeywords.Add(keyword) : globalKeywords.Remove(keyword)) KeywordVersion++;
    }

    public static bool IsKeywordOn(string keyword) => globalKeywords.Contains(keyword);

    public bool HasProperty(int id) => Defaults.ContainsKey(id);

    /// <summary>The value that the shader's text gives a property.</summary>
    public Vector4 DefaultOf(int id) => Defaults.GetValueOrDefault(id);

    /// <summary>Whether it asks for the shadows of the sun; only then are they drawn.</summary>
    internal bool ReadsShadows => readsShadows ??= Fragment.Contains("shadowMap");

    /// <summary>
    /// The vertex shader only transforms positions and normals to the world, so small meshes can be transformed and merged beforehand.
    /// </summary>
    internal bool MovesWholeMeshes => movesWholeMeshes ??=
        Vertex.Contains("placement()") && MeshPlace().Count(Vertex) == MovedPlace().Count(Vertex) && !Vertex.Contains("objectToWorld");

    /// <summary>Its variants on the graphics card.</summary>
    internal readonly Dictionary<int, GpuProgram> Programs = [];

    [SurvivesReset] internal static int KeywordVersion { get; private set; }

    /// <summary>The keywords that this shader uses. Their bits form the number of a variant.</summary>
    internal string[] Keywords => keywords ??= FindKeywords();

    /// <summary>Lets all materials look again which keywords are on.</summary>
    internal static void ForgetKeywords() => KeywordVersion++;

    protected internal override void Release()
    {
        if (ReferenceEquals(named.GetValueOrDefault(name), this)) named.Remove(name);
        foreach (var program in Programs.Values) program.Delete();
        Programs.Clear();
    }

    ~Shader() => Drawing.Abandon(this);

    private Dictionary<int, Vector4> Defaults => defaults ??= FindDefaults();

    private Dictionary<int, Vector4> FindDefaults()
    {
        var found = new Dictionary<int, Vector4>();
        foreach (var line in UniformLine().Matches(Vertex).Concat(UniformLine().Matches(Fragment)))
        {
            var value = Vector4.Zero;
            string text = line.Groups["value"].Value;
            if (text.Length > 0)
            {
                var numbers = Number().Matches(text[(text.IndexOf('(') + 1)..]);
                for (int i = 0; i < 4 && numbers.Count > 0; i++)
                    value[i] = float.Parse(numbers[numbers.Count == 1 ? 0 : Math.Min(i, numbers.Count - 1)].Value, CultureInfo.InvariantCulture);
            }
            found[PropertyId.Of(line.Groups["name"].Value)] = value;
        }
        return found;
    }

    private string[] FindKeywords()
    {
        var found = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var line in ConditionLine().Matches(Vertex).Concat(ConditionLine().Matches(Fragment)))
            foreach (Match word in Word().Matches(line.Groups["words"].Value))
                if (word.Value != "defined") found.Add(word.Value);
        return [.. found];
    }

    [GeneratedRegex(@"^\s*uniform\s+\w+\s+(?<name>\w+)(\[\w+\])?\s*(=\s*(?<value>[^;]+))?;", RegexOptions.Multiline)]
    private static partial Regex UniformLine();

    [GeneratedRegex(@"-?\d*\.?\d+")]
    private static partial Regex Number();

    [GeneratedRegex(@"^\s*#\s*(if|ifdef|ifndef|elif)\b(?<words>.*)$", RegexOptions.Multiline)]
    private static partial Regex ConditionLine();

    [GeneratedRegex(@"\b(position|normal)\b")]
    private static partial Regex MeshPlace();

    [GeneratedRegex(@"[\w()]+ \* vec4\(position, 1\.?\)|mat3\([\w()]+\) \* normal\b")]
    private static partial Regex MovedPlace();

    [GeneratedRegex(@"[A-Za-z_]\w*")]
    private static partial Regex Word();
}

/// <summary>Numbers that order the drawing; materials may use any between.</summary>
public static class RenderQueue
{
    public const int Background = 1000, Opaque = 2000, LastOpaque = 2500, Transparent = 3000, Overlay = 4000;
}
