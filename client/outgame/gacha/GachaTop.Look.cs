/*
 * Draws the page from currentGroup and isTutorialGacha, and changes neither. UpdateUI runs when
 * the page is initialized or returned to, when another group reaches the carousel's middle and
 * when the capsules change, so it must also cope with a group that has no draws. It fills the side
 * for coins itself; UpdateSpecialGacha fills the one for points, whose price also depends on the
 * video.
 */
namespace Game;

// The shown group of draws and its prices
public partial class GachaTop
{
    [Saved] public UserInfoUI userInfoUI;
    [Saved] public CapsuleListUI capsuleListUI;
    [Saved] public SceneObject go_HelpCapsule;
    [Saved] public CapsuleIcon cmp_HelpCapsuleIcon;

    [Saved] public SceneObject go_NormalGacha, go_SpecialGacha;
    [Saved] public ButtonEx btn_NormalGachaButton, btn_SpecialGachaButton;
    [Saved] public GachaButton cmp_NormalGachaButton, cmp_SpecialGachaButton;

    /// <summary>The buttons that show the chances.</summary>
    [Saved] public ButtonEx btn_NormalOfferRatioButton, btn_SpecialOfferRatioButton;

    /// <summary>Tells when the next draw for a video comes.</summary>
    [Saved] public SceneObject go_Info;
    [Saved] public TextEx txt_AdGachaInfo;

    public override void UpdateUI()
    {
        base.UpdateUI();
        if (userInfoUI == null) userInfoUI = GetInChildren<UserInfoUI>();
        userInfoUI.UpdateUI(isUnderLayout: false);

        var normal = currentGroup.normalGacha;
        go_NormalGacha.ActiveSelf = normal is not null;
        if (normal is not null) cmp_NormalGachaButton.UpdateUI(GetString("NormalGachaName"), normal.pay.num);
        UpdateSpecialGacha();

        cmp_HelpCapsuleIcon.ShowHelp(loader, go_HelpCapsule);
        capsuleListUI.UpdateList(loader);
    }

    private void UpdateSpecialGacha()
    {
        var special = currentGroup.specialGacha;
        go_SpecialGacha.ActiveSelf = special is not null;
        if (special is null) return;
        string name = GetString(currentGroup.isPaidOnlyGacha && !isTutorialGacha ? "PaidOnlyGachaName" : "SpecialGachaName");
        // The tutorial's draw is free anyway, so the countdown to the video stays hidden.
        var free = isTutorialGacha ? null : currentGroup.adsGacha;
        // With need_count 5 and now_count 3, 2 remain and the price stays; at 5 of 5 the button
        // shows 0. This must agree with CanExecAdGacha, which decides what a press does.
        int rest = free is null ? 0 : free.need_count - free.now_count;
        go_Info.ActiveSelf = free is not null;
        if (free is not null) txt_AdGachaInfo.Content = rest <= 0 ? GetString("AdGacha") : GetString("RemainToAdGacha", rest.ToString());
        bool isFree = isTutorialGacha || free is not null && rest <= 0;
        cmp_SpecialGachaButton.UpdateUI(name, isFree ? 0 : special.pay.num);
    }
}
