namespace Game;

// How a gimmick moves when it is hit, and how it disappears.
public partial class GimmickObject
{
    private const float shudderSeconds = 0.45f, shudderAngle = 5, shudderSpeed = 34;

    /// <summary>The final effect. The object stays until it has ended.</summary>
    [Saved] public ParticleSystem waitDestroyParticle;
    [Saved] public EffectCtrl waitDestroyFx;

    /// <summary>The part that leans when it is hit: the model, not the colliders.</summary>
    [Saved] public Transform shudderRoot;

    private bool requestedDestroy;
    private Vector3 shudderAxis;
    private float shudderTime = shudderSeconds;

    /// <summary>Where the player stood who has struck it last.</summary>
    public Vector3 lastStriker { get; private set; }

    /// <summary>Leans away from the one who has struck, and swings back.</summary>
    public void Shudder(Vector3 striker)
    {
        lastStriker = striker;
        if (shudderRoot == null) return;
        var away = Vectors.Normalize((_transform.Position - striker) with { Y = 0 });
        shudderAxis = _transform.DirectionToLocal(Vector3.Cross(Vector3.UnitY, away));
        shudderTime = 0;
        Wake();
    }

    /// <summary>Removes the object when its final effect has ended. Until then nobody collides with it.</summary>
    public void RequestDestroy()
    {
        if (waitDestroyParticle == null && waitDestroyFx == null)
        {
            Remove();
            return;
        }
        if (waitDestroyParticle != null && waitDestroyParticle.Loops) waitDestroyParticle.Stop();
        if (waitDestroyFx != null && waitDestroyFx.isLoop) waitDestroyFx.Stop();
        if (_collider != null) _collider.Enabled = false;
        isValid = false;
        requestedDestroy = true;
        Wake();
    }

    private void Remove()
    {
        if (EffectManager.isValid) EffectManager.instance.TakeBack(_transform);
        ReturnGauge();
        if (!GimmickManager.isValid || !GimmickManager.instance.TryKeep(this)) Destroy(Owner);
    }

    private bool IsFarewellOver()
    {
        if (!requestedDestroy) return false;
        if (waitDestroyFx != null) waitDestroyFx.OnUpdate();
        return waitDestroyParticle != null && !waitDestroyParticle.IsAlive() || waitDestroyFx != null && waitDestroyFx.isEnd;
    }

    private void UpdateShudder(float dt)
    {
        if (shudderTime >= shudderSeconds) return;
        shudderTime += dt;
        float left = float.Max(1 - shudderTime / shudderSeconds, 0);
        float angle = shudderAngle * left * left * MathF.Cos(shudderTime * shudderSpeed - 1);
        shudderRoot.LocalRotation = Rotation3.AngleAxis(angle, shudderAxis);
    }
}
