namespace Game;

/// <summary>
/// Keeps the signs over the players' heads apart, in units of the HUD. The plate of the player's target stays; hearts push each
/// other aside, and names and words go with them; bubbles go the shorter way, aside or up, until they are free, and down where the clock
/// and the buttons begin; all other plates make a little room, and fade where that isn't enough. Nothing stays
/// under the HUD's own plates.
/// </summary>
[HookOrder(HookOrders.SignCrowd)]
public partial class SignCrowd : Component
{
    // Of a standing player and of a chest, in metres
    private static readonly Vector2 bodySize = new(0.5f, 1), chestSize = new(1.4f, 0.9f);

    private readonly System.Collections.Generic.List<HeadSign> signs = new(16);
    private readonly System.Collections.Generic.List<Bar> bars = new(16);
    private readonly System.Collections.Generic.List<Box> hud = new(64), taken = new(96);

    /// <summary>The places on the HUD of players and chests in sight, and of the thing and the sign that the key is for.</summary>
    private static System.Collections.Generic.List<Box> near = new(16);

    protected override void OnLateFrame()
    {
        near.Clear();
        if (!PlayerManager.isValid || PlayerManager.instance.selfPlayer is not { chara: var self } || self == null) return;
        signs.Clear();
        bars.Clear();
        hud.Clear();
        float top = float.PositiveInfinity, side = UIManager.isValid ? UIManager.instance.canvasSize.X / 2 : top;
        if (StampScreenManager.isValid && StampScreenManager.instance.stampScreen is { } screen)
        {
            HudPlate.AddPlaces(hud, screen.rectTransform);
            top = screen.rectTransform.Rect.Max.Y;
        }
        foreach (var player in PlayerManager.instance.playerList.list)
            if (player.value.chara != null) AddPlayer(player.value, Vector3.Distance(player.value.chara._position, self._position));
        AddGaugesOfThings();
        var body = GetPlace(self.Transform, bodySize);
        Arrange(signs, bars, hud, body, top, side);
        AddNearThings();
        MoveSigns(body);
        OrderBubbles(signs);
    }

    /// <summary>Adds all signs over the head of a player.</summary>
    private void AddPlayer(PlayerManager.PlayerInfo player, float distance)
    {
        var body = player.chara;
        if (!player.isDead && !player.isAboard && !body.isStealth && !HeadSign.IsLostInHaze(body._position)) near.Add(GetPlace(body.Transform, bodySize));
        bool isBot = player.data is { apparentUserId: < 0 }; // who is disguised counts as whom he looks like
        float rank = (body.isWeakness ? 1 : isBot ? 3 : 2) + distance / (distance + 10);
        if (GetName(player.id) is var name && name != null) Add(name.sign, rank, player.id);
        var plate = player.GetNamePlate();
        if (plate != null)
        {
            plate.Raise(body.signRise);
            Add(plate.sign, rank, player.id);
        }
        if (body.deadGauge != null) Add(body.deadGauge.sign, rank, player.id);
        if (StampScreenManager.isValid && StampScreenManager.instance.stampManager is IStampDictionary stamps
            && stamps.GetStamp(player.id)?.stampObject is StampObject bubble && bubble != null)
        {
            bubble.look.tracker.raised = body.signRise;
            Add(bubble.sign, rank, player.id);
        }
        if (body.hpGauge != null && body.hpGauge.isSeen) Add(body.hpGauge, player.id);
    }

    private void AddGaugesOfThings()
    {
        for (int i = HPGauge.ofThings.Count - 1; i >= 0; i--)
        {
            var gauge = HPGauge.ofThings[i];
            bool isSeen = gauge != null && gauge.isSeen;
            if (!isSeen) HPGauge.ofThings.RemoveAt(i);
            if (gauge == null) continue;
            // A gauge that leaves the list keeps its canvas enabled, for the next time it shows.
            gauge.canvas.Enabled = !isSeen || gauge.isWorthShowing;
            if (isSeen && gauge.canvas.Enabled) Add(gauge, 0);
        }
    }

    /// <summary>Marks of far things keep off the sign that the key is for, its item, and chests.</summary>
    private void AddNearThings()
    {
        foreach (var bar in bars)
            if (bar.isKeySign) near.Add(bar.place);
        if (!GimmickManager.isValid) return;
        foreach (var thing in GimmickManager.instance.All.list)
            if (thing.value is { gimmickContainerKey: GimmickIds.Crate or GimmickIds.CrateForTwo or GimmickIds.FalseTreasure, gimmickObject: var chest } && chest != null)
                near.Add(GetPlace(chest.Transform, chestSize));
    }

    /// <summary>Each sign goes a little nearer to the place that was found for it.</summary>
    private void MoveSigns(Box self)
    {
        taken.Clear();
        taken.AddRange(hud);
        taken.Add(self);
        foreach (var bar in bars)
            if (bar.isKeySign) taken.Add(bar.place);
        foreach (var sign in signs)
            if (sign.alpha > 0) taken.Add(new Box(sign.center + sign.seenShift, sign.half));
        foreach (var sign in signs)
        {
            // A bubble says the same.
            if (sign.kind == HeadSign.Kind.Plate && GetName(sign.playerId) != null) sign.alpha = 0;
            sign.Ease(Time.Delta, taken);
        }
    }

    /// <summary>Whether the mark of something far away covers a player, a chest or the thing that the key is for.</summary>
    public static bool IsOverNear(UITransform mark)
    {
        if (near.Count == 0 || !StampScreenManager.isValid || StampScreenManager.instance.stampScreen is not { } screen) return false;
        var place = mark.RectIn(screen.rectTransform);
        return FindTouched(near, new Box(place.Center, place.Size / 2), 0) is not null;
    }

    /// <summary>The place on the HUD of a part of a sign in the world; null behind the camera.</summary>
    public static Box? Measure(UITransform part)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        part.GetWorldCorners(corners);
        if (!UIManager.WorldToCanvas(corners[0], out var first) || !UIManager.WorldToCanvas(corners[2], out var last)) return null;
        return new Box(new Vector2(first.X + last.X, first.Y + last.Y) / 2, Vector2.Abs(new Vector2(last.X - first.X, last.Y - first.Y)) / 2);
    }

    private void Add(HPGauge gauge, int playerId)
    {
        if (Measure(gauge.img_Back.UITransform) is not { } place) return;
        gauge.canvas.Enabled = !HeadSign.IsLostInHaze(gauge.Transform.Position) && FindTouched(hud, place, 0) is null;
        if (gauge.canvas.Enabled) bars.Add(new Bar(place, playerId));
    }

    private void Add(HeadSign sign, float rank, int playerId)
    {
        if (!sign.Measure()) return;
        sign.playerId = playerId;
        // Two at about the same distance would change places all the time.
        sign.rank = (int)sign.rank == (int)rank ? float.Lerp(sign.rank, rank, rankChange) : rank;
        signs.Add(sign);
    }

    /// <summary>The bubble that shows his name by second sight; null without it.</summary>
    private static StampObject GetName(int playerId) => StampScreenManager.isValid ? StampScreenManager.instance.GetName(playerId) : null;

    private static Box GetPlace(Transform thing, Vector2 size)
    {
        var middle = thing.Position + Vector3.UnitY * (size.Y / 2);
        if (!UIManager.WorldToCanvas(middle, out var center)) return default;
        UIManager.WorldToCanvas(middle + RenderManager.instance.mainCamera.Transform.Right, out var aside);
        return new Box(new Vector2(center.X, center.Y), size / 2 * (aside.X - center.X));
    }
}
