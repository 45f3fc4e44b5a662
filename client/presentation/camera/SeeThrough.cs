namespace Game;

/// <summary>
/// A tall thing, such as a tree. Its upper part fades while it hides the player; right before the camera all of it does.
/// </summary>
public partial class SeeThrough : Component
{
    /// <summary>The shader's property for the opacity at the foot and above the heads of players.</summary>
    public static readonly int opacityProperty = PropertyId.Of("_Opacity");

    private const float fadeTime = 0.2f, crownOpacity = 0.2f, nearOpacity = 0.1f;

    // Metres. Things below the first height hide nobody; things above the second also fade when they stand before the player.
    private const float lowest = 0.9f, high = 2.2f;

    /// <summary>In parts of the height. Below it a tree is slim.</summary>
    private const float crownStart = 0.45f;

    // Parts of the way from the camera to the player
    private const float near = 0.5f, before = 0.85f;

    private static System.Collections.Generic.List<SeeThrough> all = [];

    /// <summary>Draw it while it fades.</summary>
    [Saved] public Material[] fading = [];

    private readonly PropertyBlock block = new();
    private MeshRenderer shown;
    private Material solid;
    private Vector3 place = new(float.NaN);
    private Bounds upper;
    private float foot = 1, top = 1;

    /// <summary>Call this in every frame.</summary>
    public static void Update(Camera camera, Vector3 player)
    {
        var eye = camera.Transform.Position;
        var way = player + new Vector3(0, 0.6f, 0) - eye;
        foreach (var thing in all) thing.Fade(eye, way, Time.Delta / fadeTime);
    }

    /// <summary>Makes everything opaque again, when there is no player to see.</summary>
    public static void Close()
    {
        foreach (var thing in all) thing.Show(1, 1);
    }

    protected override void OnEnabled()
    {
        shown = Get<MeshRenderer>();
        all.Add(this);
    }

    protected override void OnDisabled()
    {
        Show(1, 1);
        all.Remove(this);
    }

    private void Fade(Vector3 eye, Vector3 way, float step)
    {
        if (place != (place = Transform.Position)) Measure();
        var level = way with { Y = 0 };
        float along = upper.Max.Y > high ? Vector3.Dot(upper.Center - eye, level) / level.LengthSquared() : 1;
        Show(Toward(foot, along < near ? nearOpacity : 1, step), Toward(top, along < near ? nearOpacity : along < before || Crosses(eye, way) ? crownOpacity : 1, step));

        static float Toward(float from, float to, float step) => from < to ? float.Min(from + step, to) : float.Max(from - step, to);
    }

    private void Measure()
    {
        var all = shown.Bounds;
        upper = Bounds.FromCorners(all.Min with { Y = float.Max(all.Max.Y * crownStart, lowest) }, all.Max);
    }

    /// <summary>Whether the straight way from a place leads through the upper part.</summary>
    private bool Crosses(Vector3 from, Vector3 way)
    {
        Vector3 a = (upper.Min - from) / way, b = (upper.Max - from) / way, enters = Vector3.Min(a, b), leaves = Vector3.Max(a, b);
        return float.Max(float.Max(enters.X, enters.Y), float.Max(enters.Z, 0)) < float.Min(float.Min(leaves.X, leaves.Y), float.Min(leaves.Z, 1));
    }

    private void Show(float foot, float top)
    {
        if (foot == this.foot && top == this.top) return;
        bool wasSolid = this.foot == 1 && this.top == 1;
        (this.foot, this.top) = (foot, top);
        bool isSolid = foot == 1 && top == 1;
        if (wasSolid)
        {
            solid = shown.SharedMaterial;
            shown.SharedMaterials = fading;
        }
        else if (isSolid) shown.SharedMaterial = solid;
        var opacity = new Vector4(foot, top, 0, 0);
        if (shown.Block is { } own) own.Set(opacityProperty, opacity);
        else
        {
            block.Set(opacityProperty, opacity);
            shown.Block = block;
        }
    }
}
