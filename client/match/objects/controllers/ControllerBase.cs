namespace Game;

/// <summary>Drives the action object beside it.</summary>
public abstract partial class ControllerBase : Component
{
    public ActionObject target { get; protected set; }
    public bool isInitialized { get; protected set; }
    public bool isBot { get; protected set; }

    /// <summary>Once; later calls only change <see cref="isBot"/>.</summary>
    public virtual void Initialize(bool isBot) { }

    protected virtual void OnChangeEnable(bool enable) { }
}
