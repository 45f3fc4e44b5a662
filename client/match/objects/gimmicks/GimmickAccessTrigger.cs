/*
 * Passes each collider that enters or leaves its area on to gimmickObject, together with
 * accessIdx, if a PlayerObject is found on it; anything else is ignored.
 */
namespace Game;

/// <summary>Tells a gimmick who stands on one of its access points.</summary>
public partial class GimmickAccessTrigger : Component
{
    [Saved] public GimmickObject gimmickObject;
    [Saved] public int accessIdx = -1;

    protected override void OnAreaEnter(Collider other)
    {
        var player = other.Get<PlayerObject>();
        if (player != null) gimmickObject.OnAccessTriggerEnter(player, accessIdx);
    }

    protected override void OnAreaExit(Collider other)
    {
        var player = other.Get<PlayerObject>();
        if (player != null) gimmickObject.OnAccessTriggerExit(player, accessIdx);
    }
}
