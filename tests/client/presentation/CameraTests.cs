/*
 * Checks how the main camera follows its target, takes over a stage's field of view, shakes and
 * draws to a texture, and besides that angle clamping, renderer tints and the packing of the
 * managers. The constructor builds a fresh render manager for each test; the tests move the target
 * or call the manager, run frames and read the camera's transform.
 */
using Game.Content;

namespace ClientTests.Presentation;

/// <summary>The main camera on its way after its target. Frames last a thirtieth of a second.</summary>
public sealed class CameraTests : TestWorld
{
    private readonly RenderManager manager;
    private readonly Transform target, camera;

    public CameraTests()
    {
        // The manager is built as a template and then instantiated. The switch has to be off again
        // first, or the objects made afterwards would be templates too.
        SceneObject.MakeTemplates = true;
        var template = Managers.Render();
        SceneObject.MakeTemplates = false;
        manager = InstantiateUtility.Instantiate(template).Get<RenderManager>();
        (target, camera) = (manager.mainCameraTransform, manager.forTimeline);
    }

    [Fact]
    public void TheCameraFollowsSmoothlyAndLeapsWhenTold()
    {
        Assert.Equal(camera.Get<Camera>(), Camera.Main);
        target.Position = new Vector3(0, 0, 10);
        Frames(1);
        Assert.Equal(1, camera.Position.Z, 3); // a tenth of the way
        Assert.True(manager.mainCamera.FieldOfView > 45);
        Frames(60);
        // With a tenth of the remaining way in each frame, 61 frames leave 10 * 0.9^61, about
        // 0.016.
        Assert.InRange(camera.Position.Z, 9.9f, 10);

        target.Position = new Vector3(50, 0, 0);
        target.Euler = new Vector3(0, 90, 0);
        manager.ResetSmoothPosition();
        Assert.Equal(target.Position, camera.Position);
        // Without smoothing the camera is at the target as soon as it is read, with no frame
        // between.
        manager.enabledCameraSmooth = false;
        target.Position = Vector3.One;
        Assert.True(Vectors.Near(Vector3.One, camera.Position));
        manager.enabledCameraSmooth = true;
        manager.disableTrackPlayer = true;
        target.Position = Vector3.Zero;
        Frames(3);
        Assert.True(Vectors.Near(Vector3.One, camera.Position));
    }

    [Fact]
    public void TheViewOfAStageStaysAsWideAsItIsAfterASlowFrame()
    {
        float usual = manager.mainCamera.FieldOfView;
        var lens = new SceneObject("Stage").Add<Camera>();
        lens.FieldOfView = 30;
        lens.Add<StageCamera>();
        lens.Transform.Position = Vector3.UnitX; // the view drifts
        // Half a second in one frame is a big step for the blend; the exact 30 shows that it
        // doesn't overshoot.
        Runtime.Frame(0.5);
        Assert.Equal(30, manager.mainCamera.FieldOfView);
        EngineObject.DestroyNow(lens.Owner);
        Frames(300);
        Assert.Equal(usual, manager.mainCamera.FieldOfView, 1);
    }

    [Fact]
    public void AShakeLiftsTheCameraAndLeavesItWhereItWas()
    {
        // Half a second is 15 frames, with three whole waves 0.2 high. Frame 1 stands at sin(72°)
        // * 0.2, about 0.19, and frame 15 is back at 0.
        manager.ShakeCamera(0.5f, 0.2f, 3);
        for (int i = 1; i <= 15; i++)
        {
            Frames(1);
            Assert.Equal(0.2f * MathF.Sin(MathF.Tau * 3 * i / 15), camera.Position.Y, 3);
        }
        Frames(1);
        Assert.Equal(0, camera.Position.Y, 4);
        // A shake of no length must still leave a usable height; NaN would fail here too.
        manager.ShakeCamera(0, 1, 1);
        Frames(2);
        Assert.Equal(0, camera.Position.Y, 4);
    }

    [Fact]
    public void ThePictureHasTheSizeOfTheScreen()
    {
        Screen.Resize(640, 360);
        Assert.Equal((640, 360), (manager.renderTex.Width, manager.renderTex.Height));
    }

    /// <summary>
    /// The range is open at -180 and closed at 180: -190 + 360 = 170, 181 - 360 = -179, and -180
    /// becomes 180.
    /// </summary>
    [Theory]
    [InlineData(-190, 170)]
    [InlineData(540, 180)]
    [InlineData(181, -179)]
    [InlineData(-180, 180)]
    [InlineData(30, 30)]
    public void AnglesLieAround0(float angle, float clamped) => Assert.Equal(clamped, MathUtility.AngleClamp(angle));

    [Fact]
    public void TintsComeAndGo()
    {
        var renderer = new SceneObject("Thing").Add<MeshRenderer>();
        var tint = new RendererProperty();
        tint.renderers.Add(renderer);
        tint.mainColor = Color.Black;
        Assert.True(renderer.Block.TryGet(PropertyId.Color, out var value));
        Assert.Equal(Color.Black.ToVector(), value.Number);
        tint.Clear();
        Assert.True(renderer.Block.IsEmpty);
    }

    [Fact]
    public void TheManagersCanBePacked()
    {
        using var world = new AssetWorld();
        world.Pack(pack =>
        {
            foreach (var manager in Managers.All()) pack.Add("xor/one/managers/" + manager.Name, manager);
        });
        Assert.True(world.Update());
        var sounds = world.Load<SceneObject>(new AssetPath("xor/one/managers/SoundManager"));
        Assert.Equal(1, sounds.Get<TZKSoundManager>().sfxRollOffCurve.At(0.1f));
    }
}
