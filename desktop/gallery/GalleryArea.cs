/*
 * Gives the scenes short calls to put texts, buttons and other components on a page by their upper
 * left corner. Write and Button both go through Add, which makes the object, hangs it under the
 * given parent or the area itself, and lets Place set its rectangle.
 */
using Engine;

namespace Desktop;

/// <summary>Where a scene of the gallery puts its things. Places count from the upper left corner, in units.</summary>
internal sealed class GalleryArea(UITransform area, Text log)
{
    private static readonly Sprite
        gold = GalleryArt.Box(18, Color.Hex("#F9C44D"), lip: 4, lipColor: Color.Hex("#B97B1E")),
        goldDown = GalleryArt.Box(18, Color.Hex("#E5A633"), lip: 1, lipColor: Color.Hex("#B97B1E")),
        off = GalleryArt.Box(18, Color.Hex("#4A7178"), lip: 4, lipColor: Color.Hex("#2C4F57"));

    public UITransform Transform => area;

    /// <summary>Writes what happened at the foot of the gallery.</summary>
    public void Tell(string what) => log.Content = what;

    /// <summary>
    /// Without a name the object is called after its component type. The layer is taken from the
    /// area's owner, not from the parent.
    /// </summary>
    public T Add<T>(float x, float y, float width, float height, Transform? parent = null, string name = "") where T : Component, new()
    {
        var thing = new SceneObject(name.Length > 0 ? name : typeof(T).Name, new UITransform()) { Layer = area.Owner.Layer };
        thing.Transform.SetParent(parent ?? area, keepWorld: false);
        Place((UITransform)thing.Transform, x, y, width, height);
        return thing.Add<T>();
    }

    public static void Place(UITransform what, float x, float y, float width, float height)
    {
        // Anchors and pivot are all at the upper left, where y grows upwards, so the sign is
        // turned: a y of 80 becomes -80.
        what.AnchorMin = what.AnchorMax = what.Pivot = new Vector2(0, 1);
        what.AnchoredPosition = new Vector2(x, -y);
        what.SizeDelta = new Vector2(width, height);
    }

    public Text Write(string content, float x, float y, float width, float height = 24, float size = 18, int weight = 500,
        TextAnchor alignment = TextAnchor.UpperLeft, Color? color = null, Transform? parent = null)
    {
        var text = Add<Text>(x, y, width, height, parent, content);
        text.Content = content;
        text.FontSize = (int)size;
        text.Font = Font.Inter(weight);
        text.Alignment = alignment;
        text.Color = color ?? GalleryArt.Cream;
        // Lets clicks pass through a label to the button under it.
        text.RaycastTarget = false;
        return text;
    }

    public Button Button(string label, float x, float y, float width = 160, float height = 64, Action? onClick = null)
    {
        var body = Add<Image>(x, y, width, height);
        (body.Sprite, body.Type) = (gold, ImageType.Sliced);
        var text = Write(label, 0, 0, width, height - 4, 22, 700, TextAnchor.MiddleCenter, GalleryArt.Ink, body.Transform);
        // Keeps the label on the face of the button, above the lip of 4 units at its bottom.
        text.UITransform.Fill(bottom: 4);
        var button = body.Add<Button>();
        button.Transition = Transition.SpriteSwap;
        // The pressed sprite has a lip of 1 where the normal one has 4, which makes the button
        // look pushed in.
        button.Sprites = new StateSprites { Pressed = goldDown, Disabled = off };
        if (onClick is not null) button.Clicked.Add(onClick);
        return button;
    }
}
