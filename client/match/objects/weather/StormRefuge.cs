namespace Game;

/// <summary>
/// A place that lightning spares: a shelter, or the ground round a mast. In a thunderstorm the nearest one is marked for the player.
/// </summary>
public partial class StormRefuge : Component
{
    private static System.Collections.Generic.List<StormRefuge> all = [];

    /// <summary>Null while no storm is near.</summary>
    public static StormRefuge marked { get; private set; }

    /// <summary>A storm is near, and the player on the island.</summary>
    public static bool isNeeded { get; private set; }

    /// <summary>How far from its middle players are safe.</summary>
    [Saved] public float reach;

    /// <summary>A ring round the safe ground.</summary>
    [Saved] public SceneObject mark;

    /// <summary>Points to the ring from the edge of the screen.</summary>
    [Saved] public CompassChecker compass;

    /// <summary>Where the <see cref="RefugeSign"/> hangs.</summary>
    [Saved] public Transform roof;

    private GimmickObject shelter;

    /// <summary>The sign that offers a rest shows above the roof.</summary>
    public bool isRestOffered => shelter != null && shelter.accessIcon != null && shelter.accessIcon.btn.Owner.ActiveSelf;

    // A shelter has room for one.
    private bool isFree => shelter == null || shelter.gimmick is { isOffered: true };

    /// <param name="player">Null: marks none.</param>
    public static void MarkNearest(PlayerObject player)
    {
        isNeeded = player != null;
        StormRefuge nearest = null;
        float way = float.MaxValue;
        foreach (var refuge in all)
        {
            if (!isNeeded || !refuge.isFree) continue;
            float distance = Vector3.Distance(refuge.Transform.Position, player._position) - refuge.reach;
            if (distance < way) (nearest, way) = (refuge, distance);
        }
        if (nearest == marked) return;
        if (marked != null) marked.mark.ActiveSelf = false;
        if (nearest != null) nearest.mark.ActiveSelf = true;
        marked = nearest;
    }

    protected override void OnCreate() => shelter = Get<GimmickObject>();

    protected override void OnEnabled() => all.Add(this);
    protected override void OnDisabled() => all.Remove(this);
}
