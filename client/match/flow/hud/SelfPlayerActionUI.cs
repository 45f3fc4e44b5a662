/*
 * Fills a ring over time: Charge shows it and lets OnFrame add up the frame times, and Hide stops
 * that and sets the time back to zero.
 */
namespace Game;

/// <summary>A ring at the player that fills while he charges an action.</summary>
public partial class SelfPlayerActionUI : Component
{
    private const float MAX_TIME = 2;

    [Saved] public Image img_FillBG, img_icon;

    private bool isUpdate;
    private float timer;

    public void Charge()
    {
        // The timer isn't reset here, so a second call without Hide goes on from the amount
        // reached.
        isUpdate = true;
        img_FillBG.Owner.ActiveSelf = true;
    }

    public void Hide()
    {
        isUpdate = false;
        timer = 0;
        img_FillBG.Owner.ActiveSelf = false;
    }

    public void UpdateChargeUI() => img_FillBG.FillAmount = timer / MAX_TIME;

    protected override void OnCreate()
    {
        UIManager.instance.ShowThroughSmoke(img_FillBG);
        UIManager.instance.ShowThroughSmoke(img_icon);
    }

    protected override void OnFrame()
    {
        if (!isUpdate || timer >= MAX_TIME) return;
        // The cap ends the fill at exactly 1; after one second it is 0.5.
        timer = float.Min(timer + Time.Delta, MAX_TIME);
        UpdateChargeUI();
    }
}
