using proto;

namespace Game;

/// <summary>
/// Where the player builds up his island: the renovations lie over the view of it. The server moves them from state to state;
/// this page asks for the steps that are the player's, and shows how something new is built.
/// </summary>
public sealed partial class MyIslandTop : AdCallPage
{
    // Events
    public const string NextStateEvent = "NextState", BuildEvent = "Build", BuildStartEvent = "BuildStart", AdEvent = "Ad";
    public const string ChangeCameraEvent = "ChangeCamera", TweetEvent = "Tweet", LineEvent = "Line", ToConfirmEvent = "ToConfirm";

    private const float UPDATE_INTERVAL = 1;

    /// <summary>Seconds between two questions to the server whether a building is finished.</summary>
    private const float UPDATE_REMAINTIME_ZERO_INTERVAL = 2;

    [Saved] public DynamicList com_DList;
    [Saved] public TextEx txt_STR_EMPTY;

    /// <summary>How quickly the camera follows while the page is open.</summary>
    [Saved] public float cameraSmoothRate = 2;

    [Saved] public SceneObject go_NaviRoot;
    [Saved] public TextEx txt_Navi, txt_ShareRewardText;

    /// <summary>Loads the icons of the rows.</summary>
    [Saved] public AssetLoader _loader;

    /// <summary>Rows leave their icons as they are: only texts change.</summary>
    public bool minimumUiUpdate { get; private set; }

    /// <summary>What a video takes off the building time.</summary>
    public string shortCutTime { get; private set; } = "";

    private float updateIntervalTimer, listUpdateForceInterval;

    /// <summary>The page has shown its list once, and keeps the times in it up to date.</summary>
    private bool isUpdateTime;

    private bool toLeave, isListItemRemainTimeZero;

    public AssetLoader loader => _loader;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        // Nothing but the island belongs on the picture that players share.
        beforeScreenShotCallback = () => SwitchShowUI(UIMode.Hide, isButtonHide: true);
        afterScreenShotCallback = () => SwitchShowUI(uiMode, isButtonHide: false);
        shortCutTime = GetShortCutTime();
        InitUI();
        yield return SendGetIslandMissionInfo(isMinimumUpdate: false);
        yield return base.OnInitialize(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        if (ev?.page == "MissionRewardConfirm") yield return SendGetIslandMissionInfo(isMinimumUpdate: false);
        yield return base.OnReturn(ev);
    }

    public override void OnPageStart()
    {
        RenderManager.instance.SetSmoothRate(cameraSmoothRate);
        base.OnPageStart();
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case NextStateEvent:
                NextState(GetIslandMissionInfo(ev.id));
                break;
            case BuildEvent or BuildStartEvent:
                Run(BuildDirection(ev.id, isStartBuild: ev.name == BuildStartEvent));
                break;
            case AdEvent:
                OfferShortCut(ev);
                break;
            case ChangeCameraEvent:
                ChangeCamera();
                break;
            case TweetEvent or LineEvent:
                ShareSNS(isLine: ev.name == LineEvent);
                break;
            case ToConfirmEvent:
                ev.objects.Clear();
                ev.objects.Add(GetReceivedRewards());
                ev.strings.Clear();
                ev.strings.Add("");
                break;
            case ToBackEvent or PageEvent.Back:
                toLeave = true;
                CameraSetting(CameraMode.Home);
                RenderManager.instance.ResetSmoothRate();
                break;
        }
        return base.OnEvent(ev);
    }

    public override void OnNotify(ulong flags)
    {
        base.OnNotify(flags);
        if (CheckNotifyFlag(flags, NotifyFlag.UpdateIslandMission)) CreateMissionInfo(isMinimumUpdate: false);
    }

    public override void UpdateUI()
    {
        UpdateList();
        var top = UserManager.instance.GetIslandMissionTopState(isHome: false);
        go_NaviRoot.ActiveSelf = top != RenovationMissionState.NotOrdered;
        txt_Navi.Content = GetString("NAVI_" + (int)top);
        isUpdateTime = true;
        txt_ShareRewardText.Transform.Parent.Owner.ActiveSelf = IsShareReward() && !isSendShare; // it stands on a plate
        base.UpdateUI();
    }

    /// <summary>A row has counted its building time down.</summary>
    public void ListItemRemainTimeZero() => isListItemRemainTimeZero = true;

    protected override void OnFrame()
    {
        if (!isUpdateTime) return;
        updateIntervalTimer -= Time.Delta;
        if (updateIntervalTimer <= 0)
        {
            updateIntervalTimer += UPDATE_INTERVAL;
            dispDateTime = DateTime.UtcNow - recvDateTime;
            minimumUiUpdate = true;
            com_DList.UpdateAllItem(forceUpdateHideItem: false);
            minimumUiUpdate = false;
        }
        if (toLeave || !isListItemRemainTimeZero) return;
        if (listUpdateForceInterval > 0)
        {
            listUpdateForceInterval -= Time.Delta;
            return;
        }
        listUpdateForceInterval = UPDATE_REMAINTIME_ZERO_INTERVAL;
        isListItemRemainTimeZero = false;
        Run(SendGetIslandMissionInfo(isMinimumUpdate: true));
    }

    private void InitUI()
    {
        cameraMode = CameraMode.Island;
        uiMode = UIMode.Show;
        CameraSetting(cameraMode);
        toLeave = false;
        listUpdateForceInterval = 0;
        SwitchShowUI(uiMode, isButtonHide: false);
    }

    private void UpdateList()
    {
        int count = missionInfo?.count ?? 0;
        txt_STR_EMPTY.Enabled = count == 0;
        com_DList.Fill<MyIslandListItem>(count, item => item.Initialize(this));
    }

    private void OfferShortCut(PageEvent ev)
    {
        var button = ev.sender == null ? null : ev.sender.Get<ButtonEx>();
        var row = GetIslandMissionInfo(ev.id);
        if (button == null || row is null) return;
        adsButtonList =
        [
            new AdsButton
            {
                btn = button, adsRewardType = AdsRewardType.IslandBuild, param1 = row.id,
                info = new AdsPopInfo { placementid = "Renovation", placement_type = AdsPlacementType.NonRewarded, pop_place = AdsPopPlace.None },
            },
        ];
        ev.id = 0;
        PostEvent(ShowAdsEvent);
    }
}
