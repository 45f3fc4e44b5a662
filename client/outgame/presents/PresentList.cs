using proto;

namespace Game;

/// <summary>The present box as the server has sent it, and the requests for it. A refusal leaves things as they were.</summary>
public sealed class PresentList : Singleton<PresentList>
{
    public static readonly DateTime utcDateTime = GameUtility.utcDateTime;

    // Used for every single present.
    private readonly long[] singleId = new long[1];

    public PresentInfo[] withLimitationPresents { get; set; }
    public PresentInfo[] lessLimitationPresents { get; set; }
    public PresentHistory[] presentHistories { get; set; }

    // The server tells both counts with either list.
    public int withLimitationPresentCount { get; set; }
    public int lessLimitationPresentCount { get; set; }
    public int presentHistoryCount => presentHistories?.Length ?? 0;

    /// <summary>The server's time, as the local one. Not set before its first answer.</summary>
    public DateTime svNowTime { get; set; }

    /// <summary>Something has come or gone since the list was sent.</summary>
    public bool withLimitNeedSynchronize => (withLimitationPresents?.Length ?? 0) != withLimitationPresentCount;
    public bool lessLimitNeedSynchronize => (lessLimitationPresents?.Length ?? 0) != lessLimitationPresentCount;

    /// <summary>Seconds since 1970 as a local time, with the offset that holds on that day.</summary>
    public static DateTime CreateDateTime(uint seconds) => utcDateTime.AddSeconds(seconds).ToLocalTime();

    public void SendGetListRequest(bool is_limited, Action callback) =>
        SocialsvProtoGen.Send(new GetPresentListSendData { is_limited = (sbyte)(is_limited ? 1 : 0) }, answer =>
        {
            if (answer.svtime != 0) svNowTime = CreateDateTime(answer.svtime);
            if (is_limited) withLimitationPresents = answer.presents;
            else lessLimitationPresents = answer.presents;
            (withLimitationPresentCount, lessLimitationPresentCount) = (answer.limited_num, answer.unlimited_num);
            callback?.Invoke();
        }, callback);

    public void SendGetPresentHistory(Action callback) => SocialsvProtoGen.Send(new GetPresentHistoryListSendData(), answer =>
    {
        presentHistories = answer.histories;
        callback?.Invoke();
    }, callback);

    public void SendGetPresent(long id, Action<GetPresentReceiveData> callback)
    {
        singleId[0] = id;
        SendGetPresent(singleId, callback);
    }

    /// <summary>The callback gets null if the server refuses.</summary>
    public void SendGetPresent(long[] ids, Action<GetPresentReceiveData> callback) =>
        SocialsvProtoGen.Send(new GetPresentSendData { presentid = ids }, answer => callback?.Invoke(answer), () => callback?.Invoke(null));

    public void Sort(PresentBox.Tab tab, PresentBoxSort.SortType type, PresentBoxSort.SortContent content)
    {
        bool asc = type == PresentBoxSort.SortType.Asc;
        if (tab == PresentBox.Tab.ReceiveHistory)
        {
            if (presentHistories is not null) Sort(presentHistories, new PresentHistoryComparer { asc = asc }, static present => present.presentid, asc);
            return;
        }
        var presents = tab switch
        {
            PresentBox.Tab.WithTimeLimitation => withLimitationPresents,
            PresentBox.Tab.LessTimeLimitation => lessLimitationPresents,
            _ => null,
        };
        if (presents is null) return;
        if (content == PresentBoxSort.SortContent.ReceiveLimit) Sort(presents, new PresentInfoLimitTimeComparer { asc = asc }, static present => present.presentid, asc);
        else if (content == PresentBoxSort.SortContent.GetDate) Sort(presents, new PresentInfoGetTimeComparer { asc = asc }, static present => present.presentid, asc);
    }

    /// <summary>The time left until a limit, or null before the server has told its time. It is near when the player should hurry.</summary>
    public string CreateLimitText(PageBase page, DateTime limit, out bool near)
    {
        near = true;
        if (svNowTime == default) return null;
        var left = limit - svNowTime;
        near = (long)left.TotalMinutes < OutGameSettings.instance.presentFocusRemainTimeMinutes;
        return GameUtility.GetRemainDaysText(page, left.Ticks);
    }

    /// <summary>The server numbers presents as they arrive. That decides between those of the same second, and between those without a limit.</summary>
    private static void Sort<T>(T[] presents, System.Collections.Generic.IComparer<T> order, Func<T, long> number, bool asc) =>
        Array.Sort(presents, (a, b) => order.Compare(a, b) is not 0 and var result ? result : Compare(number(a), number(b), asc));

    private static int Compare(long a, long b, bool asc) => asc ? a.CompareTo(b) : b.CompareTo(a);

    public struct PresentInfoGetTimeComparer : System.Collections.Generic.IComparer<PresentInfo>
    {
        public bool asc;
        public readonly int Compare(PresentInfo a, PresentInfo b) => PresentList.Compare(a.get_tm, b.get_tm, asc);
    }

    public struct PresentInfoLimitTimeComparer : System.Collections.Generic.IComparer<PresentInfo>
    {
        public bool asc;
        public readonly int Compare(PresentInfo a, PresentInfo b) => PresentList.Compare(a.limit_tm, b.limit_tm, asc);
    }

    public struct PresentHistoryComparer : System.Collections.Generic.IComparer<PresentHistory>
    {
        public bool asc;
        public readonly int Compare(PresentHistory a, PresentHistory b) => PresentList.Compare(a.receive_tm, b.receive_tm, asc);
    }
}
