namespace Engine;

/// <summary>
/// Something that a state does while it plays. Every animator has its own copy of it, so that it can remember things.
/// </summary>
public abstract class MotionBehaviour : DataAsset
{
    protected internal virtual void OnMotionStateEnter(Animator animator, in MotionInfo state, int layer) { }
    protected internal virtual void OnMotionStateUpdate(Animator animator, in MotionInfo state, int layer) { }
}
