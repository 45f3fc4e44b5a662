namespace Quoll;

/// <summary>Stands beside an animator and hands its root motion to an owner elsewhere.</summary>
public class AnimatorMoveTransfer : QuollComponent
{
    private IAnimatorMoveTransfer owner;

    public void SetOwner(IAnimatorMoveTransfer owner) => this.owner = owner;

    protected override void OnRootMotion()
    {
        if (EngineObject.Exists(owner)) owner.OnAnimatorMove();
    }
}
