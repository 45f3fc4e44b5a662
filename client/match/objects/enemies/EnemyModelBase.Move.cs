namespace Game;

public partial class EnemyModelBase
{
    // Speeds in the tables are distances in a thirtieth of a second.
    private const float stepsPerSecond = 30;

    private const float NOT_ON_NAVMESH_UPDATE_INTERVAL = 5;

    // A shorter change of the aim needs no report.
    private const float sameAim = 1;

    // An enemy searches a new path only when its goal has moved further than this: units, or a share of the distance to it.
    // The goal of a fleeing enemy changes in every frame.
    private const float samePlace = 0.3f, sameShare = 0.15f;

    // The enemy waits at most this many seconds for the answer.
    private const float longestWait = 1;

    /// <summary>How and how often the ground around it is measured.</summary>
    [Saved] public NavigationSurface navMeshSurface;
    [Saved] public float navMeshSurfaceInterval = 2;

    private Transform navSurfaceObjTrans;
    private float navUpdateTimer;
    private Vector3? sendMoveInfo; // the aim that the next step reports
    private bool moveStopAttacking;
    private Vector3 wantedPlace, reportedAim;
    private float waitingSince;

    public AgentMoveState agentMoveState { get; private set; }
    public virtual bool useNavMeshSurface => false;

    public bool isValidAgent => agent.Enabled && !agent.IsStopped && agent.IsOnSurface;
    public Vector3 toAgentDestinationVec => isValidAgent ? agent.Destination - _position : -Vector3.One;
    public Vector3 toTargetVec => target.Position - _position;
    public float walkSpeed => status.walkSpeed;
    public float runSpeed => status.runSpeed;
    public float modelMoveSpeed => agentMoveState == AgentMoveState.Run ? runSpeed : walkSpeed;

    /// <summary>
    /// Sends it somewhere. A new aim is reported, and the tree waits for the answer. False when it can't get any nearer.
    /// </summary>
    public bool AgentMove(Vector3 destination, AgentMoveState state)
    {
        SetSpeed(state);
        float same = float.Max(samePlace, Vector3.Distance(destination, _position) * sameShare);
        if (agent.HasPath && Vector3.Distance(destination, wantedPlace) < same) return true;
        if (!agent.SetDestination(destination) || agent.IsAtEnd) return false;
        wantedPlace = destination;
        if (!isControll || questProgress > QuestProgress.StandbyEscape || Vector3.Distance(reportedAim, agent.Destination) <= sameAim) return true;
        sendMoveInfo = agent.Destination;
        WaitForAnswer();
        return true;
    }

    /// <param name="step">The distance in a thirtieth of a second.</param>
    public void Move(Vector3 step)
    {
        _position += step with { Y = 0 } * (stepsPerSecond * Time.Delta);
        if (step != Vector3.Zero) SetRotationSmooth(Rotation3.Look(step with { Y = 0 }));
    }

    public void Warp(Vector3 position)
    {
        _position = position;
        agent.Warp(position);
    }

    private void WaitForAnswer()
    {
        behavior.Pause();
        waitingSince = Time.Now;
    }

    private void SetSpeed(AgentMoveState state)
    {
        agentMoveState = state;
        agent.Speed = modelMoveSpeed * stepsPerSecond;
    }

    private void UpdateAgentMove()
    {
        if (sendMoveInfo is { } aim)
        {
            // Also when it can't move now: its tree waits for the answer.
            sendMoveInfo = null;
            SendMove(isWarp: false, _position, _transform.Euler, aim);
        }
        if (behavior.isPause && Time.Now - waitingSince > longestWait) behavior.Restart();
        // Its tree may begin the next motion before the end of the attack is reported.
        if (moveStopAttacking && target != null && !IsPlayingMotion(MotionHashs.attack, 0)) agent.IsStopped = moveStopAttacking = false;
        if (!agent.Enabled || isControll && !isAlerted) return;
        var way = (agent.NextPosition - _position) with { Y = 0 };
        if (!isValidAgent || !agent.HasPath || way == Vector3.Zero)
        {
            if (!isControll) UnControllEnemyIdle();
            return;
        }
        Move(Vectors.Normalize(way) * modelMoveSpeed);
    }

    private void UnControllEnemyIdle()
    {
        if (!IsPlayingMotion(MotionHashs.damage, 0) && !IsPlayingMotion(MotionHashs.dead, 0) && !IsPlayingMotion(MotionHashs.attack, 0))
            PlayOnce(ActionObject.MotionHashs.idle);
    }

    private void UpdateNavMeshSurface()
    {
        if (!useNavMeshSurface || navMeshSurface == null) return;
        if (navSurfaceObjTrans == null) SetupNavMeshSerface();
        if (navUpdateTimer < 0)
        {
            if (agent.Enabled && !agent.IsOnSurface) navUpdateTimer = NOT_ON_NAVMESH_UPDATE_INTERVAL;
            return;
        }
        navUpdateTimer -= Time.Delta;
        if (navUpdateTimer > 0) return;
        navUpdateTimer = navMeshSurfaceInterval;
        if (!isAlerted) return;
        navSurfaceObjTrans.Position = _position;
        navMeshSurface.Build();
    }

    /// <summary>The surface lies beside the enemy, so that it stays where it was built.</summary>
    private void SetupNavMeshSerface()
    {
        navSurfaceObjTrans = new SceneObject("nav_surface").Transform;
        navSurfaceObjTrans.SetParent(_transform.Parent, keepWorld: false);
        var (own, template) = (navSurfaceObjTrans.Add<NavigationSurface>(), navMeshSurface);
        own.AgentType = template.AgentType;
        own.LayerMask = template.LayerMask;
        own.Size = template.Size;
        own.Center = template.Center;
        template.Enabled = false;
        navMeshSurface = own;
    }
}
