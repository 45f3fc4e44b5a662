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

    // A thing so many degrees aside is meant before a mate. Beyond that the player has turned from it to him.
    private const float mostWorkTurn = 100;

    /// <summary>So near, and faced so squarely, a player is the psychopath's prey, although he is at work.</summary>
    private const float preyReach = 1.1f, preyFacing = 0.6f;

    /// <summary>So far away and so far aside an archer still means somebody who is no mate, rather than the mate before him.</summary>
    private const float foeRange = 8, foeFacing = 0.6f;

    /// <summary>So near to a thing a mate works on it.</summary>
    private const float atWork = 2.1f;

    // In degrees: the directions that are tried, the smallest turn first.
    private static readonly float[] blowTurns = [60, -60, 120, -120, 180];

    private readonly CastHit[] blowHits = new CastHit[16];

    private PlayerObject foe;
    private Gimmick aimedAt;

    // Whom or what the last blow or shot is meant for, and whether the button has been at work since it was pressed
    private ActionObject meant;
    private bool isWorking;

    /// <summary>What the character steps up to: the foe of the tutorial, or a gimmick. Null once it has gone.</summary>
    private ActionObject goal => foe != null ? foe : aimedAt?.gimmickObject;

    private static bool isPsychopath => InGameManager.instance.selfPlayerType == PlayerType.Psychopath;

    /// <summary>
    /// Finds the target of a blow or a shot and turns the player to it. Whom he fights comes first, then what he can work on, and a
    /// mate last. So friends at one tree never hurt each other, and a held button goes on with what else is in reach when the tree has
    /// fallen. Who has just struck somebody, or is accused, is no mate, and the psychopath has none: of these and of things, the one that
    /// he faces is meant.
    /// </summary>
    /// <param name="isRepeated">The button is still held.</param>
    private void Aim(bool isRepeated)
    {
        ForgetGoal();
        if (!isRepeated) isWorking = false;
        if (TutorialSetup.isValid && TutorialSetup.instance.foe is var told && told != null && WayTo(told).Length() < foeReach)
        {
            meant = foe = told;
            playerObject.TurnBlow(WayTo(told));
            return;
        }
        bool isBow = playerObject.attackType == PlayerObject.AttackType.Bow;
        (meant, var direction) = isBow ? FindMark() : FindTarget(isRepeated);
        if (meant is GimmickObject thing)
        {
            isWorking = true;
            if (!isBow) aimedAt = thing.gimmick;
        }
        playerObject.TurnBlow(direction);
    }

    /// <summary>The target of a blow, and where to turn for it; zero for straight ahead.</summary>
    private (ActionObject, Vector3) FindTarget(bool isRepeated)
    {
        var ahead = GetTarget(playerObject._forward, weaponReach);
        // He steps up to things, but not to somebody whom his fist doesn't reach.
        if (ahead is CharacterObject && playerObject.hasBareHands) ahead = GetTarget(playerObject._forward, 0);
        if (!IsFought(ahead) && FindAttacker() is var attacker && attacker != null) ahead = attacker;
        if (isPsychopath && FindFoe(playerObject.hasBareHands ? preyReach : laneLength) is var prey && prey != null
            && (ahead == null || WayTo(prey).Length() < WayTo(ahead).Length())) ahead = prey;
        if (IsMate(ahead) && FindWork(mostWorkTurn) is var work && work != null) ahead = work;
        if (ahead is FacilityObject) return (ahead, Vector3.Zero);
        if (ahead != null) return (ahead, GetTarget(playerObject._forward, 0) == ahead ? Vector3.Zero : WayTo(ahead)); // a fist would pass it by

        var touched = FindTouched(isAnybody: false);
        if (touched.Target != null) return touched;
        var thing = FindWork(mostTurn);
        // When a tree has fallen and the button is still held, the player stays beside the log and doesn't step up to the next tree.
        bool isNext = isWorking && thing != meant;
        if (thing != null) return IsSomebodyMeant(thing, laneLength) || isNext && !IsInReach(thing, Vectors.Normalize(WayTo(thing))) ? default : (thing, WayTo(thing));
        return isRepeated ? default : FindTouched(isAnybody: true);
    }

    /// <summary>The same for an arrow. A mate who stands at something in its way is spared: the arrow is meant for that thing.</summary>
    private (ActionObject, Vector3) FindMark()
    {
        var ahead = FindAhead();
        if (!isPsychopath && (ahead == null || IsMate(ahead)) && FindFoe(foeRange) is var foe && foe != null) return (foe, WayTo(foe));
        var thing = FindWork(ahead is CharacterObject ? mostBowTurn : mostTurn);
        return thing != null && !IsSomebodyMeant(thing, bowLaneLength) ? (thing, WayTo(thing)) : (ahead, Vector3.Zero);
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

    /// <param name="isAnybody">Players too, and not only things and animals.</param>
    private (ActionObject Target, Vector3 Way) FindTouched(bool isAnybody)
    {
        foreach (float turn in blowTurns)
        {
            var direction = Vector3.Transform(playerObject._forward, Rotation3.AngleAxis(turn, Vector3.UnitY));
            var target = GetTarget(direction, 0);
            if (target != null && (isAnybody || target is not PlayerObject)) return (target, target is CharacterObject ? WayTo(target) : direction);
        }
        return default;
    }

    /// <summary>An animal that is after this player, or an opponent, who touches him on whichever side.</summary>
    private CharacterObject FindAttacker()
    {
        int count = Cast(playerObject._position + Vector3.UnitY * 0.5f, fistReach + fistRadius, Vector3.UnitY, 0);
        for (int i = 0; i < count; i++)
            switch (playerObject.GetHitBulletObject(blowHits[i].Collider))
            {
                case EnemyModelBase enemy when enemy.target == playerObject.Transform: return enemy;
                case PlayerObject { isStealth: false } other when IsOpponent(other): return other;
            }
        return null;
    }

    /// <summary>The nearest player before this one who is no mate. While he works there is none.</summary>
    private PlayerObject FindFoe(float reach)
    {
        PlayerObject found = null;
        foreach (var one in PlayerManager.instance.playerList.list)
        {
            var other = one.value.chara;
            if (isWorking || other == null || other == playerObject || other.isDead || other.isWeakness || other.isStealth || IsMate(other)) continue;
            float distance = WayTo(other).Length();
            if (distance < reach && Facing(other) > foeFacing) (found, reach) = (other, distance);
        }
        return found;
    }

    /// <summary>Fills the hits with all solid things on the way, and with animals, which nobody bumps into.</summary>
    private int Cast(Vector3 from, float radius, Vector3 direction, float length)
    {
        int count = 0;
        foreach (var hit in blowHits.AsSpan(0, Physics.SphereCast(from, radius, direction, blowHits, length, MatchLayers.StruckMask, hitTriggers: true)))
            if (!hit.Collider.IsTrigger || hit.Collider.Get<EnemyModelBase>() != null) blowHits[count++] = hit;
        return count;
    }

    /// <summary>The thing to work on that shines nearest to the player and to where he looks, up to so many degrees aside.</summary>
    private GimmickObject FindWork(float mostTurn) => GimmickManager.isValid ? GimmickManager.instance.FindShining(playerObject, mostTurn) : null;

    /// <summary>What a fist would hit there, or a weapon that reaches further by so much.</summary>
    private ActionObject GetTarget(Vector3 direction, float further)
    {
        var fist = playerObject._position + Vector3.UnitY * 0.5f + direction * fistReach;
        int count = Cast(fist, fistRadius, direction, further);
        ActionObject found = null;
        float best = float.MinValue;
        for (int i = 0; i < count; i++)
        {
            var target = playerObject.GetHitBulletObject(blowHits[i].Collider);
            if (target == null || !IsStruck(target)) continue;
            // What the player faces most squarely is best. Opponents and prey come before everything, mates after it.
            float rating = Vector3.Dot(direction, Vectors.Normalize(WayTo(target))) + (IsFought(target) ? 2 : IsMate(target) ? -2 : IsPrey(target) ? 1 : 0);
            if (rating > best) (found, best) = (target, rating);
        }
        return found;
    }

    /// <summary>False for what a player never means to strike. The raft is only the psychopath's prey.</summary>
    private bool IsStruck(ActionObject target) => target switch
    {
        PlayerObject => !isWorking || !IsMate(target),
        EnemyModelBase animal => !isWorking || animal.target == playerObject.Transform,
        FacilityObject { type: FacilityType.Raft } => isPsychopath,
        _ => !PlayerObject.IsLasting(target),
    };

    /// <summary>There was a blow between this player and the other in the last seconds.</summary>
    private static bool IsFought(ActionObject other) => other is PlayerObject player && PlayerManager.instance.GetPlayer(player.id) is { isTarget: true };

    /// <summary>Somebody who attacks this player on purpose. Between drifters a single blow may be an accident; against the psychopath it never is.</summary>
    private static bool IsOpponent(PlayerObject other) => PlayerManager.instance.GetPlayer(other.id) is { isTarget: true } player && (player.isOpponent || isPsychopath);

    /// <summary>Somebody whom this player has no reason to strike. While he works, that is everybody but his opponents.</summary>
    private bool IsMate(ActionObject target)
    {
        if (target is not PlayerObject other) return false;
        if (isWorking) return !IsOpponent(other) && !IsPrey(other);
        return !isPsychopath && PlayerManager.instance.GetPlayer(other.id) is not ({ isTarget: true } or { isStriker: true }) && !IsAccused(other);
    }

    private bool IsPrey(ActionObject target) => isPsychopath && target is PlayerObject && WayTo(target).Length() < preyReach && Facing(target) > preyFacing;

    private static bool IsAccused(PlayerObject other) =>
        StampScreenManager.isValid && StampScreenManager.instance.stampManager is { } stamps && stamps.IsShowNameStamp(other.id);

    /// <summary>A blow or shot that is meant for something else does a mate no harm.</summary>
    private bool IsSpared(PlayerObject other) => (isWorking || meant != null) && other != meant && IsMate(other);

    /// <summary>Somebody who is no mate stands nearer to the player's line of sight than the thing.</summary>
    private bool IsSomebodyMeant(GimmickObject thing, float length)
    {
        int count = Cast(playerObject._position + Vector3.UnitY * 0.5f, laneRadius, playerObject._forward, length);
        for (int i = 0; i < count; i++)
            if (playerObject.GetHitBulletObject(blowHits[i].Collider) is CharacterObject other && Facing(other) > Facing(thing) && IsMeantBefore(other)) return true;
        return false;
    }

    // A held button goes on felling a tree beside a bee.
    private bool IsMeantBefore(CharacterObject other) => other is PlayerObject ? !IsMate(other) : !isWorking;

    /// <summary>What an arrow that flies straight on is meant for.</summary>
    private ActionObject FindAhead()
    {
        int count = Cast(playerObject._position + shotOffset, arrowRadius, playerObject._forward, bowLaneLength);
        blowHits.AsSpan(0, count).Sort(static (left, right) => left.Distance.CompareTo(right.Distance));
        PlayerObject mate = null;
        for (int i = 0; i < count; i++)
        {
            var target = playerObject.GetHitBulletObject(blowHits[i].Collider);
            if (target == null || !IsStruck(target)) continue;
            if (!IsMate(target)) return mate == null || target is CharacterObject || Vector3.Distance(target._position, mate._position) < atWork ? target : mate;
            if (mate == null) mate = (PlayerObject)target;
        }
        return mate;
    }

    // Nobody can stand in a trap to strike it. He comes a little nearer before he stands.
    private bool IsInReach(ActionObject thing, Vector3 direction) => thing._collider.IsTrigger
        ? WayTo(thing).Length() < thing._collider.Bounds.Extents.X + fistReach + fistRadius / 2
        : GetTarget(direction, 0) == thing;

    private float Facing(ActionObject target) => Vector3.Dot(playerObject._forward, Vectors.Normalize(WayTo(target)));

    private Vector3 WayTo(ActionObject target) => (target._position - playerObject._position) with { Y = 0 };
}
