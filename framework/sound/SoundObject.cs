namespace Quoll;

/// <summary>
/// A sound that is heard from a place, on an object of its own. It follows its master, and fades out when that is gone.
/// </summary>
public class SoundObject(SceneObject carrier) : SoundPlayer
{
    public readonly SceneObject carrier = carrier;
    public readonly Transform transform = carrier.Transform;

    /// <summary>The object it follows; may be none.</summary>
    public Transform master;

    private Vector3 position;
    private Quaternion rotation;
    private bool isMasterNull; // from the start

    public void SetPosition(Vector3 position)
    {
        if (this.position == position) return;
        this.position = position;
        SoundManagerBase.controller.SetPosition(source, transform, position);
    }

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        if (this.position == position && this.rotation == rotation) return;
        this.position = position;
        this.rotation = rotation;
        SoundManagerBase.controller.SetPositionAndRotation(source, transform, position, rotation);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (master != null) SetPositionAndRotation(master.Position, master.Rotation);
        else if (!isMasterNull && !isStop) Stop(false);
    }

    internal bool Initialize(SoundManagerBase.Type type, Transform master, EngineObject clip, float volume, bool loop, int singleId, int priority, OnPlayEnd endCallback)
    {
        if (!SoundManagerBase.controller.Setup(source, clip)) return false;
        carrier.ActiveSelf = true;
        this.master = master;
        isMasterNull = master == null;
        // No real place, so that the next placement counts as a change.
        position = new Vector3(float.MaxValue);
        rotation = default;
        if (isMasterNull) SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        else SetPositionAndRotation(master.Position, master.Rotation);
        if (SoundManagerBase.isValid)
            SoundManagerBase.controller.SetDistance(source, SoundManagerBase.instance.minDistance, SoundManagerBase.instance.maxDistance);
        return Initialize(type, clip, volume, loop, singleId, priority, endCallback);
    }

    protected override void End()
    {
        if (carrier != null) carrier.ActiveSelf = false;
        master = null;
        isMasterNull = true;
        base.End();
    }
}
