namespace Game;

/// <summary>Sits on the effect of a tree that falls along the effect's forward axis.</summary>
public partial class FelledTree : Component
{
    /// <summary>Keeps the turn in which the tree has grown.</summary>
    [Saved] public Transform model;

    /// <summary>Where the tree leans, seen from itself; zero for a straight one.</summary>
    [Saved] public Vector3 lean;

    /// <summary>Turns the effect so that the tree falls away from a player, as far as it leans there.</summary>
    public void FallAwayFrom(Vector3 feller)
    {
        var grown = Transform.Rotation;
        var away = Vectors.Normalize((Transform.Position - feller) with { Y = 0 });
        var way = away + Vector3.Transform(lean, grown);
        if (way.LengthSquared() < 0.01f) way = Vector3.Cross(Vector3.UnitY, away); // it leans right towards him
        Transform.Rotation = Rotation3.Look(way);
        model.LocalRotation = Quaternion.Inverse(Transform.Rotation) * grown;
    }
}
