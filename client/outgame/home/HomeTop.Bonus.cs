using proto;

namespace Game;

// The time until something washes ashore again
public partial class HomeTop
{
    private const string HomeBonus = "HomeBonus";

    /// <summary>Seconds between two looks at the clock.</summary>
    private const float BonusInterval = 5;

    private float bonusTimer;

    /// <summary>In universal time; the default value when it is unknown.</summary>
    private DateTime nextHomeBonus;

    public override void ShowReward(AdsWatchedReceiveData answer)
    {
        if (answer?.reward is { Length: > 0 } && UserManager.instance.selectAds?.placementid == HomeBonus)
            PlayerPrefsWrapper.RegisterNextHomeBonusDate(nextHomeBonus = DateTime.UtcNow.AddSeconds(GetPlacement(HomeBonus).intervalSec));
        base.ShowReward(answer);
    }

    private void AwaitHomeBonus()
    {
        bonusTimer -= Time.Delta;
        if (bonusTimer > 0) return;
        bonusTimer = BonusInterval;
        if (IsShowAds(AdsRewardType.HomeBonus)) return;
        if (nextHomeBonus != default && nextHomeBonus <= DateTime.UtcNow)
        {
            // The server offers the bonus with any answer, so this request only asks for one.
            nextHomeBonus = default;
            SocialsvProtoGen.Send(new MissionGetListSendData());
        }
        ShowNextHomeBonus();
    }

    private void ShowNextHomeBonus()
    {
        double minutes = (nextHomeBonus - DateTime.UtcNow).TotalMinutes;
        txt_NextHomeBonus.Content = minutes > 0 ? GetString("NEXT_HOME_BONUS", ((int)double.Ceiling(minutes)).ToString()) : GetString("NEXT_HOME_BONUS_SOON");
    }
}
