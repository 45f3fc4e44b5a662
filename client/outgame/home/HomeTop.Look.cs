/*
 * Brings the visible state of the home screen in line with the player's data. UpdateUI is the full
 * refresh: it redraws the user info, ring, capsules, stage name and badges, then the psychopath
 * button and the video bonus. OnNotify runs it again when points or capsules change, while
 * UpdateBadge and UpdateStageName can also be called alone. The two nested badge classes only
 * switch their own parts on and off.
 */
namespace Game;

// What the screen shows, apart from the characters
public partial class HomeTop
{
    [Saved] public UserInfoUI userInfoUI;
    [Saved] public CapsuleListUI capsuleListUI;
    [Saved] public SceneObject go_HelpCapsule;
    [Saved] public CapsuleIcon cmp_HelpCapsuleIcon;
    [Saved] public TextEx txt_CurrentStageText;

    [Saved] public HomeBadge presentBadge, missionBadge, friendBadge;
    [Saved] public IslandBadge islandBadge;

    /// <summary>Of the buttons to the rooms, which are grey until the player may choose one.</summary>
    [Saved] public ImageEx[] img_RoomAccessButtonImages = [];

    // Beside the button with which the player becomes the psychopath: from which level on, and later what it does
    [Saved] public SceneObject go_OpenPsychopathMode, go_PsychopathAdText;

    /// <summary>
    /// Its first content serves as the template for lockFormat, so nothing may write to it before
    /// UpdatePsychopathMode has read it.
    /// </summary>
    [Saved] public TextEx txt_OpenPsychopathModeText;

    /// <summary>Shown in the place of the bonus until there is a new one.</summary>
    [Saved] public SceneObject go_BannerPosition;

    /// <summary>Index 1 while the menu is open.</summary>
    [Saved] public Switcher swt_Open;

    /// <summary>The menu, with its tweens "Open" and "Close".</summary>
    [Saved] public SceneObject go_PopUpMenu;

    // What a video gives
    [Saved] public SceneObject go_RewardLayout, go_HomeBonusRewardRare, go_HomeBonusRewardMoney;
    /// <summary>
    /// Written only for a total above 0; otherwise the old text stays, hidden with its part.
    /// </summary>
    [Saved] public TextEx txt_HomeBonusRewardRareValue, txt_HomeBonusRewardMoneyValue;

    /// <summary>The text of the template, with a placeholder for the level.</summary>
    private string lockFormat;

    public override void UpdateUI()
    {
        base.UpdateUI();
        var user = UserManager.instance;
        AdsManager.SetInvalidateBannerAds(!user.isAdvertisementBanner);
        if (userInfoUI == null) userInfoUI = GetInChildren<UserInfoUI>();
        userInfoUI.UpdateUI(isUnderLayout: true);
        charaSelectList.UpdateAllItem(forceUpdateHideItem: false);

        cmp_HelpCapsuleIcon.ShowHelp(loader, go_HelpCapsule);
        capsuleListUI.UpdateList(loader);

        // Without match data from the server the name shown before is kept.
        if (homeData?.ingame is { Length: > 0 }) UpdateStageName(GetStageID());
        SetupAds();
        UpdateBadge();
        // OnFrame compares this with the character in the middle to decide whether to ask about
        // giving the lent one back, so it has to follow the user data.
        helpModelID = GetHelpModelID();
        foreach (var image in img_RoomAccessButtonImages) image.Color = isUnlockRoomList ? Color.White : Color.Gray;
        UpdatePsychopathMode();
        UpdateHomeBonus();
    }

    public override void OnNotify(ulong flags)
    {
        base.OnNotify(flags);
        if (CheckNotifyFlag(flags, NotifyFlag.UpdatePayPoint | NotifyFlag.NoticeUpdateCapsule)) UpdateUI();
    }

    /// <summary>
    /// The id is remembered in loadStageID even when it is 0 or less; the text then gets an empty
    /// name.
    /// </summary>
    public void UpdateStageName(int id)
    {
        loadStageID = id;
        txt_CurrentStageText.Content = GetString("CurrentStageString", id > 0 ? StringContainer.GetText("StageName", id) : "");
    }

    public void UpdateBadge()
    {
        int presents = homeData?.present_num ?? 0, missions = 0;
        var list = UserManager.instance.mission;
        // With no mission list the comparison with null is false, so the loop is skipped and the
        // count stays 0.
        for (int i = 0; i < list?.count; i++)
            if (list.datas[i].state is MissionState.Clear or MissionState.ForceClear) missions++;
        presentBadge.UpdateBadge(presents);
        missionBadge.UpdateBadge(missions);
        islandBadge.UpdateBadge(UserManager.instance.GetIslandMissionBadgeType());
    }

    /// <summary>
    /// One button serves both states: unlocked it starts the video, locked it is grey and sends
    /// LockPsychopathEvent, which OnEvent answers with the level needed. A missing button skips
    /// only that part; the texts are still set.
    /// </summary>
    private void UpdatePsychopathMode()
    {
        go_OpenPsychopathMode.ActiveSelf = !isUnlockPsychopath;
        go_PsychopathAdText.ActiveSelf = isUnlockPsychopath;
        var button = FindAdsButton(AdsRewardType.PsychopathFix)?.btn;
        if (button != null)
        {
            button.Image.Color = isUnlockPsychopath ? Color.White : Color.Gray;
            button.clickEventName = isUnlockPsychopath ? ShowAdsEvent : LockPsychopathEvent;
            // A locked button must be visible, or the player could not tap it to learn the level.
            if (!isUnlockPsychopath) button.Owner.ActiveSelf = true;
        }
        if (isUnlockPsychopath) return;
        // Taken only once, because the next lines overwrite the text and the placeholder would be
        // gone at the second refresh.
        lockFormat ??= txt_OpenPsychopathModeText.Content;
        // At level 1 a hint to start a battle takes the place of the level text.
        string first = UserLevel == 1 ? GetString("PRESS_BATTLE_BUTTON") : "";
        txt_OpenPsychopathModeText.Content = first != "" ? first : Format(lockFormat, unlockPsychopathLevel);
    }

    /// <summary>
    /// Adds up the four reward slots of the placement by kind. Free and paid points share one
    /// total: slots of 5 Paypoint, 10 PaidPaypoint and 300 Money show "x15" and "x300". Other types
    /// are not counted. Without an offer the banner place is shown instead and the amounts are left
    /// as they were.
    /// </summary>
    private void UpdateHomeBonus()
    {
        bool isOffered = IsShowAds(AdsRewardType.HomeBonus);
        go_BannerPosition.ActiveSelf = !isOffered;
        if (!isOffered) return;
        var row = GetPlacement("HomeBonus");
        go_RewardLayout.ActiveSelf = row.isValid;
        // An offer without a valid row hides the reward layout, though the banner place is already
        // off.
        if (!row.isValid) return;
        int points = 0, money = 0;
        Count(row.type_1, row.num_1);
        Count(row.type_2, row.num_2);
        Count(row.type_3, row.num_3);
        Count(row.type_4, row.num_4);
        Show(go_HomeBonusRewardRare, txt_HomeBonusRewardRareValue, points);
        Show(go_HomeBonusRewardMoney, txt_HomeBonusRewardMoneyValue, money);

        void Count(RewardType type, int count)
        {
            if (type is RewardType.Paypoint or RewardType.PaidPaypoint) points += count;
            else if (type == RewardType.Money) money += count;
        }

        static void Show(SceneObject part, TextEx text, int count)
        {
            part.ActiveSelf = count > 0;
            if (count > 0) text.Content = "x" + count;
        }
    }

    /// <summary>A badge with a count. It hides at 0.</summary>
    [Saved]
    public partial class HomeBadge
    {
        public SceneObject root;
        public TextEx txt;

        /// <summary>
        /// The text is written at 0 too, but the hidden root covers it.
        /// </summary>
        public void UpdateBadge(int count)
        {
            root.ActiveSelf = count > 0;
            txt.Content = count.ToString();
        }
    }

    /// <summary>The badge with the state of the player's island.</summary>
    [Saved]
    public partial class IslandBadge
    {
        public SceneObject root, notice, caution, reward;

        /// <summary>
        /// At most one of the three marks is on, since each is compared with the same value; None
        /// hides the root with them.
        /// </summary>
        public void UpdateBadge(UserManager.IslandBadgeType type)
        {
            root.ActiveSelf = type != UserManager.IslandBadgeType.None;
            notice.ActiveSelf = type == UserManager.IslandBadgeType.Notice;
            caution.ActiveSelf = type == UserManager.IslandBadgeType.Caution;
            reward.ActiveSelf = type == UserManager.IslandBadgeType.Reward;
        }
    }
}
