namespace Game;

/// <summary>Where coins come from, and what the player owns.</summary>
public sealed partial class MoneyDetail : LedgerPage
{
    [Saved] public TextEx txt_Money;

    /// <summary>How many points he was given, and how many he has bought.</summary>
    [Saved] public TextEx txt_MoneyFreeValue, txt_MoneyPaidValue;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        txt_Money.Content = (UserManager.instance.userInfo?.money ?? 0).ToString();
        var points = UserManager.instance.payPoint;
        txt_MoneyPaidValue.Content = points?.paid_point.ToString() ?? GetString("NO_DATA");
        txt_MoneyFreeValue.Content = points?.free_point.ToString() ?? GetString("NO_DATA");
        return base.OnInitialize(ev);
    }
}
