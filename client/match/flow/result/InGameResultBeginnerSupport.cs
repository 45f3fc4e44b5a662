using proto;

namespace Game;

/// <summary>Gives a beginner help for his next match, for which others must watch a film.</summary>
public sealed partial class InGameResultBeginnerSupport : Page
{
    // Events. The server gives its offers of help the same names.
    public const string ToHelpNonSaveEvent = "ToHelpNonSave";
    public const string InGameHelpAvatarEvent = "InGameHelpAvater", InGameHelpCapsuleEvent = "InGameHelpCapsule";

    /// <summary>The buttons for a capsule and for a character. Only the one that the server offers shows.</summary>
    [Saved] public SceneObject go_HelpCapsuleButton, go_HelpAvaterButton;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        var ads = UserManager.instance.ads;
        for (int i = 0; i < ads?.count; i++)
        {
            string placement = ads.datas[i].placementid;
            if (placement is not (InGameHelpCapsuleEvent or InGameHelpAvatarEvent)) continue;
            go_HelpCapsuleButton.ActiveSelf = placement == InGameHelpCapsuleEvent;
            go_HelpAvaterButton.ActiveSelf = placement == InGameHelpAvatarEvent;
        }
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case InGameHelpCapsuleEvent or InGameHelpAvatarEvent:
                string placement = ev.name;
                Busy(); // it is given once
                UserManager.instance.SendBeginnerSupport(placement, answer => OnAnswer(placement, answer));
                break;
            case ToHelpNonSaveEvent:
                Help.LookUp(ev, Help.TipsType.Help);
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
        PageManager.instance.mainContext.PlayAutoEvents(
        [
            new AutoEventData { eventName = PageEvent.Back },
            new AutoEventData { eventName = InGameResultReward.ToHelpRewardDirectionEvent },
        ]);
    }
}
