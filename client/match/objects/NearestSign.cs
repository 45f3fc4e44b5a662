namespace Game;

/// <summary>
/// Sits on a sign in the world. All signs share one key. It works for the sign that the player faces, and of several before him for the
/// nearest. Signs over items for which he has no room come last, and things of no use to him even after these. Fallen players whom he
/// doesn't trust come after all else. He holds the key to change his weapon for another: a press too many must not take it away.
/// </summary>
public partial class NearestSign : Component
{
    /// <summary>Only the nearest sign shows in full, the others as the arrow that marks things from afar. Null for signs that always show.</summary>
    [Saved] public SceneObject full, arrow;

    // Items nearer than this are picked up by themselves. One that still lies there was just put down by the player,
    // or is food that he doesn't need yet.
    private const float touchDistance = 0.7f;

    // Distances count from a point this far in front of the player.
    private const float handReach = 0.8f;

    // A thing at a right angle to his line of sight counts as this much further away, and one behind him as twice as much. A few degrees
    // count little: with keys he can turn in eight directions only.
    private const float furtherAside = 5;

    private const float toTheEnd = 100;

    // A fallen mate comes before things that are up to this much nearer to the player's hand, also when the player has his back to him.
    // He gets the things by walking over them.
    private const float mateFirst = 1.6f;

    // A better weapon comes before things that are up to this much nearer: he gets those by walking over them.
    private const float weaponFirst = 0.6f;

    // The key stays with a sign until another one is nearer by this much. Otherwise it might change just before the player presses it.
    private const float steadiness = 0.25f;

    // Players press the key several times to gather the things that fall out of a crate, or to help up a mate. One press too many must not
    // send the player to bed. So the key doesn't until he has stopped striking and pressing for this many seconds.
    private const float gatherTime = 0.8f;

    // A foe on the ground waits for the key even longer: he may lie beside the thing that the player wanted and that somebody else has taken.
    private const float foeTime = 2;

    // The sign over a thing at the player's feet, or between him and the camera, would hide him. So it stands beside him, this far from the
    // middle of his body, and the arrow stays over the thing.
    private const float bodyRoom = 0.4f, height = 0.6f;

    // Signs are drawn a hundred units to a metre.
    private const float unit = 0.01f;

    private static NearestSign nearest, found;
    private static float foundRank;
    private static int frame;

    private static float gatheredUntil = float.NegativeInfinity;

    private Canvas canvas;
    private ActionKey key;
    private FieldItemObject item;
    private DeadGauge fallen;
    private PlayerObject fallenPlayer;
    private GimmickObject thing;

    private bool isFoe => fallenPlayer != null && PlayerManager.instance.GetPlayer(fallenPlayer.id) is { isDistrusted: true };

    // The sign over a fallen player hangs before him.
    private Vector3 place => (item != null ? item.Transform : fallen != null ? fallen.Transform.Parent : Transform).Position;

    /// <summary>Whether the key presses this button.</summary>
    public static bool IsNearest(SceneObject button) => nearest != null && nearest.Owner == button;

    protected override void OnCreate()
    {
        canvas = GetInParents<Canvas>();
        key = Get<ActionKey>();
        item = GetInParents<FieldItemObject>();
        fallen = GetInParents<DeadGauge>();
        if (fallen != null) fallenPlayer = GetInParents<PlayerObject>();
        thing = GetInParents<GimmickObject>();
    }

    /// <summary>Until all have been asked, nobody knows which one is nearest.</summary>
    protected override void OnEnabled()
    {
        key.isOffered = false;
        if (full != null) full.ActiveSelf = arrow.ActiveSelf = false;
    }

    protected override void OnFrame()
    {
        if (!PlayerManager.isValid || PlayerManager.instance.selfPlayer is not { } player || player.chara == null) return;
        if (frame != Time.FrameCount) Choose(player, Input.KeyHeld(MatchKeys.Get(key.action)));
        bool isAtFeet = item != null && GetDistance(player.chara._position) < touchDistance;
        float rank = GetRank(player.chara, isAtFeet) - (nearest == this ? steadiness : 0);
        if (rank < foundRank) (found, foundRank) = (this, rank);
        key.isOffered = nearest == this;
        // Who runs to a fallen mate holds the key already.
        if (fallenPlayer != null) key.takesHeldKey = !isFoe;
        // Who runs past a weapon holds the key for something else, such as a fallen mate.
        bool isPassing = player.chara.actionID == CharacterObject.ActionID.move;
        if (item != null) key.SetHoldTime(!player.chara.WouldChangeWeapon(item.itemID) ? 0 : isPassing ? float.PositiveInfinity : ActionKey.shortHold);
        bool isAside = item != null && StandAside(isAtFeet);
        if (full != null) Show(nearest == this, isArrow: !isAtFeet && (nearest != this || isAside));
    }

    /// <summary>Once a frame: all signs have been asked in the last one.</summary>
    private static void Choose(PlayerManager.PlayerInfo player, bool isPressed)
    {
        gatheredUntil = float.Max(gatheredUntil, player.lastWork.at + gatherTime);
        bool isDone = nearest != null && (nearest.item != null || nearest.fallen != null) && !nearest.ActiveAndEnabled;
        if (isDone || isPressed && Time.Now < gatheredUntil) gatheredUntil = Time.Now + gatherTime;
        // A sign that is being pressed keeps the key.
        if (nearest == null || !nearest.ActiveAndEnabled || !isPressed) nearest = found;
        found = null;
        foundRank = float.PositiveInfinity;
        frame = Time.FrameCount;
    }

    /// <summary>The lowest one gets the key.</summary>
    private float GetRank(PlayerObject player, bool isAtFeet)
    {
        float distance = GetDistance(player._position + player._forward * handReach);
        if (isFoe && Time.Now < gatheredUntil + foeTime || IsBed() && Time.Now < gatheredUntil) return float.PositiveInfinity;
        if (fallenPlayer != null) return distance + (isFoe ? toTheEnd * 3 : -mateFirst);
        float rank = distance + (isAtFeet ? 0 : GetTurn(player) * furtherAside);
        if (item == null) return rank;
        // He has put it down for something else. He gets it back once he has stepped aside.
        if (isAtFeet && item.itemID == player.putItemID) return float.PositiveInfinity;
        if (item.itemID == player.equipmentId) return float.PositiveInfinity; // weapons don't wear out
        if (!player.IsContact(item.itemID)) return float.PositiveInfinity;
        if (IsUseless(item.itemID, player)) return rank + toTheEnd * 2;
        if (player.WouldChangeWeapon(item.itemID)) return rank - weaponFirst;
        return isAtFeet || !ItemManager.instance.HasRoomFor(item.itemID) ? rank + toTheEnd : rank;
    }

    /// <summary>0 if the sign is straight ahead of the player, 1 at a right angle, and 2 behind him.</summary>
    private float GetTurn(PlayerObject player) => 1 - Vector3.Dot(player._forward, Vectors.Normalize((place - player._position) with { Y = 0 }));

    private bool IsBed() => thing != null && thing.gimmick is RestGimmick;

    /// <summary>A weapon no better than his own, and poison for all but the psychopath.</summary>
    private static bool IsUseless(int itemId, PlayerObject player) => player.WouldChangeWeapon(itemId) ? !IsBetter(itemId, player)
        : itemId == ItemIds.Fungus && InGameManager.instance.selfPlayerType != PlayerType.Psychopath;

    /// <summary>
    /// The psychopath needs a weapon against players, all others a tool. Bows are compared only with bows: who has one wants to shoot. A weapon
    /// that the player has put down for his own is no better.
    /// </summary>
    private static bool IsBetter(int weapon, PlayerObject player)
    {
        var (other, own) = (EquipmentContainer.instance.Get(weapon), EquipmentContainer.instance.Get(player.equipmentId));
        if (!other.isValid || !own.isValid || other.is_fire != own.is_fire || weapon == player.leftWeapon) return false;
        return InGameManager.instance.selfPlayerType == PlayerType.Psychopath ? other.atk_to_player > own.atk_to_player : other.atk > own.atk;
    }

    private float GetDistance(Vector3 to) => Vector3.Distance(place with { Y = 0 }, to with { Y = 0 });

    private void Show(bool isNearest, bool isArrow)
    {
        if (full.ActiveSelf != isNearest) full.ActiveSelf = isNearest;
        // A tree before it would hide what the key does.
        (canvas.ShowsThrough, canvas.SortingOrder) = (isNearest, isNearest ? 1 : 0);
        if (arrow.ActiveSelf != isArrow) arrow.ActiveSelf = isArrow;
    }

    /// <summary>True when the sign stands beside the player, and not over its thing.</summary>
    private bool StandAside(bool isAtFeet)
    {
        var player = PlayerManager.instance.selfPlayer.chara._position;
        var way = item.Transform.Position - player;
        float aside = bodyRoom + (item.icon.itemSign != null ? item.icon.itemSign.reach * unit : 0);
        // The camera always looks along z.
        bool isBeforeHim = way.Z < 0 && float.Abs(way.X) < aside, isAside = nearest == this && (isAtFeet || isBeforeHim);
        if (isAside) Transform.Position = player + new Vector3(way.X < 0 ? -aside : aside, height, isAtFeet ? 0 : way.Z);
        else if (Transform.LocalPosition != Vector3.Zero) Transform.LocalPosition = Vector3.Zero;
        arrow.Transform.LocalPosition = -Transform.LocalPosition;
        return isAside;
    }
}
