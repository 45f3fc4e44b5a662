/*
 * Stands in for the system's native views, so that the game's view components can be tried in the
 * gallery. Open registers a plugin factory under each name and then makes the views. Their calls
 * arrive at Call as a method name and loose arguments, matched by name, count and type. Overlay
 * draws a view as an image, Page adds an address and typed text, and Notices only tells what it
 * was asked. Answers go back through NativeBridge.Send to the owner named in Init.
 */
using Engine;
using Quoll;

namespace Desktop;

/// <summary>Views that a system would lay over the game, played here by plain images.</summary>
internal static class NativeScene
{
    private const string Plugins = "jp.brackwater.quoll.";

    public static void Open(GalleryArea area)
    {
        // Registered before any view is made. Each run of the factory makes a plugin with an image
        // of its own.
        foreach (string name in new[] { "QolImageViewPlugin", "QolButtonViewPlugin" })
            NativeBridge.Register(Plugins + name, () => new Overlay(area));
        NativeBridge.Register(Plugins + "QolWebViewPlugin", () => new Page(area));
        NativeBridge.Register(Plugins + "QolPushNoticePlugin", () => new Notices(area));

        area.Caption("Views of the system: a picture and a button, and a page that takes what is typed", 0, 0);
        var picture = Make<QolImageView>("picture", new Vector3(300, -150, 0), 200);
        picture.texture = GalleryArt.Palette(64, 64).Texture as Texture2D;
        var button = Make<QolButtonView>("button", new Vector3(420, -230, 0), 160);
        button.textureArray[0] = GalleryArt.Checker(8, GalleryArt.Gold, GalleryArt.Ember).Texture as Texture2D;
        int clicks = 0;
        button.cbClick = () => area.Tell($"Clicked {++clicks} times");

        var page = Make<QolWebView>("page", new Vector3(800, -150, 0), 300);
        page.url = "news.brackwater.example";
        page.cbDidFinishLoad = message => area.Tell($"The page is there: {message}");

        area.Caption("Place", 0, 420);
        // The slider moves the picture from x 250 at 0 to 750 at 1.
        area.Slider(0, 448, 400).ValueChanged.Add(value => picture.SetPosition(250 + value * 500, -150));
        area.Caption("The picture in front", 440, 420);
        area.Toggle(440, 448).ValueChanged.Add(on => picture.SetDepth(on ? 1 : -1));
        area.Caption("Seen", 640, 420);
        area.Toggle(640, 448, on: true).ValueChanged.Add(picture.SetVisibility);
        area.Button("Remind me", 0, 520, 200, onClick: () => NotificationManager.SetDailyNotification("Brackwater", "The tide is in", 18, 30, 1, 0));

        // The scale carries the size of the view, and the manual size is the page of 1334 by 750
        // that Overlay also reckons with.
        T Make<T>(string name, Vector3 place, float size) where T : QolPlatformView, new()
        {
            var made = new SceneObject(name);
            made.Transform.SetParent(area.Transform, keepWorld: false);
            (made.Transform.LocalPosition, made.Transform.LocalScale) = (place, new Vector3(size, size, 1));
            var view = made.Add<T>();
            (view.manualWidth, view.manualHeight) = (1334, 750);
            return view;
        }
    }

    private class Overlay(GalleryArea area) : NativePlugin
    {
        /// <summary>
        /// Has no size until SetSize comes.
        /// </summary>
        protected readonly RawImage View = area.Add<RawImage>(0, 0, 0, 0);

        /// <summary>
        /// A call that fits no case, be it by name or by the count or type of its arguments, does
        /// nothing and returns null.
        /// </summary>
        public override object? Call(string method, params object?[] arguments)
        {
            switch (method, arguments)
            {
                case ("SetTexture", [int index, int[] pixels, int width, int height]):
                    // Only the first texture is shown; those for other indices are dropped.
                    if (index == 0) Paint(pixels, width, height);
                    break;
                case ("Init", [int[] pixels, int width, int height]):
                    Paint(pixels, width, height);
                    break;
                case ("Init", [string owner]):
                    // The owner is the name to which the click is sent back.
                    View.Add<Button>().Clicked.Add(() => NativeBridge.Send(owner, "OnClick", ""));
                    break;
                case ("SetPosition", [int x, int y]):
                    // From pixels of the screen to the gallery's page in its middle
                    var corner = new Vector2(x, -y) / Screen.Size * new Vector2(1334, 750);
                    // On a screen of 1334 by 750, the pixel (340, 180) becomes (340, -180) and
                    // then (100, -100) on the page. A screen twice as large gives the same for
                    // (680, 360).
                    View.UITransform.AnchoredPosition = corner - new Vector2(240, -80);
                    break;
                case ("SetSize", [int width, int height]):
                    View.UITransform.Size = new Vector2(width, height) / Screen.Size * new Vector2(1334, 750);
                    break;
                case ("SetVisibility", [bool visible]):
                    View.Owner.ActiveSelf = visible;
                    break;
                case ("MoveToFront", _):
                    // The last child is drawn over its siblings.
                    View.Transform.SiblingIndex = View.Transform.Parent!.ChildCount - 1;
                    break;
                case ("Destroy", _):
                    EngineObject.Destroy(View.Owner);
                    break;
            }
            return null;
        }

        private void Paint(int[] pixels, int width, int height)
        {
            var texture = new Texture2D(width, height);
            // Each number holds alpha in its top byte, then red, green and blue: 0xFF336699 is
            // opaque with 51, 102 and 153. The casts keep the lowest byte, so the sign of the
            // number does not matter.
            texture.SetPixels(Array.ConvertAll(pixels, static p => new Color32((byte)(p >> 16), (byte)(p >> 8), (byte)p, (byte)(p >> 24))));
            View.Texture = texture;
        }
    }

    /// <summary>
    /// Handles what is special to a page and leaves place, size and the like to Overlay. Cases that
    /// end in break change address or typed and have the text written anew; the others return at
    /// once.
    /// </summary>
    private sealed class Page(GalleryArea area) : Overlay(area)
    {
        private const int Backspace = 67;

        private readonly GalleryArea area = area;
        private string owner = "", address = "", typed = "";
        private Text? text;

        public override object? Call(string method, params object?[] arguments)
        {
            switch (method, arguments)
            {
                // Has to come before any call that writes text, as the text is made here. It also
                // takes the Init with a lone name, so a page does not get Overlay's button.
                case ("Init", [string name, ..]):
                    owner = name;
                    text = area.Write("", 16, 16, 268, 268, color: GalleryArt.Ink, parent: View.Transform);
                    text.Wraps = true;
                    Window.StartTextInput(new Rect(0, 0, Screen.Width, Screen.Height));
                    return null;
                case ("CloseKeyboard", _):
                    Window.StopTextInput();
                    return null;
                case ("LoadURL", [string url, ..]):
                    address = url;
                    // There is nothing to load, so the end of loading is reported straight away.
                    NativeBridge.Send(owner, "OnDidFinishLoad", url);
                    break;
                case ("PushStrKeyEvent", [string character]):
                    typed += character;
                    break;
                // With nothing typed the guard fails and the call goes on to Overlay, which has no
                // case for it.
                case ("PushKeyEvent", [Backspace]) when typed.Length > 0:
                    typed = typed[..^1];
                    break;
                default:
                    return base.Call(method, arguments);
            }
            text!.Content = $"{address}\n\n{typed}";
            return null;
        }
    }

    private sealed class Notices(GalleryArea area) : NativePlugin
    {
        public override object? Call(string method, params object?[] arguments)
        {
            area.Tell($"{method}: {string.Join(", ", arguments)}");
            return null;
        }
    }
}
