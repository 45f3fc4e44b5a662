/*
 * Checks which material, shader and vertices a graphic ends up with when its state or its parent
 * changes. The tests build graphics under one canvas with the two Add helpers and compare
 * Material, which graphics of a kind share, with Slot.Material, which is the mask's own copy for a
 * clipping graphic under a soft mask. Slot and canvas.Drawing are read after Runtime.Frame, which
 * brings them up to date.
 */
namespace FrameworkTests.UI;

/// <summary>Images and their materials, under no mask, a plain and a soft one.</summary>
public sealed class UIImageTests : TestWorld
{
    private readonly Canvas canvas;

    public UIImageTests()
    {
        canvas = new SceneObject("canvas").Add<Canvas>();
    }

    /// <summary>
    /// A call without a size lands here and is passed on to the Vector2 overload, for a graphic of
    /// 50 by 50.
    /// </summary>
    private T Add<T>(Transform parent, bool clipping = false) where T : UIComponent, IGraphicEx, new()
    {
        var graphic = Add<T>(parent, new Vector2(50));
        graphic.SetClipping(clipping);
        graphic.SetMaterialDirty();
        return graphic;
    }

    private static T Add<T>(Transform parent, Vector2 size) where T : UIComponent, new()
    {
        var component = new SceneObject(typeof(T).Name).Add<T>();
        component.Transform.SetParent(parent, keepWorld: false);
        component.UITransform.Size = size;
        return component;
    }

    [Fact]
    public void GraphicsOfAKindShareAMaterial()
    {
        ImageEx first = Add<ImageEx>(canvas.Transform, clipping: true), second = Add<ImageEx>(canvas.Transform, clipping: true);
        var plain = Add<ImageEx>(canvas.Transform);
        Assert.Same(first.Material, second.Material);
        Assert.True(first.Material.IsKeywordOn("CLIPPING"));
        Assert.NotSame(first.Material, plain.Material);
        Assert.Equal("Hidden/Quoll/UI/AlphaBlend", plain.Material.Shader.Name);

        // Nothing is marked dirty here, so Material must heed this switch whenever it is read. The
        // switch is static, hence the finally.
        UIMaterials.forceClipping = true;
        try
        {
            Assert.Same(first.Material, plain.Material);
        }
        finally
        {
            UIMaterials.forceClipping = false;
        }
    }

    /// <summary>
    /// A texture higher than wide takes the U shader, a wider one the V shader, and a square one
    /// the general shader.
    /// </summary>
    [Theory]
    [InlineData(100, 200, "OneTexU")]
    [InlineData(200, 100, "OneTexV")]
    [InlineData(100, 100, "SplitAlphaBlend")]
    public void SplitAlphaTakesItsShaderFromTheShape(int width, int height, string end)
    {
        var image = Add<SplitAlphaImage>(canvas.Transform);
        image.Sprite = new Sprite(new Texture2D(width, height));
        Assert.EndsWith(end, image.Material.Shader.Name);
        // With an alpha texture of its own the image takes the general shader, even for the shapes
        // that had a special one above.
        image.spriteData = new ImageEx.SpriteData(image.Sprite, new Texture2D(4, 4));
        Assert.EndsWith("SplitAlphaBlend", image.Material.Shader.Name);
        Runtime.Frame();
        Assert.Same(image.alphaTexture, image.Slot.AlphaTexture);
    }

    [Fact]
    public void SoftMasksFadeWhatClips()
    {
        var mask = Add<RectMask2DSoft>(canvas.Transform, new Vector2(200, 100));
        ImageEx clipped = Add<ImageEx>(mask.Transform, clipping: true), ignoring = Add<ImageEx>(mask.Transform);
        Runtime.Frame();
        var material = clipped.Slot.Material;
        Assert.True(material.IsKeywordOn("SOFT_CLIPPING"));
        // Each component is 1 / border, negative in X and Y, so the borders are 32 wide before the
        // test sets them.
        Assert.Equal(new Vector4(-1, -1, 1, 1) / 32, material.GetVector("_ClipRectSoft"));
        Assert.Same(ignoring.Material, ignoring.Slot.Material);

        // New borders reach the copy that is there already; no border still counts as a tiny one.
        (mask.left, mask.top) = (16, 0);
        Runtime.Frame();
        Assert.Same(material, clipped.Slot.Material);
        var widths = material.GetVector("_ClipRectSoft");
        Assert.Equal(-1 / 16f, widths.X);
        // W belongs to the top border. A width of 0 would divide by zero, so about 0.001 is used,
        // and 1 / 0.001 = 1000.
        Assert.Equal(1000, widths.W, 50f);

        // Elsewhere it draws with the shared material again, and under the next mask with that one's copy.
        clipped.Transform.SetParent(canvas.Transform, keepWorld: false);
        Runtime.Frame();
        Assert.Null(clipped.rectMask2DSoft);
        Assert.Same(clipped.Material, clipped.Slot.Material);
        var other = Add<RectMask2DSoft>(canvas.Transform, new Vector2(100));
        clipped.Transform.SetParent(other.Transform, keepWorld: false);
        Runtime.Frame();
        Assert.Same(other, clipped.rectMask2DSoft);
        Assert.NotSame(material, clipped.Slot.Material);

        // The clipped image already draws with the other mask's copy, so the first mask can take
        // its own copy with it.
        EngineObject.DestroyNow(mask.Owner);
        Runtime.Frame();
        // The variable still holds a reference, so this relies on the engine's == operator, which
        // finds a destroyed object equal to null. Assert.Null would look at the reference and
        // fail.
        Assert.True(material == null);
    }

    [Fact]
    public void MultiImagesPlaceAndTurnTheirSprites()
    {
        var multi = Add<MultiImage>(canvas.Transform);
        var sprite = new Sprite(new Texture2D(8, 8));
        multi.images = [new MultiImage.ImageData(sprite, new Rect(0, 0, 20, 10)), new MultiImage.ImageData(sprite, new Rect(-20, 0, 10, 10))];
        multi.extras = new();
        multi.extras.Count = 2;
        multi.extras.datas[0].SetAngle(90);
        multi.extras.datas[1].isInvisible = true;
        Runtime.Frame();
        Assert.Equal(4, canvas.Drawing.VertexCount);
        // The sprite turns about its centre (10, 5): its corner (0, 0) lies at (-10, -5) from
        // there, which 90 degrees turn into (5, -10), giving (15, -5).
        Assert.Equal(15, canvas.Drawing.Vertices[0].Position.X, 0.001f);
        Assert.Equal(-5, canvas.Drawing.Vertices[0].Position.Y, 0.001f);

        // The second image now has no entry in extras and is drawn plainly, hence 8 vertices. A
        // change inside extras is followed by SetVerticesDirty, while setting Color below needs no
        // such call.
        multi.extras.Count = 1;
        multi.SetVerticesDirty();
        Runtime.Frame();
        Assert.Equal(8, canvas.Drawing.VertexCount);
        multi.Color = Color.Clear;
        Runtime.Frame();
        Assert.Equal(0, canvas.Drawing.VertexCount);
    }
}
