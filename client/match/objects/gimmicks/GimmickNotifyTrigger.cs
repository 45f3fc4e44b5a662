/*
 * Passes a trigger area's enter and exit events on to its gimmick, dropping those of colliders
 * that yield no PlayerObject.
 */
namespace Game;

/// <summary>Tells a gimmick which players are near it.</summary>
public class GimmickNotifyTrigger : Component
{
    public GimmickObject gimmickObject;

    /// <summary>
    /// AddNotifyArea calls it right after adding the component, because both handlers need the
    /// field.
    /// </summary>
    public void Initialize(GimmickObject gimmickObject) => this.gimmickObject = gimmickObject;

    protected override void OnAreaEnter(Collider other)
    {
        var player = other.Get<PlayerObject>();
        if (player != null) gimmickObject.OnNotifyTriggerEnter(player);
    }

    protected override void OnAreaExit(Collider other)
    {
        var player = other.Get<PlayerObject>();
        if (player != null) gimmickObject.OnNotifyTriggerExit(player);
    }
}
