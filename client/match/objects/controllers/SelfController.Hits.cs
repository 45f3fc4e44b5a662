namespace Game;

// What the player's swings and arrows hit is judged here and reported; the server answers with the damage.
public partial class SelfController
{
    // How long a hit stops the swing: bare hands and weapons, on things and on players
    private const int thingHitStop = 1, playerHitStop = 2, weaponHitStop = 1;

    // A fist, as the motions of players have it, and how much further weapons strike
    private const float fistReach = 0.5f, fistRadius = 0.3f, weaponReach = 0.35f;

    // Degrees, the smallest turn first. One fist covers the gap to the next.
    private static readonly float[] blowTurns = [60, -60, 120, -120];

    private readonly CastHit[] blowHits = new CastHit[16];

    /// <summary>Arrows that the psychopath of this client has shot into a facility.</summary>
    private readonly EquatableValueList<int> psychopathShipAttackBulletUniqIDs = new();

    public virtual void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode)
    {
        var (game, target) = (InGameManager.instance, playerObject.GetHitBulletObject(destCollider));
        if (target == null) return;
        int stop = playerObject.equipmentId > 0 ? weaponHitStop : 0;
        switch (target)
        {
            case GimmickObject { gimmick: { } gimmick }:
                PlayDamageEffect(gimmick, destCollider, sourceNode.Position);
                if (gimmick.gimmickType != GimmickType.Unbreakable) playerObject.StartHitStop(thingHitStop + stop);
                game.SendHitGimmick(playerId, isBot, gimmick, 0);
                break;
            case EnemyModelBase enemy:
                game.SendHitEnemyFromPlayer(playerId, isBot, enemy, 0);
                break;
            case PlayerObject player:
                playerObject.StartHitStop(playerHitStop + stop);
                if (IsReported(player)) game.SendHiPlayerFromPlayer(playerId, isBot, player, 0);
                break;
            case FacilityObject:
                playerObject.StartHitStop(thingHitStop + stop);
                if (TutorialSetup.isValid && TutorialSetup.instance.isPsychopathMode) TutorialSetup.instance.OnDamageFacility();
                else if (!TutorialSetup.isValid && IsMeant(target)) game.SendAttackFacility(id, isBot ? playerId : 0);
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
            case PlayerObject player when player.id != bullet.userID && IsReported(player):
                game.SendHiPlayerFromPlayer(playerId, isBot, player, bullet.uniqID);
                return BulletHitResult.DeferredRemove;
            case FacilityObject:
                if (game.selfPlayerType == PlayerType.Psychopath) psychopathShipAttackBulletUniqIDs.Add(bullet.uniqID);
                if (IsMeant(target)) game.SendAttackFacility(bullet.uniqID, isBot ? playerId : 0);
                return BulletHitResult.ImmediateRemove;
            default:
                return BulletHitResult.None;
        }
    }

    public virtual void OnDeleteBullet(BulletObject bullet) { }

    /// <summary>An arrow that the psychopath of this client shot into a facility.</summary>
    public bool IsPsychopathAttackShipBullet(int uniqID) => psychopathShipAttackBulletUniqIDs.IndexOf(uniqID) >= 0;

    /// <summary>
    /// A blow goes where the player looks. Where it would meet nothing, it goes for what touches the player aside. Zero when
    /// there is nothing either.
    /// </summary>
    /// <param name="isRepeated">The button is still held: a drifter whose tree has fallen doesn't mean the mate beside him.</param>
    private Vector3 FindBlowDirection(bool isRepeated)
    {
        if (playerObject.attackType == PlayerObject.AttackType.Bow || GetTarget(playerObject._forward, weaponReach) != null) return Vector3.Zero;
        foreach (float turn in blowTurns)
        {
            var direction = Vector3.Transform(playerObject._forward, Rotation3.AngleAxis(turn, Vector3.UnitY));
            var target = GetTarget(direction, 0);
            if (target is PlayerObject && isRepeated && InGameManager.instance.selfPlayerType == PlayerType.Drifters) continue;
            if (target != null) return target is CharacterObject ? target._position - playerObject._position : direction;
        }
        return Vector3.Zero;
    }

    /// <summary>What a fist would hit there, or a weapon that reaches further by so much.</summary>
    private ActionObject GetTarget(Vector3 direction, float further)
    {
        var fist = playerObject._position + Vector3.UnitY * 0.5f + direction * fistReach;
        int count = Physics.SphereCast(fist, fistRadius, direction, blowHits, further);
        for (int i = 0; i < count; i++)
        {
            var target = playerObject.GetHitBulletObject(blowHits[i].Collider);
            if (target != null && target is not (FacilityObject or GimmickObject { gimmick.gimmickType: GimmickType.Unbreakable })) return target;
        }
        return null;
    }

    private void PlayDamageEffect(Gimmick gimmick, Collider body, Vector3 from)
    {
        var at = body.Bounds.Nearest(from);
        gimmick.PlayDamageEffect(at.X, at.Y, at.Z, playerObject.Transform);
    }

    /// <summary>False for what only stands in the way of a swing.</summary>
    protected virtual bool IsMeant(ActionObject target) => true;

    /// <summary>Bots mostly miss others of their side, and players beside their work.</summary>
    private bool IsReported(PlayerObject target)
    {
        var (players, bots) = (PlayerManager.instance, InGameSettingsManager.instance.botPlayerSettings);
        if (!isBot || bots.enableAttackHitDriftersBotToDriftersBot) return true;
        bool isFriend = players.IsBot(target.id) && players.IsDrifter(playerId) && players.IsDrifter(target.id);
        if (!isFriend && IsMeant(target)) return true;
        var psychopath = players.GetPsychopathPlayer();
        int rate = psychopath is null || players.IsBot(psychopath.id)
            ? bots.randomHitDriftersBotToDriftersBot
            : bots.randomHitDriftersBotToDriftersBotAtPlayerPsychopath;
        return RandomNumbers.Range(0, 100) <= rate;
    }
}
