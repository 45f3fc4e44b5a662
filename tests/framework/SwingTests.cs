/*
 * Checks how chains of swinging bones react to gravity, colliders, wind and being switched off.
 * Hang builds a root with three bones in a straight line along +Z as a template, applies a test's
 * settings to it, copies it and returns the copy with its bones. A test then runs frames and
 * compares world positions, with the root at the origin unless the test moves it. Sagging
 * therefore shows as a negative Y, and a chain at rest has its tip at (0, 0, 0.3).
 */
namespace FrameworkTests;

/// <summary>Chains of bones that hang from a root, a tenth of a metre each.</summary>
public sealed class SwingTests : TestWorld
{
    private const float Length = 0.1f;

    /// <summary>Three bones that stick out ahead of their root.</summary>
    private static (SwingerRoot Root, Transform[] Bones) Hang(Action<SwingerRoot> set = null)
    {
        SceneObject.MakeTemplates = true;
        var root = new SceneObject("root").Add<SwingerRoot>();
        var last = root.Transform;
        for (int i = 0; i < 3; i++)
        {
            var bone = new SceneObject("bone" + i).Transform;
            bone.SetParent(last, keepWorld: false);
            bone.LocalPosition = new Vector3(0, 0, Length);
            last = bone;
        }
        (root.radius, root.enableWind) = (0.01f, false);
        // Runs on the template before it is copied, so the copy has these settings from its first
        // frame. Null keeps the defaults above.
        set?.Invoke(root);
        SceneObject.MakeTemplates = false;
        var chain = EngineObject.Copy(root);
        var bones = new Transform[3];
        // Each step goes down to the only child of the bone before, so bones[0] hangs from the
        // root and bones[2] is the tip. They belong to the copy, not to the template.
        for (var (at, i) = (chain.Transform, 0); i < 3; i++) bones[i] = at = at.Child(0);
        return (chain, bones);
    }

    [Fact]
    public void AChainBendsUnderItsWeightAndKeepsItsLength()
    {
        var (_, still) = Hang(static chain => chain.enableGravity = false);
        var (root, bones) = Hang();
        Frames(60);
        Assert.True(Vector3.Distance(still[2].Position, new Vector3(0, 0, Length * 3)) < 1e-3f, $"{still[2].Position}");
        Assert.True(bones[2].Position.Y < -Length, $"{bones[2].Position}");
        for (int i = 0; i < 3; i++) Assert.Equal(Length, Vector3.Distance(bones[i].Position, i == 0 ? Vector3.Zero : bones[i - 1].Position), 3);
        // Each bone points along the way from the one before.
        Assert.True(Vector3.Dot(bones[1].Forward, Vector3.Normalize(bones[1].Position - bones[0].Position)) > 0.999f);

        // A jump of 5 m in a single frame must not stretch the chain: the tip stays within 0.301 m
        // of the root.
        root.Transform.Position = new Vector3(5, 0, 0);
        Frames(1);
        Assert.True(Vector3.Distance(bones[2].Position, root.Transform.Position) <= Length * 3.01f);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void ChainsStayOutOfPlanesAndSpheres(bool isPlane)
    {
        var (root, bones) = Hang(chain =>
        {
            if (isPlane)
            {
                chain.planeCollider = chain.Add<SwingerPlaneCollider>();
                chain.planeCollider.localOffset = -0.05f;
                return;
            }
            var spheres = chain.Add<SwingerSphereCollider>();
            // The root is neither moved nor turned, so the offset is also the world position of
            // the centre. It lies 0.1 below the resting place of the second bone, which therefore
            // starts just outside the radius of 0.09.
            spheres.datas = [new() { transform = chain.Transform, radius = 0.09f, offsets = [new Vector3(0, -0.1f, 0.2f)] }];
            chain.colliders = [spheres];
        });
        Frames(60);
        foreach (var bone in bones)
            Assert.True(isPlane ? bone.Position.Y > -0.06f : Vector3.Distance(bone.Position, new Vector3(0, -0.1f, 0.2f)) > 0.09f, $"{bone.Name} {bone.Position}");
        // Without this a chain that never moved would pass too.
        Assert.NotEqual(0, bones[2].Position.Y);
        Assert.NotNull(root);
    }

    /// <summary>Several callers may hold all chains; the last one lets go.</summary>
    [Fact]
    public void ChainsRestWhileAnybodyHoldsThem()
    {
        var (root, bones) = Hang();
        Frames(30);
        SwingerRoot.SetAllDisable(true, 0);
        Assert.Equal(0, bones[2].Position.Y, 4);
        SwingerRoot.SetAllDisable(true, 3);
        // Holder 3 has not let go yet, so the release by holder 0 changes nothing.
        SwingerRoot.SetAllDisable(false, 0);
        Frames(10);
        Assert.Equal(0, bones[2].Position.Y, 4);
        SwingerRoot.SetAllDisable(false, 3);
        Frames(10);
        Assert.True(bones[2].Position.Y < -0.01f);
        root.Enabled = false;
        // No frame has run since the chain was disabled: the bones go back to their rest pose at
        // once.
        Assert.Equal(0, bones[2].Position.Y, 4);
    }

    [Fact]
    public void WindBlowsAsLongAsItIsThere()
    {
        var (_, bones) = Hang(static chain => (chain.enableGravity, chain.enableWind) = (false, true));
        var wind = new SceneObject("wind").Add<SwingerWind>();
        // A quarter turn about Y points the wind's forward axis to +X, the axis measured below.
        wind.Transform.LocalEuler = new Vector3(0, 90, 0);
        Frames(40);
        Assert.True(bones[2].Position.X > 0.02f, $"{bones[2].Position}");
        wind.Enabled = false;
        Frames(60);
        Assert.Equal(0, bones[2].Position.X, 3);
    }
}
