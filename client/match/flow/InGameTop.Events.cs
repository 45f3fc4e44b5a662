/*
 * OnEvent first drops events that come at the wrong time, then offers the rest to Act, which
 * handles the HUD, and only if Act declines to Request, which asks the server through
 * InGameManager. The base class sees whatever gets past the first checks, handled or not. Stamps
 * go through SendStamp, which adds two checks and keeps the time of the last one sent. OnNotify
 * and OnUpdateGimmick work the other way round and bring changed state to the HUD.
 */
namespace Game;

// What the player taps, on the HUD or in the world, arrives as a page event and leaves as a request.
public partial class InGameTop
{
    public const string PRE_NOTICE_GLOBAL_EVENT = "PreNoticeGlobalEvent", EXEC_GLOBAL_EVENT = "ExecNoticeGlobalEvent";
    public const string END_GLOBAL_EVENT = "EndNoticeGlobalEvent", UPDATE_GLOBAL_EVENT = "UpdateNoticeGlobalEvent";

    /// <summary>
    /// Negative infinity makes the elapsed time infinite, so the first stamp needn't wait for the
    /// interval.
    /// </summary>
    private double lastStampSendTime = double.NegativeInfinity;

    public override bool OnEvent(PageEvent ev)
    {
        var match = InGameManager.instance;
        // Objects that are removed after the match still send events.
        if (match == null) return true;
        bool isWaiting = match.isDirectionStartCountDown || !match.isGameStart || EventSceneManager.isShowing;
        if (ev.name == RetireEvent && isWaiting) return true;
        // The pattern takes in both names before && applies, so help and crafting are swallowed
        // alike. Leaving is stopped above only while waiting, because Retire checks the progress
        // itself.
        if (ev.name is ToInGameHelpEvent or ToCraftEvent && (isWaiting || match.questProgress > QuestProgress.StandbyEscape)) return true;
        // An event that Act has taken is never sent as well. Without a player of this client, only
        // HUD events are handled.
        bool isDone = Act(match, ev) || self is { } player && Request(match, player, ev);
        // The base comes first because || would skip it for events already handled here.
        return base.OnEvent(ev) || isDone;
    }

    /// <summary>
    /// One call can carry several flags, so each is tested by itself. Without self the comparison
    /// yields null == false, which is false, and the notice stays.
    /// </summary>
    public override void OnNotify(ulong flags)
    {
        if (CheckNotifyFlag(flags, NotifyFlag.NoticeUpdateEscapeSelf)) repairGauge.UpdateGaugeTopText();
        // "You get up in 20 s" goes as soon as he is up.
        if (CheckNotifyFlag(flags, NotifyFlag.NoticeUpdatePlayerStatus) && isFateTold && self?.data.Has(PlayerStateMask.Weakness) == false)
            tw_NoticeNotOperationTween.ResetTweens();
        base.OnNotify(flags);
    }

    // Only the number of players that a thing still waits for is shown.
    public void OnCreateGimmick(int id, Gimmick gimmick) { }
    public void OnDestroyGimmick(int id, Gimmick gimmick) { }

    public void OnUpdateGimmick(int id, Gimmick gimmick)
    {
        // Updates of a gimmick that this user isn't accessing leave the text as it was.
        if (gimmick.accessUserIdList.IndexOf(UserManager.instance.userId) >= 0) txt_CoopText.Content = GetString("CoopText", gimmick.remainAccessNum.ToString());
    }

    /// <summary>What happens on the HUD itself. False for all other events.</summary>
    private bool Act(InGameManager match, PageEvent ev)
    {
        switch (ev.name)
        {
            case RetireEvent:
                Retire();
                break;
            case MissionListEvent:
                OpenMissionList();
                break;
            case CloseMissionListEvent:
                ShowMissionList(false);
                break;
            case DeadCameraLeftEvent:
                // FindNextPlayer wraps around: with four players and ghostIndex 0, the first
                // candidate is (0 - 1 + 4) % 4 = 3, the last in the list.
                WarpGhostPosition(-1);
                break;
            case DeadCameraRightEvent:
                WarpGhostPosition(1);
                break;
            case HudEvents.GimmickNotifyEnter:
                txt_GimmickMessage.Content = StringContainer.GetText("GimmickNotifyMessage", ev.id);
                gimmickMessageOpenTween.PlayTweens();
                break;
            case HudEvents.GimmickNotifyExit:
                gimmickMessageCloseTween.PlayTweens();
                break;
            case HudEvents.CreateRaftGimmick:
                if (match.boatObject != null) match.boatObject.ChangeState(FacilityState.Complete);
                break;
            case PRE_NOTICE_GLOBAL_EVENT:
                PreNoticeGlobalEvent((GlobalEventType)ev.id);
                break;
            case EXEC_GLOBAL_EVENT:
                // The page event brings only the type, in its id, so the remaining time is set to
                // a fixed 15.
                ExecNoticeGlobalEvent(new InGameManager.GlobalEventInfo { eventType = (GlobalEventType)ev.id, restTime = 15 });
                break;
            case END_GLOBAL_EVENT:
                ForceEndGlobalEvent();
                break;
            case UPDATE_GLOBAL_EVENT:
                NoticeGlobalSubEvent();
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>What the server is asked. False for all other events.</summary>
    private bool Request(InGameManager match, PlayerManager.PlayerInfo player, PageEvent ev)
    {
        // A player without a character doesn't count as too weak, so his requests still go out.
        bool isTooWeak = player.chara != null && (player.chara.isWeakness || player.chara.isStuned);
        switch (ev.name)
        {
            case HudEvents.UseSkill:
                int result = match.SendUseSkill(player.id, false, ev.id);
                // The two special codes must be tested before the general < 0. A plain -1 is
                // explained only to a weak or stunned player; for others it passes silently.
                if (result == -3) NoticeMessage(MessageIds.SkillUsedUp);
                else if (result == -2) NoticeMessage(MessageIds.SkillCoolsDown);
                else if (result < 0 && isTooWeak) NoticeMessage((int)SvErr.UserRestrictAction);
                break;
            // The guard holds for all three names. Cases are tried in order, so a weak or stunned
            // player stops here and the plain cases below serve everybody else.
            case HudEvents.UseCapsule or PutItemEvent or PutWeaponEvent when isTooWeak:
                NoticeMessage((int)SvErr.UserRestrictAction);
                break;
            case HudEvents.UseCapsule:
                match.SendUseCapsule(player.id, false, ev.id);
                break;
            case PutItemEvent:
                match.SendPutItem(player.id, false, ev.id);
                break;
            case PutWeaponEvent:
                match.SendPutEquip(player.id, false);
                break;
            case HudEvents.FieldItemGet:
                // There is one hand for weapons.
                if (IsWeapon(player.data?.equipmentid ?? 0) && IsWeapon(GetFieldItem(ev))) match.SendPutEquip(player.id, false);
                // Goes out after the request to put down the old weapon, if there is one. With
                // player.data null the equipped id counts as 0, which is no weapon, and only this
                // request is sent.
                match.SendGetItem(player.id, false, ev.id);
                break;
            case HudEvents.Stamp:
                SendStamp(match, player, ev.id, 0);
                break;
            case HudEvents.NameStamp:
                // Here the event's id is the target and not the stamp, so the stamp is looked up
                // by type. An ordinary stamp passes 0 as its target.
                SendStamp(match, player, StampContainer.instance.GetStampBaseId(StampType.Name), ev.id);
                break;
            case HudEvents.StartRecover:
                match.SendStartRecover(player.id, false, ev.id);
                break;
            case HudEvents.EndRecover:
                match.SendEndRecover(player.id, false, ev.id);
                break;
            case HudEvents.ClickEscape:
                match.SendStartEscapeGimick();
                break;
            case HudEvents.RaftGimmick:
                match.SendOperationEscapeGimick(player.id, false, isReady: true);
                break;
            case ClickGetOffEvent:
                match.SendOperationEscapeGimick(player.id, false, isReady: false);
                break;
            case HudEvents.FacilityRaft:
                // With another player's id nothing is sent, yet the event still counts as handled.
                if (ev.id == player.id) match.SendRepairFacility(player.id, false);
                break;
            case HudEvents.CoopGimmick or HudEvents.RestGimmick:
                match.SendAccessGimmick(player.id, false, ev.id, GimmickAccessType.AccessGimmick, 0);
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>
    /// Finds the item id through the object that sent the event, as the event's own id is the
    /// unique id that SendGetItem needs. Gives 0 if there is no sender or no field item above it.
    /// </summary>
    private static int GetFieldItem(PageEvent ev)
    {
        var item = ev.sender == null ? null : ev.sender.GetInParents<FieldItemObject>();
        return item == null ? 0 : item.itemID;
    }

    /// <summary>
    /// Turns away 0, which stands for no item in both uses above, before the container is asked.
    /// </summary>
    private static bool IsWeapon(int itemId) => itemId > 0 && ItemContainer.instance.Get(itemId) is { isValid: true, type: ItemType.Equip };

    private void SendStamp(InGameManager match, PlayerManager.PlayerInfo player, int stampId, int targetId)
    {
        // The interval is tested first, so an angry player who taps again too soon gets no
        // message. A refused stamp leaves the time unchanged and doesn't lengthen the wait.
        if (!CanSendStamp() || AngerCantSendStamp()) return;
        lastStampSendTime = Time.UnscaledExact;
        match.SendUseStamp(player.id, false, stampId, targetId);
    }

    /// <summary>True when the player can't talk now. An angry one is told why.</summary>
    private bool AngerCantSendStamp()
    {
        // Without a player or character the answer is also true, but no message is shown.
        if (self is not { } player || player.chara == null) return true;
        if (player.chara.isAnger) NoticeMessage(MessageIds.TooAngryToTalk);
        return player.chara.isAnger;
    }

    /// <summary>
    /// Must read the same clock that SendStamp stores. With an interval of 2 and the last stamp at
    /// 10, one at 11.9 is refused and one at 12 goes out.
    /// </summary>
    private bool CanSendStamp() => Time.UnscaledExact - lastStampSendTime >= InGameSettingsManager.instance.playerObject.stampInterval;
}
