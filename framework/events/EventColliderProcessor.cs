namespace Quoll;

/// <summary>
/// Opens the capsules with which a motion strikes. Each lives through one physics step: its owner marks them when the step
/// begins and takes them away in its late frame.
/// </summary>
public partial class EventColliderProcessor : QuollClass
{
    private const int intParamCount = 1, floatParamCount = 8;

    private readonly List<ColliderObject> colliders = new(), collidersPool = new();
    private Transform transform;
    private RigidBody rigidbody;
    private ColliderHiter.HitCallback onHit;

    public void Initialize(IEventColliderProcessor owner, Transform transform, RigidBody rigidbody)
    {
        onHit = owner.OnHitEventCollider;
        (this.transform, this.rigidbody) = (transform, rigidbody);
    }

    /// <summary>Null for an event that doesn't describe a whole capsule.</summary>
    public CapsuleCollider OnAnimEvent(ProceduralEventData.EventInfo eventInfo)
    {
        var f = eventInfo.floatParams;
        if (eventInfo.intParams.Length < intParamCount || f.Length < floatParamCount) return null;
        return CreateCapsuleCollider(eventInfo.intParams[0], new Vector3(f[0], f[1], f[2]), f[3], f[4], Rotation3.Euler(f[5], f[6], f[7]));
    }

    /// <summary>The capsule lies along its own y axis; place and rotation are local to the owner.</summary>
    public CapsuleCollider CreateCapsuleCollider(int id, Vector3 position, float radius, float height, Quaternion rotation)
    {
        var made = collidersPool.PopFront() ?? new ColliderObject(transform);
        colliders.Add(made);
        made.Open(id, onHit, position, radius, height, rotation);
        // A sleeping body would report nothing.
        if (rigidbody != null) rigidbody.WakeUp();
        return made.collider;
    }

    /// <summary>At the start of the owner's physics step.</summary>
    public void OnFixedUpdate()
    {
        for (int i = 0; i < colliders.count; i++) colliders.datas[i].isDelete = true;
    }

    /// <summary>In the owner's late frame.</summary>
    public void OnLateUpdate()
    {
        for (int i = 0; i < colliders.count; i++)
        {
            var collider = colliders.datas[i];
            if (!collider.isDelete) continue;
            collider.Close();
            collidersPool.Add(collider);
            colliders.RemoveAt(i--);
        }
    }
}
