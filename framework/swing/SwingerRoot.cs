namespace Quoll;

/// <summary>
/// Lets a chain of bones swing: hair, the ends of scarves, tails, ropes. It lies on the bone from which the chain hangs.
/// Every bone is pulled back toward its rest direction, keeps its length, and is pushed out of its obstacles.
/// </summary>
public partial class SwingerRoot : QuollComponent
{
    /// <summary>Longer frames count as this long, so that a hitch flings no chain.</summary>
    public const float deltaTimeLimit = 0.06666667f;

    public static Vector3 gravityForce = new(0, -0.98f, 0);

    private static readonly List<SwingerRoot> list = new();

    /// <summary>One bit for each reason to hold all chains still.</summary>
    private static int allDisableFlags;

    /// <summary>Where the chain begins, in the space of this bone.</summary>
    [Saved] public Vector3 rootOffset;

    /// <summary>The pull toward the rest direction.</summary>
    [Saved] public float stiffness = 0.5f;

    /// <summary>The share of its speed that a bone loses with each update.</summary>
    [Saved] public float drag = 0.2f;

    /// <summary>How thick the bones are.</summary>
    [Saved] public float radius = 0.5f;

    /// <summary>
    /// For strips of cloth: the side of each bone, in its own space, that the spheres push away. Without it the bones are
    /// round themselves.
    /// </summary>
    [Saved] public Vector3 planeNormal;

    /// <summary>Another force, in the world.</summary>
    [Saved] public Vector3 force;

    [Saved] public bool enableGravity = true, enableWind = true;

    /// <summary>Moves with the physics instead of with the frames.</summary>
    [Saved] public bool fixedUpdate;

    [Saved] public bool resetOnDisable = true;

    /// <summary>This bone turns along with the first one.</summary>
    [Saved] public bool rootSwing;

    /// <summary>Each bone points to the next one, instead of along the way from the one before.</summary>
    [Saved] public bool adjustNodeRotation;

    /// <summary>The chain from here outward. Without it: the first child, its first child, and so on.</summary>
    [Saved] public Transform[] nodes = [];

    [Saved] public SwingerSphereCollider[] colliders = [];
    [Saved] public SwingerPlaneCollider planeCollider;

    private List<Data> datas;
    private Transform root;
    private Quaternion initRootLocalRot;
    private float scaledRadius;
    private bool isStarted, enableRootSwing, enablePlaneCollider;
    private Vector3 normalizedPlaneNormal;

    public static bool isAllDisable => allDisableFlags != 0;

    /// <summary>Holds all chains in their rest pose until every caller has taken his bit back.</summary>
    public static void SetAllDisable(bool isDisable, int id)
    {
        bool wasDisable = isAllDisable;
        Utility.SetBit(ref allDisableFlags, id, isDisable);
        if (!wasDisable && isAllDisable) ResetAllNodes();
    }

    public static void ResetAllNodes()
    {
        for (int i = 0; i < list.count; i++) list.datas[i].ResetNodes();
    }

    /// <summary>Puts every bone back to where it was at the start, at rest.</summary>
    public void ResetNodes()
    {
        if (!isStarted || datas is null) return;
        if (enableRootSwing) root.LocalRotation = initRootLocalRot;
        for (int i = 0; i < datas.count; i++)
        {
            ref var node = ref datas.datas[i];
            if (node.transform == null) continue;
            (node.transform.LocalPosition, node.transform.LocalRotation) = (node.initLocalPos, node.initLocalRot);
            node.prev = node.pos = node.transform.Position;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        root = Transform;
        list.Add(this);
        datas = ObjectPool<List<Data>>.Get();
        foreach (var node in nodes) datas.Add(new Data { transform = node });
        for (var node = root; nodes.Length == 0 && node.ChildCount > 0;)
        {
            node = node.Child(0);
            datas.Add(new Data { transform = node });
        }
    }

    protected override void OnStart()
    {
        isStarted = true;
        Setup();
        ResetNodes();
    }

    protected override void OnLateFrame()
    {
        if (!fixedUpdate && !isAllDisable) UpdateNodes(float.Min(Time.Delta, deltaTimeLimit));
    }

    protected override void OnPhysicsStep()
    {
        if (fixedUpdate && !isAllDisable) UpdateNodes(Time.FixedDelta);
    }

    protected override void OnDisabled()
    {
        if (resetOnDisable) ResetNodes();
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        list.Remove(this);
        if (datas is null) return;
        datas.Fill();
        datas.Clear();
        ObjectPool<List<Data>>.Release(ref datas);
    }

    /// <summary>A bone of the chain. Its anchor is the one before it.</summary>
    private struct Data
    {
        public Transform transform;
        public Vector3 initLocalPos;
        public Quaternion initLocalRot;

        /// <summary>At rest, seen from the root: its rotation, the direction from its anchor, and how far that is.</summary>
        public Quaternion rot;
        public Vector3 dir;
        public float len;

        /// <summary>In the world, before and after the last update.</summary>
        public Vector3 prev, pos;
    }
}
