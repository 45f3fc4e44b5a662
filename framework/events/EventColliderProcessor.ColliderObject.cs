/*
 * Keeps one trigger capsule and the component that reports its touches, ready to be used again.
 * The constructor builds both, inactive, under the parent it is given. Open fills and activates
 * them, Close deactivates them for the pool, and in between a touch goes to the callback with the
 * id given to Open.
 */
namespace Quoll;

public partial class EventColliderProcessor
{
    private sealed class ColliderObject
    {
        public readonly CapsuleCollider collider;

        /// <summary>True when the capsule is to be removed in the next late frame.</summary>
        public bool isDelete;

        private readonly SceneObject owner;
        private readonly Transform transform;
        private readonly ColliderHiter hiter;

        public ColliderObject(Transform parent)
        {
            owner = new SceneObject("EventColliderObject") { ActiveSelf = false };
            transform = owner.Transform;
            transform.SetParent(parent, keepWorld: false);
            collider = owner.Add<CapsuleCollider>();
            collider.IsTrigger = true;
            hiter = owner.Add<ColliderHiter>();
            (hiter._transform, hiter._collider) = (transform, collider);
        }

        public void Open(int id, ColliderHiter.HitCallback callback, Vector3 position, float radius, float height, Quaternion rotation)
        {
            (hiter.id, hiter.callback) = (id, callback);
            (transform.LocalPosition, transform.LocalRotation) = (position, rotation);
            collider.Radius = radius;
            collider.Height = height;
            collider.Enabled = true;
            // Activated last, when id, callback, place and size are already those of the new
            // event.
            owner.ActiveSelf = true;
            // A capsule from the pool still carries true; left so, the next late frame would close
            // it before its physics step.
            isDelete = false;
        }

        public void Close()
        {
            owner.ActiveSelf = false;
            collider.Enabled = false;
            // Without a callback, a touch reported after closing goes nowhere.
            hiter.callback = null;
        }
    }

    /// <summary>Tells the owner what its capsule touches.</summary>
    public sealed class ColliderHiter : Component
    {
        public int id;
        public HitCallback callback;
        public Transform _transform;
        public CapsuleCollider _collider;

        public delegate void HitCallback(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode);

        protected override void OnAreaEnter(Collider other) => callback?.Invoke(id, other, _collider, _transform);
    }
}
