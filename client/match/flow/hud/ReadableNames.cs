namespace Game;

/// <summary>
/// Keeps the names over the players readable, also in a fight: they have the same size near and far, and a name that a heart, a bubble or another
/// name would cover hangs right above it.
/// </summary>
[HookOrder(HookOrders.ReadableNames)]
public partial class ReadableNames : Component
{
    // Of the size that the same letters have on the HUD
    private const float letterSize = 0.9f;

    private const float gap = 3, easeSeconds = 0.08f;

    // In haze thicker than this the player can hardly be seen, so his name is hidden too.
    private const float thickHaze = 0.65f;

    private readonly System.Collections.Generic.List<Plate> names = new(8);
    private readonly System.Collections.Generic.List<Rect> taken = new(16);

    // How far each player's name has moved up
    private readonly System.Collections.Generic.Dictionary<int, float> lifts = new(8);

    /// <param name="place">Where the plate would hang if it didn't make room, on the HUD.</param>
    /// <param name="unit">The size of one of the plate's units on the HUD.</param>
    /// <param name="lift">How far it has moved up.</param>
    private readonly record struct Plate(int playerId, UITransform row, Rect place, float unit, float lift);

    protected override void OnLateFrame()
    {
        names.Clear();
        taken.Clear();
        if (!PlayerManager.isValid) return;
        foreach (var one in PlayerManager.instance.playerList.list)
        {
            AddBubble(one.value.id);
            if (one.value.chara is var player && player != null && player.deadGauge is var heart && heart != null && heart.Owner.Active) AddHeart(heart.img_Back.UITransform);
            if (one.value.GetNamePlate() is var plate && plate != null && plate.Owner.Active) AddName(one.value.id, plate);
        }
        // Two names that have changed places once don't change back at the next step.
        names.Sort(static (a, b) => (a.place.Y + a.lift).CompareTo(b.place.Y + b.lift));
        foreach (var name in names) Place(name);
    }

    private void AddBubble(int playerId)
    {
        if (StampScreenManager.instance?.stampManager is not IStampDictionary stamps) return;
        if (stamps.GetStamp(playerId)?.stampObject is StampObject bubble && bubble != null)
            taken.Add(((UITransform)bubble.Transform).RectIn(StampScreenManager.instance.stampScreen.rectTransform));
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

    private void AddName(int playerId, NamePlate plate)
    {
        var row = plate.row.UITransform;
        var canvas = plate.canvas;
        var position = canvas.Transform.Position;
        var camera = RenderManager.instance.mainCamera.Transform;
        canvas.Enabled = RenderSettings.Current.HazeAt(Vector3.Distance(position, camera.Position)) < thickHaze;
        if (!canvas.Enabled || !UIManager.WorldToCanvas(position, out var middle)) return;
        UIManager.WorldToCanvas(position + camera.Right, out var aside);
        float unit = (aside.X - middle.X) * canvas.Transform.WorldScale.X;
        if (unit <= 0) return;
        // Letters are drawn as large as they are seen.
        canvas.ScaleFactor = Screen.Width / UIManager.instance.canvasSize.X;
        canvas.ShowsThrough = RenderManager.instance.isFromAbove; // the crowns of trees would hide everybody
        var size = row.Size * letterSize;
        lifts.TryGetValue(playerId, out float lift);
        names.Add(new Plate(playerId, row, new Rect(new Vector2(middle.X, middle.Y) - size / 2, size), unit, lift));
    }

    private void Place(in Plate name)
    {
        var place = name.place;
        for (int i = 0; i < taken.Count; i++)
        {
            if (!taken[i].Overlaps(place)) continue;
            place.Y = taken[i].YMax + gap;
            i = -1; // there may be something else up there
        }
        taken.Add(place);
        float lift = float.Lerp(place.Y - name.place.Y, name.lift, MathF.Exp(-Time.Delta / easeSeconds));
        lifts[name.playerId] = lift;
        name.row.LocalScale = new Vector3(letterSize / name.unit);
        name.row.AnchoredPosition = new Vector2(0, lift / name.unit);
    }
}
