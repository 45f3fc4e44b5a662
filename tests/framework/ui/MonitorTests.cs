/*
 * Checks monitors, UI elements that show a scene of their own through a camera and a render
 * texture. Each one gets a numbered item with a root object, a camera and a place in the world,
 * and gives it back for the next one when it is destroyed. Show and Hide fade the picture, and the
 * camera and the texture have to follow the state of the element.
 */
namespace FrameworkTests.UI;

/// <summary>Live scenes within the UI.</summary>
public sealed class MonitorTests : IDisposable
{
    private readonly UIWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void ScenesLieApartAndAreUsedAgain()
    {
        var monitors = Enumerable.Range(0, 10).Select(_ => Add()).ToArray();
        // Eight places lie in a row, 25 units apart, and the next row is 25 lower. Item 9 is thus
        // the second one of the second row.
        Assert.Equal((new Vector3(0, -50, 0), new Vector3(175, -50, 0), new Vector3(25, -75, 0)), (Place(0), Place(7), Place(9)));
        // Neighbours take turns between two layers.
        Assert.Equal([6, 7, 6], monitors.Take(3).Select(static monitor => monitor.GetMonitorItem().cameraObject.Layer));

        var root = monitors[3].GetMonitorItem().rootObject;
        new SceneObject("model").Transform.SetParent(root.Transform, keepWorld: false);
        EngineObject.Destroy(monitors[3].Owner);
        Runtime.Frame();
        var next = Add().GetMonitorItem();
        // The lowest free item is number 3, with the same root object. The model put under it is
        // gone, leaving one child.
        Assert.Equal((3, root, 1), (next.id, next.rootObject, next.rootTransform.ChildCount));

        // Brings the number back in use to 64, which is the limit. One more monitor can be made,
        // but its item is not valid.
        for (int i = 10; i < 64; i++) Add();
        Assert.False(Add().GetMonitorItem().isValid);

        Vector3 Place(int i) => monitors[i].GetMonitorItem().rootTransform.LocalPosition;
    }

    [Fact]
    public void ItFadesAndCallsBackOnce()
    {
        var monitor = Add();
        var camera = monitor.GetMonitorItem().camera;
        Assert.False(camera.Enabled);
        monitor.Show();
        Assert.True(camera.Enabled);
        Assert.True(monitor.isShow);
        Assert.Equal((300, 200, 0f), (monitor.renderTexture.Width, monitor.renderTexture.Height, monitor.Color.A));
        for (int i = 0; i < 6; i++) Runtime.Frame();
        Assert.Equal(1, monitor.Color.A);

        var told = new List<string>();
        Monitor.onHide = _ => told.Add("hidden");
        monitor.Hide(() => told.Add("done"));
        // The camera goes on during the fade, so that the picture stays live until it has
        // disappeared.
        Assert.True(camera.Enabled);
        for (int i = 0; i < 10; i++) Runtime.Frame();
        // The callback is static and would reach into other tests. It is taken off before the
        // checks, so that a failing one does not leave it behind.
        Monitor.onHide = null;
        Assert.Equal(["done", "hidden"], told);
        Assert.False(camera.Enabled);
        Assert.False(monitor.isShow);
    }

    [Fact]
    public void SwitchedOffItCostsNothingAndComesBackAtOnce()
    {
        var monitor = Add();
        monitor.Show(isImmediate: true);
        Assert.Equal(1, monitor.Color.A);
        monitor.Owner.ActiveSelf = false;
        // The texture is released and the scene switched off together with the element.
        Assert.True(monitor.renderTexture == null);
        Assert.False(monitor.GetMonitorItem().rootObject.Active);
        monitor.Owner.ActiveSelf = true;
        // Switching on again brings a texture and the full picture without a new call of Show, and
        // the camera must draw into that texture.
        Assert.True(monitor.renderTexture != null);
        Assert.Equal(monitor.renderTexture, monitor.GetMonitorItem().camera.Target);
        Assert.Equal(1, monitor.Color.A);
    }

    [Fact]
    public void ItsPictureFollowsItsSizeAtOnce()
    {
        var monitor = Add();
        monitor.Show();
        monitor.UITransform.SizeDelta = new Vector2(400, 150);
        // No frame lies between the change of size and this check. The new texture must also reach
        // the element and the camera, or one would go on with the old one.
        Assert.Equal((400, 150), (monitor.renderTexture.Width, monitor.renderTexture.Height));
        Assert.Equal(monitor.renderTexture, monitor.Texture);
        Assert.Equal(monitor.renderTexture, monitor.GetMonitorItem().camera.Target);
    }

    private Monitor Add() => world.Add<Monitor>(200, 200, 300, 200);
}
