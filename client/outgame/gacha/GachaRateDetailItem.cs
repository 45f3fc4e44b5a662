namespace Game;

/// <summary>Something that can be drawn, what it does, and its chance.</summary>
public sealed partial class GachaRateDetailItem : Component
{
    [Saved] public TextEx txt_Name, txt_Rate, txt_Description;

    /// <param name="description">Stands below the name; empty for none.</param>
    public void UpdateInfo(string name, string rate, string description)
    {
        txt_Name.Content = name;
        txt_Rate.Content = rate;
        txt_Description.Content = description;
        if (description != "") ((UITransform)Transform).SizeDelta += new Vector2(0, txt_Description.PreferredHeight);
    }
}
