namespace Game.Content;

/// <summary>
/// Pages that a screen of 4 to 3 doesn't shrink to its width: they need less there than the usual 1334 units, and some of their parts
/// have other places.
/// </summary>
internal static class NarrowPages
{
    /// <summary>The size in whose units the narrow places count. On a higher screen they follow their pins.</summary>
    public static readonly Vector2 Size = ConstCL.NARROW_SCREEN_SIZE;

    /// <summary>Above this width a page gets along with its usual places.</summary>
    private const float Limit = 1280;

    /// <summary>Call it before anything gets a narrow place.</summary>
    public static void FitsNarrowScreens(this Area page)
    {
        var settings = page.Object.Get<UIOnScreen>();
        if (settings != null) settings.neededWidth = Size.X;
        page.Narrows(Size, Limit);
    }

    /// <summary>The same for rows of lists that get narrower than a limit.</summary>
    public static void Narrows(this Area area, Vector2 size, float limit)
    {
        var layout = area.Add<NarrowLayout>();
        (layout.drawnSize, layout.limit) = (size, limit);
    }

    /// <summary>Where an area stands on a narrow page or row, in its parent.</summary>
    public static Area Narrow(this Area area, float x, float y, float width, float height, Pin pin = Pin.Middle)
    {
        area.Transform.Narrow(x, y, width, height, pin);
        return area;
    }

    public static T Narrow<T>(this T part, float x, float y, float width, float height, Pin pin = Pin.Middle) where T : Component
    {
        var area = (UITransform)part.Transform;
        var layout = part.GetInParents<NarrowLayout>(inactiveToo: true);
        var place = new NarrowLayout.Place { area = area };
        (place.anchorMin, place.anchorMax, place.position, place.size) = Area.Place(SizeOf((UITransform)area.Parent, layout), x, y, width, height, pin, area.Pivot);
        layout.places = [.. layout.places, place];
        return part;
    }

    private static Vector2 SizeOf(UITransform area, NarrowLayout layout)
    {
        if (area == layout.UITransform) return layout.drawnSize;
        var parent = SizeOf((UITransform)area.Parent, layout);
        var place = Array.Find(layout.places, place => place.area == area);
        return place is null ? parent * (area.AnchorMax - area.AnchorMin) + area.SizeDelta : parent * (place.anchorMax - place.anchorMin) + place.size;
    }
}
