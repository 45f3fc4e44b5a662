namespace Game;

/// <summary>Is driven by the <see cref="ActionObjectUpdater"/>.</summary>
public interface IActionObjectUpdate
{
    void FrameUpdate();
    void FrameLateUpdate();
    void PhysicsUpdate();
}
