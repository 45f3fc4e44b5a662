namespace Quoll;

/// <summary>A bundle catalogue, as the one asset of a bundle of its own.</summary>
public partial class AssetBundleManifestInfo : DataAsset
{
    /// <summary>Compared with the version that the server announces.</summary>
    [Saved] public string version;

    [Saved] public AssetBundleData data;
}
