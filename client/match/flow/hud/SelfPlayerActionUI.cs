namespace Game;

/// <summary>A ring at the player that fills while he charges an action.</summary>
public partial class SelfPlayerActionUI : Component
{
    private const float MAX_TIME = 2;

    [Saved] public Image img_FillBG, img_icon;

    private bool isUpdate;
    private float timer;

    public void Charge() { }
    public void Hide() { }
    public void UpdateChargeUI() { }
}
