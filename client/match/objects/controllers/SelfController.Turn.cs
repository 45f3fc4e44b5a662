namespace Game;

// Beginners press as soon as something shines, wherever they look. So a press turns the player to it.
public partial class SelfController
{
    // The cosine of 22.5 degrees. The keys turn a player in steps of 45, so he can face anybody that squarely.
    private const float ahead = 0.92f;

    // Metres. An archer who faces somebody within this distance keeps his aim.
    private const float shot = 7;

    /// <summary>
    /// Turns the player to the thing in reach that is closest to his line of sight. Traps don't count. If somebody stands before him, he keeps
    /// his direction. In the tutorial he turns to anybody in reach: he may have run past the one whom he has to strike.
    /// </summary>
    private void TurnToThing()
    {
        ActionObject target = FindSomebody();
        if (target == null) target = GimmickManager.instance?.FindInReach(playerObject);
        else if (!TutorialSetup.isValid) return;
        if (target != null) playerObject.SetRotationSmooth(Rotation3.Look((target._position - playerObject._position) with { Y = 0 }));
    }

    private CharacterObject FindSomebody()
    {
        float reach = playerObject.attackType == PlayerObject.AttackType.Bow ? shot : InGameSettingsManager.instance.objectSettings.highlightSettings.highLightMaxDistance;
        foreach (var one in ActionObjectUpdater.instance.actionObjects)
            if (one is CharacterObject { _collider: var body } other && body != null && playerObject.GetHitBulletObject(body) != null && other is not PlayerObject { isStealth: true }
                && Vector3.Distance(playerObject._position, other._position) < reach && (TutorialSetup.isValid || playerObject.GetFacing(other._position) > ahead)) return other;
        return null;
    }
}
