namespace Quoll;

/// <summary>Hears what the event colliders of its motions touch.</summary>
public interface IEventColliderProcessor
{
    void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode);
}
