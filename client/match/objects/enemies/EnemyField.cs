/*
 * Holds one group of enemies and links the sight areas to them. Initialize takes the table row and
 * scales the areas; later SetupEnemy starts _CreateEnemy, which loads the model and fills enemys
 * slot by slot. Once an enemy has been created, noticeAreaIn reports to OnNoticeTrrigerArea, which
 * hands the characters in the area on. Before that enemys is null or has empty slots, and code
 * that walks it must cope with both.
 */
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

    private int enemyId;

    /// <summary>Null before the field has its place.</summary>
    public EnemyFieldStatus status { get; private set; }

    /// <summary>The server has let its enemies appear.</summary>
    public bool isGeneratedEnemy { get; private set; }

    public int locationContainerKey { get; private set; }
    public Transform generateAreaTransform { get; private set; }

    /// <summary>In the order in which they appeared; null before.</summary>
    public EnemyModelBase[] enemys { get; private set; }

    /// <summary>
    /// One value for the whole field: the last SetObserveMode call decides it, whichever enemy it
    /// was for.
    /// </summary>
    public ObserveModeType observeType { get; private set; }
    public Vector3 observerPosition => fieldObserveAreaRoot.Position;

    public void Initialize(int locationKey, EnemyFieldContainer.Access row)
    {
        if (!row.isValid) return;
        locationContainerKey = locationKey;
        enemyId = row.enemyID;
        status = new EnemyFieldStatus();
        status.Setup(row);
        SetupField();
    }

    public void SetupField()
    {
        generateAreaTransform = generateAreaIn.Transform;
        generateAreaTransform.LocalScale = new Vector3(status.generateAreaScale);
        generateAreaIn.noticeConditionCallback = IsNoticeGenerateCondition;
        generateAreaIn.noticeCallback = OnNoticeGenerateAreaIn;
        UpdateObserveArea(status.observeAreaScale, null);
        UpdateAroundArea(status.aroundAreaScale);
    }

    public void SetupEnemy(InGameManager.RecvEnemyData[] enemyInfo)
    {
        var row = EnemyContainer.instance.Get(enemyId);
        if (row.isValid && enemyInfo is { Length: > 0 }) Run(_CreateEnemy(enemyInfo, row));
    }

    public EnemyModelBase GetEnemy(int uniqId)
    {
        // AsSpan turns a null array into an empty span, so a search before the enemies exist finds
        // nothing instead of failing.
        foreach (var enemy in enemys.AsSpan())
            if (enemy != null && enemy.enemyUniqID == uniqId) return enemy;
        return null;
    }

    public bool IsManagedEnemy(EnemyModelBase enemy) => enemy != null && GetEnemy(enemy.enemyUniqID) != null;

    public void UpdateEnemyControll(EquatableValueList<int> uniqIds)
    {
        // Enemies missing from the list lose control here. Slots still empty are passed over;
        // _CreateEnemy asks IsCtrolEnemy when it fills them.
        foreach (var enemy in enemys.AsSpan())
            if (enemy != null) enemy.UpdateControll(uniqIds.Contains(enemy.enemyUniqID));
    }

    /// <summary>
    /// Says only that the notice has come: RecvGenerateEnemy calls this before SetupEnemy, so the
    /// model may still be loading.
    /// </summary>
    public void OnEndGenerated() => isGeneratedEnemy = true;

    /// <summary>A random one of the points between which the enemies wander.</summary>
    public Transform GetMovePoint() => fieldMovePoints.Length == 0 ? null : fieldMovePoints[RandomNumbers.Range(0, fieldMovePoints.Length)];

    /// <summary>Gives an enemy a watched area of its own that goes with it.</summary>
    public void SetupMoveObserve(EnemyModelBase enemy)
    {
        if (enemy == null) return;
        var source = fieldObserveAreaRoot.Owner;
        var own = Copy(source);
        // Under the same parent the copy first lies where the shared area lies; the later
        // keepWorld then carries that place over.
        own.Transform.SetParent(fieldObserveAreaRoot.Parent, keepWorld: false);
        source.ActiveSelf = false;
        // The source is off after the first enemy, so a later copy may start switched off.
        own.ActiveSelf = true;
        var parent = enemy.Transform;
        if (parent.LocalScale.X != 1)
        {
            // Cancels the enemy's scale: at 2 this node gets 0.5, and 2 * 0.5 = 1, so
            // UpdateObserveArea gives big and small enemies the same reach. Only X is read, which
            // presumes an even scale.
            var adjust = new SceneObject("observe_scale_adjust").Transform;
            adjust.SetParent(parent, keepWorld: false);
            adjust.LocalScale = new Vector3(1 / parent.LocalScale.X);
            parent = adjust;
        }
        own.Transform.SetParent(parent, keepWorld: true);
        own.Get<NoticeAreaIn>().CloneSetup(enemy, noticeAreaIn);
    }

    public void SetObserveMode(EnemyModelBase enemy, ObserveModeType mode, Vector3 position)
    {
        // Must be set first, since UpdateObserveArea passes it on to a personal area.
        observeType = mode;
        UpdateObserveArea(mode == ObserveModeType.Chase ? status.chaseAreaScale : status.observeAreaScale, enemy);
        fieldAroundAreaRoot.Position = position;
    }

    public void UpdateObserveArea(float scale, EnemyModelBase enemy)
    {
        // Without a personal area the shared one is resized, which changes the sight of the whole
        // group.
        if (enemy == null || enemy.personalObserveArea == null)
        {
            fieldObserveAreaRoot.LocalScale = new Vector3(scale);
            return;
        }
        enemy.personalObserveArea.Transform.LocalScale = new Vector3(scale);
        enemy.personalObserveArea.SetObserveMode(observeType);
    }

    public void UpdateAroundArea(float scale) => fieldAroundAreaRoot.LocalScale = new Vector3(scale);

    /// <summary>Somebody has come into sight, or gone.</summary>
    public void OnNoticeTrrigerArea(NoticeAreaIn area, bool isEnter)
    {
        // A personal area informs its owner alone. The whole list of characters is passed on, so
        // entering and leaving take the same path.
        if (area.self != null)
        {
            area.self.NoticeAreaCharacter(area.areaInObjects);
            return;
        }
        foreach (var enemy in enemys.AsSpan())
            if (enemy != null) enemy.NoticeAreaCharacter(area.areaInObjects);
    }

    public void OnNoticeGenerateAreaIn(NoticeAreaIn area, bool isEnter) { }
    public bool IsNoticeGenerateCondition(CharacterObject character) => character is PlayerObject;

    private IEnumerator _CreateEnemy(InGameManager.RecvEnemyData[] enemyInfo, EnemyContainer.Access row)
    {
        var manager = EnemyManager.instance;
        var handle = manager.loader.Load<SceneObject>(EnemyManager.GetModelPath(row));
        while (handle.isLoading) yield return null;
        var template = handle.GetAsset<SceneObject>();
        if (template == null) yield break;
        var made = enemys = new EnemyModelBase[enemyInfo.Length];
        int count = 0;
        foreach (var _ in enemyInfo) InstantiateManager.Request(this, template, OnCreated, characterRoot);

        void OnCreated()
        {
            var enemy = InstantiateManager.current.instantiatedSceneObject.Get<EnemyModelBase>();
            if (enemy == null)
            {
                // count stays as it is, so the next object takes this entry of enemyInfo and the
                // last slot stays null.
                DestroyNow(InstantiateManager.current.instantiatedSceneObject);
                return;
            }
            noticeAreaIn.SetIgnoreID(enemy);
            noticeAreaIn.noticeCallback = OnNoticeTrrigerArea;
            enemy.SetupEnemy(enemyInfo[count], row, count);
            enemy.Initialize(enemy.animEventData);
            // The control notice may have come while the model was loading, so the enemy is looked
            // up now.
            enemy.UpdateControll(manager.IsCtrolEnemy(enemy.enemyUniqID));
            made[count++] = enemy;
        }
    }
}
