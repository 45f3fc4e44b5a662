/*
 * Pairs a shader with property values, keywords and a draw order. Setters write into one
 * PropertyBlock; number getters look there first and then fall back to the default in the shader's
 * text. Keywords, the material's own and the global ones, are folded into a bit number that picks
 * the shader variant. That number is cached until the shader, the keywords or the global keyword
 * version change.
 */
namespace Engine;

/// <summary>A shader with values for its properties.</summary>
public sealed partial class Material : EngineObject
{
    [Saved] private Shader? shader;
    [Saved] private PropertyBlock values = new();
    [Saved] private string[] keywords = [];
    [Saved] private int renderQueue = -1;

    private int keywordBits, keywordVersion = -1;

    /// <summary>
    /// The other constructors run this first, so the material is queued before its shader is set;
    /// the queue is read later, in Drawing.Frame.
    /// </summary>
    public Material() => Drawing.Announce(this);

    public Material(Shader? shader) : this() => this.shader = shader;

    /// <summary>A copy that can be changed on its own.</summary>
    public Material(Material source) : this()
    {
        Name = source.Name;
        shader = source.shader;
        values.CopyFrom(source.values);
        // Sharing the array is enough, because SetKeyword replaces it and does not write into it.
        keywords = source.keywords;
        renderQueue = source.renderQueue;
    }

    public Shader? Shader
    {
        get => shader;
        // Bits depend on the shader's own keyword list, so -1, which no version counted up from 0
        // equals, forces a new count.
        set => (shader, keywordVersion) = (value, -1);
    }

    /// <summary>The shader's own number unless set.</summary>
    public int RenderQueue
    {
        // A negative number means "not set", so assigning -1 hands the choice back to the shader.
        get => renderQueue >= 0 ? renderQueue : shader != null ? shader.RenderQueue : Engine.RenderQueue.Opaque;
        set => renderQueue = value;
    }

    public Color Color { get => GetColor(PropertyId.Color); set => Set(PropertyId.Color, value); }
    public Texture? MainTexture { get => GetTexture(PropertyId.MainTexture); set => Set(PropertyId.MainTexture, value); }

    public Vector2 MainTextureScale
    {
        get => new(MainTexturePlace.X, MainTexturePlace.Y);
        set => MainTexturePlace = MainTexturePlace with { X = value.X, Y = value.Y };
    }

    public Vector2 MainTextureOffset
    {
        get => new(MainTexturePlace.Z, MainTexturePlace.W);
        set => MainTexturePlace = MainTexturePlace with { Z = value.X, W = value.Y };
    }

    private Vector4 MainTexturePlace
    {
        // Scale 1 and offset 0 apply until a value is set; the shader's default is not consulted
        // here.
        get => values.TryGet(PropertyId.MainTexturePlace, out var value) ? value.Number : new Vector4(1, 1, 0, 0);
        set => Set(PropertyId.MainTexturePlace, value);
    }

    /// <summary>Whether the shader reads such a property.</summary>
    public bool Has(int id) => shader != null && shader.HasProperty(id);
    public bool Has(string name) => Has(PropertyId.Of(name));

    public float GetFloat(int id) => GetVector(id).X;
    /// <summary>
    /// An entry set only as a texture still counts as found and gives zeros, not the shader's
    /// default.
    /// </summary>
    public Vector4 GetVector(int id) =>
        values.TryGet(id, out var value) ? value.Number : shader != null ? shader.DefaultOf(id) : default;
    public Color GetColor(int id) => Color.From(GetVector(id));
    public Texture? GetTexture(int id) => values.TryGet(id, out var value) ? value.Texture : null;

    public float GetFloat(string name) => GetFloat(PropertyId.Of(name));
    public Vector4 GetVector(string name) => GetVector(PropertyId.Of(name));
    public Color GetColor(string name) => GetColor(PropertyId.Of(name));

    public void Set(int id, float value) => values.Set(id, value);
    public void Set(int id, Vector4 value) => values.Set(id, value);
    public void Set(int id, Color value) => values.Set(id, value);
    public void Set(int id, Texture? value) => values.Set(id, value);
    /// <summary>For an array in the shader: one, two, three or four numbers an element, as declared there.</summary>
    public void Set(int id, float[] numbers) => values.Set(id, numbers);

    public void Set(string name, float value) => Set(PropertyId.Of(name), value);
    public void Set(string name, Vector4 value) => Set(PropertyId.Of(name), value);
    public void Set(string name, Color value) => Set(PropertyId.Of(name), value);
    public void Set(string name, float[] numbers) => Set(PropertyId.Of(name), numbers);

    public bool IsKeywordOn(string keyword) => Array.IndexOf(keywords, keyword) >= 0;

    public void SetKeyword(string keyword, bool on)
    {
        // Leaving early keeps the list free of duplicates and the cached bits valid.
        if (IsKeywordOn(keyword) == on) return;
        keywords = on ? [.. keywords, keyword] : Array.FindAll(keywords, k => k != keyword);
        keywordVersion = -1;
    }

    internal PropertyBlock Values => values;

    /// <summary>The variant of the shader that fits the material's keywords and those set for all.</summary>
    internal int KeywordBits
    {
        get
        {
            // A global switch raises Shader.KeywordVersion, which makes the bits of each material
            // stale without visiting it.
            if (keywordVersion == Shader.KeywordVersion) return keywordBits;
            keywordVersion = Shader.KeywordVersion;
            keywordBits = 0;
            if (shader == null) return 0;
            var known = shader.Keywords;
            // Bit i stands for the shader's keyword i, in its sorted order: with A, B and C known
            // and A and C on, the result is 1 + 4 = 5. Stopping at 31 keeps the number from going
            // negative; later keywords have no bit.
            for (int i = 0; i < known.Length && i < 31; i++)
                if (IsKeywordOn(known[i]) || Shader.IsKeywordOn(known[i])) keywordBits |= 1 << i;
            return keywordBits;
        }
    }
}
