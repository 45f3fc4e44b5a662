/*
 * Checks the ribbon mesh that a Trail draws behind a moving object. The constructor copies a
 * template that has a MeshRenderer and a Trail, Move shifts the copy frame by frame, and Quads
 * reads the ribbon's length back from the mesh.
 */
namespace FrameworkTests;

/// <summary>Ribbons behind objects that move. Numbers of quads say how long they are.</summary>
public sealed class TrailTests : TestWorld
{
    private readonly Trail trail;

    public TrailTests()
    {
        SceneObject.MakeTemplates = true;
        var template = new SceneObject("blade");
        template.Add<MeshRenderer>();
        template.Add<Trail>();
        SceneObject.MakeTemplates = false;
        trail = EngineObject.Copy(template).Get<Trail>();
    }

    /// <summary>
    /// Six indices make the two triangles of one quad.
    /// </summary>
    private int Quads => trail.Get<MeshRenderer>().Mesh.Indices.Length / 6;

    private void Move(int frames, float step = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            // The object moves before the frame runs, so that frame sees the new place. A step of
            // 0 only lets time pass.
            trail.Transform.Position += new Vector3(step, 0, 0);
            Runtime.Frame();
        }
    }

    [Fact]
    public void ItFollowsTheObjectAndFades()
    {
        Move(5, step: 0);
        Assert.False(trail.isAlive);
        Move(2);
        // Places 1 and 2 give one gap and one quad. With place 3 there are two gaps, each cut into
        // three quads, hence 6 below.
        Assert.Equal(1, Quads);
        Move(1);
        // Two points in each gap, also in the first one.
        Assert.Equal(6, Quads);
        var corners = trail.Get<MeshRenderer>().Mesh.Vertices;
        Assert.Equal((new Vector3(0, 0, 1), new Vector3(0, 0, 0)), (Round(corners[^4].Position), Round(corners[^2].Position)));
        // The tail lies at x = 1 in the world and the object at 3, which makes 1 - 3 = -2.
        Assert.Equal(-2, corners[1].Position.X, 3); // in the object's own space
        Move(16, step: 0);
        Assert.Equal((false, 0), (trail.isAlive, Quads));

        // An equally long one is drawn again.
        Move(3);
        Assert.Equal(6, Quads);

        static Vector3 Round(Vector3 place) => new(MathF.Round(place.X, 3), MathF.Round(place.Y, 3), MathF.Round(place.Z, 3));
    }

    [Fact]
    public void ItNeverOutgrowsItsLimit()
    {
        trail.limitTrail = 4;
        trail.active = false;
        trail.active = true;
        for (int i = 0; i < 10; i++)
        {
            Move(1);
            // Four points have at most three gaps between them.
            Assert.InRange(Quads, 0, 3);
        }
        trail.active = false;
        int before = Quads;
        Move(1);
        // An inactive trail keeps its last mesh although the object moves on.
        Assert.Equal(before, Quads);
        trail.active = true;
        Assert.False(trail.isAlive);
    }

    [Fact]
    public void ItBeginsAnewWithItsObjectAndGoesWithIt()
    {
        Move(5);
        trail.Owner.ActiveSelf = false;
        // If the old points outlived the pause, a ribbon would stretch over this jump of about 100
        // m.
        trail.Transform.Position = new Vector3(100, 0, 0);
        trail.Owner.ActiveSelf = true;
        Assert.False(trail.isAlive);
        Move(2);
        Assert.Equal(1, Quads);
        EngineObject.DestroyNow(trail.Owner);
    }
}
