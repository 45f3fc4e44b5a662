namespace Game;

/// <summary>
/// A translucent part of the HUD: a panel, a notice or a button. Signs of the world would shine through it, so they fade there or make
/// room.
/// </summary>
public partial class HudPlate : UIComponent
{
    private static System.Collections.Generic.List<HudPlate> all = new(64);

    /// <summary>It is a mark itself: names make room for it, but no other mark does.</summary>
    [Saved] public bool isMark;

    private bool isSeen => CanvasGroup.AlphaAt(Transform) > 0;

    /// <summary>Whether a plate covers a part of this mark.</summary>
    public static bool IsOver(UITransform mark)
    {
        foreach (var plate in all)
            if (!plate.isMark && plate.isSeen && plate.UITransform.RectIn(mark).Overlaps(mark.Rect)) return true;
        return false;
    }

    /// <summary>Adds the places of all that are seen, in the coordinates of an area of the UI.</summary>
    public static void AddPlaces(System.Collections.Generic.List<SignCrowd.Box> places, UITransform area)
    {
        foreach (var plate in all)
            if (plate.isSeen && plate.UITransform.RectIn(area) is var place) places.Add(new SignCrowd.Box(place.Center, place.Size / 2));
    }

    protected override void OnEnabled() => all.Add(this);
    protected override void OnDisabled() => all.Remove(this);
}
