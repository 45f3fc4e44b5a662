/*
 * Builds three pages, for scroll views, scrollbars and drag and drop. Lists and Bars only lay out
 * samples whose content is larger or smaller than the view. Dragging relies on Card and Place
 * working together through Card.Home: the card notes its position when a drag begins, a place may
 * overwrite it on a drop, and the card settles there when the drag ends. The drop therefore has to
 * be handled before the end of the drag.
 */
using Engine;

namespace Desktop;

internal static class ScrollScenes
{
    public static void Lists(GalleryArea area)
    {
        area.Caption("Elastic, with momentum", 0, 0);
        // Rows are 48 high at steps of 56, starting at 4. The last ends at 4 + 39 * 56 + 48 =
        // 2236, which leaves the same margin of 4 within the 2240 of content.
        var list = area.ScrollView(0, 28, 320, 500, 312, 40 * 56);
        for (int i = 0; i < 40; i++)
        {
            // A copy for each turn of the loop. The button handler runs later, and i is shared by
            // all the closures, so using it there would report 41 for every row.
            int number = i + 1;
            var row = area.Panel(4, 4 + i * 56, 304, 48, list.Content);
            area.Write($"Row {number}", 16, 0, 150, 48, 18, 600, TextAnchor.MiddleLeft, parent: row.Transform);
            var get = area.Button("Get", 216, 4, 80, 40, () => area.Tell($"Row {number} taken."), row.Transform);
        }
        list.ValueChanged.Add(at => area.Tell($"At {at.Y:0.000}"));

        area.Caption("Clamped", 360, 0);
        // The same arithmetic sideways: twelve cards of 122 at steps of 130 end at 1556 of 1560.
        var cards = area.ScrollView(360, 28, 400, 160, 12 * 130, 152);
        cards.MovementType = MovementType.Clamped;
        for (int i = 0; i < 12; i++)
            area.Write($"Card {i + 1}", 16, 16, 100, parent: area.Panel(4 + i * 130, 4, 122, 144, cards.Content).Transform);

        area.Caption("Smaller than the view: springs back to its edge", 360, 220);
        var small = area.ScrollView(360, 248, 400, 160, 200, 80);
        (small.Horizontal, small.Vertical) = (true, true);
        area.Panel(4, 4, 192, 72, small.Content);
    }

    public static void Bars(GalleryArea area)
    {
        string[] names = ["Always there", "Hidden when not needed", "Gives its room to the view"];
        // The column number is cast to ScrollbarVisibility below, so the captions in names must
        // stay in the order of that enum. The upper row has content larger than the view, the
        // lower row smaller, which shows each mode with and without need of bars.
        for (int mode = 0; mode < 3; mode++)
            for (int size = 0; size < 2; size++)
            {
                float x = mode * 350, y = 28 + size * 290;
                if (size == 0) area.Caption(names[mode], x, 0);
                var scroll = area.ScrollView(x, y, 320, 260, size == 0 ? 600 : 200, size == 0 ? 500 : 150);
                (scroll.Horizontal, scroll.Vertical) = (true, true);
                // The 20 kept free on two sides is the 16 of a bar plus the spacing of 4 set
                // below. The bars also stop 4 short of each other at the corner: one ends at 292,
                // the other starts at 296.
                scroll.Viewport.Fill(0, 20, 20, 0);
                var across = area.Scrollbar(0, 236, 292, 16, Direction.LeftToRight, scroll.Transform);
                var upright = area.Scrollbar(296, 0, 16, 232, Direction.BottomToTop, scroll.Transform);
                (scroll.HorizontalBar, scroll.VerticalBar) = (across, upright);
                scroll.HorizontalBarVisibility = scroll.VerticalBarVisibility = (ScrollbarVisibility)mode;
                scroll.HorizontalBarSpacing = scroll.VerticalBarSpacing = 4;
                var content = scroll.Content!;
                area.Image(GalleryArt.Checker(16, GalleryArt.ReefLight, GalleryArt.Lagoon), 0, 0, content.Width, content.Height, content, ImageType.Tiled);
            }
    }

    /// <summary>Follows the pointer, and goes back unless it is dropped on a place.</summary>
    private sealed class Card : UIComponent, IBeginDrag, IDrag, IEndDrag
    {
        /// <summary>
        /// The resting position in the parent's space: the base for OnDrag and the goal of
        /// OnEndDrag. Place.OnDrop changes it to keep the card.
        /// </summary>
        public Vector2 Home;

        public void OnBeginDrag(PointerData data)
        {
            Home = UITransform.AnchoredPosition;
            // Moves the card behind its siblings in order, so it is drawn over them while it is
            // dragged.
            Transform.SetAsLast();
            // Takes the card's image out of raycasts, so that it does not cover the Place below
            // the pointer. OnEndDrag must switch it on again or the card could not be grabbed a
            // second time.
            Get<Image>()!.RaycastTarget = false;
        }

        public void OnDrag(PointerData data)
        {
            var parent = (UITransform)Transform.Parent!;
            parent.ScreenToLocal(data.Position, data.PressCamera, out var now);
            parent.ScreenToLocal(data.PressPosition, data.PressCamera, out var start);
            // Adds the difference of two points in the parent's space, so the card keeps the spot
            // where it was grabbed. Starting from Home each time means no rounding error builds
            // up.
            UITransform.AnchoredPosition = Home + now - start;
        }

        public void OnEndDrag(PointerData data)
        {
            UITransform.AnchoredPosition = Home;
            Get<Image>()!.RaycastTarget = true;
        }
    }

    private sealed class Place : UIComponent, IDrop, IPointerEnter, IPointerExit
    {
        public void OnDrop(PointerData data)
        {
            // Only sets the goal; the card moves there in OnEndDrag. A card of 120 in a place of
            // 140 needs 10 on each side to be centred, and y grows upwards, hence -10. Anything
            // dragged without a Card is ignored.
            if (data.Dragged != null && data.Dragged.Get<Card>() is { } card) card.Home = UITransform.AnchoredPosition + new Vector2(10, -10);
        }

        public void OnPointerEnter(PointerData data) => Get<Image>()!.Color = new Color(1, 1, 0.6f);
        public void OnPointerExit(PointerData data) => Get<Image>()!.Color = Color.White;
    }

    public static void Dragging(GalleryArea area)
    {
        area.Caption("Drag the cards onto the places", 0, 0);
        for (int i = 0; i < 4; i++) area.Bed(i * 160, 200, 140, 140).Add<Place>();
        for (int i = 0; i < 3; i++)
        {
            var card = area.Panel(10 + i * 160, 40, 120, 120);
            area.Write($"Card {i + 1}", 0, 0, 120, 120, 18, 600, TextAnchor.MiddleCenter, parent: card.Transform);
            card.Add<Card>();
        }
    }
}
