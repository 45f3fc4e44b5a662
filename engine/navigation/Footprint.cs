using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// The cells in which an agent of some size would touch a collider: for each convex piece of it a run of cells a row.
/// </summary>
internal sealed class Footprint
{
    private readonly record struct Run(int Row, int From, int To);

    // Between the middles of two free cells, an agent comes a little nearer to obstacles than in either of them.
    private const float Margin = 0.05f;

    private readonly List<Run> runs = [];
    private readonly float radius, height;
    private readonly CylinderShape body;
    private int placeNumber = -1;

    private Footprint(AgentType agent)
    {
        (radius, height) = (agent.Radius, agent.Height);
        body = new CylinderShape(Math.Max(agent.Height - Navigation.StepHeight, 0.1f), agent.Radius + Margin);
    }

    /// <summary>The footprint of a collider at its present place. Agents of the same size share it.</summary>
    public static Footprint Of(Collider collider, AgentType agent)
    {
        Footprint? print = null;
        foreach (var known in collider.Footprints)
            if (known.radius == agent.Radius && known.height == agent.Height) print = known;
        if (print is null) collider.Footprints.Add(print = new Footprint(agent));
        if (print.placeNumber != collider.PlaceNumber) print.Measure(collider);
        return print;
    }

    /// <summary>Marks its cells in a window of the grid as not free.</summary>
    public void Block(Span<bool> free, int left, int bottom, int width, int depth)
    {
        foreach (var run in runs)
        {
            int row = run.Row - bottom, from = Math.Max(run.From - left, 0), to = Math.Min(run.To - left, width - 1);
            if (row >= 0 && row < depth && from <= to) free.Slice(row * width + from, to - from + 1).Clear();
        }
    }

    private void Measure(Collider collider)
    {
        placeNumber = collider.PlaceNumber;
        runs.Clear();
        foreach (var shape in collider.Shapes)
        {
            var (min, max) = (shape.WorldBoundingBox.Min, shape.WorldBoundingBox.Max);
            int left = Navigation.ToCell(min.X - body.Radius), right = Navigation.ToCell(max.X + body.Radius);
            for (int row = Navigation.ToCell(min.Z - body.Radius); row <= Navigation.ToCell(max.Z + body.Radius); row++)
            {
                // The shape is convex, so all cells between two touched ones are touched as well.
                int from = left, to = right;
                while (from <= right && !Touches(shape, from, row)) from++;
                if (from > right) continue;
                while (!Touches(shape, to, row)) to--;
                runs.Add(new Run(row, from, to));
            }
        }
    }

    private bool Touches(RigidBodyShape shape, int x, int z)
    {
        float ground = GroundHeights.UnderCell(x, z);
        if (float.IsNaN(ground)) return false; // not free anyway
        var place = new JVector(Navigation.MiddleOf(x), ground + Navigation.StepHeight + body.Height / 2, Navigation.MiddleOf(z));
        return NarrowPhase.Overlap(body, shape, JQuaternion.Identity, shape.RigidBody.Orientation, place, shape.RigidBody.Position);
    }
}
