/*
 * Watches a blinking face and a floating boat over several seconds of frames, and checks counts
 * and ranges rather than single poses.
 */
namespace ClientTests.Presentation;

/// <summary>Small moving things in the scenery.</summary>
public sealed class SceneryTests : TestWorld
{
    [Fact]
    public void EyesCloseForAMoment()
    {
        var face = new SceneObject("face");
        var mesh = face.Add<SkinnedMeshRenderer>();
        // The face needs one shape, as the blink is read from the weight of shape 0.
        mesh.Shapes = [new BlendShape()];
        face.Add<BlinkScript>().blinkPause = 1;
        Watch();

        // A blow in the middle of a blink: another face is shown for a while.
        while (mesh.GetShapeWeight(0) < 100) Runtime.Frame();
        // Switching off stops the blink halfway. The second Watch must count three blinks again,
        // so blinking has to start anew when the face returns.
        face.ActiveSelf = false;
        Runtime.Frame();
        face.ActiveSelf = true;
        Watch();

        void Watch()
        {
            int closed = 0, blinks = 0;
            float last = mesh.GetShapeWeight(0);
            for (int i = 0; i < 130; i++)
            {
                Runtime.Frame();
                float weight = mesh.GetShapeWeight(0);
                if (weight >= 100) closed++;
                // Only the step from below 100 up to it counts, so an eye closed for several
                // frames is one blink.
                if (weight >= 100 && last < 100) blinks++;
                last = weight;
            }
            Assert.Equal(3, blinks);
            Assert.InRange(closed, 9, 20);
        }
    }

    [Fact]
    public void ABoatLeansALittleAndFindsItsHeight()
    {
        var boat = new SceneObject("boat").Add<BoatStayNew>();
        boat.Transform.Position = new Vector3(3, 2, 5);
        boat.Transform.LocalEuler = new Vector3(0, 70, 0);
        float most = 0;
        for (int i = 0; i < 300; i++)
        {
            Runtime.Frame();
            most = float.Max(most, Vector3.Distance(boat.Transform.Up, Vector3.UnitY));
            Assert.Equal(70, boat.Transform.Euler.Y, 0);
        }
        // The distance between the two up vectors is nearly the angle in radians: 0.02 is a little
        // over one degree. The lower bound proves that the boat moves at all.
        Assert.InRange(most, 1e-4f, 0.02f);
        Assert.Equal(0.4f, boat.Transform.Position.Y, 2);
    }
}
