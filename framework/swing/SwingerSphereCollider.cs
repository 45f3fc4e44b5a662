namespace Quoll;

/// <summary>Spheres, such as a head and shoulders, that swinging chains stay out of.</summary>
public partial class SwingerSphereCollider : QuollComponent
{
    [Saved] public Data[] datas = [];

    /// <summary>The physics time of the present centres.</summary>
    private double calcdTime = -1;

    /// <summary>Moves the spheres along with their bones, once in each physics step however many chains ask.</summary>
    public void UpdateParams()
    {
        if (calcdTime == Time.PhysicsNow) return;
        calcdTime = Time.PhysicsNow;
        foreach (var data in datas)
        {
            data.worldPosList.Clear();
            foreach (var offset in data.offsets) data.worldPosList.Add(data.transform == null ? Transform.Position : data.transform.ToWorld(offset));
        }
    }

    public void UpdateScaledRaduis()
    {
        foreach (var data in datas) data.scaledRaduis = data.radius * (data.transform == null ? Transform : data.transform).WorldScale.Z;
    }

    protected override void OnStart()
    {
        calcdTime = -1;
        UpdateScaledRaduis();
    }

    /// <summary>Spheres of one size that follow a bone, or without one this object.</summary>
    [Saved]
    public partial class Data
    {
        public Transform transform;
        public float radius = 0.5f;

        /// <summary>One for each sphere, in the space of the bone.</summary>
        public Vector3[] offsets = [];

        internal float scaledRaduis;
        internal readonly List<Vector3> worldPosList = new();
    }
}
