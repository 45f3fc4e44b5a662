/*
 * Lays two panels side by side on a page and compares their edges in pixels at three window
 * shapes. Edges resizes the window, runs a frame and measures both panels within the canvas. The
 * first shape comes again at the end, so a layout that carries something over from the sizes
 * between would fail.
 */
using Game.Content;

namespace ClientTests.Pages;

public sealed class FullPageTests : TestWorld
{
    [Fact]
    public void PanelsFollowTheWindow()
    {
        UIUtility.screenSize = Area.ScreenSize;
        var ui = new SceneObject("UI").Add<UISystemManager>();
        var page = Area.Screen("Page");
        page.Add<UIOnScreen>();
        var panels = page.Column().Add("Panels", 48, 121, 1238, 580, Pin.Fill);
        UITransform list = panels.Panel(0, 0, 791, 580, Pin.Share).Transform, side = panels.Panel(817, 0, 421, 580, Pin.Share).Transform;
        var canvas = ui.AttachUI(page.Object, 2, withOpen: true).canvas;

        Assert.Equal((48, 839, 865, 1286), Edges(1334, 750));
        Assert.Equal((389, 1528, 1565, 2171), Edges(2560, 1080));
        Assert.Equal((37, 644, 664, 987), Edges(1024, 768));
        Assert.Equal((48, 839, 865, 1286), Edges(1334, 750));

        // Left and right edges in pixels, of the list and of the panel beside it
        (int, int, int, int) Edges(int width, int height)
        {
            Screen.Resize(width, height);
            Runtime.Frame();
            var (a, b) = (list.RectIn(canvas.Transform), side.RectIn(canvas.Transform));
            return (Pixel(a.XMin), Pixel(a.XMax), Pixel(b.XMin), Pixel(b.XMax));

            // Canvas units become pixels counted from the left edge: with a scale factor of 1 and
            // a width of 1334, -619 gives 48.
            int Pixel(float x) => (int)MathF.Round(x * canvas.ScaleFactor + width / 2f);
        }
    }
}
