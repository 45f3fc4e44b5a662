namespace Game;

// Finds the target of a blow or a shot.
public partial class SelfController
{
    // The reach and radius of a fist, as in the events of the motions, and how much further weapons reach
    private const float fistReach = 0.5f, fistRadius = 0.3f, weaponReach = 0.35f;

    // A blow is meant for somebody who stands in front of the player, this far to the side and away.
    private const float laneRadius = 0.6f, laneLength = 1.5f, bowLaneLength = 14, arrowRadius = 0.1f;

    // A drifter steps up to a foe from this distance, and the psychopath to the raft when it is this much too far for his fist.
    private const float foeReach = 2, raftReach = 1.2f;

    // In degrees. An archer who aims at somebody far away turns only a little.
    private const float mostTurn = 180, mostBowTurn = 45;

    // In degrees. The player strikes a thing within this angle rather than a mate. Further aside, he has turned away from it to the mate.
    private const float mostWorkTurn = 100;

    // In degrees. A player steps up to a thing within this angle rather than turn to one beside him.
    private const float facedTurn = 25;

    // In metres. An archer turns to a thing at his side only if nothing stands within this distance in front of him.
    private const float markRange = 4;

    // If a mate stands in front, a thing counts from this much further away than it shines.
    private const float lastStep = 1;

    // Friends who run to a thing strike before they are there: within this angle, in degrees, it counts from still further away.
    private const float runTurn = 45, lastSteps = 2;

    // For so many seconds after a blow at a thing, the player still means things and no mate. It may have fallen, and he presses again.
    private const float workPause = 2.5f;

    // Within this distance and angle an archer shoots at somebody who is no mate, even if a mate stands in front of him. Further aside he does
    // so only if he would turn as far for a thing.
    private const float foeRange = 8, foeFacing = 0.6f;

    // Within this angle he plainly faces somebody, as far as arrows fly: half of the angle between two directions of the keys, and a little more.
    private const float bowFacing = 0.87f;

    // A mate this near to a thing works on it.
    private const float atWork = 2.1f;

    // Who presses again within so many seconds goes on with what he did, as if he had held the button.
    private const float tapPause = 0.9f;

    // Who has walked this far since he last struck something has turned to something new, even if he has held the button all the way.
    private const float newPlace = 2.5f;

    // So has an archer who presses again and looks further aside than this, as the cosine of the angle.
    private const float sameWay = 0.8f;

    // In degrees: the directions that are tried, the smallest turn first.
    private static readonly float[] blowTurns = [60, -60, 120, -120, 180];

    private readonly CastHit[] blowHits = new CastHit[16];

    private ActionObject meant; // the target of the last blow or shot
    private bool isWorking;     // the button has struck a thing since it was pressed
    private PlayerObject rival; // the last player whom it has struck since then
    private bool isGoingOn;     // the last blow was not the first since then; quick presses count as one
    private Vector3 struckFrom; // where the player stood when he last had a target
    private Vector3 struckWay;  // and where he looked then
    private float workedAt = float.NegativeInfinity; // when he last struck a thing

    /// <summary>
    /// Finds the target of a blow or a shot and turns the player to it. A foe comes first, then a thing to work on, and a mate last. So friends
    /// at one tree never hurt each other, and a held button goes on with the next thing in reach when the tree has fallen. A player who has
    /// just struck somebody, or whom somebody accuses, is no mate. The psychopath has no mates. Between such a player and a thing, the one that
    /// the player faces is the target.
    /// </summary>
    /// <param name="isHeld">Since the last blow.</param>
    private void Aim(bool isHeld)
    {
        ForgetGoal();
        isGoingOn = isHeld || Time.Now - lastRelease < tapPause;
        bool isBow = playerObject.attackType == PlayerObject.AttackType.Bow;
        bool hasTurned = isBow && !isHeld && Vector3.Dot(playerObject._forward, struckWay) < sameWay;
        if (!isGoingOn || hasTurned || Vector3.Distance(playerObject._position, struckFrom) > newPlace) (isWorking, rival) = (false, null);
        if (TutorialSetup.isValid && TutorialSetup.instance.foe is var foe && foe != null && WayTo(foe).Length() < foeReach)
        {
            meant = stepTarget = foe;
            playerObject.TurnBlow(WayTo(foe));
            return;
        }
        (meant, var direction) = isBow ? FindMark() : FindTarget(isHeld);
        if (meant is GimmickObject thing)
        {
            (isWorking, workedAt) = (true, Time.Now);
            if (!isBow) aimedAt = thing.gimmick;
        }
        else if (meant is FacilityObject && !isBow) stepTarget = meant;
        else if (meant is PlayerObject player)
        {
            rival = player;
            // A foe often stands where only his own weapon reaches.
            if (!isBow && !IsMate(player) && !IsInReach(player, Vectors.Normalize(WayTo(player)))) stepTarget = player;
        }
        else if (meant == null && IsLyingFoeAhead() && InGameTop.current != null) InGameTop.current.NoticeLyingFoe();
        playerObject.TurnBlow(direction);
        if (meant != null) (struckFrom, struckWay) = (playerObject._position, playerObject._forward);
    }

    /// <summary>The target of a blow, and where to turn for it; zero for straight ahead.</summary>
    private (ActionObject, Vector3) FindTarget(bool isHeld)
    {
        var ahead = GetTarget(playerObject._forward, weaponReach);
        // He steps up to things and foes, but to nobody else whom his fist doesn't reach.
        if (ahead is CharacterObject && playerObject.hasBareHands) ahead = GetTarget(playerObject._forward, 0);
        if (FindAttacker(ahead) is var attacker && attacker != null) ahead = attacker;
        else if (FindFoe(ahead) is var foe && foe != null) ahead = foe;
        if (IsMate(ahead) && FindNextWork() is var work && work != null) ahead = work;
        if (HasJustCome(ahead)) ahead = null;
        if (ahead is FacilityObject) return (ahead, Vector3.Zero);
        if (ahead != null) return (ahead, GetTarget(playerObject._forward, 0) == ahead ? Vector3.Zero : WayTo(ahead)); // a fist would pass it by

        var thing = isHeld ? null : FindWork(facedTurn);
        if (thing == null)
        {
            var touched = FindTouched(isAnybody: false);
            if (touched.Target != null) return touched;
            thing = FindWork(mostTurn);
        }
        if (thing == null && isPsychopath && !IsAnybodyNear() && GetTarget(playerObject._forward, raftReach) is FacilityObject raft) return (raft, Vector3.Zero);
        if (thing == null || IsSomebodyMeant(thing, laneLength))
        {
            var other = isGoingOn ? default : FindTouched(isAnybody: true);
            return IsMate(other.Target) && (HasJustCome(other.Target) || IsPassing(other.Target) || FindNextWork() != null) ? default : other;
        }
        // When a tree has fallen and the button is still held, the player stays beside the log and doesn't step up to the next tree.
        bool isTooFar = isHeld && isWorking && thing != meant && !IsInReach(thing, Vectors.Normalize(WayTo(thing)));
        return isTooFar ? default : (thing, WayTo(thing));
    }

    /// <summary>The same for an arrow. If a mate stands at a thing, the arrow is meant for the thing.</summary>
    private (ActionObject, Vector3) FindMark()
    {
        var ahead = FindAhead();
        if (FindAttacker(ahead) is var attacker && attacker != null) return (attacker, WayTo(attacker));
        var thing = FindWork(ahead is CharacterObject || IsNear(ahead) ? mostBowTurn : mostTurn);
        if (FindBowFoe(ahead, thing) is var foe && foe != null) return (foe, WayTo(foe));
        if (thing != null && !IsSomebodyMeant(thing, bowLaneLength)) return (thing, WayTo(thing));
        return (HasJustCome(ahead) ? null : ahead, Vector3.Zero);
    }

    /// <summary>Somebody near the line of the arrow who is no mate, unless the archer rather faces a thing; null if such a one stands in it.</summary>
    /// <param name="ahead">What the arrow would hit.</param>
    private PlayerObject FindBowFoe(ActionObject ahead, GimmickObject thing)
    {
        if (ahead is CharacterObject && !IsMate(ahead)) return null;
        float least = thing == null ? foeFacing : float.Min(foeFacing, Facing(thing));
        if (!isPsychopath && (!IsNear(ahead) || ahead is CharacterObject) && FindPlayer(IsNoMate, foeRange, least) is var known && known != null) return known;
        var foe = FindPlayer(IsNoMate, bowLaneLength, bowFacing);
        var other = ahead is FacilityObject ? ahead : thing;
        return foe == null || other != null && Facing(other) > Facing(foe) ? null : foe;
    }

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

    /// <summary>How near a foe must be to be struck. It is less for the psychopath: he would catch up with all who run away.</summary>
    private float stepReach => !isPsychopath ? foeReach : playerObject.hasBareHands ? preyReach : laneLength;

    /// <summary>
    /// Who attacks this player, on any side: an opponent to whom he can step up, or an animal within arm's reach.
    /// </summary>
    /// <param name="ahead">If the player fights this one already, he goes on with him.</param>
    private CharacterObject FindAttacker(ActionObject ahead)
    {
        if (ahead is PlayerObject current && IsOpponent(current)) return current;
        if (FindPlayer(IsOpponent, stepReach) is var opponent && opponent != null) return opponent;
        if (IsFought(ahead)) return (PlayerObject)ahead;
        int count = Cast(playerObject._position + Vector3.UnitY * 0.5f, fistReach + fistRadius, Vector3.UnitY, 0);
        for (int i = 0; i < count; i++)
            if (playerObject.GetHitBulletObject(blowHits[i].Collider) is EnemyModelBase animal && IsAttackedBy(animal)) return animal;
        return null;
    }

    /// <summary>
    /// Somebody in front of this player whom he would strike first: his foe, or anybody for the psychopath. Null if there is a thing both
    /// nearer and straighter ahead.
    /// </summary>
    private PlayerObject FindFoe(ActionObject ahead)
    {
        var foe = FindPlayer(IsFoe, stepReach, foeFacing);
        var other = ahead != null ? ahead : FindWork(mostTurn);
        bool isOtherMeant = foe != null && other != null && !IsMate(other) && WayTo(other).Length() < WayTo(foe).Length() && Facing(other) > Facing(foe);
        return isOtherMeant ? null : foe;
    }

    /// <summary>The nearest player of a kind whom this one can see and strike.</summary>
    private PlayerObject FindPlayer(Func<PlayerObject, bool> isMeant, float reach, float leastFacing = -1)
    {
        PlayerObject found = null;
        foreach (var one in PlayerManager.instance.playerList.list)
        {
            var other = one.value.chara;
            if (other == null || other == playerObject || one.value.isAboard || other.isDead || other.isWeakness || other.isStealth || !isMeant(other)) continue;
            float distance = WayTo(other).Length();
            if (distance < reach && Facing(other) >= leastFacing) (found, reach) = (other, distance);
        }
        return found;
    }

    /// <summary>The player strikes at a foe on the ground, whom blows don't hurt.</summary>
    private bool IsLyingFoeAhead()
    {
        foreach (var one in PlayerManager.instance.playerList.list)
            if (one.value is { isDead: false, chara: var other } && other != null && other.isWeakness && (isPsychopath || one.value.isDistrusted)
                && WayTo(other).Length() < foeReach && Facing(other) > foeFacing) return true;
        return false;
    }

    /// <summary>True if he may be in a fight, in which he would not want to step away.</summary>
    private bool IsAnybodyNear()
    {
        const float near = 2.5f;
        foreach (var one in PlayerManager.instance.playerList.list)
            if (one.value is { isDead: false, isAboard: false, chara: var other } && other != null && other != playerObject && !other.isWeakness && WayTo(other).Length() < near) return true;
        return false;
    }

    /// <summary>Fills the hits with all solid things on the way, and with animals, which nobody bumps into.</summary>
    private int Cast(Vector3 from, float radius, Vector3 direction, float length)
    {
        int count = 0;
        foreach (var hit in blowHits.AsSpan(0, Physics.SphereCast(from, radius, direction, blowHits, length, MatchLayers.StruckMask, hitTriggers: true)))
            if (!hit.Collider.IsTrigger || hit.Collider.Get<EnemyModelBase>() != null) blowHits[count++] = hit;
        return count;
    }

    /// <summary>The highlighted thing nearest to the player and to his line of sight.</summary>
    /// <param name="mostTurn">How many degrees aside it may be.</param>
    /// <param name="further">How much further away than it shines.</param>
    private GimmickObject FindWork(float mostTurn, float further = 0) =>
        GimmickManager.isValid ? GimmickManager.instance.FindShining(playerObject, mostTurn, further) : null;

    /// <summary>The thing that the player means rather than a mate; he may still be on his way to it.</summary>
    private GimmickObject FindNextWork()
    {
        var near = FindWork(mostWorkTurn, lastStep);
        return near != null ? near : FindWork(runTurn, lastSteps);
    }

    /// <summary>The best target for a fist in that direction.</summary>
    /// <param name="further">How much further a weapon reaches than a fist.</param>
    private ActionObject GetTarget(Vector3 direction, float further)
    {
        var fist = playerObject._position + Vector3.UnitY * 0.5f + direction * fistReach;
        int count = Cast(fist, fistRadius, direction, further);
        ActionObject found = null;
        float best = float.MinValue;
        for (int i = 0; i < count; i++)
        {
            var target = playerObject.GetHitBulletObject(blowHits[i].Collider);
            if (target == null || !CanBeMeant(target)) continue;
            // The target that the player faces most squarely is best. Opponents and prey come before everything, mates after it.
            int rank = IsFought(target) ? 2 : IsMate(target) ? -2 : IsPrey(target) ? 1 : 0;
            float rating = rank + Vector3.Dot(direction, Vectors.Normalize(WayTo(target)));
            if (rating > best) (found, best) = (target, rating);
        }
        return found;
    }

    /// <summary>
    /// Somebody who is no mate stands nearer to the player's line of sight than the thing. An animal doesn't count while the player works: a
    /// held button goes on felling a tree beside a bee.
    /// </summary>
    private bool IsSomebodyMeant(GimmickObject thing, float length)
    {
        int count = Cast(playerObject._position + Vector3.UnitY * 0.5f, laneRadius, playerObject._forward, length);
        for (int i = 0; i < count; i++)
            if (playerObject.GetHitBulletObject(blowHits[i].Collider) is CharacterObject other && Facing(other) > Facing(thing)
                && (other is PlayerObject ? !IsMate(other) : !isWorking)) return true;
        return false;
    }

    /// <summary>The target of an arrow that flies straight on.</summary>
    private ActionObject FindAhead()
    {
        int count = Cast(playerObject._position + shotOffset, arrowRadius, playerObject._forward, bowLaneLength);
        blowHits.AsSpan(0, count).Sort(static (left, right) => left.Distance.CompareTo(right.Distance));
        PlayerObject mate = null;
        for (int i = 0; i < count; i++)
        {
            var target = playerObject.GetHitBulletObject(blowHits[i].Collider);
            if (target == null || !CanBeMeant(target)) continue;
            if (!IsMate(target)) return mate == null || target is CharacterObject || Vector3.Distance(target._position, mate._position) < atWork ? target : mate;
            if (mate == null) mate = (PlayerObject)target;
        }
        return mate;
    }

    private bool IsNear(ActionObject mark) => mark != null && WayTo(mark).Length() < markRange;

    private float Facing(ActionObject target) => Vector3.Dot(playerObject._forward, Vectors.Normalize(WayTo(target)));

    private Vector3 WayTo(ActionObject target) => (target._position - playerObject._position) with { Y = 0 };
}
