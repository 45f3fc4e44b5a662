namespace Game;

/// <summary>
/// Knows which characters are inside its trigger, and tells of every change. One that belongs to an enemy can see in a
/// sector instead, wider while the enemy chases.
/// </summary>
public partial class NoticeAreaIn : Component
{
    public delegate void NoticeCallback(NoticeAreaIn area, bool isEnter);

    public NoticeCallback noticeCallback;

    /// <summary>Characters that fail this condition are not noticed.</summary>
    public Predicate<CharacterObject> noticeConditionCallback;

    private Collider defaultCollider;
    private SceneObject normalViewGO, activateViewGO;

    /// <summary>In the order in which they came.</summary>
    public List<CharacterObject> areaInObjects { get; } = new(8);

    /// <summary>Objects that are never seen. The area of an enemy shares that of its field.</summary>
    public EquatableValueList<int> ignoreInstanceID { get; private set; } = new();

    /// <summary>The enemy that it belongs to; null for the area of a whole field.</summary>
    public EnemyModelBase self { get; private set; }

    public void SetIgnoreID(EnemyModelBase enemy)
    {
        if (!ignoreInstanceID.Contains(enemy.Owner.Id)) ignoreInstanceID.Add(enemy.Owner.Id);
    }

    public void CloneSetup(EnemyModelBase enemy, NoticeAreaIn source)
    {
        self = enemy;
        enemy.SetPersoalObserveArea(this);
        noticeCallback = source.noticeCallback;
        ignoreInstanceID = source.ignoreInstanceID;
        noticeConditionCallback = source.noticeConditionCallback;
        InitViewCollider();
    }

    /// <summary>Gives the enemy the view that its row names, in place of the round area.</summary>
    public void InitViewCollider()
    {
        if (self == null || self.status is null) return;
        var row = self.status.table;
        defaultCollider = Get<Collider>();
        normalViewGO = CreateView(row.viewID, "custom_normal");
        activateViewGO = CreateView(row.activateViewID, "custom_activate");
        if (normalViewGO != null) defaultCollider.Enabled = false;
        if (activateViewGO != null) activateViewGO.ActiveSelf = false;
    }

    public void SetObserveMode(EnemyField.ObserveModeType mode)
    {
        var seeing = mode == EnemyField.ObserveModeType.Chase ? activateViewGO : normalViewGO;
        // The round area won't tell who leaves it any more. The view tells of everybody in it.
        if (seeing != null && defaultCollider.Enabled) areaInObjects.Clear();
        if (defaultCollider != null) defaultCollider.Enabled = seeing == null;
        if (normalViewGO != null) normalViewGO.ActiveSelf = seeing == normalViewGO;
        if (activateViewGO != null) activateViewGO.ActiveSelf = seeing == activateViewGO;
    }

    /// <summary>Called for contacts of its own trigger and of its views.</summary>
    public void Enter(Collider other)
    {
        var character = FindCharacter(other);
        if (character == null || areaInObjects.Contains(character)) return;
        areaInObjects.Add(character);
        noticeCallback?.Invoke(this, true);
    }

    public void Exit(Collider other)
    {
        var character = FindCharacter(other);
        if (character != null) Forget(character);
    }

    /// <summary>Also for players who leave the match or board the raft: they are switched off inside the area.</summary>
    public void Forget(CharacterObject character)
    {
        if (areaInObjects.Remove(character)) noticeCallback?.Invoke(this, false);
    }

    protected override void OnAreaEnter(Collider other) => Enter(other);
    protected override void OnAreaExit(Collider other) => Exit(other);

    private CharacterObject FindCharacter(Collider other)
    {
        var character = other == null ? null : other.Get<CharacterObject>();
        if (character == null || ignoreInstanceID.Contains(character.Owner.Id)) return null;
        return noticeConditionCallback is null || noticeConditionCallback(character) ? character : null;
    }
}
