namespace Game;

/// <summary>Sits on the effect of a blow, which looks towards the striker. It rocks the model of the thing that was struck.</summary>
public partial class Rocking : Component
{
    /// <summary>The part of a thing that rocks: the child with this name.</summary>
    public const string Part = "models";

    private const float seconds = 0.45f, angle = 5, speed = 34;

    private Transform model;
    private Vector3 axis;
    private float time;

    protected override void OnEnabled()
    {
        model = null;
        time = 0;
    }

    protected override void OnDisabled()
    {
        if (model != null) model.LocalRotation = Quaternion.Identity;
    }

    protected override void OnFrame()
    {
        if (time == 0 && Transform.Parent is var thing && thing != null)
        {
            model = thing.FindChild(Part);
            axis = thing.DirectionToLocal(-Transform.Right);
        }
        time += Time.Delta;
        if (model == null) return;
        float left = float.Max(1 - time / seconds, 0);
        model.LocalRotation = Rotation3.AngleAxis(angle * left * left * MathF.Cos(time * speed - 1), axis);
    }
}
