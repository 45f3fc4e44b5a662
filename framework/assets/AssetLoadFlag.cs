namespace Quoll;

/// <summary>How an asset is to be loaded.</summary>
[Flags]
public enum AssetLoadFlag
{
    None = 0,

    /// <summary>Queue a copy of the asset once it is there.</summary>
    WithInstantiate = 1,

    /// <summary>Load it from the program's own resources.</summary>
    LoadResources = 2,

    /// <summary>Only make sure that the bundle file is stored.</summary>
    DownloadOnly = 4,

    /// <summary>Open the bundle, load no named asset from it.</summary>
    NoLoadAsset = 8,

    /// <summary>The handle keeps the bundle and those it depends on.</summary>
    UseBundle = 16,

    /// <summary>Change the address with each request, so that no cache on the way answers it.</summary>
    AddCacheAvoidQuery = 32,

    LoadAllAssets = 64,

    /// <summary>Download stored files again.</summary>
    ForceDownload = 128,

    /// <summary>Neither look for a stored file nor write one.</summary>
    NoSave = 256,

    NoDependencies = 512,

    /// <summary>End quietly on a failure, without asking the error hook.</summary>
    IgnoreError = 1024,

    /// <summary>Use the reserve catalogue, if there is one.</summary>
    ReferenceReserve = 8192,

    /// <summary>Start even while an error is being handled.</summary>
    Preferential = 16384,

    /// <summary>Cached assets arrive a frame later instead of at once.</summary>
    FoundCacheWillCompleteInNextFrame = 32768,

    /// <summary>Marks the one repeat after a bundle did not open.</summary>
    LoadBundleRetry = 65536,

    /// <summary>For bundles named by a number: the first asset of the wanted type counts.</summary>
    Numeric = NoLoadAsset | LoadAllAssets,
}
