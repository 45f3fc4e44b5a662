namespace Game;

/// <summary>Hangs over the marked <see cref="StormRefuge"/> while the player sees it. When he doesn't, the compass points there.</summary>
[HookOrder(HookOrders.FacesCamera)]
public partial class RefugeSign : Component
{
    [Saved] public UITransform sign;

    /// <summary>The sign stays inside, with its point at the refuge.</summary>
    [Saved] public UITransform area;

    // Above the sign that offers a rest, in metres
    private const float raised = 0.95f;

    protected override void OnLateFrame()
    {
        var refuge = StormRefuge.marked;
        Vector3 place = default;
        bool isSeen = refuge != null && refuge.compass.isRender
            && UIManager.WorldToCanvas(refuge.roof.Position + Vector3.UnitY * (refuge.isRestOffered ? raised : 0), out place);
        if (sign.Owner.ActiveSelf != isSeen) sign.Owner.ActiveSelf = isSeen;
        if (!isSeen) return;
        var room = area.RectIn(Transform);
        var half = sign.Rect.Size / 2;
        sign.LocalPosition = new Vector3(Vector2.Clamp(new(place.X, place.Y + half.Y), room.Min + half, room.Max - half), 0);
    }
}
