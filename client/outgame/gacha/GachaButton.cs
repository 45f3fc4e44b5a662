namespace Game;

/// <summary>The name and price on the button of a draw.</summary>
public sealed partial class GachaButton : Component
{
    [Saved] public TextEx txt_GachaName, txt_PayValue;

    public void UpdateUI(string name, int payValue)
    {
        txt_GachaName.Content = name;
        txt_PayValue.Content = payValue.ToString();
    }
}
