/*
 * Checks the vertices, batches, clip rectangles and raycasts that come from a canvas and the
 * graphics below it. Add places a component on the canvas or under another transform, Draw runs
 * one frame and returns the canvas's drawing, and the tests compare that with values worked out
 * from the layout. Changes made between two frames show up only after the next one, so a Draw or
 * Runtime.Frame stands between a change and its check. Two nested graphics, Gauge and Counter,
 * open up mesh filling, one to measure it and one to count it.
 */
namespace EngineTests;

/// <summary>What canvases hand over to be drawn.</summary>
public sealed class CanvasTests : IDisposable
{
    private readonly Canvas canvas;
    private readonly List<PointerHit> hits = [];

    public CanvasTests()
    {
        Runtime.Reset();
        canvas = new SceneObject("canvas").Add<Canvas>();
    }

    public void Dispose() => Runtime.Reset();

    private T Add<T>(float x, float width = 50, Transform? parent = null) where T : Component, new()
    {
        var made = (UITransform)new SceneObject(typeof(T).Name, new UITransform()).Transform;
        made.SetParent(parent ?? canvas.Transform, keepWorld: false);
        // With anchors and pivot at the lower left, the position is simply the distance from the
        // parent's lower left corner. On the canvas things start 100 up, inside a parent at its
        // bottom.
        made.AnchorMin = made.AnchorMax = made.Pivot = Vector2.Zero;
        made.AnchoredPosition = new Vector2(x, parent == null ? 100 : 0);
        made.Size = new Vector2(width, 50);
        return made.Add<T>();
    }

    private CanvasDrawing Draw()
    {
        // The frame rebuilds what has changed. The drawing object itself is kept from frame to
        // frame, which the last test relies on.
        Runtime.Frame();
        return canvas.Drawing!;
    }

    [Theory]
    [InlineData(FillMethod.Horizontal, 0.3f, 0, 1500)]
    [InlineData(FillMethod.Sector, 0.125f, 50, 625)]
    [InlineData(FillMethod.Sector, 0.375f, 50, 1875)]
    [InlineData(FillMethod.Sector, 0.625f, 0, 3125)]
    public void AGaugeGrowsFromTheLeftOrClockwiseFromTheTop(FillMethod method, float amount, float left, float area)
    {
        var gauge = Add<Gauge>(0, 100);
        (gauge.Type, gauge.FillMethod, gauge.FillAmount) = (ImageType.Filled, method, amount);
        // The gauge is 100 by 50, area 5000. A sector turns about the middle and is stretched to
        // the rectangle, so an eighth ends exactly in the corner: 50 * 25 / 2 = 625. Up to half a
        // turn it stays right of the middle, at 50; 0.625 reaches the lower left corner, so left
        // is 0.
        Assert.Equal((left, area), gauge.Measure());
    }

    /// <summary>
    /// Derives from Image because FillMesh is protected.
    /// </summary>
    private sealed class Gauge : Image
    {
        public (float Left, float Area) Measure()
        {
            var mesh = new UIMeshBuilder();
            FillMesh(mesh);
            float left = float.MaxValue, area = 0;
            for (int i = 0; i < mesh.IndexCount; i += 3)
            {
                var (a, b, c) = (mesh[mesh.Indices[i]].Position, mesh[mesh.Indices[i + 1]].Position, mesh[mesh.Indices[i + 2]].Position);
                left = Math.Min(left, Math.Min(a.X, Math.Min(b.X, c.X)));
                // Half the cross product, positive for clockwise triangles. One wound the other
                // way would take area off, and overlapping ones would add too much, so the sum
                // checks the shape as well.
                area += Vector3.Cross(c - a, b - a).Z / 2;
            }
            return (MathF.Round(left), MathF.Round(area));
        }
    }

    [Fact]
    public void GraphicsShareBatchesUnlessThatWouldPutOneUnderAnother()
    {
        Texture red = new Texture2D(4, 4), blue = new Texture2D(4, 4);
        for (int i = 0; i < 4; i++)
        {
            Add<RawImage>(i * 100).Texture = red;
            // Lies on the red image before it but on none of the others, so the reds can be drawn
            // together first and the blues after them.
            Add<RawImage>(i * 100 + 10, 20).Texture = blue;
        }
        Assert.Equal([red, blue], Draw().Batches.ConvertAll(batch => batch.Texture));
        // Covers 15 to 20, on top of the blue one from 10 to 30. Joining the first red batch would
        // put it underneath, so a third batch is needed.
        Add<RawImage>(15, 5).Texture = red;
        Assert.Equal([red, blue, red], Draw().Batches.ConvertAll(batch => batch.Texture));
    }

    /// <summary>Each pixel of the screen shows one of the glyph, whatever size the window gets.</summary>
    [Fact]
    public void TextsAreSharpAtEveryScale()
    {
        var text = Add<Text>(10);
        text.Font = Font.Inter(500);
        text.FontSize = 20;
        text.Content = "H";
        // Goes back to 1 at the end, so glyphs must also be replaced when the scale shrinks.
        foreach (float scale in new[] { 1, 1.5f, 1 })
        {
            canvas.ScaleFactor = scale;
            var corners = Draw().Vertices;
            float pixels = (corners[2].Position.X - corners[0].Position.X) * scale;
            // Corners 0 and 2 are opposite ones of the only glyph. Its width in screen pixels has
            // to equal its width in pixels of the font texture.
            Assert.Equal(pixels, (corners[2].UV.X - corners[0].UV.X) * text.MainTexture!.Width, 0.01f);
        }
    }

    [Fact]
    public void GroupsAndMasksReachTheVertices()
    {
        var group = Add<CanvasGroup>(100, 200);
        var mask = Add<RectMask>(0, 100, group.Transform);
        var inside = Add<Image>(80, 50, mask.Transform);
        var outside = Add<Image>(120, 50, mask.Transform);
        group.Alpha = 0.5f;
        var drawing = Draw();
        // The mask is 100 wide. One image starts at 80 and is partly in view; the other starts at
        // 120 and is left out entirely, not just clipped.
        Assert.Equal(4, drawing.VertexCount);
        Assert.Equal(128, drawing.Vertices[0].Color.A);
        // Clip rectangles are in the canvas's own space, whose origin need not be its corner, so
        // the corner is added to the distances.
        var corner = canvas.UITransform.Rect.Min;
        Assert.Equal(new Vector4(corner.X + 100, corner.Y + 100, corner.X + 200, corner.Y + 150), drawing.Vertices[0].Clip);

        mask.UITransform.Width = 200;
        Assert.Equal(8, Draw().VertexCount);
        mask.Enabled = false;
        Assert.Equal(CanvasVertex.NoClip, Draw().Vertices[0].Clip);

        group.Alpha = 0;
        Assert.Equal(0, Draw().VertexCount);
        group.Alpha = 1;
        inside.Color = inside.Color with { A = 0 };
        Assert.Equal(4, Draw().VertexCount);
        // The slot's colour counts on top of the graphic's own, so either one at alpha 0 removes
        // the vertices.
        outside.Slot.Color = outside.Slot.Color with { A = 0 };
        Assert.Equal(0, Draw().VertexCount);
    }

    [Fact]
    public void AMaskThatGrewWhileAGraphicWasOffShowsAllOfIt()
    {
        var mask = Add<RectMask>(0, 100);
        var button = Add<Image>(20, 50, mask.Transform);
        Draw();
        button.Owner.ActiveSelf = false;
        // Changed while the button is off, so the button has to fetch the mask's rectangle anew
        // when it comes back instead of using the one it had.
        mask.UITransform.Width = 200;
        Draw();
        button.Owner.ActiveSelf = true;
        Assert.Equal(canvas.UITransform.Rect.Min.X + 200, Draw().Vertices[0].Clip.Z);
    }

    private sealed class Counter : Graphic
    {
        public int Fills;
        protected override void FillMesh(UIMeshBuilder mesh)
        {
            Fills++;
            base.FillMesh(mesh);
        }
    }

    [Fact]
    public void MeshesAreFilledOnceForAllChangesOfAFrame()
    {
        var graphic = Add<Counter>(0);
        Draw();
        graphic.Color = Color.Black;
        graphic.UITransform.Width = 70;
        graphic.SetVerticesDirty();
        Draw();
        Draw();
        // One fill for the first frame and one for the three changes together. The last Draw
        // follows no change and adds none.
        Assert.Equal(2, graphic.Fills);
        canvas.Enabled = false;
        graphic.Color = Color.White;
        Runtime.Frame();
        Assert.False(canvas.Drawing!.Visible);
        canvas.Enabled = true;
        Draw();
        // Being hidden, changed and shown again costs a single fill in total.
        Assert.Equal(3, graphic.Fills);
    }

    [Fact]
    public void WhatIsDestroyedIsNotDrawnInTheSameFrame()
    {
        var first = Add<Image>(0);
        var second = Add<Image>(0);
        Draw();
        EngineObject.Destroy(first.Owner);
        // Destroy lets the object live on for a while, but the frame must already leave it out:
        // only the second image's 4 vertices remain.
        Assert.Equal(4, Draw().VertexCount);
        second.Transform.SetParent(null, keepWorld: false);
        Assert.Equal(0, Draw().VertexCount);
    }

    [Fact]
    public void ACanvasFillsTheViewOfItsCameraWhateverIsWrittenToIt()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Near = 0;
        camera.Far = 10;
        camera.Transform.Position = new Vector3(0, -10, -10);
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = camera;
        canvas.PlaneDistance = 4;
        var scaler = canvas.Add<CanvasScaler>();
        Screen.Resize(2668, 1000);
        scaler.MatchMode = ScreenMatchMode.Expand;
        // Nonsense on purpose: the frame has to overwrite it with the place in front of the
        // camera.
        canvas.UITransform.AnchoredPosition3D = new Vector3(0, -10, 90);
        Runtime.Frame();
        Assert.Equal(1000f / 750, canvas.ScaleFactor, 0.0001f);
        // 2668 / (1000 / 750) = 2001, so the canvas widens to keep the shape of the screen.
        Assert.Equal(new Vector2(2001, 750), canvas.UITransform.Rect.Size);
        Span<Vector3> corners = stackalloc Vector3[4];
        canvas.UITransform.GetWorldCorners(corners);
        var upperRight = camera.WorldToScreen(corners[2]);
        // The upper right corner lands on that of the screen, with the plane distance of 4 as its
        // depth.
        Assert.True(Vector3.Distance(new Vector3(2668, 1000, 4), upperRight) < 0.05f, $"{upperRight}");
    }

    [Fact]
    public void ACanvasInsideAnotherOneObeysItsGroupsAndMasks()
    {
        var group = Add<CanvasGroup>(100, 200);
        var mask = Add<RectMask>(0, 100, group.Transform);
        var inner = Add<Canvas>(50, 100, mask.Transform);
        inner.OverrideSorting = true;
        var image = Add<Image>(0, 100, inner.Transform);
        inner.Add<GraphicRaycaster>();
        (group.Alpha, group.BlocksRaycasts) = (0.5f, false);
        // Expects the image's alpha and how much of the inner canvas the mask leaves, from its
        // left edge: it starts at 50 in the mask, so widths 100 and 120 leave 50 and 70. The
        // pointer at 160 is over the image, which begins at 100 + 50 = 150, so only the group
        // decides whether it is hit.
        void Check(int alpha, float width)
        {
            Runtime.Frame();
            Runtime.Frame();
            var vertex = inner.Drawing!.Vertices[0];
            Assert.Equal((alpha, width), (vertex.Color.A, vertex.Clip.Z - inner.UITransform.Rect.XMin));
            new SceneObject("events").Add<EventSystem>().RaycastAll(new PointerData(0) { Position = new(160, 110) }, hits);
            Assert.Equal(group.BlocksRaycasts ? 1 : 0, hits.Count);
        }
        Check(128, 50);
        Check(128, 50);
        mask.UITransform.Width = 120;
        group.Alpha = 1;
        group.BlocksRaycasts = true;
        Check(255, 70);
        image.UITransform.AnchoredPosition = new(200, 0);
        Runtime.Frame();
        // At 50 + 200 = 250 the image lies beyond the mask's 120, which must count although the
        // mask belongs to the outer canvas.
        Assert.Equal(0, inner.Drawing!.VertexCount);
    }

    [Fact]
    public void AnUnchangedPlaceMakesNoWork()
    {
        var graphic = Add<Counter>(0);
        Draw().Batches.Clear(); // a canvas that is filled again has some
        // Writes the same value back: the setter runs, but nothing may be marked as changed.
        graphic.Transform.LocalPosition = graphic.Transform.LocalPosition;
        Assert.Empty(Draw().Batches);
    }
}
