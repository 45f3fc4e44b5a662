namespace Game;

/// <summary>
/// Sits on a sign in the world. All signs have the same key: of those in reach, the nearest one gets it. Players who need
/// help go before things, and things that the player wouldn't pick up now come last.
/// </summary>
public partial class NearestSign : Component
{
    /// <summary>Of signs over items only the nearest shows in full, the others as rings. Null for signs that always show.</summary>
    [Saved] public SceneObject full;
    [Saved] public Graphic ring;

    // Items nearer than this are picked up by themselves. One that still lies there was just put down by the player.
    private const float touchDistance = 0.7f;

    private const float toTheFront = -100, toTheEnd = 100;

    // The sign over a thing at the player's feet would hide him, so it stands beside him.
    private const float aside = 0.65f, height = 0.6f;

    private static NearestSign nearest, found;
    private static float foundRank;
    private static int frame;

    private ActionKey key;
    private ButtonEx button;
    private FieldItemObject item;
    private bool isRescue;

    /// <summary>Whether the key presses this button.</summary>
    public static bool IsNearest(SceneObject button) => nearest != null && nearest.Owner == button;

    protected override void OnCreate()
    {
        key = Get<ActionKey>();
        button = Get<ButtonEx>();
        item = GetInParents<FieldItemObject>();
        isRescue = Get<HoldButton>() != null;
    }

    /// <summary>Until all have been asked, nobody knows which one is nearest.</summary>
    protected override void OnEnabled()
    {
        key.isOffered = false;
        if (item != null) full.ActiveSelf = ring.Owner.ActiveSelf = false;
    }

    protected override void OnFrame()
    {
        if (frame != Time.FrameCount)
        {
            // All signs have been asked in the last frame. One that is being pressed keeps the key.
            if (nearest == null || !nearest.ActiveAndEnabled || !Input.KeyHeld(MatchKeys.Get(key.action))) nearest = found;
            found = null;
            foundRank = float.PositiveInfinity;
            frame = Time.FrameCount;
        }
        float distance = GetDistance(), rank = GetRank(distance);
        if (rank < foundRank) (found, foundRank) = (this, rank);
        key.isOffered = nearest == this;
        if (item != null) ShowItem(nearest == this, isAtFeet: distance < touchDistance);
    }

    private void ShowItem(bool isNearest, bool isAtFeet)
    {
        if (full.ActiveSelf != isNearest) full.ActiveSelf = isNearest;
        bool isRing = !isNearest && !isAtFeet;
        if (ring.Owner.ActiveSelf != isRing) ring.Owner.ActiveSelf = isRing;
        if (isRing) ring.Color = button.Image.Color;
        if (isAtFeet) Transform.Position = PlayerManager.instance.selfPlayer.chara._position + new Vector3(IsOnTheLeft() ? -aside : aside, height, 0);
        else if (Transform.LocalPosition != Vector3.Zero) Transform.LocalPosition = Vector3.Zero;
    }

    // The camera always looks along z.
    private bool IsOnTheLeft() => item.Transform.Position.X < PlayerManager.instance.selfPlayer.chara._position.X;

    private float GetDistance()
    {
        if (!PlayerManager.isValid || PlayerManager.instance.selfPlayer is not { } player || player.chara == null) return float.PositiveInfinity;
        var place = item == null ? Transform.Position : item.Transform.Position;
        return Vector3.Distance(place with { Y = 0 }, player.chara._position with { Y = 0 });
    }

    /// <summary>The lowest one gets the key.</summary>
    private float GetRank(float distance)
    {
        if (isRescue) return distance + toTheFront;
        return item != null && (distance < touchDistance || !ItemManager.instance.HasRoomFor(item.itemID)) ? distance + toTheEnd : distance;
    }
}
