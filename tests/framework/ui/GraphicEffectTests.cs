/*
 * Checks effects that change what a UI element draws: shadows added to a mesh, fading copies
 * behind a moving image, and the scale of an element fitted to its size. Add puts each element
 * under a shared canvas with a size of 50 by 50. The mesh tests fill a UIMeshBuilder themselves
 * and count or compare its vertices, so nothing has to be rendered.
 */
namespace FrameworkTests.UI;

public class GraphicEffectTests : TestWorld
{
    private readonly Canvas canvas;

    public GraphicEffectTests() => canvas = new SceneObject("canvas").Add<Canvas>();

    private T Add<T>() where T : UIComponent, new()
    {
        var made = new SceneObject(typeof(T).Name).Add<T>();
        made.Transform.SetParent(canvas.Transform, keepWorld: false);
        made.UITransform.Size = new Vector2(50);
        return made;
    }

    [Fact]
    public void ShadowsLieUnderTheirGraphicAndFadeSooner()
    {
        var group = canvas.Add<CanvasGroup>();
        var shift = Add<ImageEx>().Add<MultiShift>();
        shift.shifts = [new() { offset = new(2, -2), color = new(255, 255, 255) }, new() { offset = new(-2, 2), color = new(255, 255, 255, 128) }];
        shift.offsetScale = new Vector2(2, 1);
        var mesh = Fill();
        // The quad becomes two triangles of 6 vertices, once for each shadow and once for itself.
        // The shadows come first, so that the graphic is drawn over them.
        Assert.Equal(18, mesh.VertexCount);
        // The scale works on each axis: (2, -2) times (2, 1) is (4, -2).
        Assert.Equal((new Vector3(4, -2, 0), new Vector3(-4, 2, 0), Vector3.Zero), (mesh[0].Position, mesh[6].Position, mesh[12].Position));
        Assert.Equal((new Color32(0, 0, 0), new Color32(0, 0, 0, 128), Color32.White), (mesh[0].Color, mesh[6].Color, mesh[12].Color));
        group.Alpha = 0.5f;
        Assert.Equal(127, Fill()[0].Color.A);
        group.Alpha = 0;
        // An invisible group gets no shadows, and the mesh keeps the 4 vertices of its quad.
        Assert.Equal(4, Fill().VertexCount);

        UIMeshBuilder Fill()
        {
            var filled = new UIMeshBuilder();
            filled.AddQuad(new Rect(0, 0, 10, 10), Color.White);
            shift.ModifyMesh(filled);
            return filled;
        }
    }

    [Fact]
    public void AMovingImageLeavesFadingCopies()
    {
        var image = Add<Trace>();
        image.Sprite = new Sprite(new Texture2D(4, 4));
        Frames(5);
        // The image itself is the one quad; standing still leaves no copies.
        Assert.Equal(1, image.Count());
        for (int i = 0; i < 30; i++)
        {
            image.UITransform.AnchoredPosition += new Vector2(10, 0);
            Frames(1);
        }
        Assert.InRange(image.Count(), 9, 12);
        Wait(0.6f);
        Assert.Equal(1, image.Count());
    }

    private sealed class Trace : ResidualImage
    {
        /// <summary>
        /// Fills a new mesh at each call and counts 4 vertices as one quad, the image included.
        /// </summary>
        public int Count()
        {
            var filled = new UIMeshBuilder();
            FillMesh(filled);
            return filled.VertexCount / 4;
        }
    }

    [Theory]
    [InlineData(RectScaler.Mode.FitIn, 1)]
    [InlineData(RectScaler.Mode.FitOut, 2)]
    public void ContentsAreScaledToTheirElement(RectScaler.Mode mode, float expected)
    {
        var scaler = Add<RectScaler>();
        scaler.scaleMode = mode;
        scaler.UITransform.Size = new Vector2(200, 100);
        Assert.Equal(new Vector3(expected, expected, 1), scaler.Transform.LocalScale);
        // A width of 0 gives no usable scale, so the one found for 200 by 100 has to stay.
        scaler.UITransform.Size = new Vector2(0, 100);
        Assert.Equal(expected, scaler.Transform.LocalScale.X);
    }
}
