namespace Game;

/// <summary>
/// Sits on the button of a sign in the world. These signs share one key. It presses the nearest of those that show, but a fallen player's before all
/// others. A key that is held goes on to no other sign but a fallen player's: who runs to him may hold it already.
/// </summary>
public partial class NearestSign : Component
{
    private const float toTheFront = 100;

    private static NearestSign nearest, found;
    private static float foundDistance;
    private static int frame;

    private ActionKey key;
    private PlayerObject fallen;

    /// <summary>Whether the key presses this button.</summary>
    public static bool IsNearest(SceneObject button) => nearest != null && nearest.Owner == button;

    protected override void OnCreate()
    {
        key = Get<ActionKey>();
        fallen = GetInParents<PlayerObject>();
    }

    /// <summary>Until all have been asked, nobody knows which one is nearest.</summary>
    protected override void OnEnabled() => key.isOffered = false;

    protected override void OnFrame()
    {
        if (PlayerManager.instance?.selfPlayer is not { } player || player.chara == null) return;
        if (frame != Time.FrameCount)
        {
            // All signs have been asked in the last frame. A player who helps somebody stays with him.
            bool isFree = nearest == null || !nearest.ActiveAndEnabled;
            if (!Input.KeyHeld(MatchKeys.Get(key.action)) || isFree && found != null && found.fallen != null) nearest = found;
            (found, foundDistance, frame) = (null, float.PositiveInfinity, Time.FrameCount);
        }
        // A heart hangs before the player who is down.
        var place = fallen != null ? fallen._position : Transform.Position;
        float distance = Vector3.Distance(place with { Y = 0 }, player.chara._position with { Y = 0 }) - (fallen != null ? toTheFront : 0);
        if (distance < foundDistance) (found, foundDistance) = (this, distance);
        key.isOffered = nearest == this;
    }
}
