namespace Game;

/// <summary>What the server says of one gimmick. Its kinds differ in what a touch does and what their icon asks for.</summary>
public abstract partial class Gimmick
{
    /// <summary>The page event that using the gimmick sends.</summary>
    [Saved]
    public partial record struct AccessParameter(string eventName, int eventId)
    {
        public string eventName = eventName;
        public int eventId = eventId;
    }

    protected static readonly AccessParameter emptyAccessParameter = new(null, 0);

    public int id { get; }
    public int gimmickContainerKey { get; }
    public int endurance { get; protected set; }

    /// <summary>The user on each access point, 0 for a free one.</summary>
    public List<int> accessUserIdList { get; } = new(5);

    /// <summary>How many more players it takes, or still lets in.</summary>
    public int remainAccessNum { get; protected set; }

    public GimmickObject gimmickObject { get; }
    public GimmickType gimmickType { get; }

    /// <summary>A crate with something good in it.</summary>
    public bool isTreasure { get; }

    protected Gimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row) { }

    public abstract AccessParameter accessParameter { get; }

    /// <summary>Makes a gimmick of the kind that its row names; null for an unknown one.</summary>
    public static Gimmick Create(int id, GimmickObject gimmickObject, GimmickContainer.Access row) => default;

    public virtual void Initialize() { }

    /// <summary>Says farewell with effect and sound, then removes the object.</summary>
    public virtual void Destroy(bool isTimeOver) { }

    /// <summary>Something has touched the body.</summary>
    public abstract void OnTriggerEnter(Collider other);

    public void UpdateParameter(FieldMsgPackGen.UpdateGimmickNotice notice) { }
    public void UpdateAccessPoint(FieldMsgPackGen.UpdateGimmickNotice notice) { }

    /// <summary>Shows a hit at this place, turned towards the one who hit.</summary>
    public void PlayDamageEffect(float x, float y, float z, Transform hitter) { }
}
