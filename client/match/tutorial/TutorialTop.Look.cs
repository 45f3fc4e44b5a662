/*
 * Redraws the HUD from playerData and the stage in a single path, UpdateUI, which branches on
 * stage.isPsychopathMode: the story shows capsules and button marks, practice shows skills.
 * ShowRepairPoints compares the raft's rate with that of the last pass, so oldRepairRate and
 * isOnRepairDirectionRepair carry state from one redraw to the next.
 */
using TutorialState = Game.TutorialSetup.TutorialState;

namespace Game;

// What the HUD shows of the player and the step.
public partial class TutorialTop
{
    private int oldRepairRate;

    /// <summary>The player has just brought something that is of no use here.</summary>
    private bool isOnRepairDirectionRepair;

    /// <summary>The player's data have changed.</summary>
    public void UpdatePlayerUI(IngameMsgPackGen.PlayerData data) => UpdateUI();

    public override void UpdateUI()
    {
        // Without data or player nothing is drawn, and the remembered rate and flag wait for the
        // next pass.
        if (playerData is null || self is not { } player) return;
        bool isPractice = stage.isPsychopathMode;
        playerTypeImg.Color = isPractice ? psychopathColor : drifterColor;
        playerTypeText.Color = isPractice ? psychopathTextColor : Color.White;
        playerTypeText.Content = GetString("PlayerType_" + playerData.type);
        // In the story the rate alone decides: 50 gives None, 100 gives Escape. This must come
        // before playerStatus reads the data and before the comparison with oldState.
        if (!isPractice) playerData.escape_state = stage.repairRateValue >= 100 ? PlayerEscapeState.Escape : PlayerEscapeState.None;
        playerStatus.OnStatusUpdate(playerData);
        itemSlot.UpdateUI();
        repairGauge.OnGaugeUpdate(stage.repairRateValue, 0, isFromServer: isPractice);
        if (isPractice) ShowSkills(player);
        else
        {
            capsuleSlot.UpdateUI();
            // Uses task rather than tutorialState, so a mark already shows while the window
            // explains its step, and goes out once isDone turns task into End.
            ShowMarks(stage.task);
            if (playerData.escape_state != oldState) HideControls();
        }
        string task = !isPractice ? stage.tutorialState.ToString() : playerData.Has(PlayerStateMask.SecondSight) ? "SecondSight" : "Practice";
        string text = stage.isDone || isPractice && !isStartPsychopathPractice ? "" : GetString(task);
        titleRoot.ActiveSelf = text != "";
        title.Content = MatchKeys.WriteNames(text);
        if (cameraController != null) cameraController.OnUpdatePlayerState(playerData);
        ShowRepairPoints(isPractice);
        base.UpdateUI();
    }

    private void ShowMarks(TutorialState step)
    {
        go_AttackButtonImage.ActiveSelf = step is TutorialState.Attack or TutorialState.Escape_PreAttack or TutorialState.Escape_Attack;
        go_RecoverButtonImage.ActiveSelf = step == TutorialState.Rescue;
        go_CapsuleButtonImage.ActiveSelf = step == TutorialState.Capsule;
        go_StampButtonImage.ActiveSelf = step == TutorialState.PsychopathStamp;
    }

    /// <summary>Hides the controls once the player is on the raft.</summary>
    private void HideControls() => playerStatus.Owner.ActiveSelf = questStatus.Owner.ActiveSelf = itemSlot.Owner.ActiveSelf = attackButton.ActiveSelf
        = skipButton.Owner.ActiveSelf = repairGauge.Owner.ActiveSelf = false;

    private void ShowSkills(PlayerManager.PlayerInfo player)
    {
        skillSlot.UpdateSkillNum(player.chara.GetSkillList());
        for (int i = 0; i < skillSlot.skillSlots.Length; i++) skillSlot.UpdateGauge(i, 0, 0);
    }

    private void ShowRepairPoints(bool isPractice)
    {
        int change = stage.repairRateValue - oldRepairRate;
        // A rise alone shows nothing, such as 0 to 80 at the start of practice. A blow with atk
        // 100 takes 80 to 70 and shows -10. Materials brought in practice change nothing, so the
        // flag forces the display, which reads -0.
        if (change < 0 || isOnRepairDirectionRepair)
        {
            repairPointTween.ResetTweens();
            repairPointText.Content = change.ToString("+0;-0;-0");
            if (isPractice) repairPointText.Color = psychopathTextColor;
            repairPointTween.PlayTweens();
            GameUtility.PlaySE2D(SOUND_ID.SE_AttackShip);
        }
        isOnRepairDirectionRepair = false;
        oldRepairRate = stage.repairRateValue;
    }
}
