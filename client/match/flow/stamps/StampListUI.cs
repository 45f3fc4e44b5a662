namespace Game;

/// <summary>The player's stamps: one for the name of each other player, and a call for help.</summary>
public partial class StampListUI : Component
{
    [Saved] public StampObject[] playerStamps = [];
    [Saved] public StampObject helpStamp;
    [Saved] public AssetLoader loader;

    public void Initialize() { }
    public void UpdateUI(bool isInvalid, bool isWeakness, bool isDead, bool isAnger) { }
    public void Tutorial(string text) { }
}
