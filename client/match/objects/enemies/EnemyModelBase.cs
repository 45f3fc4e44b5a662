namespace Game;

/// <summary>
/// One enemy. The client that the server has put in charge lets its behaviour tree decide and reports what it does;
/// all clients show what the server makes of it.
/// </summary>
public partial class EnemyModelBase : CharacterObject
{
    public enum AgentMoveState { Walk, Run }

    // Set by the template
    [Saved] public AnimEventData animEventData;
    [Saved] public NavigationAgent agent;

    /// <summary>Name of its behaviour tree.</summary>
    [Saved] public string loadBehaviorName = "";

    /// <summary>How the ground around it is measured, and how often anew.</summary>
    [Saved] public NavigationSurface navMeshSurface;
    [Saved] public float navMeshSurfaceInterval = 2;

    public int enemyUniqID { get; private set; }

    /// <summary>This client moves it.</summary>
    public bool isControll { get; private set; }

    /// <summary>What it goes to: a character, or a point of its field.</summary>
    public Transform target { get; private set; }
    public bool isTargetCharacter { get; private set; }

    public EnemyField field { get; private set; }
    public EnemyStatus status { get; private set; }
    public EnemyBehaviorActionBase behaviorAction { get; protected set; }

    /// <summary>Its place in the order of its field; -1 before it has one.</summary>
    public int fieldEnemyIndex { get; private set; } = -1;

    public NoticeAreaIn personalObserveArea { get; private set; }
    public bool playDeadMotion { get; set; }
    public AgentMoveState agentMoveState { get; private set; }
    public HPGauge hpGauge { get; private set; }

    public bool isValidAgent => default;
    public Vector3 toAgentDestinationVec => default;
    public Vector3 toTargetVec => default;
    public float walkSpeed => default;
    public float runSpeed => default;
    public float modelMoveSpeed => default;
    public bool isDontAttack => default;

    public virtual bool useNavMeshSurface => false;
    public virtual bool isMoveableWhenAttack => false;

    public void SetupEnemy(InGameManager.RecvEnemyData data, EnemyContainer.Access row, int index) { }
    public override void Initialize(AnimEventData data) { }
    protected virtual void CreateBehaviorAction() { }

    public void UpdateControll(bool isControll) { }
    public void SetPersoalObserveArea(NoticeAreaIn area) { }
    public void SetTarget(Transform target, bool isMove) { }

    /// <summary>These are the characters that it notices now.</summary>
    public virtual void NoticeAreaCharacter(List<CharacterObject> characters) { }

    public override void PlayMotion(int hash, float duration, int layer) { }
    protected override void OnEndMotion(int layer) { }
    public override void FrameUpdate() { }
    public override void PhysicsUpdate() { }
    public override void OnHitEventCollider(int id, Collider destCollider, CapsuleCollider sourceCollider, Transform sourceNode) { }
    public void OnCallDeadMotion() { }
}
