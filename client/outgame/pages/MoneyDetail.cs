namespace Game;

/// <summary>How many coins the player has, how many gems he has bought, and how many he was given.</summary>
public sealed partial class MoneyDetail : Page
{
    [Saved] public TextEx txt_Money, txt_MoneyFreeValue, txt_MoneyPaidValue;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        txt_Money.Content = UserManager.instance?.userInfo?.money.ToString() ?? GetString("NO_DATA");
        var points = UserManager.instance?.payPoint;
        txt_MoneyPaidValue.Content = points?.paid_point.ToString() ?? GetString("NO_DATA");
        txt_MoneyFreeValue.Content = points?.free_point.ToString() ?? GetString("NO_DATA");
        return base.OnInitialize(ev);
    }
}
