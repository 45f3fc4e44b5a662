namespace Game;

/// <summary>Base of the game's pages: they update themselves on a notice, and answer the back key.</summary>
public partial class Page : PageBase
{
    // Events that many pages have
    public const string ToBackEvent = "ToBack", TabEvent = "Tab", GetEvent = "Get", GetAllEvent = "GetAll";
    public const string CloseTextListEvent = "CloseTextList", ToHelpEvent = "ToHelp";

    /// <summary>What a page may be notified of, see <see cref="PageBase.OnNotify"/>.</summary>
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

    /// <summary>Shows the present data.</summary>
    public virtual void UpdateUI()
    {
        OutGameManager.instance?.delayHideBanner.CheckBanner();
    }

    /// <summary>By default sends "ToBack". The page's definition in content/ui/pages tells where that leads.</summary>
    public virtual void ExecBackKey()
    {
        if (isValidBackKeyEvent) SendEvent(sendBackKeyEventName);
    }

    public virtual bool isValidBackKeyEvent => true;
    public virtual string sendBackKeyEventName => ToBackEvent;

    /// <summary>Whether ads for this place appear on the page.</summary>
    public virtual bool IsMatchAdsPlace(AdsPopPlace place) => place == AdsPopPlace.None;

    public override void OnNotify(ulong flags)
    {
        base.OnNotify(flags);
        if (CheckNotifyFlag(flags, NotifyFlag.UpdateUI)) UpdateUI();
    }

    /// <summary>Loads the world behind the page. If its file is damaged, the player is told, and the page waits for the restart.</summary>
    protected static IEnumerator LoadStageScene(AssetLoader loader, string name, bool additive = false)
    {
        loader.LoadScene(new AssetPath("off/one/stage/" + name), additive);
        while (loader.isLoading) yield return null;
        if (Scenes.IsLoaded(name)) yield break;
        PageManager.instance.OpenErrorMessage(Main.instance.GetErrMessage(ErrorTextIds.UnreadableData), Main.instance.Reset);
        while (true) yield return null;
    }

    public bool CheckNotifyFlag(ulong flag, NotifyFlag checkFlag) => (flag & (ulong)checkFlag) != 0;

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == PageManager.BACK_KEY_EVENT) ExecBackKey();
        if (ev.sender != null && tutorialMask != null) tutorialMask.CheckEventObject(ev.sender.Name);
        return base.OnEvent(ev);
    }
}
