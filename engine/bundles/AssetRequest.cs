namespace Engine;

/// <summary>A bundle being opened. When it is done and there is no bundle, the data was bad or missing.</summary>
public sealed class BundleRequest : AsyncOperation
{
    public Bundle? Bundle { get; internal set; }
}

/// <summary>One asset, or all of a bundle, being loaded.</summary>
public sealed class AssetRequest : AsyncOperation
{
    internal float Done;

    internal static AssetRequest Of(EngineObject? asset)
    {
        var request = new AssetRequest { Asset = asset };
        request.Finish();
        return request;
    }

    public EngineObject? Asset { get; internal set; }
    /// <summary>In the order of the bundle, when all were asked for.</summary>
    public EngineObject[] Assets { get; internal set; } = [];
    public override float Progress => IsDone ? 1 : Done;
}
