using System.Globalization;

namespace Game;

/// <summary>How many points the player has bought, and how many he was given.</summary>
public sealed partial class MoneyDetail : Page
{
    [Saved] public TextEx txt_MoneyFreeValue, txt_MoneyPaidValue;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        var points = UserManager.isValid ? UserManager.instance.payPoint : null;
        txt_MoneyPaidValue.Content = points?.paid_point.ToString(CultureInfo.InvariantCulture) ?? GetString("NO_DATA");
        txt_MoneyFreeValue.Content = points?.free_point.ToString(CultureInfo.InvariantCulture) ?? GetString("NO_DATA");
        return base.OnInitialize(ev);
    }
}
