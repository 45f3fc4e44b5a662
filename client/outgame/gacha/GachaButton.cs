namespace Game;

/// <summary>The name and price on the button of a draw.</summary>
public sealed partial class GachaButton : Component
{
    [Saved] public TextEx txt_GachaName, txt_PayValue;

    /// <summary>The colours of a price that the player can pay, and of one that he can't.</summary>
    [Saved] public Color payableColor = Color.White, tooHighColor = Color.Red;

    public void UpdateUI(string name, int payValue, bool isPayable)
    {
        txt_GachaName.Content = name;
        txt_PayValue.Color = isPayable ? payableColor : tooHighColor;
        txt_PayValue.Content = payValue.ToString();
    }
}
