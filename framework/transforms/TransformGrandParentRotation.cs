/*
 * The first late frame records the local position and rotation and looks up the transforms to
 * follow; late frames then compute the world position and rotation from those records.
 * ResetTransform writes the records back and drops the references, so the next late frame sets up
 * afresh.
 */
namespace Quoll;

/// <summary>Moves with its parent, but turns with an object further up.</summary>
[HookOrder(CameraFollowers.HookOrder)]
public partial class TransformGrandParentRotation : TransformModifierBase
{
    /// <summary>How many parents up that object is.</summary>
    [Saved] public int groundParentFollowCount = 2;

    private Transform _parent;
    private Vector3 basePosition;
    private Quaternion baseRotation;
    private bool isSetuped;

    public Transform grandParent { get; private set; }

    public override void ResetTransform()
    {
        if (!isSetuped) return;
        grandParent = _parent = null;
        (_transform.LocalPosition, _transform.LocalRotation) = (basePosition, baseRotation);
        isSetuped = false;
    }

    protected override void OnParentChanged() => ResetTransform();

    protected override void OnLateFrame()
    {
        if (!isSetuped) Setup();
        if (_parent == null || grandParent == null) return;
        var turn = grandParent.Rotation;
        // Only the parent's position enters here, so its scale doesn't stretch the offset.
        _transform.Position = Vector3.Transform(basePosition, turn) + _parent.Position;
        _transform.Rotation = turn * baseRotation;
    }

    private void Setup()
    {
        basePosition = _transform.LocalPosition;
        baseRotation = _transform.LocalRotation;
        // Set even if the climb below runs out of parents: the object is then left alone until a
        // reset.
        isSetuped = true;
        grandParent = _transform;
        for (int i = 0; i < groundParentFollowCount && grandParent != null; i++) grandParent = grandParent.Parent;
        if (grandParent != null) _parent = _transform.Parent;
    }
}
