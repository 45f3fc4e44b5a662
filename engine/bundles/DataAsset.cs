namespace Engine;

/// <summary>
/// Base of assets that are data of a class of the game's own: settings, tables, lists. The hooks run when one has been
/// loaded or copied with all its fields, not when code makes one with new.
/// </summary>
public abstract class DataAsset : EngineObject
{
    internal void Wake()
    {
        Guard(static asset => asset.OnCreate());
        Guard(static asset => asset.OnEnabled());
    }

    internal void GoToSleep() => Guard(static asset => asset.OnDisabled());

    protected virtual void OnCreate() { }
    protected virtual void OnEnabled() { }
    /// <summary>Called before the asset is destroyed.</summary>
    protected virtual void OnDisabled() { }

    private void Guard(Action<DataAsset> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }
    }
}
