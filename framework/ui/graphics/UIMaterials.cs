namespace Quoll;

/// <summary>One material for each kind of UI shader, with and without clipping, shared by all graphics.</summary>
public static partial class UIMaterials
{
    public enum Type
    {
        /// <summary>The kind that the graphic's class draws with.</summary>
        Default,
        Basic,
        Font,
        SplitAlpha,
        Monitor,
        Opaque,
        Additive,
        SolidColor,
        Bokeh,
        SplitAlphaOneTexU,
        SplitAlphaOneTexV,
    }

    /// <summary>Every material handed out clips.</summary>
    public static bool forceClipping;

    // In the order of the types after Default.
    private static readonly string[] shaderNames =
    [
        "Hidden/Quoll/UI/AlphaBlend", "Hidden/Quoll/UI/Font", "Hidden/Quoll/UI/SplitAlphaBlend",
        "Hidden/Quoll/UI/AddAttenuation", "Hidden/Quoll/UI/Opaque", "Hidden/Quoll/UI/Additive",
        "Hidden/Quoll/UI/SolidColor", "Hidden/Quoll/UI/Bokeh", "Hidden/Quoll/UI/SplitAlphaBlendOneTexU",
        "Hidden/Quoll/UI/SplitAlphaBlendOneTexV",
    ];

    private static readonly Material[] materials = new Material[shaderNames.Length * 2];

    /// <summary>The material of a type, or of <paramref name="defaultType"/> where that is Default.</summary>
    public static Material Get(Type type, bool clipping, Type defaultType)
    {
        if (type == Type.Default) type = defaultType;
        clipping |= forceClipping;
        ref var material = ref materials[((int)type - 1) * 2 + (clipping ? 1 : 0)];
        if (material == null) material = Create(type, clipping);
        return material;
    }

    private static Material Create(Type type, bool clipping)
    {
        var material = new Material(UIShaders.Find(shaderNames[(int)type - 1])) { Name = type.ToString() };
        material.SetKeyword("CLIPPING", clipping);
        return material;
    }
}
