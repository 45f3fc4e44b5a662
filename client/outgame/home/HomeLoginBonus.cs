/*
 * Walks through the login bonuses in the received home data and shows them one at a time on the
 * same calendar. ShowNextBonus looks for the next bonus with rewards, removes the old icons and
 * lets uiInitialize build the new ones. ToBackEvent therefore leaves the page only when no bonus
 * is left; until then OnEvent uses it to move on from bonusIndex. Two counts of days run side by
 * side: login_day finds the rewards within the bonus, and total_login_day gives the day numbers
 * that the player reads.
 */
using proto;

namespace Game;

/// <summary>Shows today's login bonus on a calendar of a week. Further bonuses follow one after the other.</summary>
public sealed partial class HomeLoginBonus : Page, ILoginBonusDataProvider
{
    // Events
    public const string ShowRewardEvent = "ShowReward";

    [Saved] public LoginBonusReward rewardPrefab;
    [Saved] public int rewardMaxInLine = 4;
    [Saved] public TextEx txt_BonusTitle;

    /// <summary>The lines of the calendar, from the top.</summary>
    [Saved] public UITransform[] rewardLineRoots = [];

    /// <summary>The panel. Its height follows the number of lines.</summary>
    [Saved] public UITransform bg_panel;
    [Saved] public int defaultPanelSizeY = 550, minPanelSizeY = 300;

    /// <summary>When the bonus ends.</summary>
    [Saved] public SceneObject go_TimeLimit;
    [Saved] public TextEx txt_TimeLimit;

    /// <summary>Days on a calendar.</summary>
    [Saved] public int week = 7;

    private InHomeReceiveData homeReceiveData;
    private LoginBonusInfo loginBonusInfo;
    /// <summary>
    /// The shown bonus's place in login_bonus. It lies past the end once ShowNextBonus finds
    /// nothing more.
    /// </summary>
    private int bonusIndex;

    /// <summary>The calendar's first day, counted from the player's first.</summary>
    private int totalLoginBonusPageStartDay = 1;

    public AssetLoader assetLoader { get; private set; }

    string ILoginBonusDataProvider.GetString(string key, string first, string second, string third) => GetString(key, first, second, third);

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        assetLoader = Get<AssetLoader>();
        if (assetLoader == null) assetLoader = Add<AssetLoader>();
        homeReceiveData = ev.GetObject(0) as InHomeReceiveData;
        // The loader must exist by now, because the icons get this page as their provider. With no
        // bonus to show, the page sends itself back.
        if (!ShowNextBonus(0)) PostEvent(ToBackEvent);
        yield return assetLoader.Wait();
        yield return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        GameUtility.PlaySE2D(SOUND_ID.SE_LoginBonus);
        base.OnPageStart();
    }

    public override bool OnEvent(PageEvent ev)
    {
        // The id is the day within the bonus, counted from 1. With a week of 7 and a calendar that
        // starts on day 15, id 9 gives 15 + 8 % 7 = 16.
        if (ev.name == ShowRewardEvent && GetRewardInfo(loginBonusInfo, ev.id) is { } info)
            PageManager.instance.OpenSystemMessage(GetRewardText(info, totalLoginBonusPageStartDay + (ev.id - 1) % week));
        return ev.name == ToBackEvent && ShowNextBonus(bonusIndex + 1) || base.OnEvent(ev);
    }

    /// <summary>The rewards of a day; null when it has none.</summary>
    public static LoginBonusRewardInfo GetRewardInfo(LoginBonusInfo bonus, int day) =>
        Array.Find(bonus?.rewards ?? [], info => info.day == day && info.rewards is { Length: > 0 });

    /// <summary>
    /// Names only the day's first reward, so the list must not be empty; GetRewardInfo never
    /// returns an entry with an empty one.
    /// </summary>
    public string GetRewardText(LoginBonusRewardInfo info, int realDay)
    {
        string text = GetRewardText(info.rewards[0]);
        return text == "" ? "" : GetString("DescriptionFormat", realDay.ToString(), text);
    }

    /// <summary>
    /// Gives an empty text for other types and for an id without a valid row, and the caller then
    /// leaves out the day as well.
    /// </summary>
    private string GetRewardText(cache.RewardCommon reward)
    {
        string number = reward.num.ToString();
        return reward.type switch
        {
            RewardType.Paypoint => GetString("RareMoneyText", number),
            RewardType.Money => GetString("MoneyText", number),
            RewardType.CharModel => CharModelContainer.instance.Get(reward.id) is { isValid: true } model ? model.name : "",
            RewardType.Item => ItemContainer.instance.Get(reward.id) is { isValid: true } item ? GetString("ItemText", item.name, number) : "",
            _ => "",
        };
    }

    /// <summary>False after the last bonus of which something can be shown.</summary>
    private bool ShowNextBonus(int from)
    {
        var bonuses = homeReceiveData?.login_bonus;
        // A comparison with null is false, so the loop doesn't run when the data or its list is
        // missing.
        for (bonusIndex = from; bonusIndex < bonuses?.Length; bonusIndex++)
        {
            if (bonuses[bonusIndex]?.rewards is not { Length: > 0 }) continue;
            foreach (var line in rewardLineRoots)
                for (int i = line.ChildCount - 1; i >= 0; i--) Destroy(line.Child(i).Owner);
            loginBonusInfo = bonuses[bonusIndex];
            uiInitialize();
            return true;
        }
        return false;
    }

    private void uiInitialize()
    {
        txt_BonusTitle.Content = loginBonusInfo.name;
        int today = loginBonusInfo.login_day, count = loginBonusInfo.rewards.Length;
        // Integer division finds the start of the week: total_login_day 16 gives 15 / 7 * 7 + 1 =
        // 15.
        totalLoginBonusPageStartDay = (loginBonusInfo.total_login_day - 1) / week * week + 1;
        // Counted from 0: login_day 9 gives 7, so the slots stand for days 8 to 14 of the bonus.
        int first = (today - 1) / week * week, slot = 0, icons = 0;
        foreach (var line in rewardLineRoots)
        {
            line.Owner.ActiveSelf = true;
            // The slot runs on from line to line: with 4 in a line and a week of 7, the first line
            // takes 4 days and the second 3.
            for (int i = 0; i < rewardMaxInLine && slot < week && first + slot < count; i++, slot++)
            {
                int index = first + slot;
                // Rewards are found by their day, not by their place in the array. A day without
                // any uses up its slot but gets no icon.
                if (GetRewardInfo(loginBonusInfo, index + 1) is { } info) CreateRewardIcon(line, index, info, today, totalLoginBonusPageStartDay + icons++);
            }
        }
        bg_panel.SizeDelta = bg_panel.SizeDelta with { Y = count > rewardMaxInLine ? defaultPanelSizeY : minPanelSizeY };
        ShowEnd(loginBonusInfo.end_time ?? "");
    }

    private void CreateRewardIcon(UITransform line, int index, LoginBonusRewardInfo info, int today, int realDay)
    {
        var day = InstantiateUtility.Instantiate(rewardPrefab, line);
        day.Initialize(this);
        day.UpdateItem(index, info, today, realDay);
    }

    // Shows the end without its seconds. A bonus without an end has the date 1970-01-01.
    private void ShowEnd(string time)
    {
        go_TimeLimit.ActiveSelf = !time.Contains("1970");
        // Cuts at the last colon, so 12:34:56 becomes 12:34. Without a colon the text is empty.
        int colon = time.LastIndexOf(':');
        txt_TimeLimit.Content = colon < 0 ? "" : time[..colon];
    }
}
