/*
 * Leads the player to one free draw. CheckTutorialTips runs when the page starts and, if neither
 * of two other tips takes over, switches the page with SetupTutorialGacha, unless OnInitialize has
 * done so. A press on the special draw then goes to SendTutorialGacha, whose answer ends this
 * state.
 */
namespace Game;

// The first draw, which is free
public partial class GachaTop
{
    /// <summary>The next draw is the free one.</summary>
    private bool isTutorialGacha;

    /// <summary>True when the carousel has to be filled again, because other groups are on offer.</summary>
    private bool isRefleshGachaBanner;

    private void CheckTutorialTips()
    {
        if (GameUtility.CheckJumpTutorialTips(UserTutorialType.CapsuleTips, this)) return;
        if (GameUtility.CheckJumpTutorialTips(UserTutorialType.AvatarTips, this)) return;
        if (!GameUtility.CheckJumpTutorialTips(UserTutorialType.Gacha, this)) return;
        SetupTutorialGacha();
        if (isShowTutorialMask || currentGroup.specialGacha is null) return;
        TutorialGuideMessage(
            TextIds.DrawNow.text, TextIds.FirstDrawTitle.text, onComplete: () => TutorialGuideMask("SpecialGachaButton"));
    }

    private void SetupTutorialGacha()
    {
        if (isTutorialGacha) return;
        isTutorialGacha = true;
        // isTutorialGacha must be set by now: it makes index 0 give the last group instead of the
        // first.
        currentGroup = GetGachaGroupFromIndex(0);
        UpdateUI();
        isRefleshGachaBanner = true;
        CheckRefleshGachaBanner();
    }

    private void CheckRefleshGachaBanner()
    {
        if (!isRefleshGachaBanner) return;
        isRefleshGachaBanner = false;
        lst_GachaGroupList.UpdateAllItem(forceUpdateHideItem: false);
    }

    private void SendTutorialGacha() => Send(UserManager.instance.serverConstInfo?.tutorial_gacha_id ?? 0, 1, "", isSkip: false, answer =>
    {
        // Cleared before UpdateGachaInfo, which would otherwise choose the last group again.
        // OnReturn refills the banners later. A failed request leaves the flag set, so the draw
        // can be tried again.
        isTutorialGacha = false;
        isRefleshGachaBanner = true;
        UpdateGachaInfo(answer.group_list);
        TransitionToGachaResult(answer, isTutorial: true);
    });
}
