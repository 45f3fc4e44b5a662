namespace Quoll;

/// <summary>On a state of an animator: events then run with the animation and not with the frame.</summary>
public partial class AnimEventStateMachineBehaviour : MotionBehaviour
{
    [NotSaved] public AnimEventProcessor animEventProcessor;

    protected override void OnMotionStateEnter(Animator animator, in MotionInfo state, int layer)
    {
        base.OnMotionStateEnter(animator, state, layer);
        animEventProcessor?.OnUpdateEvent();
    }

    protected override void OnMotionStateUpdate(Animator animator, in MotionInfo state, int layer)
    {
        base.OnMotionStateUpdate(animator, state, layer);
        animEventProcessor?.OnUpdateEvent();
    }
}
