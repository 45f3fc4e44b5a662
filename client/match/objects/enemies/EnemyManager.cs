/*
 * Loads a stage's enemy locations, places a field for each chosen one and passes server notices on
 * by id. InitLocation waits for LoadLocation, then PlacementLocation starts one _CreateFieldEnemy
 * coroutine per valid row; the counter placing tells when these are through. Finished fields enter
 * enemyFieldList, which GetField and GetEnemy search. The controlled ids are kept here too,
 * because enemies created after the notice still have to be looked up.
 */
using Quoll.BehaviorTree;

namespace Game;

/// <summary>
/// The enemies' fields on the stage, and the road by which the server's notices reach each enemy. It also knows which
/// enemies this client moves.
/// </summary>
public partial class EnemyManager : ComponentSingleton<EnemyManager>
{
    // Set by the template
    [Saved] public AssetLoader loader;
    [Saved] public Transform characterRoot;

    private readonly List<EnemyField> enemyFieldList = new();
    private int placing;

    public EnemyLocationContainer locationContainer { get; private set; }

    /// <summary>The enemies that this client moves.</summary>
    public EquatableValueList<int> controllEnemyUniqID { get; } = new();

    /// <summary>Places the fields of these locations, or all of the stage. Ends when all stand: notices about a field that doesn't would be lost.</summary>
    public IEnumerator InitLocation(int stageId, List<int> locationIds)
    {
        // PlacementLocation returns at once without a container, so the load has to end first.
        yield return Run(LoadLocation(stageId));
        PlacementLocation(locationIds);
        while (placing > 0) yield return null;
    }

    public IEnumerator LoadLocation(int stageId)
    {
        var handle = loader.Load<EnemyLocationContainer>(new AssetPath($"xor/one/enemy_location/stg_{stageId:D2}"));
        while (handle.isLoading) yield return null;
        locationContainer = handle.GetAsset<EnemyLocationContainer>();
    }

    public void PlacementLocation(List<int> locationIds)
    {
        if (locationContainer == null) return;
        // Null means the whole table, while an empty list places nothing.
        if (locationIds is null)
        {
            // Next moves row itself on. Place has already taken plain numbers out of it, so the
            // running coroutines aren't disturbed.
            for (var row = locationContainer.GetTop(); row.isValid; row.Next()) Place(row);
            return;
        }
        foreach (int locationId in locationIds) Place(locationContainer.Get(locationId));
    }

    public void CreateEnemyField(int locationKey, int enemyFieldId, Transform place)
    {
        if (place != null) CreateEnemyField(locationKey, enemyFieldId, place.Position, place.Euler);
    }

    public void CreateEnemyField(int locationKey, int enemyFieldId, Vector3 position, Vector3 eulerAngles)
    {
        var row = EnemyFieldContainer.instance.Get(enemyFieldId);
        if (row.isValid) Run(_CreateFieldEnemy(locationKey, row, position, eulerAngles));
    }

    /// <summary>
    /// The id is padded to eight digits: 42 gives enemy_00000042.
    /// </summary>
    public static AssetPath GetModelPath(EnemyContainer.Access row) => new($"xor/one/enm_model/enemy_{row.modelID:D8}");

    public EnemyField GetField(int locationId)
    {
        // Fields stand in the order in which their loading ended, not in table order; with a
        // repeated key the first one is found.
        foreach (var field in enemyFieldList)
            if (field != null && field.locationContainerKey == locationId) return field;
        return null;
    }

    public EnemyModelBase GetEnemy(int uniqId)
    {
        // The var pattern also matches null, so the check after it decides; otherwise the search
        // would stop at the first field.
        foreach (var field in enemyFieldList)
            if (field != null && field.GetEnemy(uniqId) is var enemy && enemy != null) return enemy;
        return null;
    }

    public bool IsCtrolEnemy(int uniqId) => controllEnemyUniqID.Contains(uniqId);
    public List<EnemyField> GetAllEnemyFields() => enemyFieldList;

    // Notices of the server

    public void RecvGenerateEnemy(InGameManager.RecvGenerateEnemyData data)
    {
        var field = data is null ? null : GetField(data.locationID);
        if (field == null) return;
        field.OnEndGenerated();
        field.SetupEnemy(data.enemyInfo);
    }

    /// <summary>From now on this client moves exactly these enemies.</summary>
    public void RecvControllEnemy(InGameManager.RecvControllEnemyData data)
    {
        // Cleared before data is checked, so a null notice leaves this client with no enemy to
        // move.
        controllEnemyUniqID.Clear();
        for (int i = 0; data is not null && i < data.ctrl_uniq_ids.count; i++) controllEnemyUniqID.Add(data.ctrl_uniq_ids.datas[i]);
        foreach (var field in enemyFieldList)
            if (field != null) field.UpdateEnemyControll(controllEnemyUniqID);
    }

    public void RecvEnemyMove(int uniqId, int state, int targetId, bool isTargetPlayer, bool isWarp, Vector3 position, Vector3 eulerAngles, Vector3 aimPosition)
    {
        // An id that no field knows, such as one whose model is still loading, is ignored.
        if (GetEnemy(uniqId) is var enemy && enemy != null) enemy.RecvEnemyMove(state, targetId, isTargetPlayer, isWarp, position, eulerAngles, aimPosition);
    }

    public void RecvEnemyAttack(int uniqId, int state, bool isMovable, Vector3 position, Vector3 eulerAngles, Vector3 aimPosition)
    {
        if (GetEnemy(uniqId) is var enemy && enemy != null) enemy.RecvAttackStart(state, isMovable, position, aimPosition);
    }

    public void RecvEnemyDamage(int uniqId, int restHp, int damage, DamageCauseType causeType, int causeId)
    {
        if (GetEnemy(uniqId) is var enemy && enemy != null) enemy.RecvDamage(restHp, damage, causeType, causeId);
    }

    private void Place(EnemyLocationContainer.Access row)
    {
        if (!row.isValid) return;
        CreateEnemyField(row.container_key, row.enemyFieldID, new Vector3(row.x_position, row.y_position, row.z_position),
            new Vector3(row.x_rotation, row.y_rotation, row.z_rotation));
    }

    /// <summary>Enemies appear in the middle of the match, when their files would hold it up.</summary>
    private IEnumerator LoadEnemyAhead(int enemyId)
    {
        var row = EnemyContainer.instance.Get(enemyId);
        if (!row.isValid) yield break;
        // The handle isn't returned: EnemyField._CreateEnemy later asks the same loader for the
        // same path.
        var model = loader.Load<SceneObject>(GetModelPath(row));
        while (model.isLoading) yield return null;
        var enemy = model.GetAsset<SceneObject>() is var template && template != null ? template.Get<EnemyModelBase>() : null;
        if (enemy == null) yield break;
        // The path stands in the model, so the two loads can't run side by side.
        var behavior = loader.Load<BehaviorTreeData>(enemy.behaviorPath);
        while (behavior.isLoading) yield return null;
    }

    private IEnumerator _CreateFieldEnemy(int locationKey, EnemyFieldContainer.Access row, Vector3 position, Vector3 eulerAngles)
    {
        // Counted before the first yield; any later, InitLocation could see zero and end too
        // early.
        placing++;
        // A failure here doesn't stop the field: LoadEnemyAhead just ends and the template is
        // loaded anyway.
        yield return LoadEnemyAhead(row.enemyID);
        var template = loader.LoadAndInstantiate<SceneObject>(new AssetPath($"xor/one/field_enemy/fenm_{row.fieldModelID:D8}"), characterRoot);
        while (template.isLoading) yield return null;
        // Lowered before the checks, so a template that failed can't keep InitLocation waiting. No
        // yield follows, so the field is listed before another coroutine sees the new count.
        placing--;
        var made = template.instantiatedObject;
        if (made == null) yield break;
        var field = made.Get<EnemyField>();
        if (field == null)
        {
            DestroyNow(made);
            yield break;
        }
        (made.Transform.Position, made.Transform.Euler) = (position, eulerAngles);
        field.Initialize(locationKey, row);
        enemyFieldList.Add(field);
    }
}
