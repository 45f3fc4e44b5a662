namespace Quoll;

/// <summary>Where the application keeps its files, and how much room there is.</summary>
public static class PlatformUtility
{
    /// <summary>The application's private folder.</summary>
    public static string GetStoragePath() => Files.PrivateFolder;

    /// <summary>Free bytes for stored bundles.</summary>
    public static long GetStorageFreeSize() => Files.FreeSpace(AssetBundleUtility.GetStoragePath());
}
