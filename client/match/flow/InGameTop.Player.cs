/*
 * Keeps the controls in step with the role and state of this client's player. InitUI finds the
 * tween groups that ShowCoop and the gimmick messages play, so it has to run before them.
 * UpdatePlayerUI takes new player data and passes on to UpdateButtonUI, which chooses the controls
 * for a player in the field, aboard or dead. UpdateUI sets the role's colors and texts and then
 * calls UpdateButtonUI too.
 */
namespace Game;

// The player's own side of the match: role, state and the controls that go with them.
public partial class InGameTop
{
    // Each of these notices has a group that opens it and one that closes it.
    private TweenGroup noticeCoopOpenTween, noticeCoopCloseTween, countDownOpenTween, countDownCloseTween;
    private TweenGroup gimmickMessageOpenTween, gimmickMessageCloseTween;

    public override void UpdateUI()
    {
        var type = InGameManager.instance.selfPlayerType;
        // Only the psychopath's colors are set here; for other roles these items keep the colors
        // they have.
        if (type == PlayerType.Psychopath)
        {
            img_PlayerTypeIcon.Color = psychopathColor;
            txt_PlayerTypeText.Color = psychopathTextColor;
            foreach (var image in img_psychopathRedUIs) image.Color = psychopathColor;
        }
        // Both arrays are indexed by the number of the role, so each role in play needs an entry
        // in both.
        txt_NoticePlayerTypeText.Color = txt_NoticePlayerTypeDescriptionText.Color = noticePlayerTypeColors[(int)type];
        img_NoticePlayerTypeBG.Color = noticePlayerTypeBGColors[(int)type];

        // The keys contain the enum member's name, so renaming a PlayerType member changes which
        // texts are looked up.
        txt_PlayerTypeText.Content = GetString($"PlayerType_{type}");
        txt_NoticePlayerTypeText.Content = GetString($"NoticePlayerType_{type}");
        txt_NoticePlayerTypeDescriptionText.Content = GetString($"PlayerTypeDescription{type}");
        UpdateButtonUI();
        base.UpdateUI();
    }

    /// <summary>Shows the controls for a player on the island, aboard, or dead.</summary>
    public void UpdateButtonUI()
    {
        // Without a player the controls are those of the field.
        bool isInField = true, isAboard = false, isDead = false;
        if (self is { } player)
        {
            isDead = player.isDead;
            if (isDead)
            {
                playerStatus.Owner.ActiveSelf = ui_ItemSlotUI.Owner.ActiveSelf = false;
                repairGauge.UpdateGaugeTopText();
            }
            var state = player.data?.escape_state ?? PlayerEscapeState.None;
            // At most one of the three flags is true. A living player in any state but None or
            // Ready gets none of the three sets.
            isInField = !isDead && state == PlayerEscapeState.None;
            isAboard = !isDead && state == PlayerEscapeState.Ready;
            // In the field the index returns to the player himself at each call. Aboard or dead it
            // keeps its value, and is set only while still negative.
            if (isInField || ghostIndex < 0) ghostIndex = IndexOf(player.id);
            // A player aboard may have watched others. Ashore, the camera follows him again.
            if (isInField && cameraController != null && cameraController.target != player.chara) cameraController.SetTarget(player.chara, immediate: true);
        }
        // The buttons to watch others lie where the bag does.
        go_InFieldPlayerButtonRoot.ActiveSelf = btn_CraftBtn.Owner.ActiveSelf = ui_ItemSlotUI.row.Owner.ActiveSelf = isInField;
        go_DeadPlayerButtonRoot.ActiveSelf = isAboard || isDead;
        txt_EscapeSuccessStateText.Enabled = btn_GetOff.Owner.ActiveSelf = isAboard;
        txt_EscapeFailedStateText.Enabled = go_GhostStick.ActiveSelf = isDead;
    }

    /// <summary>The server has sent new data of this client's player.</summary>
    public void UpdatePlayerUI(IngameMsgPackGen.PlayerData data)
    {
        playerStatus.OnStatusUpdate(data);
        UpdateButtonUI();
        if (cameraController != null) cameraController.OnUpdatePlayerState(data);
        ShowCoop(data.Has(PlayerStateMask.AccessGimmick));
        if (self is not { } player) return;
        if (player.chara != null) ui_stampList.UpdateUI(!CanSendStamp(), player.chara.isWeakness, player.isDead, player.chara.isAnger);
        if (player.isDead) ShowDeadCause(player);
    }

    /// <summary>Resets the controls to their state before the first notice.</summary>
    private void InitUI(IngameMsgPackGen.PlayerData data)
    {
        (noticeCoopOpenTween, noticeCoopCloseTween) = FindGroups(go_NoticeCoopTween);
        (countDownOpenTween, countDownCloseTween) = FindGroups(go_CountDownTween);
        (gimmickMessageOpenTween, gimmickMessageCloseTween) = FindGroups(go_NoticeGimmickMessageTween);
        // The opening groups go back to their start; the closing ones are left alone. The three
        // found above must be assigned before this.
        foreach (var group in (TweenGroup[])
        [
            tw_NoticePlayerTypeTween, tw_NoticeNotOperationTween, tw_QuestFailedToResultTween, tw_NoticeBreakSlotTween, tw_NoticeFacilityBonusTween,
            tw_StartDirectionTween, tw_GetRepairPointTween, tw_NoticeRemainTimeTween, tw_NoticeCompleteRepair, tw_NoticeDeadCauseTween,
            noticeCoopOpenTween, countDownOpenTween, gimmickMessageOpenTween,
        ]) group.ResetTweens();
        tw_NoticeGlobalEventTween.ResetTween();
        tw_NoticeMissionTween.ResetTween();
        go_NoticeCoopTween.ActiveSelf = go_LoadingWait.ActiveSelf = false;

        bool isPsychopath = startData.selfPlayerType == PlayerType.Psychopath;
        txt_GetRepairPointTween.Content = "";
        if (isPsychopath) txt_GetRepairPointTween.Color = psychopathTextColor;
        playerStatus.Initialize(isPsychopath, data);
        repairGauge.Initialize(this);
        txt_EscapeSuccessStateText.Content = GetString("EscapeSuccessText");
        txt_EscapeFailedStateText.Content = GetString(isPsychopath ? "PsychopathDeadText" : "EscapeFailedText");

        static (TweenGroup, TweenGroup) FindGroups(SceneObject notice) => (TweenGroup.Find(notice, "Open"), TweenGroup.Find(notice, "Close"));
    }

    /// <summary>Shown while the player holds something that takes several.</summary>
    private void ShowCoop(bool isShown)
    {
        // A notice that is closing counts as hidden: a second false then changes nothing, while
        // true gets past here and opens it again.
        if (isShown == (go_NoticeCoopTween.ActiveSelf && !noticeCoopCloseTween.isPlaying)) return;
        if (isShown)
        {
            // If the closing ran on, its callback would switch off the notice just reopened.
            noticeCoopCloseTween.StopTweens();
            go_NoticeCoopTween.ActiveSelf = true;
            noticeCoopOpenTween.PlayTweens();
        }
        else noticeCoopCloseTween.PlayTweens(() => go_NoticeCoopTween.ActiveSelf = false);
    }
}
