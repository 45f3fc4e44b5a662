namespace Game;

// Where the bot goes when it has nothing else to do.
public partial class PlayerBehaviorBase
{
    private readonly List<Gimmick> treasureList = new(), longrangeList = new();
    private readonly EquatableValueList<int> randomExplore = new();

    private int failedCountExplore;
    private bool isPriorityTreasure, isPriorityLongRange;

    /// <summary>In the first searches the bot keeps to its part of the stage; -1 before the first.</summary>
    private int forceMaterialSearchDirectionCount = -1;

    public Vector3? explorePos { get; private set; }

    public bool isForceMaterialSearchDirection
    {
        get
        {
            InitSearchDirectionCount();
            return forceMaterialSearchDirectionCount > 0;
        }
    }

    public void SetInitialBehavior(bool treasurePriority, bool longRangePriority) =>
        (isPriorityTreasure, isPriorityLongRange) = (treasurePriority, longRangePriority);

    public void SetPriorityTreasure(bool isPriority) => isPriorityTreasure = isPriority;
    public void SetPriorityLongRange(bool isPriority) => isPriorityLongRange = isPriority;

    public void SubForceMaterialSearchDirectionCount()
    {
        InitSearchDirectionCount(); // a bot that has just been taken over gets all that it carries at once
        if (forceMaterialSearchDirectionCount > 0) forceMaterialSearchDirectionCount--;
    }

    public Vector3? GetExplorePoint()
    {
        if (!PlayerManager.instance.isBotManager || explorePos is not null) return explorePos;
        SearchDanger();
        int remainTime = botController.remainTime;
        if (remainTime < 0 || !GimmickManager.isValid) return null;
        if (remainTime < botSettings.endForcePriorityLongRangeRemainTime) isPriorityLongRange = false;
        if (remainTime < botSettings.endForcePriorityTreasureRemainTime) isPriorityTreasure = false;
        if ((FindPreferred() ?? FindSafeMaterial(remainTime)) is not { } place) return null;
        failedCountExplore = 0;
        return explorePos = place;
    }

    /// <summary>The bot's way ends at this place, beside the thing to which it is exploring.</summary>
    public void UpdateExplorePos(Vector3 place) => explorePos = place;

    public void ResetExplorePos()
    {
        explorePos = null;
        failedCountExplore = 0;
    }

    /// <summary>True when the bot is there. It looks round then, before it explores on.</summary>
    public bool CheckArrivalExplore()
    {
        if (!PlayerManager.instance.isBotManager || explorePos is not { } goal || Vector3.Distance(goal, player._position) > arrivalRange) return false;
        explorePos = null;
        return true;
    }

    /// <summary>The bot finds no way. After some such moves it gives the place up.</summary>
    public bool FailedCountExplore()
    {
        if (++failedCountExplore < botSettings.failedChangeExploreCount) return false;
        botController.agent.SetDestination(player._position);
        ResetExplorePos();
        ResetMaterialPos();
        return true;
    }

    /// <summary>
    /// At first each bot searches one of four bands of the stage, until it has found something: so they spread out.
    /// </summary>
    public bool IsAvailableSearch(float x, int remainTime)
    {
        InitSearchDirectionCount();
        if (remainTime < botSettings.endForceSearchDirectionRemainTime) forceMaterialSearchDirectionCount = 0;
        if (forceMaterialSearchDirectionCount <= 0) return true;
        var settings = InGameSettingsManager.instance;
        float left = settings.stageQuarterLeftPos.X, middle = settings.stageCenterPos.X, right = settings.stageQuarterRightPos.X;
        return (PlayerManager.instance.GetPlayerIndex(player.id) % 4) switch
        {
            0 => x <= left,
            1 => middle <= x && x <= right,
            2 => left <= x && x <= middle,
            3 => x >= right,
            _ => true,
        };
    }

    private void InitSearchDirectionCount()
    {
        if (forceMaterialSearchDirectionCount < 0) forceMaterialSearchDirectionCount = botSettings.forceSearchDirectionCount;
    }

    /// <summary>Treasure, or something far from the raft, if the bot is out for that.</summary>
    private Vector3? FindPreferred()
    {
        var found = isPriorityTreasure ? treasureList : longrangeList;
        found.Clear();
        if (!isPriorityTreasure && !isPriorityLongRange) return null;
        InitializeFacilityPos();
        foreach (var one in GimmickManager.instance.All.list)
        {
            var gimmick = one.value;
            if (gimmick.gimmickObject == null) continue;
            bool isWanted = isPriorityTreasure ? gimmick.isTreasure
                : baseCampPos is { } camp && Vector3.Distance(gimmick.gimmickObject._position, camp) >= botSettings.longrangeDistance;
            if (isWanted) found.Add(gimmick);
        }
        return found.count == 0 ? null : found.datas[RandomNumbers.Range(0, found.count)].gimmickObject._position;
    }

    /// <summary>Any material in the bot's part of the stage, away from danger.</summary>
    private Vector3? FindSafeMaterial(int remainTime)
    {
        var all = GimmickManager.instance.All.list;
        randomExplore.Count = all.count;
        var order = randomExplore.datas.AsSpan(0, all.count);
        for (int i = 0; i < order.Length; i++)
        {
            int other = RandomNumbers.Range(0, i + 1);
            order[i] = order[other];
            order[other] = i;
        }
        foreach (int index in order)
        {
            var gimmick = all.datas[index].value;
            if (gimmick.gimmickType != GimmickType.MaterialDrop || gimmick.gimmickObject == null) continue;
            var place = gimmick.gimmickObject._position;
            if (!IsInDanger(place) && IsAvailableSearch(place.X, remainTime)) return place;
        }
        return null;
    }

    /// <summary>Searches are asked for in every frame and done now and then, also after a while without one.</summary>
    private static bool IsDue(ref float elapsed, float interval)
    {
        if (elapsed < interval) return false;
        elapsed %= interval;
        return true;
    }
}
