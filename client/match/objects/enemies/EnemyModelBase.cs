using Quoll.BehaviorTree;

namespace Game;

/// <summary>
/// One enemy. The client that the server has put in charge lets its behaviour tree decide and reports what it does;
/// all clients show what the server makes of it.
/// </summary>
public partial class EnemyModelBase : CharacterObject
{
    private const float fadeTime = 0.2f;

    public enum AgentMoveState { Walk, Run }

    // Set by the template
    [Saved] public AnimEventData animEventData;
    [Saved] public NavigationAgent agent;
    [Saved] public EnemyBehaviorBase behavior;

    /// <summary>Name of its behaviour tree.</summary>
    [Saved] public string loadBehaviorName = "";

    private readonly EventColliderHitList<ActionObject> hitList = new();

    public AssetPath behaviorPath => new("xor/one/enemy_behavior/" + loadBehaviorName);

    public int enemyUniqID { get; private set; }

    /// <summary>This client moves it.</summary>
    public bool isControll { get; private set; }

    /// <summary>A player is near. Otherwise it rests.</summary>
    public bool isAlerted { get; private set; }

    /// <summary>Its goal: a character, or a point of its field.</summary>
    public Transform target { get; private set; }
    public bool isTargetCharacter { get; private set; }

    public EnemyField field { get; private set; }
    public EnemyStatus status { get; private set; }
    public EnemyBehaviorActionBase behaviorAction { get; protected set; }

    /// <summary>The enemy's index in its field; -1 before it has one.</summary>
    public int fieldEnemyIndex { get; private set; } = -1;

    public NoticeAreaIn personalObserveArea { get; private set; }
    public bool playDeadMotion { get; set; }
    public HPGauge hpGauge { get; private set; }
    public bool isDontAttack => !status.isValidAttack;

    public virtual bool isMoveableWhenAttack => false;

    private static QuestProgress questProgress => InGameManager.instance.questProgress;
    private NoticeAreaIn observeArea => personalObserveArea != null ? personalObserveArea : this.field.noticeAreaIn;

    public void SetupEnemy(InGameManager.RecvEnemyData data, EnemyContainer.Access row, int index)
    {
        enemyUniqID = id = data.uniq_id;
        fieldEnemyIndex = index;
        if (NetworkManager.isValid) enemyHandler = new EnemyPacketHandler(NetworkManager.iact, enemyUniqID);
        status = new EnemyStatus();
        status.Setup(row, data);
        InstantiateManager.Request(this, InGameSettingsManager.instance.gameSetting.hpGauge, () =>
        {
            hpGauge = InstantiateManager.current.instantiatedSceneObject.Get<HPGauge>();
            if (hpGauge != null) hpGauge.Initialize(status.hp, data.status.hp, isAlwaysVisible: true, isCharacter: false);
        }, hudTrans);
    }

    public override void Initialize(AnimEventData data)
    {
        OnCreateEventColliderCallback = static collider => collider.Owner.Layer = MatchLayers.EnemyAttack;
        field = GetInParents<EnemyField>();
        base.Initialize(data);
        Run(behavior.LoadAndInitialize(behaviorPath));
        CreateBehaviorAction();
        if (field.status.isMoveObserve) field.SetupMoveObserve(this);
        agent.Enabled = true;
        agent.Warp(_position);
        agent.StoppingDistance = behaviorAction.GetColliderDistance();
    }

    protected virtual void CreateBehaviorAction() => behaviorAction = new EnemyBehaviorActionBase(this);

    public void UpdateControll(bool isControll)
    {
        this.isControll = isControll;
        if (isControll)
        {
            SetupObserveMode();
            SendMove(isWarp: true, _position, _transform.Euler, agent.Destination);
            Run(BehavirActivate());
            return;
        }
        agent.IsStopped = false;
        behavior.Restart();
        behavior.Inactivate();
    }

    public void SetPersoalObserveArea(NoticeAreaIn area) => personalObserveArea = area;

    /// <param name="isMove">It is a point of the field, not somebody to chase.</param>
    public void SetTarget(Transform target, bool isMove)
    {
        if (target == _transform) return;
        this.target = target;
        isTargetCharacter = target != null && !isMove;
        SetupObserveMode();
        if (isControll && agent.Enabled) agent.IsStopped = target == null; // elsewhere it follows the client that moves it
    }

    /// <summary>
    /// These are the characters that it notices now. It goes for the one nearest to the middle of its watched area, or stays
    /// with the one it has, if it is of that kind.
    /// </summary>
    public virtual void NoticeAreaCharacter(List<CharacterObject> characters)
    {
        if (characters is null || !agent.Enabled) return;
        Transform previous = target, best = null;
        float nearest = float.MaxValue;
        foreach (var character in characters)
        {
            if (!IsPrey(character)) continue;
            if (status.isTargetLock && character.Transform == previous)
            {
                best = previous;
                break;
            }
            float distance = Vector3.Distance(character._position, field.observerPosition);
            if (distance < nearest) (best, nearest) = (character.Transform, distance);
        }
        if (best != null || isTargetCharacter) SetTarget(best, isMove: false); // else it wanders on
    }

    /// <summary>Ends the chase. The animal then chases another one that it sees.</summary>
    public void ForgetTarget()
    {
        var gone = target.Owner.Get<CharacterObject>();
        SetTarget(null, isMove: false);
        observeArea.Forget(gone);
    }

    public override void PhysicsUpdate()
    {
        if (!isInitialized) return;
        base.PhysicsUpdate();
        if (status.isDead) return;
        if (hpGauge != null) hudTrans.Owner.ActiveSelf = !StageAir.Hides(_position);
        status.UpdateAttackInterval();
        bool isChasing = isTargetCharacter && target != null;
        if (isChasing && !target.Owner.Active) ForgetTarget();
        // Players fall or hide, and are there again, without leaving its sight.
        else if (!isChasing || !IsPrey(target.Get<CharacterObject>())) NoticeAreaCharacter(observeArea.areaInObjects);
        isAlerted = IsPlayerNear();
        UpdateAgentMove();
        UpdateNavMeshSurface();
    }

    public override void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode)
    {
        if (!isControll) return;
        base.OnHitEventCollider(id, destCollider, sourceCollider, sourceNode);
        var enemy = destCollider.GetInParents<EnemyModelBase>();
        if (enemy != null && enemy != this)
        {
            if (hitList.AddHitObject(id, enemy) && !field.IsManagedEnemy(enemy)) SendHitAttack(enemy.enemyUniqID, isPlayer: false);
            return;
        }
        var player = destCollider.GetInParents<PlayerObject>();
        if (player != null && hitList.AddHitObject(id, player)) SendHitAttack(player.id, isPlayer: true);
    }

    public override void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo)
    {
        if (eventInfo.enumValue == (int)ProceduralEventFormat.ID.SOUND_SE && TZKSoundManager.instance != null)
            TZKSoundManager.instance.PlaySE3D(_position, (SOUND_ID)eventInfo.GetIntParamSafe(0));
        base.OnProceduralEvent(processor, eventInfo);
    }

    /// <summary>Called by events of its motions.</summary>
    public void OnCallDeadMotion() => playDeadMotion = true;

    /// <summary>Plays the motion unless it is already playing.</summary>
    public void PlayOnce(int motionHash)
    {
        if (!IsPlayingMotion(motionHash, 0)) PlayMotion(motionHash, fadeTime, 0);
    }

    // An attack holds it in place until its motion ends.
    protected override void OnEndMotion(int layer)
    {
        base.OnEndMotion(layer);
        if (moveStopAttacking) agent.IsStopped = false;
        if (!status.isDead && !IsPlayingMotion(ActionObject.MotionHashs.idle, 0)) PlayOnce(ActionObject.MotionHashs.idle);
    }

    private IEnumerator BehavirActivate()
    {
        while (behavior.isLoading) yield return null;
        if (isControll) behavior.Activate(ActionType.Loop);
    }

    /// <summary>It chases him, or a rabbit flees. Its bites bring nobody down, and don't hurt who is. Sea mist hides a player also from animals.</summary>
    public bool IsPrey(CharacterObject character) => character != null
        && (character is EnemyModelBase other ? other.field != field : character is PlayerObject { isDead: false, isWeakness: false, isStealth: false });

    private void SetupObserveMode() => field.SetObserveMode(this,
        target != null && isTargetCharacter ? EnemyField.ObserveModeType.Chase : EnemyField.ObserveModeType.Observe,
        field.status.isMoveObserve ? _position : field.Transform.Position);

    /// <summary>Animals far from all players rest, because nobody sees them.</summary>
    private bool IsPlayerNear()
    {
        for (int i = 0; i < PlayerManager.mostPlayers; i++)
            if (PlayerManager.instance.GetPlayerForIndex(i)?.chara is var player && player != null
                && Vector3.Distance(player._position, _position) < field.status.generateAreaScale) return true;
        return false;
    }
}
