namespace Game;

/// <summary>Base of the game's screens: updates itself on a notice, and answers the back key.</summary>
public partial class Page : PageBase
{
    // Events that many pages have
    public const string ToBackEvent = "ToBack", TabEvent = "Tab", GetEvent = "Get", GetAllEvent = "GetAll";
    public const string CloseTextListEvent = "CloseTextList", ToHelpEvent = "ToHelp";

    /// <summary>What <see cref="PageBase.OnNotify"/> may be told of.</summary>
    [Flags]
    public enum NotifyFlag : ulong
    {
        UpdateUI = 1,
        TEST = 2,
        UpdatePayPoint = 4,
        UpdateAds = 8,
        ClearTitleBlack = 16,
        UpdateIslandMission = 32,
        NoticeDeportationVotes = 1 << 16,
        NoticeUpdateQuestProgress = 1 << 17,
        NoticeUpdateInventory = 1 << 18,
        NoticeUpdatePlayerStatus = 1 << 19,
        NoticeUpdateCapsule = 1 << 20,
        NoticeUpdateEscapeSelf = 1 << 21,
        FailedLogined = 1 << 29,
        PatchDownload = 1 << 30,
        SuccessLogined = 1UL << 31,
    }

    /// <summary>Shows everything as it is now.</summary>
    public virtual void UpdateUI()
    {
        if (OutGameManager.isValid) OutGameManager.instance.delayHideBanner.CheckBanner();
    }

    /// <summary>By default the page's definition tells where "ToBack" leads.</summary>
    public virtual void ExecBackKey()
    {
        if (isValidBackKeyEvent) SendEvent(sendBackKeyEventName);
    }

    public virtual bool isValidBackKeyEvent => true;
    public virtual string sendBackKeyEventName => ToBackEvent;

    /// <summary>Whether the page shows the ads of a place.</summary>
    public virtual bool IsMatchAdsPlace(AdsPopPlace place) => place == AdsPopPlace.None;

    public override void OnNotify(ulong flags)
    {
        base.OnNotify(flags);
        if (CheckNotifyFlag(flags, NotifyFlag.UpdateUI)) UpdateUI();
    }

    public bool CheckNotifyFlag(ulong _flag, NotifyFlag checkFlag) => (_flag & (ulong)checkFlag) != 0;

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == PageManager.BACK_KEY_EVENT) ExecBackKey();
        if (ev.sender != null && tutorialMask != null) tutorialMask.CheckEventObject(ev.sender.Name);
        if (ev.name == TutorialMask.LaterEvent) tutorialMask.Hide();
        return base.OnEvent(ev);
    }
}
