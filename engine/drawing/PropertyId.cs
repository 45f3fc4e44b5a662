namespace Engine;

/// <summary>
/// The number that stands for a property name of shaders: the same for the same name in every run, so that assets
/// may hold it, and never 0, so that 0 can mean "not looked up yet".
/// </summary>
public static class PropertyId
{
    public static readonly int Color = Of("_Color"), MainTexture = Of("_MainTex"), AlphaTexture = Of("_AlphaTex");

    /// <summary>Where on the main texture the coordinates of a mesh lie: scale, then offset.</summary>
    public static readonly int MainTexturePlace = Of("_MainTexPlace");

    public static int Of(string name)
    {
        uint hash = 2166136261;
        foreach (char c in name) hash = (hash ^ c) * 16777619;
        return hash == 0 ? 1 : (int)hash;
    }
}
