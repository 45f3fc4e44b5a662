/*
 * Checks how the engine turns places into pixels and back, and how it keeps drawing data: shader
 * defaults, materials, property blocks, textures, sprites, the main light and render hooks. The
 * tests build objects directly and read values back; just the last one runs a frame, because its
 * hooks are called while drawing. Engine state is global, so the constructor and Dispose reset it
 * around a test. Near compares with a tolerance, since projecting is floating-point work.
 */
namespace EngineTests;

public sealed class DrawingDataTests : IDisposable
{
    public DrawingDataTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-2f, $"expected {expected}, got {actual}");

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void CamerasTurnPlacesIntoPixelsAndBack(bool orthographic)
    {
        var camera = new SceneObject("eye").Add<Camera>();
        camera.Orthographic = orthographic;
        camera.Transform.Position = new Vector3(3, 2, 1);
        camera.Transform.Euler = new Vector3(10, 90, 0);
        var ahead = camera.Transform.Position + camera.Transform.Forward * 7;
        // The centre (667, 375) is half of the default screen, 1334 by 750. Z is the distance
        // along Forward in world units, so a place 7 units ahead has Z 7 in both projections.
        Near(new Vector3(667, 375, 7), camera.WorldToScreen(ahead));
        Assert.True(camera.WorldToScreen(ahead + camera.Transform.Up).Y > 375);
        Assert.True(camera.WorldToScreen(ahead + camera.Transform.Right).X > 667);
        // Only the sign of Z tells a place behind the camera from one in front of it.
        Assert.True(camera.WorldToScreen(camera.Transform.Position - camera.Transform.Forward).Z < 0);
        var pixel = new Vector3(100, 700, 12);
        Near(pixel, camera.WorldToScreen(camera.ScreenToWorld(pixel)));
        var ray = camera.ScreenToRay(new Vector2(100, 700));
        var hit = camera.WorldToScreen(ray.At(20));
        // The ray must pass through its pixel however far one follows it; the depth reached at 20
        // units is left out by setting Z to 0.
        Near(new Vector3(100, 700, 0), hit with { Z = 0 });
        camera.Target = new RenderTexture(200, 100);
        // The target's size takes the place of the screen's at once: half of 200 by 100 is (100,
        // 50), and the depth stays 7.
        Near(new Vector3(100, 50, 7), camera.WorldToScreen(ahead));
    }

    [Theory]
    [InlineData(800, 400, 400)] // wide enough: as without
    [InlineData(400, 400, 200)]
    public void OnANarrowTargetACameraSeesAsWideAsBefore(int width, int height, int pixelsForOneUnit)
    {
        var camera = new SceneObject("eye").Add<Camera>();
        // Half of this angle has a tangent of 0.5, so at distance 1 a wide target shows exactly
        // 0.5 units above its middle.
        camera.FieldOfView = 53.1301f;
        camera.NarrowestAspect = 2;
        camera.Target = new RenderTexture(width, height);
        var seen = camera.WorldToScreen(new Vector3(0.5f, 0.5f, 1));
        // At 800 by 400 this expects (600, 400), on the upper edge. At 400 by 400 the aspect 1 is
        // below 2, so the view stays 2 units wide, a unit shrinks to 200 pixels and the place
        // lands on (300, 300). Z isn't compared.
        Near(new Vector3(width + pixelsForOneUnit, height + pixelsForOneUnit, 2) / 2, seen with { Z = 1 });
        Near(new Vector3(0.5f, 0.5f, 1), camera.ScreenToWorld(seen));
    }

    [Fact]
    public void MaterialsReadWhatTheirShaderDeclares()
    {
        var shader = new Shader
        {
            Name = "Test/Glow",
            Fragment = """
                uniform vec4 _Color = vec4(1, 0.5, .25, 1);
                uniform float _Rate = 2.5;
                uniform sampler2D _MainTex;
                """,
        };
        // Giving a shader a name is enough for Find to know it; nothing registers it here.
        Assert.Same(shader, Shader.Find("Test/Glow"));
        var material = new Material(shader);
        Assert.True(material.Has("_Color"));
        Assert.True(material.Has("_MainTex"));
        Assert.False(material.Has("_Other"));
        Assert.Equal(new Color(1, 0.5f, 0.25f), material.Color);
        Assert.Equal(2.5f, material.GetFloat("_Rate"));
        material.SetKeyword("SOFT", true);
        // The copy must own its keywords and values, or the changes to it would show in the first
        // material too.
        var copy = new Material(material) { Color = Color.Black };
        copy.SetKeyword("SOFT", false);
        Assert.True(material.IsKeywordOn("SOFT"));
        Assert.False(copy.IsKeywordOn("SOFT"));
        Assert.Equal(new Color(1, 0.5f, 0.25f), material.Color);
    }

    [Fact]
    public void OneBlockServesManyRenderers()
    {
        var a = new SceneObject("a").Add<MeshRenderer>();
        var b = new SceneObject("b").Add<MeshRenderer>();
        var shared = new Material(Shader.Find("Plain"));
        a.SharedMaterial = b.SharedMaterial = shared;
        var block = new PropertyBlock();
        block.Set("_Color", Color.Black);
        // Assigning a block takes its values as they are now. That is why a stays black when the
        // same block is refilled with white for b, and why Clear doesn't empty b.
        a.Block = block;
        block.Set("_Color", Color.White);
        b.Block = block;
        Assert.True(a.Block!.TryGet(PropertyId.Color, out var value));
        Assert.Equal(new Vector4(0, 0, 0, 1), value.Number);
        block.Clear();
        a.Block = block;
        Assert.True(a.Block.IsEmpty);
        Assert.False(b.Block!.IsEmpty);

        // Reading Material gives the renderer a copy of its own, so the black stays off the shared
        // material, which SharedMaterial still returns.
        a.Material!.Color = Color.Black;
        Assert.Equal(Color.White, shared.Color);
        Assert.Same(shared, a.SharedMaterial);
        // Materials hands out the renderer's own copies. Putting them back after a swap must
        // restore the black one, not make a fresh copy of it from the shared material.
        var looks = a.Materials;
        a.Materials = [shared];
        a.Materials = looks;
        Assert.Equal(Color.Black, a.Material!.Color);
    }

    [Fact]
    public void PicturesKeepTheirPixels()
    {
        var texture = new Texture2D(3, 2);
        // Pixels go row by row, at y * 3 + x: (1, 0) is the second entry, with alpha 128, and (2,
        // 1) the sixth, red.
        texture.SetPixels([new(1, 2, 3, 0), new(4, 5, 6, 128), new(7, 8, 9), new(10, 20, 30, 40), default, new(255, 0, 0)]);
        var read = Texture2D.FromFile(texture.EncodePng())!;
        Assert.Equal((3, 2), (read.Width, read.Height));
        Assert.Equal(texture.GetPixel(1, 0), read.GetPixel(1, 0));
        Assert.Equal(new Color32(255, 0, 0), read.GetPixel(2, 1));
        Assert.Null(Texture2D.FromFile([1, 2, 3]));

        var sprite = new Sprite(new Texture2D(100, 50), new Rect(10, 10, 40, 20), new Vector4(5, 5, 10, 5));
        // The rectangle's edges divided by the texture's size: 10/100, 10/50, 50/100, 30/50. The
        // inner one is first narrowed by the border: 15/100, 15/50, 40/100, 25/50.
        Assert.Equal(new Vector4(0.1f, 0.2f, 0.5f, 0.6f), sprite.OuterUV);
        Assert.Equal(new Vector4(0.15f, 0.3f, 0.4f, 0.5f), sprite.InnerUV);
    }

    [Fact]
    public void TheLightBeforeShinesAgainWhenTheLastOneGoes()
    {
        var home = new SceneObject("home").Add<Light>();
        var island = new SceneObject("island").Add<Light>();
        Assert.Same(island, Light.Main);
        // The newest light is the main one, so removing it has to fall back to the light made
        // before it.
        EngineObject.DestroyNow(island.Owner);
        Assert.Same(home, Light.Main);
    }

    private sealed class Facing : Component
    {
        public List<string> Seen = [];
        protected override void OnBeforeRender(Camera camera) => Seen.Add(camera.Name);
        protected override void OnCameraPreRender() => Seen.Add("pre");
    }

    [Fact]
    public void CamerasCallInTheirOrderBeforeTheyDraw()
    {
        var thing = new SceneObject("thing") { Layer = 3 };
        thing.Transform.Position = new Vector3(0, 0, 5);
        var mesh = new Mesh();
        mesh.SetVertices([new(default, default, Color32.White), new(Vector3.UnitY, default, Color32.White), new(Vector3.UnitX, default, Color32.White)]);
        mesh.SetTriangles([0, 1, 2]);
        thing.Add<MeshRenderer>().Mesh = mesh;
        var facing = thing.Add<Facing>();
        // The thing is on layer 3: mask -1 takes in all layers, 1 << 3 just that one, and its
        // complement all others. The cameras are made out of order so that only Depth can explain
        // the result.
        foreach (var (name, depth, mask) in new[] { ("late", 5, -1), ("early", 1, 1 << 3), ("blind", 0, ~(1 << 3)) })
        {
            var camera = new SceneObject(name).Add<Camera>();
            (camera.Depth, camera.CullingMask) = (depth, mask);
        }
        // What a camera's own hook reads of the objects in view is from this very frame.
        Camera.All[1].Owner.Add<Facing>().Seen = facing.Seen;
        Runtime.Frame();
        // "blind" draws first but doesn't see layer 3, so it leaves no name. For "early" the
        // object's hook comes before the camera's own "pre".
        Assert.Equal(["early", "pre", "late"], facing.Seen);
    }
}
