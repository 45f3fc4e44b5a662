namespace Game;

// The enemy's requests to the server, and the server's notices about it
public partial class EnemyModelBase
{
    // From the middle of the body towards the attacker
    private const float hitEffectDistance = 0.5f;

    // Seconds in which a dead animal's gauge runs empty
    private const float gaugeFallTime = 0.6f;

    // How far it may be from its place on the client that moves it
    private const float farOff = 2.5f;

    private EnemyPacketHandler enemyHandler;

    public void SendMove(bool isWarp, Vector3 position, Vector3 eulerAngles, Vector3 aimPosition)
    {
        if (!CanReport) return;
        reportedAim = aimPosition;
        var player = target == null ? null : target.Get<PlayerObject>();
        var enemy = target == null ? null : target.Get<EnemyModelBase>();
        int targetId = player != null ? player.id : enemy != null ? enemy.enemyUniqID : 0;
        if (isWarp) enemyHandler.SendWarp(position, eulerAngles, aimPosition, (int)agentMoveState, targetId, player != null);
        else enemyHandler.SendMove(position, eulerAngles, aimPosition, (int)agentMoveState, targetId, player != null);
    }

    /// <summary>The attack itself begins when the server answers.</summary>
    public void SendAttackStart()
    {
        if (!CanReport) return;
        WaitForAnswer();
        enemyHandler.SendAttack(_position, _transform.Euler, agent.Destination, 0, isMoveableWhenAttack);
    }

    public void SendHitAttack(int targetId, bool isPlayer)
    {
        if (CanReport) enemyHandler.SendHitAttack(targetId, isPlayer);
    }

    public void RecvEnemyMove(int state, int targetId, bool isTargetPlayer, bool isWarp, Vector3 position, Vector3 eulerAngles, Vector3 aimPosition)
    {
        if (isControll) behavior.Restart();
        else
        {
            if (targetId != 0) SetTarget(FindTarget(targetId, isTargetPlayer), isMove: false);
            if (isWarp)
            {
                _transform.Euler = eulerAngles;
                Warp(position);
            }
            else CatchUp(position);
            // It may have lost sight of everybody here. Only its own attack holds it in place.
            agent.IsStopped = moveStopAttacking && IsPlayingMotion(MotionHashs.attack, 0);
        }
        if (agent.Enabled)
        {
            SetSpeed((AgentMoveState)state);
            agent.SetDestination(aimPosition);
        }
        if (!isControll) OnRecvDataEnemyMotion();
    }

    public void RecvAttackStart(int state, bool isMovable, Vector3 position, Vector3 aimPosition)
    {
        if (status.isDead) return;
        if (!isControll) CatchUp(position);
        agent.SetDestination(aimPosition);
        if (!isMovable) agent.IsStopped = moveStopAttacking = true;
        hitList.Clear();
        PlayMotion(MotionHashs.attack, fadeTime, 0);
        status.NextAttackInterval();
        if (isControll) behavior.Restart();
    }

    public void RecvDamage(int restHp, int damage, DamageCauseType causeType, int causeId)
    {
        status.SyncUP(restHp);
        if (hpGauge != null) hpGauge.UpdateGauge(restHp, damage);
        // An old wound, for a client that has just built the animal
        if (causeType == DamageCauseType.None && !status.isDead) return;
        behavior.SetVariableValue("stateValue", (int)(status.isDead ? EnemyBehaviorActionBase.GlobalState.Dead : EnemyBehaviorActionBase.GlobalState.Damage));
        if (status.isDead)
        {
            _collider.Owner.Layer = MatchLayers.Dead;
            SetTarget(null, isMove: false);
            agent.Enabled = false;
            Run(HideGauge());
        }
        OnRecvDataEnemyMotion();
        ShowHit(causeType, causeId);
    }

    private IEnumerator HideGauge()
    {
        yield return Wait.Seconds(gaugeFallTime);
        if (hpGauge != null) hpGauge.Owner.ActiveSelf = false;
    }

    /// <summary>
    /// It finds its own way to where it is sent. Only when it has strayed too far from where it should be by now it is put
    /// there.
    /// </summary>
    private void CatchUp(Vector3 position)
    {
        if (Vector3.Distance(_position, position) > farOff) Warp(position);
    }

    // The connection outlives the match, and the next one may give the id to another enemy.
    protected override void OnRemove()
    {
        RoomManager.instance?.DetachHandler(enemyHandler);
        base.OnRemove();
    }

    private bool CanReport => isControll && enemyHandler is not null && questProgress <= QuestProgress.StandbyEscape;

    private static Transform FindTarget(int id, bool isPlayer)
    {
        CharacterObject character = isPlayer ? PlayerManager.instance.GetPlayer(id)?.chara : EnemyManager.instance.GetEnemy(id);
        return character == null ? null : character.Transform;
    }

    private void OnRecvDataEnemyMotion()
    {
        playDeadMotion |= status.isDead;
        PlayOnce(status.isDead ? MotionHashs.dead : agentMoveState == AgentMoveState.Run ? MotionHashs.run : MotionHashs.walk);
    }

    private void ShowHit(DamageCauseType causeType, int causeId)
    {
        var attacker = causeId > 0 && causeType is DamageCauseType.Enemy or DamageCauseType.Player ? FindTarget(causeId, causeType == DamageCauseType.Player) : null;
        var direction = attacker == null ? Vector3.Zero : Vectors.Normalize(attacker.Position - _position);
        EffectManager.instance.PlayOneShot(_position + direction * hitEffectDistance, InGameSettingsManager.instance.gameSetting.hitEffectName);
        // It looks round for who has struck it from behind.
        if (direction != Vector3.Zero && !isTargetCharacter && !status.isDead) _rotation = Rotation3.Look(direction with { Y = 0 });
    }
}
