/*
 * Builds one canvas of 100 panels and measures its frames at rest, with a changed group alpha, and
 * with each graphic marked dirty. Setup creates the graphics through Add, which also records them
 * in a list; that list is used to style them and later to mark them.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>
/// A headless frame with a screen of 500 images and 200 texts: at most 0.3 ms and no garbage when nothing changes,
/// at most 6 ms when everything has to be rebuilt.
/// </summary>
public class UIFrames
{
    private readonly List<Graphic> graphics = [];
    private CanvasGroup group;
    private float alpha;

    [GlobalSetup]
    public void Setup()
    {
        Runtime.Reset();
        graphics.Clear();
        new SceneObject("events").Add<EventSystem>().Add<InputModule>();
        var canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Add<CanvasScaler>();
        canvas.Add<GraphicRaycaster>();
        group = canvas.Add<CanvasGroup>();
        var sprite = new Sprite(new Texture2D(32, 32), border: new Vector4(8));
        for (int row = 0; row < 100; row++)
        {
            // Ten panels to a line, by whole division: row 37 stands at x 910, y 225. With four
            // images inside each, that makes 500 images.
            var panel = Add<Image>(canvas.Transform, row % 10 * 130, row / 10 * 75, 125, 70);
            for (int i = 0; i < 4; i++) Add<Image>(panel.Transform, 5 + i * 30, 5, 25, 25);
            for (int i = 0; i < 2; i++) Add<Text>(panel.Transform, 5, 35 + i * 18, 120, 18).Content = $"Item number {row}";
        }
        // Done afterwards, since Add knows its type only as a Graphic and can't set what images or
        // texts alone have.
        foreach (var graphic in graphics)
        {
            if (graphic is Image image) (image.Sprite, image.Type) = (sprite, ImageType.Sliced);
            if (graphic is Text text) text.FontSize = 14;
        }
        Input.Move(0, new Vector2(700, 400));
        // The first build of the meshes and layout stays out of the measurement.
        for (int i = 0; i < 3; i++) Runtime.Frame();
    }

    [Benchmark]
    public void NothingChanges() => Runtime.Frame();

    [Benchmark]
    public void EverythingFades()
    {
        // Each call sets a value other than the last: 1.5 after the initial 0, then 0 again.
        group.Alpha = alpha = 1.5f - alpha;
        Runtime.Frame();
    }

    [Benchmark]
    public void EverythingIsDirty()
    {
        foreach (var graphic in graphics) graphic.SetAllDirty();
        Runtime.Frame();
    }

    private T Add<T>(Transform parent, float x, float y, float width, float height) where T : Graphic, new()
    {
        var graphic = new SceneObject("", new UITransform()).Add<T>();
        graphic.Transform.SetParent(parent, keepWorld: false);
        // With anchors and pivot at zero, the place is the distance between the zero corners of
        // parent and child.
        graphic.UITransform.AnchorMin = graphic.UITransform.AnchorMax = graphic.UITransform.Pivot = Vector2.Zero;
        graphic.UITransform.AnchoredPosition = new Vector2(x, y);
        graphic.UITransform.Size = new Vector2(width, height);
        graphics.Add(graphic);
        return graphic;
    }
}
