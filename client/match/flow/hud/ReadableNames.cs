namespace Game;

/// <summary>
/// Keeps names and speech bubbles readable, also in a fight: names have the same size near and far, and what the HUD, a heart, a name or a bubble
/// would cover makes room. While somebody speaks, his name stands in his bubble alone.
/// </summary>
[HookOrder(HookOrders.ReadableNames)]
public partial class ReadableNames : Component
{
    // Of the size that the same letters have on the HUD
    private const float letterSize = 0.9f;

    // In units of the HUD, and a second
    private const float gap = 3, speed = 900;

    // Seconds in which a mark of the compass fades in
    private const float markTime = 0.25f;

    /// <summary>Holds the marks of the compass; null in the tutorial, which has none.</summary>
    [Saved] public UITransform marks;

    private readonly System.Collections.Generic.List<Rect> taken = new(64);

    // Where a name or a bubble would touch something
    private readonly System.Collections.Generic.List<float> xs = new(128), ys = new(128);

    // What each player had last, his name or a bubble, how far it had moved, and in which frame
    private readonly System.Collections.Generic.Dictionary<int, (UITransform plate, Vector2 lift, int frame)> last = new(8);

    // The part of the HUD where bubbles hang
    private Rect screen;

    protected override void OnLateFrame()
    {
        if (!PlayerManager.isValid || StampScreenManager.instance?.stampScreen is not { } stamps) return;
        screen = stamps.rectTransform.Rect;
        taken.Clear();
        var players = PlayerManager.instance.playerList.list;
        foreach (var one in players)
            if (one.value.chara is var player && player != null && player.deadGauge is var heart && heart != null && heart.Owner.Active) AddHeart(heart.img_Back.UITransform);
        for (int i = 0; marks != null && i < marks.ChildCount; i++) ShowMark((UITransform)marks.Child(i));
        AddControls(Transform);
        // The player's own bubble keeps its place. Names come last: they are smaller and find room more easily.
        PlaceBubble(PlayerManager.instance.selfPlayer);
        foreach (var one in players)
            if (one.value != PlayerManager.instance.selfPlayer) PlaceBubble(one.value);
        foreach (var one in players)
            if (one.value.GetNamePlate() is var name && name != null && name.Owner.Active) PlaceName(one.value.id, name);
    }

    private static StampObject GetBubble(int playerId) => ((IStampDictionary)StampScreenManager.instance.stampManager).GetStamp(playerId)?.stampObject as StampObject;

    /// <summary>Whatever the HUD shows, but for shades that reach from edge to edge. Hidden parts are transparent, or notices that are folded up.</summary>
    private void AddControls(Transform part)
    {
        if (!part.Owner.ActiveSelf) return;
        if (part.Owner.Get<Graphic>() == null)
        {
            for (int i = 0; i < part.ChildCount; i++) AddControls(part.Child(i));
            return;
        }
        var place = ((UITransform)part).RectIn(Transform);
        if (place.Width < screen.Width && place.Height < screen.Height && place.Height > 0 && CanvasGroup.AlphaAt(part) > 0) taken.Add(place);
    }

    /// <summary>
    /// A mark hides while it would cover another one, or the heart of somebody who needs help, and while the camera still flies over the island.
    /// </summary>
    private void ShowMark(UITransform mark)
    {
        var (group, place) = (mark.Owner.Get<CanvasGroup>(), mark.RectIn(Transform));
        bool isSeen = mark.Owner.Active && IsFree(place) && !InGameManager.instance.isDirectionStartCountDown;
        if (isSeen) taken.Add(place);
        // It fades in. Otherwise it would flash for a frame when the camera jumps, and flicker beside a heart that moves.
        group.Alpha = isSeen ? float.Min(group.Alpha + Time.Delta / markTime, 1) : 0;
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

    private void PlaceBubble(PlayerManager.PlayerInfo player)
    {
        var bubble = player is null ? null : GetBubble(player.id);
        if (bubble != null) Place(player.id, bubble.btn.TargetGraphic.UITransform, ((UITransform)bubble.Transform).RectIn(Transform), 1);
    }

    private void PlaceName(int playerId, NamePlate plate)
    {
        var row = plate.row.UITransform;
        var canvas = plate.canvas;
        var position = canvas.Transform.Position;
        var camera = RenderManager.instance.mainCamera.Transform;
        canvas.Enabled = GetBubble(playerId) == null && !StageAir.Hides(position);
        if (!canvas.Enabled || !UIManager.WorldToCanvas(position, out var middle)) return;
        UIManager.WorldToCanvas(position + camera.Right, out var aside);
        float unit = (aside.X - middle.X) * canvas.Transform.WorldScale.X;
        if (unit <= 0) return;
        // Letters are drawn as large as they are seen.
        canvas.ScaleFactor = Screen.Width / UIManager.instance.canvasSize.X;
        canvas.ShowsThrough = RenderManager.instance.isFromAbove; // the crowns of trees would hide everybody
        row.LocalScale = new Vector3(letterSize / unit);
        var size = row.Size * letterSize;
        var place = new Rect(new Vector2(middle.X, middle.Y) - size / 2, size);
        if (place.Overlaps(((UITransform)Transform).Rect)) Place(playerId, row, place, unit);
        else row.AnchoredPosition = Vector2.Zero; // one that has made room would still be seen, without its player
    }

    /// <param name="own">Where the plate hangs if it needn't make room, on the HUD.</param>
    /// <param name="unit">The size of one of the plate's units on the HUD.</param>
    private void Place(int playerId, UITransform plate, Rect own, float unit)
    {
        last.TryGetValue(playerId, out var was);
        var place = IsFree(own) ? own : FindRoom(own, was.lift);
        taken.Add(place);
        Vector2 lift = place.Min - own.Min, shown = plate.AnchoredPosition * unit;
        // It glides to another place, but a new one appears there. Small steps are made at once, so that no button is covered as the player walks.
        bool isNew = plate != was.plate || was.frame < Time.FrameCount - 1; // a bubble that was gone has something else to say
        float step = isNew ? 1 : float.Min(1, speed * Time.Delta / float.Max(Vector2.Distance(lift, shown), 1));
        plate.AnchoredPosition = Vector2.Lerp(shown, lift, step) / unit;
        last[playerId] = (plate, lift, Time.FrameCount);
    }

    private bool IsFree(in Rect place)
    {
        foreach (var other in taken)
            if (other.Overlaps(place)) return false;
        return true;
    }

    /// <summary>The nearest free place beside, above or below something else, preferably where it hangs already.</summary>
    private Rect FindRoom(in Rect own, Vector2 lift)
    {
        var found = own;
        float least = float.PositiveInfinity;
        xs.Clear();
        ys.Clear();
        xs.Add(own.X);
        ys.Add(own.Y);
        foreach (var other in taken)
        {
            xs.Add(other.XMin - gap - own.Width);
            xs.Add(other.XMax + gap);
            ys.Add(other.YMin - gap - own.Height);
            ys.Add(other.YMax + gap);
        }
        foreach (float x in xs)
        {
            if (float.Abs(x - own.X) >= least) continue; // saves most of the search
            foreach (float y in ys)
            {
                var way = new Vector2(x, y) - own.Min;
                // Further down it hides the player.
                float cost = way.Length() + Vector2.Distance(way, lift) * 1.25f + float.Max(-way.Y, 0) * 4;
                var place = new Rect(Vector2.Clamp(new Vector2(x, y), screen.Min, screen.Max - own.Size), own.Size);
                if (cost < least && IsFree(place)) (found, least) = (place, cost);
            }
        }
        return found;
    }
}
