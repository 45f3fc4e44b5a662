/*
 * Draws small scenes in an offscreen window and compares single pixels with the colours expected
 * there. Eye, Square and Canvas build scenes in which one unit is one pixel of a picture of 200 by
 * 100, so a test can tell from its numbers which pixel belongs to what. Draw lets one frame pass
 * and reads the screen; tests whose camera has a target of its own read that instead. Shows then
 * checks a pixel. Each test hands its whole body to OffscreenWindow.Run.
 */
using Silk.NET.OpenGL;
using Shader = Engine.Shader;

namespace DesktopTests;

public sealed class DrawingTests
{
    private static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1), white = Color.White;

    /// <summary>
    /// Half the height is 50, so 100 units fill 100 pixels. The camera stays at the origin and
    /// looks along +Z, where it sees depths from 0 to 100; a smaller z is nearer.
    /// </summary>
    private static Camera Eye(float depth = 0, ClearMode clear = ClearMode.Color)
    {
        var camera = new SceneObject("eye").Add<Camera>();
        camera.Orthographic = true;
        camera.OrthographicSize = 50;
        camera.Near = 0;
        camera.Far = 100;
        (camera.Depth, camera.ClearMode) = (depth, clear);
        return camera;
    }

    /// <summary>A square of so many pixels around a pixel of the screen.</summary>
    private static MeshRenderer Square(float x, float y, float z, float size, Color color, int order = 0, Shader? shader = null)
    {
        var mesh = new Mesh();
        float h = size / 2;
        // Corners are given as -1 or 1, which also yields texture coordinates of 0 or 1. The
        // normal points back at the camera.
        MeshVertex Corner(float cx, float cy) => new(new Vector3(cx * h, cy * h, 0), -Vector3.UnitZ, Color32.White, new Vector2(cx + 1, cy + 1) / 2);
        mesh.SetVertices([Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)]);
        mesh.SetTriangles([0, 1, 2, 2, 3, 0]);
        var renderer = new SceneObject("square").Add<MeshRenderer>();
        renderer.Mesh = mesh;
        // A material for each square, so that a test can change one without touching the others.
        renderer.SharedMaterial = new Material(shader ?? Shader.Find("Plain")) { Color = color };
        renderer.SortingOrder = order;
        // The origin is in the middle of the picture: pixel (50, 50) lies at (-50, 0).
        renderer.Transform.Position = new Vector3(x - 100, y - 50, z);
        return renderer;
    }

    /// <summary>A rectangle on a canvas, so far to the right of the middle. Without a camera it lies in the world.</summary>
    private static CanvasDrawing Canvas(Camera? camera, float x, float z, float width, Color32 color)
    {
        var canvas = new CanvasDrawing(new SceneObject("canvas") { Layer = 5 }) { Camera = camera, Visible = true };
        // The corners reach 20 up and down, but the last vector cuts the drawing off at 10. Only
        // rows 40 to 60 of the picture are filled.
        CanvasVertex Corner(float cx, float cy) => new(new Vector3(cx * width / 2, cy, 0), color, default, new Vector4(-100, -10, 100, 10));
        canvas.Vertices = [Corner(-1, -20), Corner(-1, 20), Corner(1, 20), Corner(1, -20)];
        canvas.Indices = [0, 1, 2, 2, 3, 0];
        (canvas.VertexCount, canvas.IndexCount) = (4, 6);
        canvas.Batches.Add(new CanvasBatch(0, 6, BuiltInShaders.CanvasMaterial));
        canvas.Placement = Matrix4x4.CreateTranslation(x, 0, z);
        // Tells the drawing that its contents are new, so it comes after all of them are set.
        canvas.Changed();
        return canvas;
    }

    private static Texture2D Draw()
    {
        Runtime.Frame();
        return Capture.Screen();
    }

    /// <summary>
    /// Alpha counts in the distance as well. The tolerance of 0.02 is about 5 of 255 steps in a
    /// single channel.
    /// </summary>
    private static void Shows(Texture2D picture, int x, int y, Color expected)
    {
        Color seen = picture.GetPixel(x, y);
        Assert.True(Vector4.Distance(seen.ToVector(), expected.ToVector()) < 0.02f, $"({x}, {y}) is {seen}, not {expected}");
    }

    [Fact]
    public void DepthDecidesUnlessAnOrderIsGiven() => OffscreenWindow.Run(() =>
    {
        // All layers but 8. The white square below is on that layer and must not appear.
        Eye().CullingMask = ~(1 << 8);
        Square(50, 50, 20, 60, red);
        Square(60, 50, 10, 20, green);
        Square(150, 50, 10, 60, red);
        // Lies behind the red square, so it shows only because its order draws it later and its
        // shader doesn't test depth.
        Square(150, 50, 20, 20, green, order: 1).Material!.Shader = new Shader
        {
            Fragment = "uniform vec4 _Color = vec4(1); out vec4 result; void main() { result = _Color; }", DepthTest = false,
        };
        Square(100, 20, 1, 30, white).Owner.Layer = 8;
        var picture = Draw();
        Shows(picture, 60, 50, green);
        Shows(picture, 35, 50, red);
        Shows(picture, 150, 50, green);
        Shows(picture, 100, 20, Color.Black);
    });

    [Fact]
    public void CanvasesAndRenderersShareOneOrder() => OffscreenWindow.Run(() =>
    {
        var eye = Eye();
        // Layer 5 is the one that Canvas uses; the square below is moved there to be seen together
        // with them.
        eye.CullingMask = 1 << 5;
        for (int order = 1; order <= 3; order += 2)
        {
            // Higher orders are narrower, so that each shows beside the next. They lie on the far plane, like canvases with the lowest order.
            Canvas(eye, 0, 100, 80 - order * 20, order == 1 ? red : blue).SortingOrder = order;
        }
        Square(100, 50, 50, 40, green, order: 2).Owner.Layer = 5;
        var picture = Draw();
        // The red canvas covers columns 70 to 130, the green square 80 to 120 and the blue canvas
        // 90 to 110, so each pixel here lies where one of them is on top.
        Shows(picture, 75, 50, red);
        Shows(picture, 85, 50, green);
        Shows(picture, 100, 50, blue);
        // Above the cut of the canvases at row 60, while the square reaches up to row 70.
        Shows(picture, 75, 65, Color.Black);
        Shows(picture, 100, 65, green);
    });

    [Fact]
    public void ShadersCanTellSignsInTheWorldByTheirAlpha() => OffscreenWindow.Run(() =>
    {
        var eye = Eye();
        eye.Target = new RenderTexture(200, 100);
        Canvas(null, -50, 50, 20, red);
        Canvas(eye, 50, 50, 20, red);
        Runtime.Frame();
        var picture = Capture.Read(eye.Target);
        // The canvas without a camera leaves alpha 0. The background and the canvas with a camera
        // have 255.
        Assert.Equal((0, 255, 255), (picture.GetPixel(50, 50).A, picture.GetPixel(100, 50).A, picture.GetPixel(150, 50).A));
        // Only the alpha is 0; the red itself is written in full.
        Shows(picture, 50, 50, new Color(1, 0, 0, 0));
    });

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void ALaterCameraShowsWhatAnEarlierOneDrew(int samples) => OffscreenWindow.Run(() =>
    {
        // Set before the texture is made, so that the case with 4 samples may have them.
        RenderTexture.MostSamples = 4;
        var first = Eye(depth: -1);
        // The first camera sees only layer 1 and the second only layer 0, so the tilted square can
        // reach the screen only by way of the texture.
        first.CullingMask = 1 << 1;
        first.Background = blue;
        first.Target = new RenderTexture(200, 100, hasDepth: true, samples);
        var tilted = Square(100, 75, 10, 50, red);
        tilted.Owner.Layer = 1;
        tilted.Transform.LocalEuler = new Vector3(0, 0, 3);
        // The higher depth makes this camera draw after the first, when the texture is complete.
        Eye(depth: 1).CullingMask = 1;
        var shown = Square(100, 50, 10, 100, white);
        // Twice as wide, the square of 100 covers the whole picture of 200 by 100.
        shown.Transform.LocalScale = new Vector3(2, 1, 1);
        shown.Material!.MainTexture = first.Target;
        var picture = Draw();
        Shows(picture, 100, 85, red);
        Shows(picture, 100, 20, blue);
        // Along the tilted lower edge near row 50, several samples give pixels between red and
        // blue. With one sample each pixel is either one or the other, so none may be counted.
        int mixed = 0;
        for (int x = 80; x < 120; x++)
            for (int y = 45; y < 55; y++)
                if (picture.GetPixel(x, y) is { R: > 20 and < 235 }) mixed++;
        Assert.Equal(samples > 1, mixed > 0);

        // The material still holds the same texture, whose storage has now changed. The next frame
        // must show the new contents.
        first.Target.Resize(50, 50);
        Shows(Draw(), 100, 20, blue);
    });

    [Fact]
    public void CommandListsDrawAndCopy() => OffscreenWindow.Run(() =>
    {
        var eye = Eye();
        eye.Target = new RenderTexture(200, 100);
        var square = Square(50, 50, 10, 20, red);
        var glow = new CommandList("glow");
        var block = new PropertyBlock();
        block.Set("_Color", green);
        glow.Draw(square.Mesh!, Matrix4x4.CreateTranslation(0, 0, 10), square.SharedMaterial!, block);
        // Changed after the draw was recorded. The mesh must still come out green, so the list has
        // to keep the values from the time of the call.
        block.Set("_Color", blue);
        eye.AddCommands(CameraEvent.AfterOpaque, glow);
        int half = PropertyId.Of("_Half");
        var invert = new Material(new Shader
        {
            Fragment = "in vec2 at; out vec4 result; uniform sampler2D _MainTex; void main() { result = vec4(1. - texture(_MainTex, at).rgb, 1); }",
            DepthTest = false, DepthWrite = false,
        });
        var copy = new CommandList("copy");
        copy.GetTemporary(half, 100, 50);
        // A texture can't be read while it is being drawn to, so the picture goes through a
        // temporary one, inverted on the way there and copied back plainly.
        copy.Copy(eye.Target, half, invert);
        copy.Copy(half, eye.Target);
        eye.AddCommands(CameraEvent.AfterEverything, copy);
        Runtime.Frame();
        var picture = Capture.Read(eye.Target);
        // Inverted, the red square is cyan, the green mesh from the list magenta and the black
        // background white.
        Shows(picture, 50, 50, new Color(0, 1, 1));
        Shows(picture, 100, 50, new Color(1, 0, 1));
        Shows(picture, 150, 50, white);
        eye.RemoveAllCommands();
        Runtime.Frame();
        // Without the lists nothing draws the mesh in the middle any more, and nothing inverts the
        // background.
        Shows(Capture.Read(eye.Target), 100, 50, Color.Black);
    });

    [Fact]
    public void TheSunThrowsShadows() => OffscreenWindow.Run(() =>
    {
        var eye = Eye();
        eye.Transform.Position = new Vector3(0, 50, 0);
        // Looks straight down, so that a column of the picture is x + 100 and a row is z + 50.
        eye.Transform.Euler = new Vector3(90, 0, 0);
        var sun = new SceneObject("sun").Add<Light>();
        // Shines down at 45 degrees towards +X, so a shadow is moved sideways by as much as its
        // thing stands above the ground.
        sun.Transform.Euler = new Vector3(45, 90, 0);
        sun.ShadowSize = 60;
        sun.ShadowDistance = 100;
        sun.ShadowDepth = 200;
        // Brings the place into the shadow map's range of 0 to 1 and darkens it where the map
        // holds something nearer to the sun. The added .01 keeps a surface from shadowing itself,
        // and places beyond the map's depth stay lit.
        var lit = new Shader
        {
            Vertex = """
                out vec3 place;
                void main() { vec4 p = placement() * vec4(position, 1); place = p.xyz; gl_Position = worldToClip * p; }
                """,
            Fragment = """
                in vec3 place;
                out vec4 result;
                void main() {
                    vec3 q = (shadowMat * vec4(place, 1)).xyz * .5 + .5;
                    result = vec4(light * (q.z > 1. ? 1. : step(q.z, texture(shadowMap, q.xy).r + .01)), 1);
                }
                """,
        };
        var ground = Square(100, 50, 0, 100, white, shader: lit);
        ground.Transform.Euler = new Vector3(90, 0, 0);
        ground.CastsShadow = false;
        // Ten above the ground: its shadow falls ten further along x.
        var thing = Square(80, 50, 0, 10, white, shader: lit);
        thing.Transform.Position = new Vector3(-20, 10, 0);
        thing.Transform.Euler = new Vector3(90, 0, 0);
        var picture = Draw();
        // The thing covers columns 75 to 85 and its shadow 85 to 95. The next two pixels are the
        // thing itself, which is lit, and open ground.
        Shows(picture, 90, 50, Color.Black);
        Shows(picture, 80, 50, white);
        Shows(picture, 110, 50, white);
        // Turned round, the sun throws the shadow towards -X, from column 80 to 70, and column 90
        // is lit again.
        sun.Transform.Euler = new Vector3(45, 270, 0);
        picture = Draw();
        Shows(picture, 70, 50, Color.Black);
        Shows(picture, 90, 50, white);
        ground.ReceivesShadow = false;
        Shows(Draw(), 70, 50, white);
    });

    [Fact]
    public void MeshesFollowTheirBones() => OffscreenWindow.Run(() =>
    {
        Eye();
        var still = Square(50, 50, 10, 20, red);
        var mesh = still.Mesh!;
        // The two left corners follow the first bone, the two right ones the second.
        mesh.SetSkin([new(0), new(0), new(1), new(1)]);
        // Only lends its mesh and material; drawn itself, it would cover the pixels under test.
        still.Enabled = false;
        var skinned = new SceneObject("skinned").Add<SkinnedMeshRenderer>();
        skinned.Transform.Position = new Vector3(-50, 0, 10);
        skinned.Mesh = mesh;
        skinned.SharedMaterial = still.SharedMaterial;
        Transform a = new SceneObject("a").Transform, b = new SceneObject("b").Transform;
        // Comes before the second bone moves: the bones' places at this time are the rest pose,
        // and only movement after it bends the mesh.
        skinned.SetBones([a, b]);
        b.Position = new Vector3(50, 0, 0);
        var picture = Draw();
        // The left edge stays at column 40 while the right one goes from 60 to 110, so the square
        // is stretched and not just moved.
        Shows(picture, 45, 50, red);
        Shows(picture, 105, 50, red);
        Shows(picture, 115, 50, Color.Black);
        // OpenGL promises a vertex shader room for so many. The driver of these tests has far more.
        Assert.InRange(UniformVectors(), 1, 256);
    });

    /// <summary>How many vectors the uniforms of the program that drew last take, those in blocks aside.</summary>
    private static int UniformVectors()
    {
        // Needs the window's OpenGL context to be current, so it can be called only within
        // OffscreenWindow.Run.
        var gl = GL.GetApi(static name => SDL.SDL3.SDL_GL_GetProcAddress(name));
        uint program = (uint)gl.GetInteger(GetPName.CurrentProgram);
        gl.GetProgram(program, ProgramPropertyARB.ActiveUniforms, out int count);
        int vectors = 0;
        for (uint i = 0; i < count; i++)
        {
            string name = gl.GetActiveUniform(program, i, out int length, out UniformType type);
            // Uniforms in blocks have no location and are skipped. A matrix takes four vectors for
            // each element, so an array of two counts 8; other types count as one each.
            if (gl.GetUniformLocation(program, name) >= 0) vectors += length * (type == UniformType.FloatMat4 ? 4 : 1);
        }
        return vectors;
    }

    [Fact]
    public void ABrokenShaderDrawsPinkAndSaysWhy() => OffscreenWindow.Run(() =>
    {
        Eye();
        Square(100, 50, 10, 40, red, shader: new Shader { Name = "Broken", Fragment = "void main() { float a = oops; }" });
        Shows(Draw(), 100, 50, new Color(1, 0, 1));
        // Takes the errors out of the log as well, since a test that leaves any there fails.
        string logged = string.Join('\n', LoggedErrors.Take());
        Assert.Contains("\"Broken\"", logged);
        Assert.Contains("oops", logged);
    });

    [Fact]
    public void KeywordsAndTexturesChangeWhatIsShown() => OffscreenWindow.Run(() =>
    {
        Eye();
        var shader = new Shader
        {
            Fragment = """
                in vec2 at;
                out vec4 result;
                uniform sampler2D _MainTex;
                uniform vec4 _Stripes[2];
                void main() {
                #ifdef STRIPES
                    result = _Stripes[at.x < .5 ? 0 : 1];
                #else
                    result = texture(_MainTex, at);
                #endif
                }
                """,
        };
        var square = Square(100, 50, 10, 40, white, shader: shader);
        // Point filtering keeps the four texels apart, so that each quarter of the square has one
        // plain colour.
        var texture = new Texture2D(2, 2) { Filter = TextureFilter.Point };
        texture.SetPixels([red, green, blue, white]);
        square.Material!.MainTexture = texture;
        var picture = Draw();
        // The pixels are given row by row from the lower left: red and green below, blue and white
        // above.
        Shows(picture, 90, 40, red);
        Shows(picture, 110, 40, green);
        Shows(picture, 90, 60, blue);
        // The texture has been drawn already, so this also checks that changed pixels reach the
        // graphics card.
        texture.SetPixels([green, green, green, green]);
        Shows(Draw(), 90, 60, green);
        // Eight numbers for two vectors: blue for the left half, red for the right. They take
        // effect only with the keyword, which chooses the other branch of the shader.
        square.Material.Set("_Stripes", [0, 0, 1, 1, 1, 0, 0, 1]);
        square.Material.SetKeyword("STRIPES", true);
        picture = Draw();
        Shows(picture, 90, 40, blue);
        Shows(picture, 110, 40, red);
    });

    /// <summary>
    /// There is no camera here, so nothing else wipes the picture between frames. After the image
    /// has moved from column 100 to 150, its old place must be black.
    /// </summary>
    [Fact]
    public void OverlaysLeaveNoTracesWhereNoCameraClears() => OffscreenWindow.Run(() =>
    {
        var image = new SceneObject("image").Add<Image>();
        image.Transform.SetParent(new SceneObject("canvas").Add<Canvas>().Transform, keepWorld: false);
        (image.UITransform.Size, image.Color) = (new Vector2(20), red);
        Shows(Draw(), 100, 50, red);
        image.UITransform.AnchoredPosition = new Vector2(50, 0);
        var picture = Draw();
        Shows(picture, 150, 50, red);
        Shows(picture, 100, 50, Color.Black);
    });
}
