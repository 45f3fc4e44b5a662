/*
 * Reacts to the stage's step changes. The stage calls OnChangeTutorialState, which refreshes the
 * UI, reveals the controls the step needs or starts its scene, and then lets ShowTips open a
 * window if the step has one. UseCapsule carries out the one deed that needs a made-up server
 * notice and moves the stage on itself.
 */
using TutorialState = Game.TutorialSetup.TutorialState;

namespace Game;

// What the page does with each step of the tutorial.
public partial class TutorialTop
{
    public void OnChangeTutorialState(TutorialState step)
    {
        UpdateUI();
        switch (step)
        {
            case TutorialState.Attack_Tips:
                itemSlot.Owner.ActiveSelf = attackButton.ActiveSelf = true;
                break;
            case TutorialState.Repair_Tips:
                repairGauge.Owner.ActiveSelf = true;
                break;
            case TutorialState.Capsule_Tips:
                capsuleSlot.Owner.ActiveSelf = true;
                break;
            case TutorialState.Escape_Attack or TutorialState.Escape_GetItem or TutorialState.Escape:
                attackButton.ActiveSelf = true;
                break;
            case TutorialState.PsychopathEnter_Tips:
                Run(_EnterCast());
                break;
            // May start while the puppets are still loading: the coroutine first waits for
            // _EnterCast, and it calls NextState itself when the scene is over.
            case TutorialState.PsychopathAtkToOtherPlayer:
                Run(_PsychoAtkToOther());
                break;
            case TutorialState.PsychopathStamp_Tips:
                stampListUI.Owner.ActiveSelf = true;
                stampListUI.Tutorial(GetString("TutorialStamp"));
                txt_StampButtonText.Content = GetString("TutorialStamp");
                break;
            case TutorialState.Rescue_Tips:
                ShowRescue();
                break;
            case TutorialState.End_Tips:
                stampListUI.Owner.ActiveSelf = false;
                // Recorded at the last window already, so leaving before End still counts as
                // having finished.
                RememberEnd();
                break;
            // The condition covers all three steps. With a cast they do nothing here and wait for
            // SendNameStamp, Rescue or OnHitPsychopath to complete them.
            case TutorialState.PsychopathStamp or TutorialState.Rescue or TutorialState.PsychopathAttack when !hasCast:
                stage.NextState(); // nobody is there for it
                break;
            case TutorialState.End:
                PostEvent(ToEndTutorialEvent);
                break;
        }
        ShowTips();
    }

    /// <summary>Opens the window that explains the next step. While the one before is still open, it has to wait.</summary>
    private void ShowTips()
    {
        // Posts only when this page is the last in the hierarchy. If it isn't, OnPageStart calls
        // this method again.
        if (TutorialSetup.IsTips(stage.tutorialState) && hierarchyData.context.hierarchy.last?.page == this) PostEvent(ToTipsEvent, (int)stage.tutorialState);
    }

    /// <summary>The capsule makes the player's blows heavier for a while.</summary>
    private void UseCapsule()
    {
        stage.SetCapsule(0, CAPSULE_ID_ATK_UP_PLUS, 0);
        // Follows the tables from capsule to efficacy, to its step 1, to the buff. A missing link
        // makes the rest default, so isKnown ends up false: the rate is then 1 and the ids are 0,
        // but the notice is still sent and the tutorial goes on.
        var capsule = CapsuleContainer.instance.Get(CAPSULE_ID_ATK_UP_PLUS);
        var effect = capsule.isValid ? EfficacyContainer.instance.Get(capsule.efficacyid) : default;
        var step = effect.isValid ? effect.Get(1) : default;
        var buff = step.isValid ? BuffContainer.instance.Get(step.value1) : default;
        bool isKnown = buff.isValid;
        // The parameter counts in ten-thousandths: 5000 would give 1 + 0.5 = 1.5.
        stage.SetCapsuleAtkRate(isKnown ? 1 + buff.param1_value(0) * 0.0001f : 1);

        // Borrowed until Release below, so nothing here may use it after that.
        var notice = PlayerMsgPackGen.UseCapsuleNotice.Get();
        (notice.capsuleid, notice.userid) = (CAPSULE_ID_ATK_UP_PLUS, playerData.userid);
        var report = new FieldMsgPackGen.EfficacyReport { type = EfficacyTargetType.Player, id = 1 };
        var info = new FieldMsgPackGen.EfficacyInfo { efficacyid = isKnown ? capsule.efficacyid : 0, sortid = 1 };
        // The buff ends value2 after the present server time. OnFrame takes the heavier blows back
        // once the player's buff list is empty.
        info.buff.Add(new FieldMsgPackGen.BuffReport
        {
            buff = new FieldMsgPackGen.BuffInfo { buffid = isKnown ? step.value1 : 0, uniqid = 1, end_time = SVTime.GetNowTime() + (isKnown ? step.value2 : 0) },
        });
        report.efficacy.Add(info);
        notice.reports.Add(report);
        InGameManager.instance.RecvUseCapsuleNotice(notice);
        notice.Release();
        stage.NextState();
    }
}
