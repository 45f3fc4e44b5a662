namespace Game;

// Finds a place for each sign.
public partial class SignCrowd
{
    // A sign that has moved away keeps further away, or it would go to and fro at the edge of another.
    private const float gap = 6, movedGap = 8;

    // A sign that has moved exactly as far as it should counts as free.
    private const float rounding = 0.1f;

    /// <summary>A sign looks so often for a better place.</summary>
    private const int turns = 8;

    /// <summary>
    /// A name moves at most this far from its player. Further away it would seem to be somebody else's. Of those who stand right beside the player
    /// he wants to know who it is, and with so few there he can tell them apart.
    /// </summary>
    private const float nameReach = 50, nearNameReach = 84;

    // The part of the rank for players who stand as near as that: see HeadSign.rank.
    private const float nearRank = 0.23f;

    // Players move all the time: a sign that has found a way keeps to it until another one is better by this much.
    private const float steadiness = 24, rankChange = 0.1f;

    /// <summary>A place on the HUD that is taken.</summary>
    public readonly record struct Box(Vector2 center, Vector2 half)
    {
        public bool Touches(Box other, float gap)
        {
            var way = Vector2.Abs(center - other.center) - half - other.half;
            return float.Max(way.X, way.Y) < gap;
        }

        /// <summary>How far a point can go before it meets the box; without end if it never does, or begins inside.</summary>
        public float GetDistance(Vector2 from, Vector2 way)
        {
            var (first, last) = ((center - half - from) / way, (center + half - from) / way);
            var (enter, leave) = (Vector2.Min(first, last), Vector2.Max(first, last));
            float distance = float.Max(enter.X, enter.Y);
            return distance > 0 && distance < float.Min(leave.X, leave.Y) ? distance : float.PositiveInfinity;
        }
    }

    /// <summary>A health bar. That of a player belongs below his own plate.</summary>
    /// <param name="isKeySign">It says what the key does now, so bubbles and hearts make room for it, too.</param>
    public readonly record struct Bar(Box place, int playerId, bool isKeySign = false);

    /// <param name="hud">The plates of the HUD.</param>
    /// <param name="self">The body of the player's own character, which no sign hides.</param>
    /// <param name="top">No bubble moves further up.</param>
    /// <param name="side">The edge of the screen, where names move inward.</param>
    public static void Arrange(
        System.Collections.Generic.List<HeadSign> signs, System.Collections.Generic.List<Bar> bars, System.Collections.Generic.List<Box> hud, Box self,
        float top = float.PositiveInfinity, float side = float.PositiveInfinity)
    {
        signs.Sort(static (a, b) => a.order != b.order ? a.order - b.order : a.rank.CompareTo(b.rank));
        for (int i = 0; i < signs.Count; i++)
        {
            var sign = signs[i];
            var (last, wasBeforeSelf) = (sign.shift, sign.isBeforeSelf);
            (sign.shift, sign.alpha, sign.isBeforeSelf) = (Vector2.Zero, 1, false);
            if (sign.kind != HeadSign.Kind.Heart) sign.shift = sign.heartShift = GetHeartShift(signs, sign.playerId);
            if (sign.kind == HeadSign.Kind.Plate) MoveInward(sign, side);
            if (sign.kind == HeadSign.Kind.Bubble && last != sign.shift && KeepsPlace(signs, i, bars, hud, self, last, top, side))
            {
                sign.isBeforeSelf = wasBeforeSelf && sign.shift == last;
                continue;
            }
            var start = sign.shift;
            bool isPlateAbove = false, isSettled = false;
            for (int turn = 0; turn < turns && !isSettled; turn++)
            {
                if (FindTouched(hud, sign) is { } plate)
                {
                    LeaveHud(sign, plate);
                    isPlateAbove = sign.place.Y + sign.half.Y <= plate.center.Y - plate.half.Y;
                }
                else if (FindTouched(signs, i, bars, self) is { } taken) GiveWay(sign, taken, taken == self, isPlateAbove, top);
                else isSettled = true;
            }
            if (sign.kind == HeadSign.Kind.Plate && (!isSettled || Vector2.Distance(sign.shift, start) > (sign.rank % 1 < nearRank ? nearNameReach : nameReach))) sign.alpha = 0;
            if (!isSettled && sign.kind == HeadSign.Kind.Bubble && !IsFree(signs, i, bars, hud, self)) FindRoom(signs, i, bars, hud, self, top, side);
        }
        foreach (var plate in signs)
            if (plate.kind == HeadSign.Kind.Plate && plate.alpha == 0 && plate.isOfPerson) NameInBubble(signs, plate.playerId);
    }

    /// <summary>Two players may look the same: then only his name tells a friend from a bot.</summary>
    private static void NameInBubble(System.Collections.Generic.List<HeadSign> signs, int playerId)
    {
        foreach (var bubble in signs)
            if (bubble.kind == HeadSign.Kind.Bubble && bubble.playerId == playerId) bubble.isNameHidden = true;
    }

    /// <summary>The long point of a bubble must not cross the words of others. So the further a bubble has moved, the further behind it lies.</summary>
    public static void OrderBubbles(System.Collections.Generic.List<HeadSign> signs)
    {
        foreach (var sign in signs)
        {
            if (sign.kind != HeadSign.Kind.Bubble) continue;
            foreach (var other in signs)
            {
                if (other.kind != HeadSign.Kind.Bubble || sign.shift.Length() < other.shift.Length() + steadiness) continue;
                int behind = other.Transform.SiblingIndex;
                if (sign.Transform.SiblingIndex > behind) sign.Transform.SiblingIndex = behind;
            }
        }
    }

    /// <summary>
    /// A bubble that has found a place stays there as long as that is free and its usual one isn't. Among many it would go to and fro.
    /// </summary>
    private static bool KeepsPlace(
        System.Collections.Generic.List<HeadSign> signs, int index, System.Collections.Generic.List<Bar> bars, System.Collections.Generic.List<Box> hud, Box self,
        Vector2 last, float top, float side)
    {
        var sign = signs[index];
        var usual = sign.shift;
        if (IsFree(signs, index, bars, hud, self)) return true;
        sign.shift = last;
        if (IsOnScreen(sign, top, side) && IsFree(signs, index, bars, hud, self, nearer: movedGap)) return true;
        sign.shift = usual;
        return false;
    }

    private static bool IsOnScreen(HeadSign sign, float top, float side) =>
        float.Abs(sign.place.X) + sign.half.X < side && float.Abs(sign.place.Y) + sign.half.Y < top;

    private static bool IsFree(
        System.Collections.Generic.List<HeadSign> signs, int index, System.Collections.Generic.List<Bar> bars, System.Collections.Generic.List<Box> hud, Box self,
        float nearer = 0) =>
        FindTouched(hud, signs[index]) is null && FindTouched(signs, index, bars, self, nearer) is null;

    /// <summary>
    /// Moves a bubble to the nearest free place, up or down toward the middle of the screen. Among many buttons or signs, dodging them one by one
    /// finds no place.
    /// </summary>
    private static void FindRoom(
        System.Collections.Generic.List<HeadSign> signs, int index, System.Collections.Generic.List<Bar> bars, System.Collections.Generic.List<Box> hud, Box self,
        float top, float side)
    {
        const float step = 20;
        const int mostSteps = 30;
        var sign = signs[index];
        sign.shift = sign.seenShift;
        if (IsFree(signs, index, bars, hud, self)) return;
        var way = new Vector2(sign.center.X > 0 ? -step : step, sign.center.Y > 0 ? -step : step);
        for (int steps = 1; steps <= mostSteps; steps++)
            for (int turn = 0; turn <= steps * 2; turn++)
            {
                int aside = (turn + 1) / 2;
                sign.shift = way * new Vector2(turn % 2 == 0 ? -aside : aside, steps - aside);
                if (IsOnScreen(sign, top, side) && IsFree(signs, index, bars, hud, self)) return;
            }
        sign.shift = sign.seenShift;
    }

    /// <summary>At the edge of the screen a name could only be read in part.</summary>
    private static void MoveInward(HeadSign sign, float side)
    {
        float most = float.Max(side - sign.half.X, 0);
        sign.shift.X = float.Clamp(sign.place.X, -most, most) - sign.center.X;
        if (float.Abs(sign.center.X) > side) sign.alpha = 0; // so is the player himself
    }

    /// <summary>Name and words over a heart go where the heart goes. Hearts have their places already.</summary>
    private static Vector2 GetHeartShift(System.Collections.Generic.List<HeadSign> signs, int playerId)
    {
        foreach (var sign in signs)
            if (sign.kind == HeadSign.Kind.Heart && sign.playerId == playerId) return sign.shift;
        return Vector2.Zero;
    }

    /// <summary>A bubble needs room for its point.</summary>
    private static Box? FindTouched(System.Collections.Generic.List<Box> hud, HeadSign sign) =>
        FindTouched(hud, new Box(sign.place, sign.half), sign.kind == HeadSign.Kind.Bubble ? HeadSign.pointLength - rounding : 0);

    private static Box? FindTouched(System.Collections.Generic.List<Box> boxes, Box box, float gap)
    {
        foreach (var other in boxes)
            if (box.Touches(other, gap)) return other;
        return null;
    }

    /// <param name="nearer">Others may come nearer than usual by this much.</param>
    private static Box? FindTouched(
        System.Collections.Generic.List<HeadSign> signs, int index, System.Collections.Generic.List<Bar> bars, Box self, float nearer = 0)
    {
        var box = new Box(signs[index].place, signs[index].half);
        float room = GetGap(signs[index]) - nearer - rounding;
        bool isPlate = signs[index].kind == HeadSign.Kind.Plate, isTarget = signs[index].order < 0;
        if (!isTarget && box.Touches(self, isPlate ? 0 : room)) return self;
        for (int i = 0; i < index; i++)
        {
            var other = new Box(signs[i].place, signs[i].half);
            if (signs[i].alpha > 0 && box.Touches(other, room)) return other;
        }
        if (isTarget) return null;
        foreach (var bar in bars)
            if ((bar.isKeySign || isPlate && bar.playerId != signs[index].playerId) && box.Touches(bar.place, room)) return bar.place;
        return null;
    }

    /// <summary>The HUD lies round the middle of the screen, so there is room toward that.</summary>
    private static void LeaveHud(HeadSign sign, Box plate)
    {
        var room = sign.half + plate.half + new Vector2(GetOwnGap(sign));
        var way = plate.center + new Vector2(plate.center.X > 0 ? -room.X : room.X, plate.center.Y > 0 ? -room.Y : room.Y) - sign.center;
        if (float.Abs(way.X) - GetLead(sign) < float.Abs(way.Y)) sign.shift.X = way.X;
        else sign.shift.Y = way.Y;
    }

    /// <summary>How much further a sign goes on aside than it would go up or down, since it has begun so.</summary>
    private static float GetLead(HeadSign sign) =>
        float.Clamp(float.Abs(sign.seenShift.X) - float.Abs(sign.seenShift.Y), -steadiness, steadiness);

    private static float GetOwnGap(HeadSign sign) => sign.kind == HeadSign.Kind.Bubble ? HeadSign.pointLength : gap;
    private static float GetGap(HeadSign sign) => GetOwnGap(sign) + (sign.seenShift.LengthSquared() > 1 ? movedGap : 0);

    private static void GiveWay(HeadSign sign, Box taken, bool isSelf, bool isPlateAbove, float top)
    {
        var room = sign.half + taken.half + new Vector2(GetGap(sign));
        var now = sign.seenShift;
        float aside = taken.center.X + (sign.center.X + now.X / 2 < taken.center.X ? -room.X : room.X) - sign.center.X;
        float up = taken.center.Y + room.Y - sign.center.Y;
        // Once on its way down a sign goes on, or it would come back to the one that it has left.
        if (sign.shift.Y < 0 || sign.center.Y + up + sign.half.Y > top) up = taken.center.Y - room.Y - sign.center.Y;
        bool isShorterAside = sign.kind == HeadSign.Kind.Heart || isPlateAbove || float.Abs(aside) - GetLead(sign) < float.Min(float.Abs(up), sign.half.X);
        // Who stands or lies before the player would seem to be him if his sign went up over the player's head. A heart hangs lower than words.
        float head = sign.kind == HeadSign.Kind.Heart ? taken.half.Y / 2 : taken.half.Y;
        bool isBefore = isSelf && sign.center.Y < taken.center.Y + head;
        sign.isBeforeSelf |= isBefore;
        if (isSelf ? isBefore : isShorterAside) sign.shift.X = aside;
        else sign.shift.Y = up;
    }
}
