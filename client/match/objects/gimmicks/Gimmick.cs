namespace Game;

/// <summary>One gimmick as the server describes it. Subclasses decide what happens when players touch or use it.</summary>
public abstract partial class Gimmick
{
    protected static readonly AccessParameter emptyAccessParameter = new(null, 0);

    /// <summary>The page event that using the gimmick sends.</summary>
    [Saved]
    public partial record struct AccessParameter(string eventName, int eventId)
    {
        public string eventName = eventName;
        public int eventId = eventId;
    }

    protected Gimmick(int id, GimmickObject gimmickObject, GimmickContainer.Access row)
    {
        this.id = id;
        this.gimmickObject = gimmickObject;
        gimmickContainerKey = row.container_key;
        endurance = row.endurance;
        gimmickType = row.type;
        dropItemMaterialType = row.dropItemMaterialType;
        AsciiString path = default;
        row.templatePath(ref path);
        isTreasure = path.ToString().Contains("xor/one/gimmick_object/crate", StringComparison.Ordinal);
    }

    public int id { get; }
    public int gimmickContainerKey { get; }
    public int endurance { get; private set; }

    /// <summary>The user on each access point, 0 for a free one.</summary>
    public List<int> accessUserIdList { get; } = new(5);

    /// <summary>How many more players it takes, or still lets in.</summary>
    public int remainAccessNum { get; private set; }

    /// <summary>Null once the gimmick has gone: its object may be another one by then.</summary>
    public GimmickObject gimmickObject { get; private set; }

    public GimmickType gimmickType { get; }
    public ItemMaterialType dropItemMaterialType { get; }

    /// <summary>A crate with something good in it.</summary>
    public bool isTreasure { get; }

    public abstract AccessParameter accessParameter { get; }

    /// <summary>Makes a gimmick of the kind that its row names; null for an unknown one.</summary>
    public static Gimmick Create(int id, GimmickObject gimmickObject, GimmickContainer.Access row)
    {
        LoadEffects(row);
        Gimmick made = row.type switch
        {
            GimmickType.MaterialDrop => new MaterialDropGimmick(id, gimmickObject, row),
            GimmickType.Trap => new TrapGimmick(id, gimmickObject, row),
            GimmickType.Unbreakable => new UnbreakableGimmick(id, gimmickObject, row),
            GimmickType.Rest => new RestGimmick(id, gimmickObject, row),
            GimmickType.FireCamp => new FireCampGimmick(id, gimmickObject, row, FacilityContainer.instance.Get(row.breakFacilityId)),
            GimmickType.WaterDistillation => new WaterDistillationGimmick(id, gimmickObject, row, FacilityContainer.instance.Get(row.breakFacilityId)),
            GimmickType.Raft => new RaftGimmick(id, gimmickObject, row),
            _ => null,
        };
        made?.Initialize();
        return made;
    }

    public virtual void Initialize() => gimmickObject.Initialize(this);

    /// <summary>Something has touched the body.</summary>
    public virtual void OnTriggerEnter(Collider other) { }

    public void UpdateParameter(FieldMsgPackGen.UpdateGimmickNotice notice)
    {
        endurance = notice.endurance;
        remainAccessNum = notice.rest_access;
        if (gimmickObject != null && InGameManager.instance?.IsShowDamage(gimmickObject.Owner.Id, remove: true) == true)
            gimmickObject.ShowDamage(notice.damage);
        UpdateAccessPoint(notice);
    }

    public virtual void UpdateAccessPoint(FieldMsgPackGen.UpdateGimmickNotice notice)
    {
        accessUserIdList.Clear();
        foreach (int userId in notice.access_userid) accessUserIdList.Add(userId);
        if (gimmickObject == null) return;

        var points = gimmickObject.GetAccessPoints();
        for (int i = 0; i < points.Length; i++)
            if (points[i].assigned && !accessUserIdList.Contains(points[i].assignUser)) gimmickObject.UnassignAccessPoint(i);
        for (int i = 0; i < accessUserIdList.count; i++)
        {
            int userId = accessUserIdList.datas[i];
            var player = userId != 0 ? PlayerManager.instance?.GetPlayer(userId) : null;
            if (player is not null) gimmickObject.AssignAccessPoint(player, i);
        }
        gimmickObject.ApplyAccessInfo();
        gimmickObject.UpdateAccessPointMesh();
    }
}
