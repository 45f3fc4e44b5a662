namespace Game;

// Materials that the bot knows, and boxes that several players open together. All lists begin with the nearest.
public partial class PlayerBehaviorBase
{
    private const float MATERIAL_SEARCH_UPDATE_INTERVAL = 2;

    private readonly SortMaterial sortMaterial = new();

    /// <summary>Gimmicks that no way leads to, with the seconds for which the bot leaves them alone.</summary>
    private readonly IntKeyDictionary<float> ignoreGimmickUniqIDs = new();

    private float materialSearchUpdateInterval;
    private Patience strikePatience = new(5);

    public readonly record struct Place(int id, Vector3 position);

    public List<Place> materialPosList { get; } = new(64);

    /// <summary>The materials that the bot can hit from where it stands.</summary>
    public List<Place> attackableMaterialPosList { get; } = new(16);

    public List<Place> coopBoxPosList { get; } = new(8);

    /// <summary>True while somebody at a box waits for help that he has called for.</summary>
    public bool isCoopBoxSearchExpand { get; private set; }

    public void SearchMaterial()
    {
        if (IsDue(ref materialSearchUpdateInterval, MATERIAL_SEARCH_UPDATE_INTERVAL)) __SearchMaterial(materialSearchRange);
    }

    public void ForceExtraSearchMaterial() => __SearchMaterial(materialSearchRange * 2);

    /// <summary>Leaves a gimmick alone for a while.</summary>
    public void SetIgnoreGimmick(int id)
    {
        ignoreGimmickUniqIDs[id] = botSettings.failedSearchIgnoreTime;
        foreach (var list in (ReadOnlySpan<List<Place>>)[materialPosList, attackableMaterialPosList, coopBoxPosList])
            for (int i = list.count - 1; i >= 0; i--)
                if (list.datas[i].id == id) list.RemoveAt(i);
    }

    /// <summary>The bot strikes a gimmick. False when its blows have no effect, because something is in the way.</summary>
    public bool TryStrike(Gimmick gimmick)
    {
        if (strikePatience.Lasts(gimmick.id, gimmick.endurance)) return true;
        SetIgnoreGimmick(gimmick.id);
        return false;
    }

    public void ResetMaterialPos()
    {
        materialPosList.Clear();
        attackableMaterialPosList.Clear();
        coopBoxPosList.Clear();
        isCoopBoxSearchExpand = false;
    }

    private void __SearchMaterial(float searchRange)
    {
        ResetMaterialPos();
        int remainTime = botController.remainTime;
        if (remainTime < 0 || !GimmickManager.isValid) return;
        foreach (var one in GimmickManager.instance.All.list)
        {
            var gimmick = one.value;
            if (gimmick.gimmickObject == null) continue;
            var row = GimmickContainer.instance.Get(gimmick.gimmickContainerKey);
            int needed = row.isValid ? row.accessNum : 0;
            if (needed == 1 && (PlayerTaskBase.isTutorialPsycopathBot(player) || remainTime < botSettings.treasureNoTargetRemainTime)) continue;
            var place = gimmick.gimmickObject._position;
            if (IsIgnored(gimmick.id, place)) continue;
            if (needed >= 2) AddBox(gimmick, place);
            else if (gimmick.gimmickType == GimmickType.MaterialDrop && gimmick.endurance > 0 && !IsKeptAwayFrom(place) && !IsTaken(place))
                AddMaterial(gimmick.id, place, searchRange, remainTime);
        }
        SortMaterialPos();
    }

    private void SortMaterialPos()
    {
        sortMaterial.charaPos = player._position;
        materialPosList.Sort(sortMaterial);
        attackableMaterialPosList.Sort(sortMaterial);
        coopBoxPosList.Sort(sortMaterial);
    }

    private void AddMaterial(int id, Vector3 place, float searchRange, int remainTime)
    {
        float distance = Vector3.Distance(place, player._position);
        if (distance < searchRange && IsAvailableSearch(place.X, remainTime)) materialPosList.Add(new Place(id, place));
        if (distance < attackRange && (distance < botSettings.attackRayRange || IsGroundTowards(place))) attackableMaterialPosList.Add(new Place(id, place));
    }

    /// <summary>Calls at a box are heard further away. Other boxes don't count then, because a bot goes to the nearest that it knows.</summary>
    private void AddBox(Gimmick box, Vector3 place)
    {
        float distance = Vector3.Distance(place, player._position);
        if (distance < botSettings.coopBoxSearchExpandRange && IsHelpCalledAt(box.gimmickObject))
        {
            if (!isCoopBoxSearchExpand) coopBoxPosList.Clear(); // chests without a call
            isCoopBoxSearchExpand = true;
            accessCoopBoxInfo.Reset();
        }
        else if (isCoopBoxSearchExpand || distance >= botSettings.coopBoxSearchRange) return;
        coopBoxPosList.Add(new Place(box.id, place));
    }

    /// <summary>A person, not a bot, stands at the box and calls.</summary>
    private static bool IsHelpCalledAt(GimmickObject box)
    {
        foreach (var point in box.GetAccessPoints())
            if (point.assigned && point.assignUser != 0 && !PlayerManager.instance.IsBot(point.assignUser) && PlayerTaskBase.IsCallingForHelp(point.assignUser)) return true;
        return false;
    }

    private bool IsIgnored(int id, Vector3 place)
    {
        if (!ignoreGimmickUniqIDs.ContainsKey(id)) return false;
        if (Vector3.Distance(place, player._position) > arrivalRange) return true;
        ignoreGimmickUniqIDs.Remove(id);
        return false;
    }

    /// <summary>The bot keeps away from a player, and from materials near him.</summary>
    private bool IsKeptAwayFrom(Vector3 place)
    {
        int userId = botController.keepDistanceUserID;
        return userId != 0 && PlayerManager.instance.GetPlayer(userId) is { } other && other.chara != null
            && Vector3.Distance(place, other.chara._position) <= botSettings.keepDistanceRange;
    }

    /// <summary>
    /// Somebody else is nearer and busy there already, or a bot on its way. Two who strike at the same thing hit each other, and of two who run
    /// for the same item one runs in vain.
    /// </summary>
    private bool IsTaken(Vector3 place)
    {
        float own = Vector3.Distance(place, player._position);
        for (int i = 0; i < PlayerManager.mostPlayers; i++)
        {
            if (GetStanding(i) is not { botCtrl: var bot, chara: var other }) continue;
            float distance = Vector3.Distance(place, other._position);
            if (distance >= own) continue;
            bool isComing = bot != null && bot.botState is BotController.BotState.MaterialApproach or BotController.BotState.ItemGet
                && Vector3.Distance(bot.agent.Destination, place) < attackRange;
            if (distance < attackRange || isComing) return true;
        }
        return false;
    }

    private bool IsGroundTowards(Vector3 place)
    {
        var probe = player._position + Vectors.Normalize((place - player._position) with { Y = 0 }) * botSettings.attackRayRange + Vector3.UnitY * 5;
        return PhysicsUtility.RayCast(out _, probe, -Vector3.UnitY, 1 << MatchLayers.Floor);
    }

    private sealed class SortMaterial : System.Collections.Generic.IComparer<Place>
    {
        public Vector3 charaPos;

        public int Compare(Place left, Place right) =>
            Vector3.DistanceSquared(left.position, charaPos).CompareTo(Vector3.DistanceSquared(right.position, charaPos));
    }
}
