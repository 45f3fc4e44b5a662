namespace Game;

/// <summary>Drives the action object beside it.</summary>
public abstract partial class ControllerBase : Component
{
    public ActionObject target { get; private set; }
    public bool isInitialized { get; private set; }
    public bool isBot { get; private set; }

    /// <summary>The first call sets the controller up. Later ones only change <see cref="isBot"/>.</summary>
    public virtual void Initialize(bool isBot)
    {
        this.isBot = isBot;
        if (isInitialized) return;
        isInitialized = true;
        target = Get<ActionObject>();
    }
}
