namespace Game;

/// <summary>
/// The ground of one group of enemies: where they wander, how far they watch and how far they chase.
/// </summary>
public partial class EnemyField : Component
{
    public enum ObserveModeType { Observe, Chase }

    // Set by the template
    [Saved] public Transform characterRoot, fieldObserveAreaRoot, fieldAroundAreaRoot;
    [Saved] public Transform[] fieldMovePoints = [];
    [Saved] public NoticeAreaIn noticeAreaIn, generateAreaIn;

    public EnemyFieldStatus status { get; private set; }

    /// <summary>The server has let its enemies appear.</summary>
    public bool isGeneratedEnemy { get; private set; }

    public int locationContainerKey { get; private set; }
    public Transform generateAreaTransform { get; private set; }

    /// <summary>In the order in which they appeared; null before.</summary>
    public EnemyModelBase[] enemys { get; private set; }

    public ObserveModeType observeType { get; private set; }
    public Vector3 observerPosition => default;

    public void Initialize(int locationKey, EnemyFieldContainer.Access row) { }
    public void SetupField() { }
    public void SetupEnemy(InGameManager.RecvEnemyData[] enemyInfo, int enemyId) { }

    public EnemyModelBase GetEnemy(int uniqId) => default;
    public bool IsManagedEnemy(EnemyModelBase enemy) => default;
    public void Dead(EnemyModelBase enemy) { }
    public void UpdateEnemyControll(EquatableValueList<int> uniqIds) { }
    public void OnEndGenerated() { }

    /// <summary>Any of the points between which its enemies wander.</summary>
    public Transform GetMovePoint() => default;

    /// <summary>Gives an enemy a watched area of its own that goes with it.</summary>
    public void SetupMoveObserve(EnemyModelBase enemy) { }
    public void SetObserveMode(EnemyModelBase enemy, ObserveModeType mode, Vector3 position) { }
    public void UpdateObserveArea(float scale, EnemyModelBase enemy) { }
    public void UpdateAroundArea(float scale) { }

    public void OnNoticeTrrigerArea(NoticeAreaIn area, bool isEnter) { }
    public void OnNoticeGenerateAreaIn(NoticeAreaIn area, bool isEnter) { }
    public bool IsNoticeGenerateCondition(CharacterObject character) => default;
}
