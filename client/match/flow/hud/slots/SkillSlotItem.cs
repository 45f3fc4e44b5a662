namespace Game;

/// <summary>A skill of the player's: its icon, the uses left, and how long until it can be used again.</summary>
public partial class SkillSlotItem : Component
{
    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public Image img_Gauge, img_bg;
    [Saved] public TextEx txt_Name, txt_Time, txt_RestUseCount;
    [Saved] public ButtonEx button;
    [Saved] public Color usableColor = Color.Green, unusableColor = Color.Red;

    private AssetLoader loader;
    private int slotIndex = -1, skillID = -1, imgID = -1;
    private string infiniteText = "";

    public void Initialize(AssetLoader loader, int slotIndex, int skillID) { }
    public void UpdateSlot() { }
    public void UpdateGauge(float rate, int remainSeconds) { }
}
