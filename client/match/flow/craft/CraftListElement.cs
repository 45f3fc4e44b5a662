namespace Game;

/// <summary>A recipe in the craft menu.</summary>
public partial class CraftListElement : DynamicElementBase
{
    [Saved] public ButtonEx button;
    [Saved] public TextEx itemName;
    [Saved] public CraftMaterial[] materials = [];
    [Saved] public ImageEx selectFrame;

    /// <summary>The signs of the keys that select another recipe.</summary>
    [Saved] public SceneObject keys;

    /// <summary>Only one of these shows: for recipes of everybody, of the psychopath alone, or for taking things apart.</summary>
    [Saved] public ImageEx bg, psychopassBG, disassemblyBG;

    [Saved] public Color craftableColor = Color.White, otherColor = Color.White;

    public override void Refresh(DynamicElements list, int elementIndex, ref DynamicElements.Element element)
    {
        if (!CraftList.isValid) return;
        var row = CraftList.instance[elementIndex];
        var craftable = CraftList.instance.IsCraftable(row);
        button.clickEventID = row.container_key;
        itemName.Content = ItemContainer.instance.Get(row.craftTargetId).GetItemNameBySpecificRole(PlayerType.Psychopath);
        itemName.Color = craftable == CraftList.Craftable.True ? craftableColor : otherColor;
        psychopassBG.Owner.ActiveSelf = row.only_psychopass;
        disassemblyBG.Owner.ActiveSelf = !row.only_psychopass && row.is_disassembly;
        bg.Owner.ActiveSelf = !row.only_psychopass && !row.is_disassembly;
        selectFrame.Enabled = keys.ActiveSelf = row.container_key == CraftList.instance.selectContainerKey;
        for (int i = 0; i < materials.Length; i++) materials[i].Initialize(row.materialItemId(i), row.requiredNum(i), craftable.HasFlag(i));
    }
}
