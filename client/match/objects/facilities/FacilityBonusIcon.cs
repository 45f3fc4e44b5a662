namespace Game;

/// <summary>Shows one item that a facility gives on top.</summary>
public partial class FacilityBonusIcon : Component
{
    [Saved] public SplitAlphaImage img_ItemIcon;

    public void Initialize(AssetLoader loader, int iconId, int rate) { }
}
