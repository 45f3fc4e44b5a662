namespace Game;

/// <summary>Where coins come from, and what the player owns.</summary>
public sealed partial class MoneyDetail : LedgerPage
{
    [Saved] public TextEx txt_Money;

    /// <summary>How many gems the player was given, and how many he has bought.</summary>
    [Saved] public TextEx txt_MoneyFreeValue, txt_MoneyPaidValue;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        txt_Money.Content = Amount.Text(UserManager.instance.userInfo?.money ?? 0);
        var points = UserManager.instance.payPoint;
        txt_MoneyPaidValue.Content = points is null ? GetString("NO_DATA") : Amount.Text(points.paid_point);
        txt_MoneyFreeValue.Content = points is null ? GetString("NO_DATA") : Amount.Text(points.free_point);
        return base.OnInitialize(ev);
    }
}
