/*
 * Follows a room from the player's entry until the match begins or the room is left. RoomManager's
 * notices come in through the callbacks that OnInitialize adds, and mostly end in UpdateUI; the
 * page's buttons come in through OnEvent and go out as calls to RoomManager. Two flags decide what
 * is still allowed: joinFlag guards the leaving and jumpToInGame the start. A start notice runs
 * ToInGame, whose coroutine clears other windows, plays the opening and posts ToInGameEvent.
 * StopListening must undo the subscriptions before the page is gone.
 */
namespace Game;

/// <summary>
/// The inside of a room until its match begins. In one of their own the players say when they are ready and the owner
/// starts; in a rank match the server does. This part follows the room; the other shows it.
/// </summary>
public sealed partial class MultRoom : Page
{
    // Events
    public const string RankMatchReadyEvent = "RankMathcReady", ReadinessEvent = "Readiness", JoinBotDebugEvent = "JoinBot_Debug";
    public const string JoinBotEvent = "JoinBot", JoinBotInvalidEvent = "JoinBot_Invalid", CopyNumberEvent = "CopyNumber";
    public const string CopyInvitationEvent = "CopyInvitation";
    public const string ToInGameEvent = "ToInGame";

    // Nobody may leave a rank match that has more members than this, or that starts so soon.
    private const int MostMembers = 4;
    private const float LastSeconds = 1;

    /// <summary>The player is in a room that he may leave.</summary>
    private bool joinFlag;

    /// <summary>The match begins: from now on the player can't do anything here.</summary>
    private bool jumpToInGame;

    /// <summary>True until the server has answered the player's ready or cancel.</summary>
    private bool isSendSwitchReady;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        joinFlag = true;
        InitUI();
        // Draws the members who are already in the room, since the notices below tell of later
        // changes.
        UpdateUI();
        var room = RoomManager.instance;
        // A handler added here needs its counterpart in StopListening, or RoomManager and the
        // static toggle event would go on calling a page that is closed.
        room.recvJoinNoticeCallback += OnRecvJoinNoticeCallback;
        room.recvLeaveNoticeCallback += OnRecvLeaveNoticeCallback;
        room.recvReadyCallback += OnRecvReadyCallback;
        room.recvReadyAnswerCallback += OnRecvReadyAnswerCallback;
        room.recvInGameStartCallback += OnRecvInGameStartCallback;
        ToggleEx.onPointerClick += OnTogglePointerClick;
        return base.OnInitialize(ev);
    }

    /// <summary>
    /// Catches up on notices that came before the handlers were added, from the flags that
    /// RoomManager keeps. The start is checked first, so if both flags are set the match begins and
    /// the owner's leaving isn't reported. The check of joinFlag keeps a leaving that was already
    /// handled from opening its message twice.
    /// </summary>
    public override void OnPageStart()
    {
        // The match may begin, or the owner leave, while the page still opens.
        if (!jumpToInGame && RoomManager.instance.isRecvStartInGame) RoomManager.instance.recvInGameStartCallback?.Invoke();
        else if (joinFlag && RoomManager.instance.hasOwnerLeft) OnRecvLeaveNoticeCallback(wasOwner: true);
        base.OnPageStart();
    }

    public override IEnumerator OnFinalize(PageEvent ev)
    {
        StopListening();
        return base.OnFinalize(ev);
    }

    /// <summary>
    /// Returning true ends an event here, while break hands it on to the base after the page's own
    /// work. The guarded cases must stand before the plain ones of the same name.
    /// </summary>
    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            // In a rank match, 0.8 seconds left or a fifth member is enough to swallow the event,
            // and so is a negative timer. In the players' own rooms only jumpToInGame does so.
            case ToBackEvent when jumpToInGame || IsRankMatch && (rankMatchWaitTimer <= LastSeconds || Members.count > MostMembers):
                return true;
            case ToBackEvent:
                LeaveRoom();
                break;
            // The guard holds for all five names. The copy events are not among them and still
            // work while the match begins.
            case RankMatchReadyEvent or ReadinessEvent or JoinBotDebugEvent or JoinBotEvent or JoinBotInvalidEvent when jumpToInGame:
                return true;
            case RankMatchReadyEvent:
                // Sends 0, the value that SwitchRoomReady sends for a player without the wish,
                // because rank matches don't show the switch.
                if (FindSelf() is not null) RoomManager.instance.Readiness(0);
                break;
            case ReadinessEvent when isSendSwitchReady:
                return true;
            case ReadinessEvent:
                SwitchRoomReady();
                break;
            case CopyNumberEvent:
                Share.Show(txt_Password.Content);
                break;
            case CopyInvitationEvent:
                Share.Show(ThisGame.Invitation);
                break;
            case JoinBotDebugEvent:
                Run(JoinBot());
                break;
            case JoinBotEvent when OutGameSettings.instance?.enableDebugjoinBotButton == true:
                PostEvent(JoinBotDebugEvent);
                return true;
            case JoinBotEvent:
                if (RoomManager.instance.roomInfo is not null) RoomManager.instance.StartOwner();
                break;
            // With a single member this message wins, even if readiness is lacking too.
            case JoinBotInvalidEvent when Members.count < 2:
                PageManager.instance.OpenSystemMessage(GetString("JoinBotInvalid_Solo"));
                break;
            case JoinBotInvalidEvent when !RoomManager.instance.isReadyOkAllMember:
                PageManager.instance.OpenSystemMessage(GetString("JoinBotInvalid_Ready"));
                break;
        }
        return base.OnEvent(ev);
    }

    public void OnRecvJoinNoticeCallback()
    {
        GameUtility.PlaySE2D(SOUND_ID.SE_MultiRoomJoin);
        UpdateUI();
    }

    /// <summary>A room closes when its owner leaves.</summary>
    public void OnRecvLeaveNoticeCallback(bool wasOwner)
    {
        if (!wasOwner)
        {
            UpdateUI();
            return;
        }
        // Cleared first, so that a later LeaveRoom doesn't try to leave a room that is already
        // closed.
        joinFlag = false;
        RoomManager.instance.DetachHandlers();
        RoomManager.instance.SetMatchingRemainTime(-1);
        PageManager.instance.OpenSystemMessage(GetString("NonOwnerLeave"), () =>
        {
            // The page may be gone by the time the message is closed.
            if (this != null) PostEvent(PageEvent.Back);
        });
    }

    public void OnRecvReadyCallback() => UpdateUI();

    public void OnRecvInGameStartCallback() => ToInGame();

    /// <summary>Players who are ready can still change the wish. The room hears of it at once.</summary>
    public bool OnTogglePointerClick(ToggleEx toggle, PointerData data)
    {
        if (jumpToInGame) return true;
        // The click event belongs to ToggleEx as a whole, so a toggle from elsewhere simply
        // matches no row. The smaller count is the limit because rows and members can differ in
        // number.
        for (int i = 0; i < int.Min(userDataList.Length, Members.count); i++)
            if (userDataList[i].offToggle == toggle || userDataList[i].onToggle == toggle)
                OnToggleEvent(Members.datas[i], userDataList[i], userDataList[i].GetWishAfter(toggle));
        return true;
    }

    protected override void OnRemove()
    {
        StopListening();
        base.OnRemove();
    }

    private void OnRecvReadyAnswerCallback() => isSendSwitchReady = false;

    private void OnToggleEvent(RoomManager.RoomMember member, MultUserData row, bool isOn)
    {
        // An open request turns the flag around: not ready with a request under way means that
        // ready was just said, and ready with one under way means that it was just taken back.
        bool isReady = member.readyFlag != isSendSwitchReady; // what he has last said, answered or not
        // A player who isn't ready sends nothing here, as SwitchRoomReady reads the switch when he
        // says that he is.
        if (member.userid == UserManager.instance.userId && isReady && row.getToggleIsOn != isOn) RoomManager.instance.Readiness(isOn ? 1 : 0);
    }

    private void SwitchRoomReady()
    {
        if (FindSelf() is not { } self) return;
        // Set before the request goes out, so that an answer arriving during the call could still
        // clear it. If the player isn't among the members, it stays false and the button keeps
        // working.
        isSendSwitchReady = true;
        if (self.readyFlag) RoomManager.instance.CancelReadiness();
        else RoomManager.instance.Readiness(userDataList[selfUserDataIndex].getToggleIsOn ? 1 : 0);
    }

    /// <summary>
    /// Enters the same room again without callbacks, so it waits three frames rather than for an
    /// answer, then acts as if the ready button had been pressed.
    /// </summary>
    private IEnumerator JoinBot()
    {
        if (RoomManager.instance.roomInfo is { } room) RoomManager.instance.EnterRoom(room.roomid, RoomManager.instance.joinRoomOwnerID, true, null, null);
        for (int i = 0; i < 3; i++) yield return null;
        PostEvent(ReadinessEvent);
    }

    private void LeaveRoom()
    {
        if (!RoomManager.isValid) return;
        var room = RoomManager.instance;
        // The countdown ends even when the check below finds nothing to leave.
        room.SetMatchingRemainTime(-1);
        if (!joinFlag || jumpToInGame) return;
        joinFlag = false;
        room.LeaveRoom();
    }

    private void ToInGame()
    {
        // The start can arrive both as a notice and through OnPageStart, but the opening must run
        // once.
        if (jumpToInGame) return;
        jumpToInGame = true;
        RoomManager.instance.SetMatchingRemainTime(-1);
        if (GameUtility.CheckJumpTutorialTips(UserTutorialType.FirstBattleRun, this)) UserManager.instance.SendEndTutorial(UserTutorialType.FirstBattleRun, null);
        Run(_ToInGame());
    }

    /// <summary>
    /// Dialogs and the help page must be out of the way before the rows reappear. With the default
    /// time, the match follows half a second after the dialogs have closed, or a full second if
    /// help was open.
    /// </summary>
    private IEnumerator _ToInGame()
    {
        yield return PageManager.instance.CloseDialogs();
        var help = PageManager.instance.normalContext.FindPage<Help>();
        if (help != null)
        {
            help.PostEvent(PageEvent.Back);
            yield return Wait.Seconds(0.5f);
        }
        // In a rank match this also uncovers the names of the other players, which
        // MultUserData.Activate had kept hidden.
        foreach (var row in userDataList) row.StartDirection();
        go_BattleStartTitle.ActiveSelf = true;
        txt_ListTitle.Enabled = false;
        GameUtility.PlaySE2D(SOUND_ID.SE_MultiRoomStart);
        yield return Wait.Seconds(battleStartDirectionTime);
        PostEvent(ToInGameEvent);
    }

    /// <summary>
    /// Runs from both OnFinalize and OnRemove, which does no harm, since removing an absent handler
    /// changes nothing. The toggle event comes first because it doesn't depend on RoomManager still
    /// being there.
    /// </summary>
    private void StopListening()
    {
        ToggleEx.onPointerClick -= OnTogglePointerClick;
        if (!RoomManager.isValid) return;
        var room = RoomManager.instance;
        room.recvJoinNoticeCallback -= OnRecvJoinNoticeCallback;
        room.recvLeaveNoticeCallback -= OnRecvLeaveNoticeCallback;
        room.recvReadyCallback -= OnRecvReadyCallback;
        room.recvReadyAnswerCallback -= OnRecvReadyAnswerCallback;
        room.recvInGameStartCallback -= OnRecvInGameStartCallback;
    }
}
