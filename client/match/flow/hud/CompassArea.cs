namespace Game;

/// <summary>The marks of the compass stand on its edge. Marks that would cover each other stand side by side.</summary>
public partial class CompassArea : Component
{
    private const float gap = 4, rounding = 0.001f;

    /// <summary>The visible marks.</summary>
    private readonly List<Compass> marks = new();

    protected override void OnLateFrame()
    {
        marks.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i) is var child && child.Owner.ActiveSelf) marks.Add(child.Get<Compass>());
        // The last mark lies on top. It points to the raft and stays where it is.
        for (int i = marks.count - 1; i >= 0; i--) marks.datas[i].recttrans.AnchoredPosition = FindRoom(marks.datas[i], i);
    }

    /// <summary>The shortest way along the edge to a free place.</summary>
    private Vector2 FindRoom(Compass mark, int index)
    {
        var home = mark.recttrans.AnchorMin * GetRoom(mark);
        if (IsFree(home, mark, index)) return Vector2.Zero;
        var along = mark.isOnSide ? Vector2.UnitY : Vector2.UnitX;
        float step = mark.recttrans.Width + gap, best = float.PositiveInfinity;
        for (int i = index + 1; i < marks.count; i++)
        {
            float way = Vector2.Dot(GetCorner(marks.datas[i]) - home, along);
            foreach (float shift in (ReadOnlySpan<float>)[way - step, way + step])
                if (float.Abs(shift) < float.Abs(best) && IsFree(home + along * shift, mark, index)) best = shift;
        }
        return float.IsFinite(best) ? along * best : Vector2.Zero;
    }

    /// <param name="corner">The lower left corner of the mark there.</param>
    private bool IsFree(Vector2 corner, Compass mark, int index)
    {
        var place = corner / GetRoom(mark);
        bool isOnControls = place.X > mark.controls.X + rounding && place.Y < mark.controls.Y - rounding;
        if (isOnControls || float.Min(place.X, place.Y) < -rounding || float.Max(place.X, place.Y) > 1 + rounding) return false;
        for (int i = index + 1; i < marks.count; i++)
            if (Vector2.Abs(GetCorner(marks.datas[i]) - corner) is var way && float.Max(way.X, way.Y) < mark.recttrans.Width) return false;
        return true;
    }

    private Vector2 GetCorner(Compass mark) => mark.recttrans.AnchorMin * GetRoom(mark) + mark.recttrans.AnchoredPosition;

    /// <summary>How far a mark can move within the area.</summary>
    private Vector2 GetRoom(Compass mark) => ((UITransform)Transform).Rect.Size - mark.recttrans.Rect.Size;
}
