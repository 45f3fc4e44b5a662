namespace Game;

// Beginners press as soon as something shines, wherever they look. So a press turns the player to it.
public partial class SelfController
{
    // The cosine of 22.5 degrees. The keys turn a player in steps of 45, so he can face anybody that squarely.
    private const float ahead = 0.92f;

    // Metres. An archer who faces somebody within this distance keeps his aim.
    private const float shot = 7;

    // Seconds in which a press may turn the player to who has struck him
    private const float quarrel = 5;

    /// <summary>
    /// Turns the player to a thing in reach, but not to traps. If he stands, he may also turn to the player who has just struck him. The one closest
    /// to his line of sight counts. If somebody is before him, he keeps his direction. In the tutorial he turns to anybody in reach: he may have run
    /// past the one whom he has to strike.
    /// </summary>
    private void TurnToThing()
    {
        ActionObject target = GimmickManager.instance?.FindInReach(playerObject);
        foreach (var one in ActionObjectUpdater.instance.actionObjects)
        {
            if (one is not CharacterObject other || !IsInReach(other)) continue;
            float facing = playerObject.GetFacing(other._position);
            if (TutorialSetup.isValid) target = other;
            else if (facing > ahead) return;
            else if (MoveState == 0 && HasJustStruck(other) && (target == null || facing > playerObject.GetFacing(target._position))) target = other;
        }
        if (target != null) playerObject.SetRotationSmooth(Rotation3.Look((target._position - playerObject._position) with { Y = 0 }));
    }

    private bool IsInReach(CharacterObject other)
    {
        float reach = playerObject.attackType == AttackType.Bow ? shot : InGameSettingsManager.instance.objectSettings.highlightSettings.highLightMaxDistance;
        return other._collider != null && playerObject.GetHitBulletObject(other._collider) != null && other is not PlayerObject { isStealth: true }
            && Vector3.Distance(playerObject._position, other._position) < reach;
    }

    private static bool HasJustStruck(CharacterObject other) => other is PlayerObject && PlayerManager.instance.selfPlayer is { lastAttackerType: DamageCauseType.Player } self
        && self.lastAttackerId == other.id && Time.Now - self.hurtAt < quarrel;
}
