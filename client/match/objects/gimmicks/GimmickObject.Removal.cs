namespace Game;

// How a gimmick disappears.
public partial class GimmickObject
{
    /// <summary>The final effect. The object stays until it has ended.</summary>
    [Saved] public ParticleSystem waitDestroyParticle;
    [Saved] public EffectCtrl waitDestroyFx;

    private bool requestedDestroy;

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
        EffectManager.instance?.TakeBack(_transform);
        if (GimmickManager.instance?.TryKeep(this) != true) Destroy(Owner);
    }

    private bool IsFarewellOver()
    {
        if (!requestedDestroy) return false;
        if (waitDestroyFx != null) waitDestroyFx.OnUpdate();
        return waitDestroyParticle != null && !waitDestroyParticle.IsAlive() || waitDestroyFx != null && waitDestroyFx.isEnd;
    }
}
