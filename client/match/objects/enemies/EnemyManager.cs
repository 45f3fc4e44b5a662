namespace Game;

/// <summary>
/// The enemies' fields on the stage, and the road by which the server's notices reach each enemy. It also knows which
/// enemies this client moves.
/// </summary>
public partial class EnemyManager : ComponentSingleton<EnemyManager>
{
    [Saved] public AssetLoader loader;
    [Saved] public Transform characterRoot;

    public List<EnemyField> enemyFieldList { get; private set; }
    public EnemyLocationContainer locationContainer { get; private set; }
    public EquatableValueList<int> controllEnemyUniqID { get; private set; }

    /// <summary>Places the fields of these locations, or all of the stage.</summary>
    public IEnumerator InitLocation(int stageId, List<int> locationIds) => default;
    public IEnumerator LoadLocation(int stageId) => default;
    public IEnumerator PlacementLocation(List<int> locationIds) => default;

    public void CreateEnemyField(int locationKey, int enemyFieldId, Transform place) { }
    public void CreateEnemyField(int locationKey, int enemyFieldId, Vector3 position, Vector3 eulerAngles) { }

    public EnemyField GetField(int locationId) => default;
    public EnemyModelBase GetEnemy(int uniqId) => default;
    public bool IsCtrolEnemy(int uniqId) => default;
    public List<EnemyField> GetAllEnemyFields() => enemyFieldList;

    public void RecvGenerateEnemy(InGameManager.RecvGenerateEnemyData data) { }
    public void RecvControllEnemy(InGameManager.RecvControllEnemyData data) { }
    public void RecvEnemyMove(int uniqId, int state, int targetId, bool isTargetPlayer, bool isWarp, Vector3 position, Vector3 eulerAngles, Vector3 aimPosition) { }
    public void RecvEnemyAttack(int uniqId, int state, bool isMovable, Vector3 position, Vector3 eulerAngles, Vector3 aimPosition) { }
    public void RecvEnemyDamage(int uniqId, int restHp, int damage, DamageCauseType causeType, int causeId) { }

    protected override void OnCreate() { }
}
