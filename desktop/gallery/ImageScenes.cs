/*
 * Holds scenes that try out how the user interface draws and arranges things: image types and
 * fills, masks, shaders, groups, canvases and layouts. Each public method fills the area it is
 * given by itself and keeps nothing between calls. Where a slider drives other things, they are
 * made first and the handler is attached before the first value is set. Fill and TwoTextures serve
 * the layout and shader scenes.
 */
using Engine;

namespace Desktop;

internal static class ImageScenes
{
    public static void Images(GalleryArea area)
    {
        var picture = GalleryArt.Palette(64, 32);
        area.Caption("Stretched, and in its own shape", 0, 0);
        area.Image(picture, 0, 28, 120, 120, type: ImageType.Simple);
        area.Panel(140, 28, 120, 120);
        // The picture is twice as wide as it is high, so in its own shape it takes 120 by 60 of
        // this square.
        area.Image(picture, 140, 28, 120, 120, type: ImageType.Simple).PreserveAspect = true;

        var box = GalleryArt.Box(16, GalleryArt.Reef, 4, GalleryArt.Gold);
        area.Caption("Borders kept; too small for them; without the middle", 300, 0);
        area.Image(box, 300, 28, 160, 120);
        // The box has a radius of 16, so its side borders are 17 units each; the 34 they need
        // together don't fit into a width of 20.
        area.Image(box, 480, 28, 20, 120);
        area.Image(box, 520, 28, 120, 120).FillCenter = false;

        area.Caption("Repeated, whole and with borders", 0, 180);
        area.Image(GalleryArt.Checker(8, GalleryArt.ReefLight, GalleryArt.Sand), 0, 208, 230, 110, type: ImageType.Tiled);
        area.Image(box, 300, 208, 230, 110, type: ImageType.Tiled);

        area.Caption("A part of a texture", 0, 350);
        var raw = area.Add<RawImage>(0, 378, 120, 120);
        (raw.Texture, raw.UVRect) = (picture.Texture, new Rect(0.5f, 0, 0.5f, 1));
        area.Caption("No sprite: the colour; and turned by 15 degrees", 300, 350);
        area.Image(null, 300, 378, 120, 120).Color = GalleryArt.Moss;
        var turned = area.Image(box, 500, 378, 120, 120);
        turned.UITransform.Pivot = new Vector2(0.5f);
        // Moving the pivot from the upper left to the middle would shift the box by half its size
        // of 120, so the position moves 60 right and 60 down to make up for it. The box then turns
        // about its own middle.
        turned.UITransform.AnchoredPosition += new Vector2(60, -60);
        turned.Transform.LocalEuler = new Vector3(0, 0, 15);
    }

    public static void Filling(GalleryArea area)
    {
        var picture = GalleryArt.Palette(64, 64);
        var all = new List<Image>();
        for (int method = 0; method < 5; method++)
        {
            area.Caption(((FillMethod)method).ToString(), 0, method * 118);
            // The first two methods get two origins and no sense of turning; the other three get
            // four origins, each clockwise and counterclockwise. That makes 2 * 2 + 3 * 4 * 2 = 28
            // images.
            for (int origin = 0; origin < (method < 2 ? 2 : 4); origin++)
                for (int turn = 0; turn < (method < 2 ? 1 : 2); turn++)
                {
                    var image = area.Image(picture, 120 + origin * 200 + turn * 96, method * 118, 88, 88, type: ImageType.Filled);
                    image.FillMethod = (FillMethod)method;
                    image.FillOrigin = origin;
                    image.FillClockwise = turn == 0;
                    all.Add(image);
                }
        }
        var amount = area.Slider(0, 588, 400);
        amount.ValueChanged.Add(value => all.ForEach(image => image.FillAmount = value));
        // Comes after the handler is attached, so that the starting value reaches the images too.
        amount.Value = 0.35f;
    }

    public static void Masks(GalleryArea area)
    {
        area.Caption("Hard edge: drag the picture", 0, 0);
        // The content is twice as wide and high as the view, which leaves room to drag. The text
        // runs from 200 to 500 and so crosses the view's edge at 300.
        var scroll = area.ScrollView(0, 28, 300, 200, 600, 400);
        var wide = area.Image(GalleryArt.Checker(16, GalleryArt.ReefLight, GalleryArt.Gold), 0, 0, 600, 400, scroll.Content, ImageType.Tiled);
        area.Write("Cut at the edge", 200, 100, 300, 40, 28, 700, parent: wide.Transform);

        area.Caption("A mask in a mask", 360, 0);
        var outer = area.Bed(360, 28, 300, 200).Add<RectMask>();
        // The inner mask starts at 150, 100 in an outer one of 300 by 200, so only 150 by 100 of
        // it can show. The picture inside reaches past both: its left end is cut by the inner
        // mask, its right end and bottom by the outer, which leaves 150 by 60.
        var inner = area.Image(null, 150, 100, 300, 200, outer.Transform).Add<RectMask>();
        inner.Get<Image>()!.Color = GalleryArt.Reef;
        area.Image(GalleryArt.Palette(64, 64), -50, 40, 400, 100, inner.Transform, ImageType.Simple);

        area.Caption("Soft edge: a material with a border of 40", 0, 270);
        var soft = new Material(Graphic.StandardMaterial);
        soft.SetKeyword("SOFT_CLIPPING", true);
        // The shader takes one over the width of the border, here 1 / 40 = 0.025. The material is
        // a separate one, so the keyword and the border apply only to the graphics that are given
        // it below.
        soft.Set("_ClipRectSoft", new Vector4(-1, -1, 1, 1) / 40);
        scroll = area.ScrollView(0, 298, 300, 200, 600, 400);
        area.Image(GalleryArt.Checker(16, GalleryArt.Ember, GalleryArt.Cream), 0, 0, 600, 400, scroll.Content, ImageType.Tiled).Material = soft;
        area.Write("Fades at the edge", 150, 60, 300, 40, 28, 700, parent: scroll.Content).Material = soft;
    }

    public static void Shaders(GalleryArea area)
    {
        string[] names = ["AlphaBlend", "Font", "SplitAlphaBlend", "SplitAlphaBlendOneTexU", "AddAttenuation", "Opaque", "Additive", "SolidColor"];
        var picture = GalleryArt.Box(20, GalleryArt.Gold.WithAlpha(0.8f), 6, GalleryArt.Cream);
        var alpha = GalleryArt.Palette(64, 64).Texture;
        for (int i = 0; i < names.Length; i++)
        {
            // Four to a row: index 5 comes to x = 260 and y = 250. The whole division i / 4 has to
            // come before the multiplication to give the row.
            float x = i % 4 * 260, y = i / 4 * 250;
            area.Caption(names[i], x, y);
            var mask = area.Image(GalleryArt.Checker(8, GalleryArt.Lagoon, GalleryArt.Reef), x, y + 28, 220, 180, type: ImageType.Tiled).Add<RectMask>();
            // Half of it fades at the edges of its mask, half is cut.
            for (int half = 0; half < 2; half++)
            {
                var material = new Material(Game.UIShaders.Find("Hidden/Quoll/UI/" + names[i]));
                material.SetKeyword("CLIPPING", true);
                material.SetKeyword("SOFT_CLIPPING", half == 1);
                material.Set("_ClipRectSoft", new Vector4(-1, -1, 1, 1) / 32);
                // Each half reaches 20 past one side of its mask, the left from -20 to 100 and the
                // right from 120 to 240 in a width of 220, so that there is an edge to see. Only
                // the right one has SOFT_CLIPPING on; the left has the border set but is cut hard.
                var image = area.Add<TwoTextures>(half == 0 ? -20 : 120, 20, 120, 140, mask.Transform);
                image.Sprite = picture;
                image.Material = material;
                image.Alpha = names[i] == "SplitAlphaBlend" ? alpha : null;
            }
        }
    }

    /// <summary>
    /// An image that hands its material a second texture. Alpha is a plain field, so assigning it
    /// refreshes nothing by itself; it is read whenever UpdateMaterial runs.
    /// </summary>
    private sealed class TwoTextures : Image
    {
        public Texture? Alpha;

        protected override void UpdateMaterial()
        {
            // The base goes first, so that whatever it does to the slot can't replace the texture
            // set after it.
            base.UpdateMaterial();
            Slot.AlphaTexture = Alpha;
        }
    }

    public static void Groups(GalleryArea area)
    {
        area.Caption("A group fades all of its things", 0, 0);
        var group = area.Panel(0, 28, 300, 160).Add<CanvasGroup>();
        area.Button("Button", 20, 20, parent: group.Transform, onClick: () => area.Tell("Clicked, however pale."));
        area.Write("and a text", 20, 100, 200, parent: group.Transform);
        var alpha = area.Slider(0, 200, 300);
        alpha.ValueChanged.Add(value => group.Alpha = value);
        alpha.Value = 0.6f;

        area.Caption("Canvases by their order: the right one is above", 400, 0);
        for (int i = 0; i < 2; i++)
        {
            var card = area.Panel(i == 0 ? 480 : 400, 28 + i * 40, 200, 120);
            area.Write(i == 0 ? "Order 2" : "Order 1", 20, 20, 160, parent: card.Transform);
            var canvas = card.Add<Canvas>();
            (canvas.OverrideSorting, canvas.SortingOrder) = (true, 2 - i);
        }
    }

    public static void Layouts(GalleryArea area)
    {
        area.Caption("A row in the middle; one thing stays out", 0, 0);
        var row = area.Panel(0, 28, 500, 100).Add<LayoutRow>();
        row.Spacing = 8;
        row.Alignment = TextAnchor.MiddleCenter;
        row.Padding = new Vector4(8);
        // The buttons are 48, 60, 72 and 84 wide, 288 with the gaps, in an inner width of 484, so
        // there is room left over to show the alignment.
        Fill(area, row);
        area.Image(null, 440, 10, 50, 20, row.Transform).Add<LayoutElement>();

        area.Caption("A column from the lower right", 0, 160);
        var column = area.Panel(0, 188, 200, 300).Add<LayoutColumn>();
        column.Spacing = 8;
        column.Alignment = TextAnchor.LowerRight;
        column.Padding = new Vector4(16);
        Fill(area, column);
    }

    /// <summary>
    /// Positions are given as 0 because the group places its children. The growing widths make the
    /// alignment visible, and a click hides a button, so one can watch how the group treats the
    /// rest.
    /// </summary>
    private static void Fill(GalleryArea area, LayoutGroup group)
    {
        for (int i = 0; i < 4; i++)
        {
            var part = area.Button((i + 1).ToString(), 0, 0, 48 + i * 12, 48, parent: group.Transform);
            part.Clicked.Add(() => part.Owner.ActiveSelf = false);
        }
    }
}
