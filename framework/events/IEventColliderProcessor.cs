namespace Quoll;

/// <summary>Is told what the event colliders of its motions touch.</summary>
public interface IEventColliderProcessor
{
    void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode);
}
