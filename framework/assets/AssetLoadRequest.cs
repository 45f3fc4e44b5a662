namespace Quoll;

/// <summary>What to load, how, and for whom.</summary>
public sealed class AssetLoadRequest(in AssetPath path, Type type)
{
    public readonly AssetPath path = path;

    /// <summary>Class, base class or interface that the asset must have.</summary>
    public readonly Type type = type;

    public AssetLoadFlag flags;

    /// <summary>Keeps the handle; none for catalogues and for bundles that others depend on.</summary>
    public AssetLoader loader;

    /// <summary>The file to ask the server for, if it bears another name there.</summary>
    public string downloadName;

    /// <summary>Runs when the load has succeeded.</summary>
    public Action onComplete;

    // For a copy of the asset
    public Transform parent;
    public int layer = -1;
    public float weight = -1;
    public Action onInstantiated;
}
