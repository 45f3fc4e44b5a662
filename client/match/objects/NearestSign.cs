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

    private static NearestSign nearest, found;
    private static float foundDistance;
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

    protected override void OnFrame()
    {
        if (frame != Time.FrameCount)
        {
            // All signs have been asked in the last frame. One that is being pressed keeps the key.
            if (nearest == null || !nearest.ActiveAndEnabled || !Input.KeyHeld(MatchKeys.Get(key.action))) nearest = found;
            found = null;
            foundDistance = float.PositiveInfinity;
            frame = Time.FrameCount;
        }
        float distance = GetDistance();
        if (distance < foundDistance) (found, foundDistance) = (this, distance);
        key.isOffered = nearest == this;
        if (item != null) ShowRing(nearest != this);
    }

    private void ShowRing(bool isShown)
    {
        if (full.ActiveSelf == isShown)
        {
            full.ActiveSelf = !isShown;
            ring.Owner.ActiveSelf = isShown;
        }
        if (isShown) ring.Color = button.Image.Color;
    }

    private float GetDistance()
    {
        if (!PlayerManager.isValid || PlayerManager.instance.selfPlayer is not { } player || player.chara == null) return float.PositiveInfinity;
        float distance = Vector3.Distance(Transform.Position with { Y = 0 }, player.chara._position with { Y = 0 });
        if (isRescue) return distance + toTheFront;
        return item != null && (distance < touchDistance || !ItemManager.instance.HasRoomFor(item.itemID)) ? distance + toTheEnd : distance;
    }
}
