/*
 * Runs the settings page by the names of the events that reach it. OnEvent answers some itself, by
 * laying a text over the page, switching full screen or opening a dialog, and hands the others to
 * the base page. Two requests can end in a message instead: a new name while UserManager forbids
 * it, and a locked practice. Which text is open is kept only in ActiveSelf of the two text
 * objects, and the back key reads it there.
 */
namespace Game;

/// <summary>The settings: the player's name, sound, practice, and what there is to read.</summary>
public sealed partial class ConfigTop : Page
{
    // Events
    public const string ToTosEvent = "ToTos", ToPrivacyPolicyEvent = "ToPrivacyPolicy", ToLicenceEvent = "ToLisence";
    public const string ToChangeNameEvent = "ToChangeName", ToPracticeEvent = "ToPractice", ToAccountInheritEvent = "ToAccountInherit";
    public const string ToConfigAudioEvent = "ToConfigAudio", ToInquiryEvent = "ToInquiry";
    public const string FullScreenEvent = "FullScreen", ToKeysEvent = "ToKeys", QuitEvent = "Quit";

    /// <summary>Texts that lie over the page while they are read.</summary>
    [Saved] public SceneObject go_Tos, go_LisenceTextList;

    [Saved] public ButtonEx btn_PsychopathPractice;

    public int unlockPsychopathLevel => UserManager.instance.unlockPsychopathLevel;
    public bool isUnlockPsychopath => UserManager.instance.isUnlockPsychopath;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        // Only the colour shows the lock, and it is set once per initialization. The refusal
        // itself is made in OnEvent.
        btn_PsychopathPractice.Image.Color = isUnlockPsychopath ? Color.White : Color.Gray;
        return base.OnInitialize(ev);
    }

    public override void ExecBackKey()
    {
        // An open text takes the back key for itself: with the terms open, the first press closes
        // them and the next one goes to the base page.
        if (go_Tos.ActiveSelf || go_LisenceTextList.ActiveSelf) SendEvent(CloseTextListEvent);
        else base.ExecBackKey();
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case ToTosEvent:
                go_Tos.ActiveSelf = true;
                return true;
            case FullScreenEvent:
                Window.IsFullScreen = !Window.IsFullScreen;
                break;
            case QuitEvent:
                GameUtility.OpenApplicationQuitConfirm(GetString("QuitConfirm"));
                break;
            case ToPrivacyPolicyEvent:
                GameUtility.OpenPrivacyPolicy(GetString("PrivacyPolicyTitle"));
                return true;
            case ToLicenceEvent:
                go_LisenceTextList.ActiveSelf = true;
                return true;
            case CloseTextListEvent:
                // The event doesn't say which text was open, so both are hidden.
                go_Tos.ActiveSelf = go_LisenceTextList.ActiveSelf = false;
                break;
            // Once the name may be changed, the guard fails and the event goes on to the base
            // page.
            case ToChangeNameEvent when UserManager.instance.isCantChangeUserName:
                PageManager.instance.OpenSystemMessage(GetString("CANT_CHAGE_NAME_TIME"));
                return true;
            // 0 is the tutorial, which anybody may play again.
            case ToPracticeEvent when ev.id != 0 && !isUnlockPsychopath:
                PageManager.instance.OpenSystemMessage(
                    GetString("STR_LOCK_PSYCHOPATH", unlockPsychopathLevel.ToString()));
                return true;
        }
        return base.OnEvent(ev);
    }
}
