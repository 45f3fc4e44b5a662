namespace Game;

/// <summary>A row of marks, as many as the rarity says.</summary>
public sealed partial class RarityIcon : Component
{
    [Saved] public ImageEx[] icons = [];

    public void UpdateIcon(Rarity rarity)
    {
        for (int i = 0; i < icons.Length; i++) icons[i].Owner.ActiveSelf = i < (int)rarity;
    }
}
