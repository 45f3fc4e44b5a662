namespace Game;

/// <summary>
/// The hub of the running match, between the world and the room server: requests of players and bots go out
/// through it, and what the server says comes in. The HUD hears of that by hooks with one listener each.
/// </summary>
public partial class InGameManager : ComponentSingleton<InGameManager>
{
    /// <summary>The number of directions in which dropped things land, one after the other.</summary>
    public const int PUT_INDEX_MAX = 6;

    /// <summary>Seconds between two reports of where a player is.</summary>
    public float playerPeriodicInterval = 0.1f;

    /// <summary>The progress of the raft's repair in percent.</summary>
    public int repairGaugeProgress { get; set; }

    /// <summary>The points that the raft has.</summary>
    public int repairPoints { get; set; }

    /// <summary>The seconds left in the match, for the bots.</summary>
    public int remainTime { get; set; } = int.MaxValue;

    /// <summary>The boat that the raft has made.</summary>
    public BoatObject boatObject;

    public bool isPlayClearEventScene { get; set; }

    /// <summary>Null until the match is decided.</summary>
    public List<ResultPlayerInfo> recvResultNotice { get; set; }

    public ResultReward recvResultReward { get; set; }

    /// <summary>The player's level and experience before the match.</summary>
    public ResultBeforeUserInfo beforeUserInfo { get; set; } = new();

    public GlobalEventInfo globalEventData { get; set; }
    public GlobalSubEventInfo globalSubEventData { get; set; }

    /// <summary>The last player who touched or triggered each gimmick.</summary>
    public IntKeyDictionary<TrapHitData> trapHitPlayer { get; set; } = new();

    public QuestProgress questProgress { get; set; }

    /// <summary>The player whom this client's player went to rescue last; 0 for nobody.</summary>
    public int recoverUserID { get; set; }

    public bool isSendRetire { get; set; }

    /// <summary>The battle runs: nothing holds the players back any more.</summary>
    public bool isGameStart { get; set; }

    public bool isDirectionStartCountDown { get; set; }

    /// <summary>The HUD is ready, so players may act.</summary>
    public bool isInGameTopPageStart { get; set; }

    private int putIndex;
    private SceneObject wall;

    /// <summary>Objects that this client has hit. Only their damage is shown.</summary>
    private readonly List<int> selfAttackIbjInstanceIDs = new();

    public PlayerType selfPlayerType => RoomManager.instance?.startData is { } data ? data.selfPlayerType : PlayerType.Drifters;

    public void StartInGameTopPage(bool isStart) => isInGameTopPageStart = isStart;
    public void SetSendRetire(bool isSend) => isSendRetire = isSend;
    public void SetRemainTime(int seconds) => remainTime = seconds;
    public void BeginStartDirection() => isDirectionStartCountDown = true;
    public void FinishSrartDirection() => isDirectionStartCountDown = false;

    /// <summary>Keeps the player in place until the battle starts.</summary>
    public void CreateLoadingWall(Vector3 position)
    {
        isGameStart = false;
        var template = InGameSettingsManager.instance.gameSetting.loadingWall;
        if (template == null) return;
        wall = Copy(template);
        wall.Transform.Position = position;
        wall.Transform.Rotation = Quaternion.Identity;
    }

    public void DestroyLoadingWall()
    {
        Destroy(wall);
        wall = null;
        isGameStart = true;
    }

    public void AddShowDamageObj(int instanceId)
    {
        if (selfAttackIbjInstanceIDs.IndexOf(instanceId) < 0) selfAttackIbjInstanceIDs.Add(instanceId);
    }

    public void RemoveShowDamageObj(int instanceId) => selfAttackIbjInstanceIDs.Remove(instanceId);

    /// <summary>Whether this client has hit the object.</summary>
    public bool IsShowDamage(int instanceId, bool remove) =>
        remove ? selfAttackIbjInstanceIDs.Remove(instanceId) : selfAttackIbjInstanceIDs.IndexOf(instanceId) >= 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (UserManager.instance != null && UserManager.instance.userInfo is { } user)
            beforeUserInfo = new ResultBeforeUserInfo { exp = user.exp, level = user.level, rank = user.rank };
    }
}
