namespace Game;

/// <summary>
/// Lets a panel end below the last row of its list. If a hint stands below the rows, the panel keeps its height, and the hint stands in
/// the middle of what the rows leave free.
/// </summary>
public partial class RowsFrame : Component
{
    [Saved] public ScrollRectEx list;

    /// <summary>The visible parts of the panel: its body and its shadow.</summary>
    [Saved] public UITransform[] frame = [];

    /// <summary>How much the last row keeps free below itself.</summary>
    [Saved] public float rowGap;

    /// <summary>The hints with their places, which were drawn for rows of that height.</summary>
    [Saved] public Text[] hints = [];
    [Saved] public UITransform[] hintPlaces = [];
    [Saved] public float hintsBelow;

    private float free, raised;

    protected override void OnLateFrame()
    {
        float rows = list.Content.Rect.Height;
        bool isWhole = rows == 0 || Array.Exists(hints, static hint => hint.ActiveAndEnabled && hint.Content != "");
        Move(frame, ref free, isWhole ? 0 : float.Max(list.Viewport.Rect.Height - rows + rowGap, 0), static (part, way) => part.OffsetMin += way);
        if (rows > 0) Move(hintPlaces, ref raised, (hintsBelow - rows) / 2, static (place, way) => place.AnchoredPosition += way);
    }

    private static void Move(UITransform[] parts, ref float now, float wanted, Action<UITransform, Vector2> move)
    {
        if (now == wanted) return;
        foreach (var part in parts) move(part, new Vector2(0, wanted - now));
        now = wanted;
    }
}
