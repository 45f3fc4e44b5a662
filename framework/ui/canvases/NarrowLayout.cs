namespace Quoll;

/// <summary>Gives areas below it other places while it is narrower than a limit.</summary>
public partial class NarrowLayout : UIComponent
{
    [Saved] public float limit;

    /// <summary>The size for which the places were drawn. On others they follow their anchors.</summary>
    [Saved] public Vector2 drawnSize;

    [Saved] public Place[] places = [];

    private bool isNarrow;

    /// <summary>Sets another limit at runtime.</summary>
    public void SetLimit(float limit)
    {
        this.limit = limit;
        Apply();
    }

    protected override void OnEnabled() => Apply();
    protected override void OnRectChanged() => Apply();

    private void Apply()
    {
        if (UITransform.Width < limit == isNarrow) return;
        isNarrow = !isNarrow;
        foreach (var place in places) place.Exchange();
    }

    /// <summary>The place that an area doesn't have at the moment: the narrow one, and later its usual one.</summary>
    [Saved]
    public partial class Place
    {
        public UITransform area;
        public Vector2 anchorMin, anchorMax, position, size;

        internal void Exchange()
        {
            var usual = (area.AnchorMin, area.AnchorMax, area.AnchoredPosition, area.SizeDelta);
            (area.AnchorMin, area.AnchorMax, area.AnchoredPosition, area.SizeDelta) = (anchorMin, anchorMax, position, size);
            (anchorMin, anchorMax, position, size) = usual;
        }
    }
}
