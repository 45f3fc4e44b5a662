namespace Game;

/// <summary>Something that can be drawn, and its chance.</summary>
public sealed partial class GachaRateDetailItem : Component
{
    [Saved] public TextEx txt_Name, txt_Rate;

    public void UpdateInfo(string name, string rate)
    {
        txt_Name.Content = name;
        txt_Rate.Content = rate;
    }
}
