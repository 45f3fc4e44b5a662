namespace Game;

/// <summary>Hears of the moment before the main camera draws.</summary>
public interface IPrerenderEventReceive
{
    void OnPreRenderEvent();

    /// <summary>There will be no more.</summary>
    void FinishPreRenderEvent();
}
