namespace Game;

/// <summary>Is called just before the main camera draws.</summary>
public interface IPrerenderEventReceive
{
    void OnPreRenderEvent();

    /// <summary>Called when the sender is gone and no more events will come.</summary>
    void FinishPreRenderEvent();
}
