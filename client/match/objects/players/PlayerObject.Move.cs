namespace Game;

public partial class PlayerObject
{
    public override float speedRate => default;

    public override void ActMoveVelocity(Vector3 velocity) { }
    public override void PhysicsUpdate() { }
    protected override int GetMoveMotionHash() => default;
    protected override int GetMoveMotionHashSync(int motionHash) => default;
    protected override void ApplyVelocity() { }

    public void PlayFootPrints() { }
    public void StopFootPrints(bool isClear) { }
}
