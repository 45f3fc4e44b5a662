namespace Game;

/// <summary>
/// Knows which characters are inside its trigger, and tells of every change. One that belongs to an enemy can see in a
/// sector instead, wider while the enemy chases.
/// </summary>
public partial class NoticeAreaIn : Component
{
    public delegate void NoticeCallback(NoticeAreaIn area, bool isEnter);

    public NoticeCallback noticeCallback;

    /// <summary>Who fails it is not seen.</summary>
    public Predicate<CharacterObject> noticeConditionCallback;

    /// <summary>In the order in which they came.</summary>
    public List<CharacterObject> areaInObjects { get; private set; }
    public EquatableValueList<int> ignoreInstanceID { get; private set; }

    /// <summary>The enemy that it belongs to; null for the area of a whole field.</summary>
    public EnemyModelBase self { get; private set; }

    public void SetIgnoreID(EnemyModelBase enemy) { }
    public void CloneSetup(EnemyModelBase enemy, NoticeAreaIn source) { }
    public void InitViewCollider() { }
    public void SetObserveMode(EnemyField.ObserveModeType mode) { }
    public Mesh CreateViewMesh(EnemyViewContainer.Access row) => default;
    public SceneObject CreateChild(Mesh mesh, string name, Transform parent) => default;

    /// <summary>Called for contacts of its own trigger and of its sectors.</summary>
    public void Enter(Collider other) { }
    public void Exit(Collider other) { }

    protected override void OnCreate() { }
    protected override void OnAreaEnter(Collider other) => Enter(other);
    protected override void OnAreaExit(Collider other) => Exit(other);
}
