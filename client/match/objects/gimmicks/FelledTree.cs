namespace Game;

/// <summary>Sits on the effect of a tree that falls along the effect's forward axis, and turns it so that the tree falls away from the nearest player.</summary>
public partial class FelledTree : Component
{
    /// <summary>Keeps the turn in which the tree has grown.</summary>
    [Saved] public Transform model;

    /// <summary>Where the tree leans, seen from itself; zero for a straight one.</summary>
    [Saved] public Vector3 lean;

    private bool isNew;

    protected override void OnEnabled() => isNew = true;

    /// <summary>In the frame in which the effect appears: the tree must not be seen as the template stands.</summary>
    protected override void OnLateFrame()
    {
        if (isNew && FindNearest() is { } feller) FallAwayFrom(feller);
        isNew = false;
    }

    private void FallAwayFrom(Vector3 feller)
    {
        var grown = Transform.Rotation;
        var away = Vectors.Normalize((Transform.Position - feller) with { Y = 0 });
        var way = away + Vector3.Transform(lean, grown);
        if (way.LengthSquared() < 0.01f) way = Vector3.Cross(Vector3.UnitY, away); // it leans right towards him
        Transform.Rotation = Rotation3.Look(way);
        model.LocalRotation = Quaternion.Inverse(Transform.Rotation) * grown;
    }

    private Vector3? FindNearest()
    {
        if (!PlayerManager.isValid) return null;
        Vector3? found = null;
        float nearest = float.MaxValue;
        foreach (var one in PlayerManager.instance.playerList.list)
        {
            if (one.value.chara is var player && player == null) continue;
            float distance = Vector3.Distance(player._position, Transform.Position);
            if (distance < nearest) (found, nearest) = (player._position, distance);
        }
        return found;
    }
}
