namespace Game;

// Finds the target of a blow. Gimmicks are highlighted from further away than weapons reach, so the character steps up to them.
public partial class SelfController
{
    // The reach and radius of a fist, as in the events of the motions, and how much further weapons reach
    private const float fistReach = 0.5f, fistRadius = 0.3f, weaponReach = 0.35f;

    // A blow is meant for somebody who stands in front of the player, this far to the side and away.
    private const float laneRadius = 0.6f, laneLength = 1.5f, bowLaneLength = 14, arrowRadius = 0.1f;

    /// <summary>From so far away the player steps up to whom the tutorial tells him to strike.</summary>
    private const float foeReach = 2;

    // Multiplies the speed of the step, because the character must arrive before the blow lands.
    private const float stepRate = 4;

    // In degrees. An archer who aims at somebody far away turns only a little.
    private const float mostTurn = 180, mostBowTurn = 45;

    // In degrees: the directions that are tried, the smallest turn first.
    private static readonly float[] blowTurns = [60, -60, 120, -120, 180];

    private readonly CastHit[] blowHits = new CastHit[16];

    private PlayerObject foe;
    private Gimmick aimedAt;

    // The thing that the last blow was meant for. While the button is held, the player goes on with it, and a crew member who walks in
    // between isn't hurt.
    private Gimmick work;
    private bool goesOnWorking;

    /// <summary>What the character steps up to: the foe of the tutorial, or a gimmick. Null once it has gone.</summary>
    private ActionObject goal => foe != null ? foe : aimedAt?.gimmickObject;

    /// <summary>
    /// Finds the target of a blow and turns the player to it. The target is the first of these that exists: something in front of the
    /// player, something that touches him, a highlighted gimmick. An opponent within reach goes before the raft, an animal that is after
    /// the player before all things. A drifter strikes a crew member whom he doesn't fight only if there is no other target.
    /// </summary>
    /// <param name="isRepeated">The button is still held. A drifter whose tree has fallen must not go on to strike the player beside him.</param>
    private void Aim(bool isRepeated)
    {
        bool isBow = playerObject.attackType == PlayerObject.AttackType.Bow;
        ForgetGoal();
        goesOnWorking = isRepeated && !isBow && work is not null && GimmickManager.instance.FindShining(playerObject, mostTurn) == work.gimmickObject;
        if (TutorialSetup.isValid && TutorialSetup.instance.foe is var told && told != null && WayTo(told).Length() < foeReach)
        {
            foe = told;
            playerObject.TurnBlow(WayTo(told));
            return;
        }
        var direction = Vector3.Zero;
        if (!isBow)
        {
            var ahead = GetTarget(playerObject._forward, weaponReach);
            // He steps up to things, but not to somebody whom his fist doesn't reach.
            if (ahead is CharacterObject && playerObject.hasBareHands) ahead = GetTarget(playerObject._forward, 0);
            if (ahead is PlayerObject mate && IsSpared(mate)) ahead = work.gimmickObject;
            if (ahead is not PlayerObject && FindHunter() is var hunter && hunter != null) ahead = hunter;
            work = aimedAt = ahead is GimmickObject found ? found.gimmick : null;
            if (ahead == null) direction = FindTouched(isAnybody: InGameManager.instance.selfPlayerType == PlayerType.Psychopath);
            else if (ahead is FacilityObject) direction = FindOpponent();
            else if (GetTarget(playerObject._forward, 0) != ahead) direction = WayTo(ahead); // a fist would pass it by
            if (ahead != null || direction != Vector3.Zero)
            {
                playerObject.TurnBlow(direction);
                return;
            }
        }
        float turn = isBow && IsAnybodyAhead() ? mostBowTurn : mostTurn;
        var thing = GimmickManager.isValid ? GimmickManager.instance.FindShining(playerObject, turn) : null;
        if (thing != null && !IsSomebodyMeant(thing, isBow, isRepeated))
        {
            direction = WayTo(thing);
            if (!isBow) work = aimedAt = thing.gimmick;
        }
        else if (thing == null && !isBow && !isRepeated) direction = FindTouched(isAnybody: true);
        playerObject.TurnBlow(direction);
    }

    /// <summary>Once a frame while the player strikes.</summary>
    private void StepUp()
    {
        if (goal == null) return;
        var way = Vectors.Normalize(WayTo(goal));
        bool isOver = playerObject.subAction == PlayerObject.SubAction.None || IsInReach(goal, way);
        playerObject.ActMoveVelocity(isOver ? Vector3.Zero : way * stepRate);
        if (!isOver) return;
        ForgetGoal();
        StopMoving();
    }

    /// <summary>True while the stick rests or points to the same goal.</summary>
    private bool IsSteppingUp(Vector3 stick)
    {
        if (goal != null && stick != Vector3.Zero && Vector3.Dot(Vectors.Normalize(stick), Vectors.Normalize(WayTo(goal))) < 0.5f) ForgetGoal();
        return goal != null;
    }

    private void ForgetGoal() => (foe, aimedAt) = (null, null);

    /// <param name="isAnybody">Otherwise players count only if this one fights them.</param>
    private Vector3 FindTouched(bool isAnybody)
    {
        foreach (float turn in blowTurns)
        {
            var direction = Vector3.Transform(playerObject._forward, Rotation3.AngleAxis(turn, Vector3.UnitY));
            var target = GetTarget(direction, 0);
            if (target is PlayerObject other && !isAnybody && !IsFought(other)) continue;
            if (target != null) return target is CharacterObject ? WayTo(target) : direction;
        }
        return Vector3.Zero;
    }

    /// <summary>An animal that is after this player and touches him, on whichever side.</summary>
    private EnemyModelBase FindHunter()
    {
        int count = Physics.SphereCast(playerObject._position + Vector3.UnitY * 0.5f, fistReach + fistRadius, Vector3.UnitY, blowHits, 0);
        for (int i = 0; i < count; i++)
            if (playerObject.GetHitBulletObject(blowHits[i].Collider) is EnemyModelBase enemy && enemy.target == playerObject.Transform) return enemy;
        return null;
    }

    private Vector3 FindOpponent()
    {
        int count = Physics.SphereCast(playerObject._position + Vector3.UnitY * 0.5f, fistReach + fistRadius, playerObject._forward, blowHits, 0);
        for (int i = 0; i < count; i++)
            if (playerObject.GetHitBulletObject(blowHits[i].Collider) is PlayerObject other && IsFought(other))
                return WayTo(other);
        return Vector3.Zero;
    }

    private bool IsSpared(PlayerObject mate) => goesOnWorking && !IsFought(mate);
    private static bool IsFought(PlayerObject other) => PlayerManager.instance.GetPlayer(other.id) is { isTarget: true };

    /// <summary>What a fist would hit there, or a weapon that reaches further by so much.</summary>
    private ActionObject GetTarget(Vector3 direction, float further)
    {
        var fist = playerObject._position + Vector3.UnitY * 0.5f + direction * fistReach;
        int count = Physics.SphereCast(fist, fistRadius, direction, blowHits, further);
        for (int i = 0; i < count; i++)
        {
            var target = playerObject.GetHitBulletObject(blowHits[i].Collider);
            if (target != null && IsStruck(target)) return target;
        }
        return null;
    }

    /// <summary>False for what a player never means to strike. The raft is only the psychopath's prey.</summary>
    private static bool IsStruck(ActionObject target) => target switch
    {
        FacilityObject { type: FacilityType.Raft } => InGameManager.instance.selfPlayerType == PlayerType.Psychopath,
        _ => !PlayerObject.IsLasting(target),
    };

    /// <summary>An opponent stands nearer to the player's line of sight than the thing.</summary>
    private bool IsSomebodyMeant(GimmickObject thing, bool isBow, bool isRepeated)
    {
        int count = Physics.SphereCast(playerObject._position + Vector3.UnitY * 0.5f, laneRadius, playerObject._forward, blowHits, isBow ? bowLaneLength : laneLength);
        for (int i = 0; i < count; i++)
            if (playerObject.GetHitBulletObject(blowHits[i].Collider) is CharacterObject other && Facing(other) > Facing(thing) && (isBow || IsOpponent(other, isRepeated)))
                return true;
        return false;
    }

    // While the button is held, only players whom this one fights are opponents. So a held button goes on felling a tree beside a bee.
    private static bool IsOpponent(CharacterObject other, bool isRepeated) => other is PlayerObject player
        ? IsFought(player) || !isRepeated && InGameManager.instance.selfPlayerType == PlayerType.Psychopath
        : !isRepeated;

    /// <summary>An arrow would hit a player or an enemy there.</summary>
    private bool IsAnybodyAhead()
    {
        int count = Physics.SphereCast(playerObject._position + shotOffset, arrowRadius, playerObject._forward, blowHits, bowLaneLength);
        for (int i = 0; i < count; i++)
            if (playerObject.GetHitBulletObject(blowHits[i].Collider) is CharacterObject) return true;
        return false;
    }

    // Nobody can stand in a trap to strike it. He comes a little nearer before he stands.
    private bool IsInReach(ActionObject thing, Vector3 direction) => thing._collider.IsTrigger
        ? WayTo(thing).Length() < thing._collider.Bounds.Extents.X + fistReach + fistRadius / 2
        : GetTarget(direction, 0) == thing;

    private float Facing(ActionObject target) => Vector3.Dot(playerObject._forward, Vectors.Normalize(WayTo(target)));

    private Vector3 WayTo(ActionObject target) => (target._position - playerObject._position) with { Y = 0 };
}
