namespace Quoll;

/// <summary>Overwrites its object's transform every frame. Switched off, it restores the transform.</summary>
public abstract class TransformModifierBase : QuollComponent
{
    protected Transform _transform;

    public abstract void ResetTransform();

    protected override void OnCreate() => _transform = Transform;

    protected override void OnDisabled() => ResetTransform();
}
