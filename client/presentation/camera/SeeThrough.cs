namespace Game;

/// <summary>A thing that fades while it hides the player whom the camera follows, and when it stands right before the camera.</summary>
[HookOrder(HookOrders.FacesCamera)]
public partial class SeeThrough : Component
{
    /// <summary>The shader's property for the opacity at the foot, above the heads of players, and round the line of sight to the player.</summary>
    public static readonly int opacityProperty = PropertyId.Of("_Opacity");

    private static readonly int watchedProperty = PropertyId.Of("_Watched");

    // A thing fades at once but comes back slowly. Otherwise it would flash when the player runs past.
    private const float fadeTime = 0.2f, returnTime = 1;

    private const float hidingOpacity = 0.2f, nearOpacity = 0.1f, halfOpacity = 0.45f;

    /// <summary>The crown of a tree begins at this part of its height, but no lower than so many metres.</summary>
    private const float crownStart = 0.45f, lowestCrown = 0.9f;

    /// <summary>In metres. Higher things fade before they hide the player: all that are near the camera, and crowns nearly up to him.</summary>
    private const float high = 2.2f;

    /// <summary>In metres. A camera above this looks down on all things, as in the opening scene and with second sight.</summary>
    private const float aboveAll = 6;

    /// <summary>So far from the line of sight a trunk still hides a part of the player.</summary>
    private const float trunkReach = 0.5f;

    /// <summary>The player's waist lies so far below the middle of his body. If he is hidden up to there, he can still be seen, so that things fade less.</summary>
    private const float waist = 0.35f;

    // Parts of the way from the camera to the player
    private const float near = 0.5f, before = 0.85f;

    private static System.Collections.Generic.List<SeeThrough> all = [];
    private static int lastFrame;

    /// <summary>Draw it while it fades.</summary>
    [Saved] public Material[] fading = [];

    /// <summary>It is slim at the foot, like a tree: only its crown hides anybody, and fades as a whole. Other things get a window.</summary>
    [Saved] public bool hasTrunk;

    private readonly PropertyBlock block = new();
    private MeshRenderer shown;
    private Material solid;
    private Matrix4x4 place, toLocal;
    private Bounds cover; // the part that hides players, in the thing's own space
    private Vector3 middle;
    private float foot = 1, top = 1, window = 1;

    private bool isSolid => foot == 1 && top == 1 && window == 1;

    /// <param name="player">The middle of his body</param>
    public static void Update(Camera camera, Vector3 player)
    {
        var eye = camera.Transform.Position;
        var way = player - eye;
        Shader.Globals.Set(watchedProperty, new Vector4(player, 0));
        // Where drawing is slow, several frames go by between two pictures.
        float seconds = Time.Delta * int.Max(Time.FrameCount - lastFrame, 1);
        lastFrame = Time.FrameCount;
        foreach (var thing in all) thing.Fade(eye, way, seconds);
    }

    /// <summary>It has just appeared, and comes in as slowly as it comes back.</summary>
    public void Appear() => Show(hidingOpacity, hidingOpacity, hidingOpacity);

    /// <summary>The first one in each frame updates all of them.</summary>
    protected override void OnLateFrame()
    {
        if (lastFrame == Time.FrameCount || !Runtime.IsFrameDrawn || !RenderManager.isValid) return;
        if (GetWatched() is var player && player != null) Update(RenderManager.instance.mainCamera, player.middle);
        else
        {
            lastFrame = Time.FrameCount;
            foreach (var thing in all) thing.Show(1, 1, 1);
        }
    }

    protected override void OnEnabled()
    {
        shown = Get<MeshRenderer>();
        all.Add(this);
    }

    protected override void OnDisabled()
    {
        Show(1, 1, 1);
        all.Remove(this);
    }

    /// <summary>Null before the match, which opens with a view of the whole island, and once it is over: then the camera looks at the raft.</summary>
    private static PlayerObject GetWatched()
    {
        var match = InGameManager.instance;
        if (match == null || !PlayerManager.isValid || !match.isGameStart || match.questProgress > QuestProgress.StandbyEscape) return null;
        var watched = InGameTop.watched;
        return watched != null && watched.Owner.Active ? watched : null;
    }

    private void Fade(Vector3 eye, Vector3 way, float seconds)
    {
        if (place != Transform.LocalToWorld) Measure();
        var level = way with { Y = 0 };
        // How far it stands from the camera towards the player, who is at 1. Things that fade only when they hide him count as beside him.
        float along = cover.Max.Y > high && eye.Y < aboveAll ? Vector3.Dot(middle - eye, level) / level.LengthSquared() : 1;
        bool isHiding = Crosses(eye, way);
        bool isNear = along < near, isBefore = hasTrunk && (along < before || isHiding || along < 1 && IsOver(eye + level * along, cover.Extents.X));
        bool isHidingHalf = hasTrunk ? along < 1 && IsOver(eye + level * along, trunkReach) : Crosses(eye, way - Vector3.UnitY * waist);
        Show(
            Toward(foot, isNear && !hasTrunk ? nearOpacity : 1, seconds), // players see the trunk that they want to fell
            Toward(top, isNear ? nearOpacity : isBefore ? hidingOpacity : 1, seconds),
            Toward(window, isHiding && !hasTrunk ? hidingOpacity : isHidingHalf ? halfOpacity : 1, seconds));

        static float Toward(float from, float to, float seconds) => float.Clamp(to, from - seconds / fadeTime, from + seconds / returnTime);
    }

    private void Measure()
    {
        (place, toLocal) = (Transform.LocalToWorld, Transform.WorldToLocal);
        cover = shown.Mesh.Bounds;
        if (hasTrunk) cover = Bounds.FromCorners(cover.Min with { Y = float.Max(cover.Max.Y * crownStart, lowestCrown) }, cover.Max);
        middle = Transform.ToWorld(cover.Center);
    }

    /// <summary>A crown also hides who stands beside the player, and a trunk himself.</summary>
    private bool IsOver(Vector3 place, float reach) => Vector3.DistanceSquared(place with { Y = 0 }, middle with { Y = 0 }) < reach * reach;

    /// <summary>Whether the straight way from a place leads through the part that hides players.</summary>
    private bool Crosses(Vector3 from, Vector3 way)
    {
        (from, way) = (Vector3.Transform(from, toLocal), Vector3.TransformNormal(way, toLocal));
        Vector3 a = (cover.Min - from) / way, b = (cover.Max - from) / way, enters = Vector3.Min(a, b), leaves = Vector3.Max(a, b);
        return float.Max(float.Max(enters.X, enters.Y), float.Max(enters.Z, 0)) < float.Min(float.Min(leaves.X, leaves.Y), float.Min(leaves.Z, 1));
    }

    private void Show(float foot, float top, float window)
    {
        if (foot == this.foot && top == this.top && window == this.window) return;
        bool wasSolid = isSolid;
        (this.foot, this.top, this.window) = (foot, top, window);
        if (wasSolid)
        {
            solid = shown.SharedMaterial;
            shown.SharedMaterials = fading;
        }
        else if (isSolid) shown.SharedMaterial = solid;
        var opacity = new Vector4(foot, top, window, 0);
        if (shown.Block is { } own) own.Set(opacityProperty, opacity);
        else
        {
            block.Set(opacityProperty, opacity);
            shown.Block = block;
        }
    }
}
