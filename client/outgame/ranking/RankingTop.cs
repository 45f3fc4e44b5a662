using System.Globalization;
using proto;

namespace Game;

/// <summary>The ranking of this week or the last: the best hundred, the player's own place, and what each class takes.</summary>
public sealed partial class RankingTop : Page
{
    // Events
    public const string NowEvent = "Now", LastEvent = "Last", ToRankingRewardEvent = "ToRankingReward";

    public enum RankingType { Now, Last }

    /// <summary>The number of players without a class is shown only when it is greater than this.</summary>
    private const int mostWithoutClass = 3;

    [Saved] public DynamicList d_List;
    [Saved] public TextEx txt_Title, txt_UpdateTime, txt_EndTime;

    /// <summary>One for each class, on a plate of its own. That of the player's class is seen.</summary>
    [Saved] public TextEx[] txt_SelfRatingValue = [];

    [Saved] public TextEx txt_SelfRankValue, txt_SelfPointValue;
    [Saved] public ButtonEx btn_NowButton, btn_LastButton;

    /// <summary>The player's own line, and the text there when he has no place.</summary>
    [Saved] public SceneObject go_SelfDataRoot, go_NotEntry;

    /// <summary>The places of each class.</summary>
    [Saved] public TextEx[] rankPlayerNums = [];

    /// <summary>For a week that the server has nothing of yet, and for one in which nobody has a place.</summary>
    [Saved] public TextEx rankCollectingText, rankEmptyText;

    private RankingType selectRanking;
    private Ranking2WeeklyInfo[] now, last;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        yield return SendGetRankingInfo();
        UpdateUI();
        yield return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case NowEvent:
                Select(RankingType.Now);
                break;
            case LastEvent:
                Select(RankingType.Last);
                break;
            case ToRankingRewardEvent:
                if (GetInfo(selectRanking)?.class_info is not { Length: > 0 } classes) return true;
                ev.objects.Clear();
                ev.objects.Add(new RankingRewardConfirm.RankingRewardData
                {
                    titleText = GetString(selectRanking + "Reward"),
                    rewards = Array.ConvertAll(classes, static info =>
                        info is null ? null : new RankingRewardConfirm.RewardData { rank = info.ranking_class, rewardID = info.reward_fixid }),
                });
                break;
        }
        return base.OnEvent(ev);
    }

    public override void UpdateUI()
    {
        base.UpdateUI();
        var info = GetInfo(selectRanking);
        bool hasList = info?.top100 is { Length: > 0 };
        rankCollectingText.Enabled = IsCalclating();
        rankEmptyText.Enabled = info is not null && !hasList;
        ShowList(hasList ? info.top100.Length : 0);

        string notData = GetString("NOT_DATA");
        txt_Title.Content = GetString(selectRanking.ToString());
        txt_UpdateTime.Content = GetString("UpdateTime", LocalTime(info?.update_time) ?? notData);
        txt_EndTime.Content = GetString("EndTime", LocalTime(info?.end_time) ?? notData);
        ShowSelf(hasList ? info : null);
        foreach (var text in rankPlayerNums) text.Content = notData;
        if (info?.class_info is not null) ShowClasses(info);
        btn_NowButton.Owner.ActiveSelf = selectRanking != RankingType.Now;
        btn_LastButton.Owner.ActiveSelf = selectRanking != RankingType.Last && last is { Length: > 0 };
    }

    /// <summary>Null beyond the end.</summary>
    public Ranking2WeeklyUserInfo GetRankingUserInfo(int index) =>
        GetInfo(selectRanking)?.top100 is { } top && (uint)index < (uint)top.Length ? top[index] : null;

    public Ranking2WeeklyInfo[] GetRankingData(RankingType type) => type == RankingType.Now ? now : last;

    /// <summary>The server has nothing of the week yet.</summary>
    public bool IsCalclating() => GetRankingData(selectRanking) is not { Length: > 0 };

    private Ranking2WeeklyInfo GetInfo(RankingType type) => GetRankingData(type) is { Length: > 0 } data ? data[0] : null;

    /// <summary>A moment as this device's clock shows it: the host may live in another time zone. Any other text stays as it is.</summary>
    private static string LocalTime(string text) =>
        DateTimeOffset.TryParseExact(text, "yyyy/MM/dd HH:mm:ss zzz", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? time.LocalDateTime.ToString("d MMM, HH:mm") : text;

    private IEnumerator SendGetRankingInfo()
    {
        bool isAnswered = false;
        SocialsvProtoGen.Send(new Ranking2GetSendData(), answer =>
        {
            (now, last) = (answer.now, answer.last);
            isAnswered = true;
        }, () => isAnswered = true);
        while (!isAnswered) yield return null;
    }

    private void Select(RankingType type)
    {
        if (selectRanking == type) return;
        selectRanking = type;
        UpdateUI();
    }

    private void ShowList(int count)
    {
        d_List.Owner.ActiveSelf = count > 0;
        if (count > 0) d_List.Fill<RankingItem>(count, item => item.Initialize(this));
    }

    private void ShowSelf(Ranking2WeeklyInfo info)
    {
        bool isEntered = info?.myrank > 0;
        go_SelfDataRoot.ActiveSelf = isEntered;
        go_NotEntry.ActiveSelf = info is not null && !isEntered;
        if (!isEntered) return;
        for (int i = 0; i < txt_SelfRatingValue.Length; i++) txt_SelfRatingValue[i].Transform.Parent.Owner.ActiveSelf = i == (int)info.myclass;
        txt_SelfRankValue.Content = info.myrank.ToString();
        txt_SelfPointValue.Content = info.mypoint.ToString();
    }

    private void ShowClasses(Ranking2WeeklyInfo info)
    {
        int sum = 0;
        for (int i = 0; i < info.class_info.Length; i++)
        {
            if (info.class_info[i] is not { num: > 0 } part || (uint)part.ranking_class >= (uint)rankPlayerNums.Length) continue;
            string from = i == 0 ? (sum + 1).ToString() : "";
            sum += part.num;
            Show(part.ranking_class, i == 0 && part.num == 1 ? "RankingPercentSolo" : "RankingPercent", from, sum);
        }
        if (info.entry_num > mostWithoutClass) Show(Ranking2Class.OutOfClass, "RankingPercent", "", int.Max(sum + 1, info.entry_num));

        // Only the first class tells where it begins.
        void Show(Ranking2Class place, string key, string from, int to) => rankPlayerNums[(int)place].Content = GetString(key, from, to.ToString()).TrimStart();
    }
}
