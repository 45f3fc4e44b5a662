/*
 * Turns collisions into reports: a swing enters through OnHitEventCollider and an arrow through
 * OnHitBulletCollider, and both let GetHitBulletObject resolve the collider to a target, then
 * branch on its type. Reports go out through InGameManager; no damage is worked out here. Hits on
 * players must first pass IsReported, which may drop a bot's hit by chance. Swings can also set a
 * hit stop, while arrows return a result that tells how the bullet is to be removed.
 */
namespace Game;

// Decides what the player's swings and arrows have hit, and reports it. The server answers with the damage.
public partial class SelfController
{
    // How long a hit stops the swing: bare hands and weapons, on things and on players
    private const int thingHitStop = 1, playerHitStop = 2, weaponHitStop = 1;

    /// <summary>Arrows that the psychopath of this client has shot into a facility.</summary>
    private readonly EquatableValueList<int> psychopathShipAttackBulletUniqIDs = new();

    public virtual void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode)
    {
        var (game, target) = (InGameManager.instance, playerObject.GetHitBulletObject(destCollider));
        if (target == null) return;
        // Added to the stop for the kind of target: a weapon on a player gives 2 + 1 = 3, bare
        // hands on a gimmick 1 + 0 = 1.
        int stop = playerObject.equipmentId > 0 ? weaponHitStop : 0;
        switch (target)
        {
            case GimmickObject { gimmick: { } gimmick }:
                PlayDamageEffect(gimmick, destCollider, sourceNode.Position);
                // An unbreakable gimmick still shows the effect and is reported; only the stop is
                // left out.
                if (gimmick.gimmickType != GimmickType.Unbreakable) playerObject.StartHitStop(thingHitStop + stop);
                game.SendHitGimmick(playerId, isBot, gimmick, 0);
                break;
            case EnemyModelBase enemy:
                game.SendHitEnemyFromPlayer(playerId, isBot, enemy, 0);
                break;
            case PlayerObject player:
                playerObject.StartHitStop(playerHitStop + stop);
                // The stop above happens even if a bot's hit is dropped here. The last argument is
                // 0 where an arrow passes its uniqID.
                if (IsReported(player)) game.SendHiPlayerFromPlayer(playerId, isBot, player, 0);
                break;
            case FacilityObject:
                playerObject.StartHitStop(thingHitStop + stop);
                game.SendAttackFacility(id, isBot ? playerId : 0);
                break;
        }
    }

    public virtual BulletHitResult OnHitBulletCollider(BulletObject bullet, Collider destCollider)
    {
        var (game, target) = (InGameManager.instance, playerObject.GetHitBulletObject(destCollider));
        if (target == null) return BulletHitResult.None;
        switch (target)
        {
            case GimmickObject { gimmick: { } gimmick }:
                PlayDamageEffect(gimmick, destCollider, bullet.Transform.Position);
                game.SendHitGimmick(playerId, isBot, gimmick, bullet.uniqID);
                return BulletHitResult.ImmediateRemove;
            case EnemyModelBase enemy:
                game.SendHitEnemyFromPlayer(playerId, isBot, enemy, bullet.uniqID);
                return BulletHitResult.ImmediateRemove;
            // If the guard fails, for the shooter's own arrow or a dropped bot hit, the result is
            // None and nothing is sent.
            case PlayerObject player when player.id != bullet.userID && IsReported(player):
                game.SendHiPlayerFromPlayer(playerId, isBot, player, bullet.uniqID);
                return BulletHitResult.DeferredRemove;
            case FacilityObject:
                if (game.selfPlayerType == PlayerType.Psychopath) psychopathShipAttackBulletUniqIDs.Add(bullet.uniqID);
                game.SendAttackFacility(bullet.uniqID, isBot ? playerId : 0);
                return BulletHitResult.ImmediateRemove;
            default:
                return BulletHitResult.None;
        }
    }

    public virtual void OnDeleteBullet(BulletObject bullet) { }

    /// <summary>An arrow that the psychopath of this client shot into a facility.</summary>
    public bool IsPsychopathAttackShipBullet(int uniqID) => psychopathShipAttackBulletUniqIDs.IndexOf(uniqID) >= 0;

    private void PlayDamageEffect(Gimmick gimmick, Collider body, Vector3 from)
    {
        // The effect appears at the point of the target's bounds nearest to the weapon or arrow.
        var at = body.Bounds.Nearest(from);
        gimmick.PlayDamageEffect(at.X, at.Y, at.Z, playerObject.Transform);
    }

    /// <summary>Whether a hit on a player is reported. Bots mostly miss the bots of their own side.</summary>
    private bool IsReported(PlayerObject target)
    {
        var (players, bots) = (PlayerManager.instance, InGameSettingsManager.instance.botPlayerSettings);
        if (!isBot || bots.enableAttackHitDriftersBotToDriftersBot) return true;
        // Only a bot gets this far, so this means two drifter bots. Its hits on humans are
        // reported without a draw.
        bool isFriend = players.IsBot(target.id) && players.IsDrifter(playerId) && players.IsDrifter(target.id);
        if (!isFriend) return true;
        var psychopath = players.GetPsychopathPlayer();
        // A missing psychopath counts like a bot; only a human one selects the other rate.
        int rate = psychopath is null || players.IsBot(psychopath.id)
            ? bots.randomHitDriftersBotToDriftersBot
            : bots.randomHitDriftersBotToDriftersBotAtPlayerPsychopath;
        // Drawn anew on each call, so the same bot may miss a target and hit it with the next
        // blow.
        return RandomNumbers.Range(0, 100) <= rate;
    }
}
