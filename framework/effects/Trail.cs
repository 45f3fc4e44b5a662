namespace Quoll;

/// <summary>
/// Draws a ribbon behind an object that moves, such as a blade. Where its places lie far apart, it follows a curve
/// through them. The renderer beside it shows the ribbon.
/// </summary>
public partial class Trail : QuollComponent
{
    [Saved] public Material material;

    /// <summary>Across the ribbon, in the object's space.</summary>
    [Saved] public Vector3 axis = Vector3.UnitZ;

    /// <summary>The most points there are at a time.</summary>
    [Saved] public int limitTrail = 32;

    /// <summary>Seconds until a point has faded.</summary>
    [Saved] public float life = 0.5f;

    /// <summary>Where the ribbon lies along the axis, and how wide it is.</summary>
    [Saved] public float offset, width = 1;

    /// <summary>Its two edges over the age of the points, from 0 for the newest to 1.</summary>
    [Saved] public Curve startPointAnim = Curve.Constant(0), endPointAnim = Curve.Constant(1);

    [Saved] public Gradient color = new();

    /// <summary>Leaves out the last point, which only gives the curve its direction.</summary>
    [Saved] public bool isComplementThreePoint;

    /// <summary>Moves with the physics instead of with the frames.</summary>
    [Saved] public bool isUpdateWithFixedUpdate;

    /// <summary>Puts points on a curve into wide gaps, up to so many.</summary>
    [Saved] public bool isComplement = true;
    [Saved] public int complementDivisionMax = 2;

    /// <summary>The distance that the object has to move for a new point.</summary>
    [Saved] public float minVertexDistance = 0.1f;

    // Trails work them out one by one, and have equal triangles.
    private static readonly List<MeshVertex> vertices = new();
    private static readonly List<int> triangles = new();

    private readonly List<TrailPoint> pointList = new();
    private MeshRenderer meshRenderer;
    private Mesh mesh;

    // False for a curve or colour that has the same value everywhere. It is read once instead of for each point.
    private bool isStartPointAnim, isEndPointAnim, isColorAnim;
    private float defStartPoint, defEndPoint;
    private Color defColor;

    /// <summary>The edge of the last point that was taken.</summary>
    private Vector3 prevPos;

    /// <summary>The number of pieces whose triangles the mesh has.</summary>
    private int prevUpdatePointCount;

    private bool _active = true;

    /// <summary>Takes new points. Switched on again, it starts a new ribbon. Switched off, the old one fades.</summary>
    public bool active
    {
        get => _active;
        set
        {
            if (value == _active) return;
            _active = value;
            if (!value || mesh == null) return;
            TearDown();
            Setup();
        }
    }

    public bool isAlive => pointList.count > 0;

    public void ClearPointList() => pointList.Clear();

    protected override void OnCreate()
    {
        base.OnCreate();
        meshRenderer = Get<MeshRenderer>();
        Setup();
    }

    protected override void OnEnabled()
    {
        if (mesh == null) Setup();
    }

    protected override void OnDisabled() => TearDown();

    protected override void OnRemove()
    {
        base.OnRemove();
        TearDown();
    }

    protected override void OnLateFrame()
    {
        if (!isUpdateWithFixedUpdate) OnUpdate(Time.Delta);
    }

    protected override void OnPhysicsStep()
    {
        if (isUpdateWithFixedUpdate) OnUpdate(Time.Delta);
    }

    private void Setup()
    {
        vertices.Capacity = 4 * limitTrail;
        AddTriangles(limitTrail);
        mesh = ObjectPool<Mesh>.Get();
        // Makes room for all that there will be
        mesh.SetVertices(vertices.datas.AsSpan(0, 4 * limitTrail));
        mesh.SetTriangles(triangles.datas.AsSpan(0, 6 * limitTrail));
        mesh.Clear();
        pointList.Capacity = limitTrail;
        prevUpdatePointCount = 0;
        (isStartPointAnim, isEndPointAnim) = (Varies(startPointAnim), Varies(endPointAnim));
        (defStartPoint, defEndPoint) = (startPointAnim.At(0) * width + offset, endPointAnim.At(0) * width + offset);
        isColorAnim = Varies(color);
        defColor = color.At(0);
        meshRenderer.Mesh = mesh;
        if (material != null && meshRenderer.SharedMaterial != material) meshRenderer.SharedMaterial = material;
        prevPos = Transform.Position + Transform.DirectionToWorld(axis) * defEndPoint;
    }

    private void TearDown()
    {
        if (mesh == null) return;
        pointList.Clear();
        if (meshRenderer != null) meshRenderer.Mesh = null;
        mesh.Clear();
        ObjectPool<Mesh>.Release(ref mesh);
    }

    // Loops, since each swing of a blade asks and Array.Exists would leave garbage.

    private static bool Varies(Curve curve)
    {
        foreach (var key in curve.Keys)
            if (key.Value != curve.Keys[0].Value) return true;
        return false;
    }

    private static bool Varies(Gradient gradient)
    {
        foreach (var key in gradient.Alphas)
            if (key.Alpha != gradient.Alphas[0].Alpha) return true;
        foreach (var key in gradient.Colors)
            if (key.Color != gradient.Colors[0].Color) return true;
        return false;
    }

    /// <summary>Where the object was, and since when it is no longer there.</summary>
    private struct TrailPoint
    {
        public Vector3 pos, dir;

        /// <summary>The edges of the ribbon, as long as they don't change with age.</summary>
        public Vector3 startPos, endPos;

        public float elapsed;

        /// <summary>Fills a gap.</summary>
        public bool isComplement;
    }
}
