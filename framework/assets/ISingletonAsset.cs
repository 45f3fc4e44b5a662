namespace Quoll;

/// <summary>A data asset that is its class's one <c>instance</c> while the asset cache holds it.</summary>
public interface ISingletonAsset
{
    void _SetInstance();

    /// <summary>Clears the instance if it still is this asset.</summary>
    void _ClearInstance();
}
