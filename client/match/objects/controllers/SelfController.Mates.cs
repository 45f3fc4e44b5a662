namespace Game;

// Tells friend from foe. The player has no reason to strike a mate. An opponent attacks him on purpose. Prey stands right in front of the
// psychopath.
public partial class SelfController
{
    // In metres, and as the cosine of the angle to the line of sight
    private const float preyReach = 1.1f, preyFacing = 0.6f;

    // For so many seconds nobody strikes a mate who has helped him up.
    private const float thankTime = 5;

    private static bool isPsychopath => InGameManager.instance.selfPlayerType == PlayerType.Psychopath;

    /// <summary>False for targets that the player never means to strike. Only the psychopath strikes the raft.</summary>
    private bool CanBeMeant(ActionObject target) => target switch
    {
        PlayerObject => !isWorking || !IsMate(target),
        EnemyModelBase animal => !isWorking || IsAttackedBy(animal),
        FacilityObject { type: FacilityType.Raft } => isPsychopath,
        _ => !PlayerObject.IsLasting(target),
    };

    /// <summary>
    /// While the player works, everybody but his opponents and his prey is a mate. When he has struck somebody down and still holds the
    /// button, a mere suspicion doesn't turn it against the next one. Nor does the word of others turn him against who works beside him. Beside
    /// a thing to work on, people count as his friends: a single blow between them, or what bots say, makes none a foe. An arrow is aimed better.
    /// </summary>
    private bool IsMate(ActionObject target)
    {
        if (target is not PlayerObject other) return false;
        if (isWorking) return !IsOpponent(other) && !IsPrey(other);
        var player = PlayerManager.instance.GetPlayer(other.id);
        if (isPsychopath || player is { isKnownFoe: true } or { isOpponent: true }) return false;
        bool isSuspect = player is { isTarget: true } or { isStriker: true } || IsAccused(other) || !isStillAtWork && player is { isHunted: true };
        if (!isSuspect || rival != null && other != rival) return true;
        return player is { data.apparentUserId: > 0 } && playerObject.attackType != PlayerObject.AttackType.Bow && FindNextWork() != null;
    }

    private bool IsNoMate(PlayerObject other) => !IsMate(other);

    /// <summary>This player would strike him although he hasn't attacked.</summary>
    private bool IsFoe(PlayerObject other) => !IsMate(other) && (isPsychopath || PlayerManager.instance.GetPlayer(other.id) is { isFoe: true });

    /// <summary>The player has just worked here, and the next press goes on with it.</summary>
    private bool isStillAtWork => Time.Now - workedAt < workPause && Vector3.Distance(playerObject._position, struckFrom) < newPlace;

    /// <summary>
    /// A mate who comes before a player that goes on striking, or has just helped him up: the blows were never meant for him.
    /// </summary>
    private bool HasJustCome(ActionObject other) => IsMate(other) && (HasJustHelped((PlayerObject)other) || (isGoingOn || isStillAtWork) && other != meant);

    /// <summary>A mate who walks past on one side. The player doesn't turn to him.</summary>
    private static bool IsPassing(ActionObject other) => other.actionID == CharacterObject.ActionID.move;

    private bool HasJustHelped(PlayerObject other) => float.Min(playerObject.gotUpAt, other.helpedAt) > Time.Now - thankTime;

    /// <summary>A blow or shot that is meant for something else does a mate no harm.</summary>
    private bool IsSpared(PlayerObject other) =>
        other != meant && IsMate(other) && (HasJustHelped(other) || isWorking || isGoingOn || meant != null || isStillAtWork || FindNextWork() != null);

    /// <summary>Between drifters a single blow may be an accident; against the psychopath it never is.</summary>
    private static bool IsOpponent(PlayerObject other) => PlayerManager.instance.GetPlayer(other.id) is { isTarget: true } player && (player.isOpponent || isPsychopath);

    private bool IsPrey(ActionObject target) => isPsychopath && target is PlayerObject && WayTo(target).Length() < preyReach && Facing(target) > preyFacing;

    /// <summary>The animal hunts this player, or it has hurt him last. One that hunts somebody beside him stings them both.</summary>
    private bool IsAttackedBy(EnemyModelBase animal) => animal.target == playerObject.Transform
        || PlayerManager.instance.GetPlayer(playerId) is { lastAttackerType: DamageCauseType.Enemy } self && self.lastAttackerId == animal.enemyUniqID;

    /// <summary>One of the two has struck the other in the last seconds.</summary>
    private static bool IsFought(ActionObject other) => other is PlayerObject player && PlayerManager.instance.GetPlayer(player.id) is { isTarget: true };

    private static bool IsAccused(PlayerObject other) =>
        StampScreenManager.isValid && StampScreenManager.instance.stampManager is { } stamps && stamps.IsShowNameStamp(other.id);
}
