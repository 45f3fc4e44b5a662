namespace Game;

/// <summary>
/// Keeps the signs over the players' heads apart, in units of the HUD. The plate of the player's target stays; hearts push each
/// other aside, and their names go with them; bubbles go the shorter way, aside or up, until they are free, and down where the clock
/// and the buttons begin; all other plates fade where anything else is, also a health bar. Nothing stays under the HUD's own plates.
/// </summary>
[HookOrder(HookOrders.SignCrowd)]
public partial class SignCrowd : Component
{
    // A sign that has moved away keeps further away, or it would go to and fro at the edge of another.
    private const float gap = 6, movedGap = 14;

    /// <summary>A sign looks so often for a better place.</summary>
    private const int turns = 4;

    // Players move all the time: a sign that has found a way keeps to it until another one is better by so much.
    private const float steadiness = 24, rankChange = 0.1f;

    // Of a standing player, in metres
    private static readonly Vector2 bodySize = new(0.5f, 1);

    private readonly System.Collections.Generic.List<HeadSign> signs = new(16);
    private readonly System.Collections.Generic.List<Bar> bars = new(16);
    private readonly System.Collections.Generic.List<Box> hud = new(64);

    /// <summary>A place on the HUD that is taken.</summary>
    public readonly record struct Box(Vector2 center, Vector2 half)
    {
        public bool Touches(Box other, float gap)
        {
            var way = Vector2.Abs(center - other.center) - half - other.half;
            return float.Max(way.X, way.Y) < gap;
        }
    }

    /// <summary>A health bar. That of a player belongs below his own plate.</summary>
    public readonly record struct Bar(Box place, int playerId);

    /// <param name="hud">The plates of the HUD.</param>
    /// <param name="self">The body of the player's own character, which no sign hides.</param>
    /// <param name="top">No bubble moves further up.</param>
    public static void Arrange(
        System.Collections.Generic.List<HeadSign> signs, System.Collections.Generic.List<Bar> bars, System.Collections.Generic.List<Box> hud, Box self,
        float top = float.PositiveInfinity)
    {
        signs.Sort(static (a, b) => a.order != b.order ? a.order - b.order : a.rank.CompareTo(b.rank));
        for (int i = 0; i < signs.Count; i++)
        {
            var sign = signs[i];
            (sign.shift, sign.alpha) = (sign.kind == HeadSign.Kind.Plate ? GetHeartShift(signs, sign.playerId) : Vector2.Zero, 1);
            for (int turn = 0; turn < turns; turn++)
            {
                if (FindTouched(hud, new Box(sign.place, sign.half), 0) is { } plate) LeaveHud(sign, plate);
                else if (FindTouched(signs, i, bars, self) is { } taken) GiveWay(sign, taken, taken == self, top);
                else break;
            }
        }
    }

    protected override void OnLateFrame()
    {
        if (!PlayerManager.isValid || PlayerManager.instance.selfPlayer is not { } self || self.chara == null) return;
        signs.Clear();
        bars.Clear();
        hud.Clear();
        float top = float.PositiveInfinity;
        if (StampScreenManager.isValid && StampScreenManager.instance.stampScreen is { } screen)
        {
            HudPlate.AddPlaces(hud, screen.rectTransform);
            top = screen.rectTransform.Rect.Max.Y;
        }
        var stamps = StampScreenManager.isValid ? StampScreenManager.instance.stampManager as IStampDictionary : null;
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
        {
            var player = players.datas[i].value;
            if (player.chara == null) continue;
            float distance = Vector3.Distance(player.chara._position, self.chara._position);
            float rank = (player.isTarget ? 0 : player.chara.isWeakness ? 1 : 2) + distance / (distance + 10);
            var plate = player.GetNamePlate();
            if (plate != null) Add(plate.sign, rank, player.id);
            if (player.chara.deadGauge != null) Add(player.chara.deadGauge.sign, rank, player.id);
            if (stamps?.GetStamp(player.id)?.stampObject is StampObject bubble && bubble != null) Add(bubble.sign, rank, player.id);
            if (player.chara.hpGauge != null && player.chara.hpGauge.isSeen) Add(player.chara.hpGauge, player.id);
        }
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
        Arrange(signs, bars, hud, GetBody(self.chara), top);
        foreach (var sign in signs) sign.Ease(Time.Delta);
    }

    private void Add(HPGauge gauge, int playerId)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        gauge.img_Back.UITransform.GetWorldCorners(corners);
        if (!UIManager.WorldToCanvas(corners[0], out var first) || !UIManager.WorldToCanvas(corners[2], out var last)) return;
        var place = new Box(new Vector2(first.X + last.X, first.Y + last.Y) / 2, Vector2.Abs(new Vector2(last.X - first.X, last.Y - first.Y)) / 2);
        gauge.canvas.Enabled = FindTouched(hud, place, 0) is null;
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

    private static Box GetBody(PlayerObject player)
    {
        var middle = player.Transform.Position + Vector3.UnitY * (bodySize.Y / 2);
        if (!UIManager.WorldToCanvas(middle, out var center)) return default;
        UIManager.WorldToCanvas(middle + RenderManager.instance.mainCamera.Transform.Right, out var aside);
        return new Box(new Vector2(center.X, center.Y), bodySize / 2 * (aside.X - center.X));
    }

    /// <summary>The name over a heart goes where the heart goes. Hearts have their places already.</summary>
    private static Vector2 GetHeartShift(System.Collections.Generic.List<HeadSign> signs, int playerId)
    {
        foreach (var sign in signs)
            if (sign.kind == HeadSign.Kind.Heart && sign.playerId == playerId) return sign.shift;
        return Vector2.Zero;
    }

    private static Box? FindTouched(System.Collections.Generic.List<Box> boxes, Box box, float gap)
    {
        foreach (var other in boxes)
            if (box.Touches(other, gap)) return other;
        return null;
    }

    private static Box? FindTouched(System.Collections.Generic.List<HeadSign> signs, int index, System.Collections.Generic.List<Bar> bars, Box self)
    {
        var box = new Box(signs[index].place, signs[index].half);
        float room = GetGap(signs[index]) - 0.1f; // a sign that has moved exactly this far counts as free
        bool isPlate = signs[index].kind == HeadSign.Kind.Plate, isTarget = signs[index].order < 0;
        if (!isTarget && box.Touches(self, isPlate ? 0 : room)) return self;
        for (int i = 0; i < index; i++)
        {
            var other = new Box(signs[i].place, signs[i].half);
            if (signs[i].alpha > 0 && box.Touches(other, room)) return other;
        }
        if (!isPlate || isTarget) return null;
        foreach (var bar in bars)
            if (bar.playerId != signs[index].playerId && box.Touches(bar.place, room)) return bar.place;
        return null;
    }

    /// <summary>The HUD lies round the middle of the screen, so there is room toward that.</summary>
    private static void LeaveHud(HeadSign sign, Box plate)
    {
        if (sign.kind == HeadSign.Kind.Plate)
        {
            sign.alpha = 0;
            return;
        }
        var room = sign.half + plate.half + new Vector2(gap);
        var way = plate.center + new Vector2(plate.center.X > 0 ? -room.X : room.X, plate.center.Y > 0 ? -room.Y : room.Y) - sign.center;
        if (float.Abs(way.X) - GetLead(sign) < float.Abs(way.Y)) sign.shift.X = way.X;
        else sign.shift.Y = way.Y;
    }

    /// <summary>How much further a sign goes on aside than it would go up or down, since it has begun so.</summary>
    private static float GetLead(HeadSign sign) =>
        float.Clamp(float.Abs(sign.seenShift.X) - float.Abs(sign.seenShift.Y), -steadiness, steadiness);

    private static float GetGap(HeadSign sign) => sign.seenShift.LengthSquared() > 1 ? movedGap : gap;

    private static void GiveWay(HeadSign sign, Box taken, bool isSelf, float top)
    {
        if (sign.order == (int)HeadSign.Kind.Plate && !sign.isOfFallen)
        {
            sign.alpha = 0;
            return;
        }
        var room = sign.half + taken.half + new Vector2(GetGap(sign));
        var now = sign.seenShift;
        float aside = taken.center.X + (sign.center.X + now.X / 2 < taken.center.X ? -room.X : room.X) - sign.center.X;
        float up = taken.center.Y + room.Y - sign.center.Y;
        // Once on its way down a sign goes on, or it would come back to the one that it has left.
        if (sign.shift.Y < 0 || sign.center.Y + up + sign.half.Y > top) up = taken.center.Y - room.Y - sign.center.Y;
        bool isShorterAside = sign.kind == HeadSign.Kind.Heart || float.Abs(aside) - GetLead(sign) < float.Min(float.Abs(up), sign.half.X);
        if (!isSelf && isShorterAside) sign.shift.X = aside;
        else sign.shift.Y = up;
    }
}
