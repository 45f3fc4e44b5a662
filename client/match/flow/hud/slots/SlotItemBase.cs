/*
 * Fills one HUD slot from an item id, or clears it. InitializeInternal hands in the loader and the
 * sprite list and must come before SlotUI, which writes the texts, starts the icon load and picks
 * the background sprite. The icon arrives later through ShowIcon, and imgID together with isEmpty
 * decides whether it still belongs here.
 */
namespace Game;

/// <summary>A slot of the HUD that shows one thing of the player's.</summary>
public partial class SlotItemBase : Component
{
    [Saved] public ButtonEx btn_ItemSlotItem;
    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public SceneObject go_ItemName;
    [Saved] public TextEx txt_Name;

    /// <summary>The points that the item gives the raft.</summary>
    [Saved] public SceneObject go_Point;
    [Saved] public TextEx txt_GetPoint;

    /// <summary>Its colour says what the item is good for.</summary>
    [Saved] public Image img_forte;

    [Saved] public Image img_empty, img_frame;

    protected AssetLoader loader;
    protected TextureSpriteList spriteList;

    /// <summary>The icon that shows or is on its way; 0 for none.</summary>
    protected int imgID;

    public bool isEmpty { get; protected set; }

    public virtual void InitializeInternal(AssetLoader loader, TextureSpriteList spriteList) => (this.loader, this.spriteList) = (loader, spriteList);

    public virtual void EmptyUI()
    {
        isEmpty = true;
        // With 0 here, a load still running no longer matches in ShowIcon, and the same item put
        // back later counts as a new icon.
        imgID = 0;
        img_Icon.Enabled = false;
        txt_Name.Content = txt_GetPoint.Content = "";
        go_ItemName.ActiveSelf = go_Point.ActiveSelf = false;
        img_forte.Enabled = img_frame.Enabled = false;
        img_empty.Enabled = true;
    }

    public virtual void SlotUI(int itemId, int num)
    {
        if (ItemContainer.instance.Get(itemId) is not { isValid: true } item)
        {
            EmptyUI();
            return;
        }
        isEmpty = false;
        txt_Name.Content = item.GetItemNameBySelfRole();
        go_ItemName.ActiveSelf = true;
        go_Point.ActiveSelf = item.type != ItemType.Equip;
        if (item.type != ItemType.Equip)
        {
            int points = item.GetItemPointBySelfRole();
            // A plus is added only above zero, as an int prints its own minus: 5 gives +5, 0 gives
            // 0 and -3 gives -3.
            txt_GetPoint.Content = (points > 0 ? "+" : "") + points;
        }
        if (SetIcon(item.iconID)) TextureUtility.LoadIcon(loader, item.iconID, ShowIcon);
        SetupBGSprite(item);
        img_frame.Enabled = true;
        img_empty.Enabled = false;
    }

    protected virtual void SetupBGSprite(ItemContainer.Access item)
    {
        // A null sprite, or no list at all, hides img_forte instead of leaving the last item's
        // colour.
        var sprite = spriteList == null ? null : spriteList.Get(GetUse(item));
        img_forte.Enabled = sprite != null;
        if (sprite != null) img_forte.Sprite = sprite;
    }

    /// <summary>True when it is another icon than before, which has to be loaded.</summary>
    protected bool SetIcon(int id)
    {
        if (id == imgID) return false;
        imgID = id;
        // Hidden until ShowIcon brings the new picture, so the last item's icon doesn't stand
        // beside the new name.
        img_Icon.Enabled = false;
        return true;
    }

    /// <summary>The slot may show something else by now.</summary>
    protected virtual void ShowIcon(ImageEx.SpriteData sprite, int id)
    {
        // The null check catches a slot destroyed during the load.
        if (this == null || id != imgID || isEmpty) return;
        img_Icon.spriteData = sprite;
        img_Icon.Enabled = true;
    }

    private static string GetUse(ItemContainer.Access item)
    {
        switch (item.type)
        {
            case ItemType.Equip or ItemType.Gimmick:
                return "UI_Bar_Fill_Red";
            case ItemType.Normal:
                return (int)item.effectType1 switch { 1 => "UI_Bar_Fill_Green", 2 => "UI_Bar_Fill_Orange", 3 => "UI_Bar_Fill_Blue", _ => "UI_Bar_Fill_White" };
            case ItemType.Craft:
                var player = PlayerManager.instance.selfPlayer;
                int specialty = player is null ? 0 : CharModelContainer.instance.Get(player.controller.originalModelId).GetSpecialtyValue(item.materialType);
                // The number in the name starts at 0 for a specialty of 2: 2 gives
                // 03_ingame_tmb_003_00 and 3 gives 03_ingame_tmb_003_01. Without a player the
                // specialty is 0.
                return specialty < 2 ? "" : $"03_ingame_tmb_003_{specialty - 2:D2}";
            default:
                return "UI_Bar_Fill_White";
        }
    }
}
