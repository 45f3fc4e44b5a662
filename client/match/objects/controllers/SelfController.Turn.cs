namespace Game;

// Beginners press as soon as something shines, wherever they look. So a press turns the player to it.
public partial class SelfController
{
    // The cosine of the angle between two directions of the keys
    private const float ahead = 0.7f;

    // In metres: an archer may mean somebody so far away.
    private const float shot = 7;

    /// <summary>He turns to what is least aside of all in reach, but not to traps, and not if he may mean somebody before him.</summary>
    private void TurnToThing()
    {
        var thing = GimmickManager.isValid && !IsAnybodyAhead() ? GimmickManager.instance.FindInReach(playerObject) : null;
        if (thing != null) playerObject.SetRotationSmooth(Rotation3.Look((thing._position - playerObject._position) with { Y = 0 }));
    }

    private bool IsAnybodyAhead()
    {
        float reach = playerObject.attackType == PlayerObject.AttackType.Bow ? shot : InGameSettingsManager.instance.objectSettings.highlightSettings.highLightMaxDistance;
        foreach (var one in ActionObjectUpdater.instance.actionObjects)
            if (one is CharacterObject { _collider: var body } other && body != null && playerObject.GetHitBulletObject(body) != null && other is not PlayerObject { isStealth: true }
                && Vector3.Distance(playerObject._position, other._position) < reach && playerObject.GetFacing(other._position) > ahead) return true;
        return false;
    }
}
