using proto;

namespace Game;

/// <summary>Gives a beginner help for his next match, for which others must watch a film.</summary>
public sealed partial class InGameResultBeginnerSupport : Page
{
    // Events
    public const string ToHelpNonSaveEvent = "ToHelpNonSave";
    public const string InGameHelpAvatarEvent = "InGameHelpAvater", InGameHelpCapsuleEvent = "InGameHelpCapsule";

    private const string helpCapsule = "InGameHelpCapsule", helpAvatar = "InGameHelpAvater";

    /// <summary>The buttons for a capsule and for a character. Only the one that the server offers shows.</summary>
    [Saved] public SceneObject go_HelpCapsuleButton, go_HelpAvaterButton;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        var ads = UserManager.instance.ads;
        for (int i = 0; i < ads?.count; i++)
        {
            string placement = ads.datas[i].placementid;
            if (placement is not (helpCapsule or helpAvatar)) continue;
            go_HelpCapsuleButton.ActiveSelf = placement == helpCapsule;
            go_HelpAvaterButton.ActiveSelf = placement == helpAvatar;
        }
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case helpCapsule or helpAvatar:
                string placement = ev.name;
                Busy(); // it is given once
                UserManager.instance.SendBeginnerSupport(placement, answer => OnAnswer(placement, answer));
                break;
            case ToHelpNonSaveEvent:
                InGameResultReward.TellOfHelp(ev);
                break;
        }
        return base.OnEvent(ev);
    }

    private void OnAnswer(string placement, AdsDirectReceiveData answer)
    {
        if (this == null) return;
        Unbusy();
        if (answer is null)
        {
            PostEvent(ToBackEvent);
            return;
        }
        InGameResultManager.instance.SetHelpRewardDirectionData(placement, new AdsWatchedReceiveData { reward = answer.reward });
        PageManager.instance.mainContext.PlayAutoEvents([new AutoEventData { eventName = PageEvent.Back }, new AutoEventData { eventName = InGameResultReward.ToHelpRewardDirectionEvent }]);
    }
}
