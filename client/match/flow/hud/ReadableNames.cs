namespace Game;

/// <summary>
/// Keeps names and speech bubbles readable, also in a fight: names have the same size near and far, and what a heart, a name or a bubble would
/// cover hangs above or beside it. While somebody speaks, his name stands in his bubble alone.
/// </summary>
[HookOrder(HookOrders.ReadableNames)]
public partial class ReadableNames : Component
{
    // Of the size that the same letters have on the HUD
    private const float letterSize = 0.9f;

    private const float gap = 3, sideGap = 24, easeSeconds = 0.08f; // hearts are wider than the place that they take

    // The height of the panels at the upper edge, which nothing may cover
    private const float panels = 100;

    // In haze thicker than this the player can hardly be seen, so his name is hidden too.
    private const float thickHaze = 0.65f;

    private readonly System.Collections.Generic.List<Plate> plates = new(8);
    private readonly System.Collections.Generic.List<Rect> taken = new(16);

    // How far each player's name or bubble has moved
    private readonly System.Collections.Generic.Dictionary<int, Vector2> lifts = new(8);

    // Which of the two each player had last
    private readonly System.Collections.Generic.Dictionary<int, UITransform> shown = new(8);

    /// <param name="place">Where the plate would hang if it didn't make room, on the HUD.</param>
    /// <param name="unit">The size of one of the plate's units on the HUD.</param>
    /// <param name="lift">How far it has moved.</param>
    /// <param name="isNew">It appears in its place. Else it would glide there from where it was last seen.</param>
    private readonly record struct Plate(int playerId, UITransform row, Rect place, float unit, Vector2 lift, bool isNew);

    protected override void OnLateFrame()
    {
        plates.Clear();
        taken.Clear();
        if (!PlayerManager.isValid) return;
        foreach (var one in PlayerManager.instance.playerList.list)
        {
            if (one.value.chara is var player && player != null && player.deadGauge is var heart && heart != null && heart.Owner.Active) AddHeart(heart.img_Back.UITransform);
            bool isSpeaking = AddBubble(one.value.id);
            if (one.value.GetNamePlate() is var plate && plate != null && plate.Owner.Active) AddName(one.value.id, plate, isSpeaking);
        }
        // Who hangs in his own place keeps it.
        plates.Sort(static (a, b) => (a.lift != default, a.place.Y + a.lift.Y).CompareTo((b.lift != default, b.place.Y + b.lift.Y)));
        foreach (var plate in plates) Place(plate);
    }

    /// <summary>False if the player says nothing.</summary>
    private bool AddBubble(int playerId)
    {
        if (StampScreenManager.instance?.stampManager is not IStampDictionary stamps) return false;
        if (stamps.GetStamp(playerId)?.stampObject is not StampObject bubble || bubble == null) return false;
        Add(playerId, bubble.btn.TargetGraphic.UITransform, ((UITransform)bubble.Transform).RectIn(StampScreenManager.instance.stampScreen.rectTransform), 1);
        return true;
    }

    private void AddHeart(UITransform ring)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        ring.GetWorldCorners(corners);
        if (!UIManager.WorldToCanvas(corners[0], out var a) || !UIManager.WorldToCanvas(corners[2], out var b)) return;
        // The ring is round, which leaves room for names beside its foot.
        float size = float.Abs(b.Y - a.Y), room = size / 5;
        taken.Add(new Rect(float.Min(a.X, b.X) + room, float.Min(a.Y, b.Y) + room, size - room * 2, size - room));
    }

    private void AddName(int playerId, NamePlate plate, bool isSpeaking)
    {
        var row = plate.row.UITransform;
        var canvas = plate.canvas;
        var position = canvas.Transform.Position;
        var camera = RenderManager.instance.mainCamera.Transform;
        canvas.Enabled = !isSpeaking && RenderSettings.Current.HazeAt(Vector3.Distance(position, camera.Position)) < thickHaze;
        if (!canvas.Enabled || !UIManager.WorldToCanvas(position, out var middle)) return;
        UIManager.WorldToCanvas(position + camera.Right, out var aside);
        float unit = (aside.X - middle.X) * canvas.Transform.WorldScale.X;
        if (unit <= 0) return;
        // Letters are drawn as large as they are seen.
        canvas.ScaleFactor = Screen.Width / UIManager.instance.canvasSize.X;
        canvas.ShowsThrough = RenderManager.instance.isFromAbove; // the crowns of trees would hide everybody
        row.LocalScale = new Vector3(letterSize / unit);
        var size = row.Size * letterSize;
        Add(playerId, row, new Rect(new Vector2(middle.X, middle.Y) - size / 2, size), unit);
    }

    private void Add(int playerId, UITransform plate, Rect place, float unit)
    {
        lifts.TryGetValue(playerId, out var lift);
        bool isNew = !shown.TryGetValue(playerId, out var last) || last != plate;
        shown[playerId] = plate;
        plates.Add(new Plate(playerId, plate, place, unit, lift, isNew));
    }

    private void Place(in Plate plate)
    {
        var place = IsFree(plate.place) ? plate.place : FindRoom(plate);
        taken.Add(place);
        var lift = lifts[plate.playerId] = place.Min - plate.place.Min;
        plate.row.AnchoredPosition = Vector2.Lerp(lift / plate.unit, plate.row.AnchoredPosition, plate.isNew ? 0 : MathF.Exp(-Time.Delta / easeSeconds));
    }

    private bool IsFree(in Rect place)
    {
        foreach (var other in taken)
            if (other.Overlaps(place)) return false;
        return true;
    }

    /// <summary>The nearest place above or beside something else, preferably where it hangs already.</summary>
    private Rect FindRoom(in Plate plate)
    {
        Rect own = plate.place, found = own;
        float least = float.PositiveInfinity, top = float.Max(UIManager.instance.canvasSize.Y / 2 - panels, own.YMax);
        foreach (var other in taken)
        {
            var (above, left, right) = (own with { Y = other.YMax + gap }, own with { X = other.XMin - own.Width - sideGap }, own with { X = other.XMax + sideGap });
            foreach (var place in (ReadOnlySpan<Rect>)[above, left, right])
            {
                var way = place.Min - own.Min;
                float cost = way.Length() + Vector2.Distance(way, plate.lift);
                if (cost < least && way.Y >= 0 && place.YMax <= top && IsFree(place)) (found, least) = (place, cost);
            }
        }
        return found;
    }
}
