/*
 * Builds the slots for capsules, items and the weapon and hands them to the HUD's components.
 * Capsules and Items place a row of buttons each, and Parts fills the fields that the kinds of
 * slot have in common. Item adds what an item slot needs on top, both for the row and for the
 * loose slot of ItemTemplate. They share one list of coloured sprites, made once when the class is
 * first used.
 */
namespace Game.Content;

/// <summary>The slots of inventory, weapon and capsules.</summary>
internal static class HudSlots
{
    /// <summary>The colours in which a slot says what its item is good for.</summary>
    private static readonly TextureSpriteList uses = MakeUses();

    public static void Capsules(Area playing, InGameTop hud)
    {
        var row = playing.Inside("Capsules");
        var capsules = hud.ui_CapsuleSlotUI = row.Add<CapsuleSlotUI>();
        capsules.loader = row.Add<AssetLoader>();
        capsules.commonAtlas = uses;
        capsules.slotItems = new CapsuleSlotItem[Inventory.capsuleSlotMax];
        for (int i = 0; i < capsules.slotItems.Length; i++)
        {
            var (button, body) = row.Pressable("Capsule", HudEvents.UseCapsule, 1174 + i * 72, 362, 64, 64, Art.CapsuleSlot, id: i, pin: Pin.BottomRight);
            // The second capsule is a gift of a friend or an advertisement.
            body.Inside("Rim").Fill(Art.CapsuleFrame, i == 0 ? UIColors.Rarity[1] : UIColors.Gold);
            capsules.slotItems[i] = Parts(button, body, button.Add<CapsuleSlotItem>(), 14, 14, 36);
            capsules.slotItems[i].img_forte.Enabled = false; // only items have it
            // Adding the index works only while the capsule actions follow one another in
            // MatchAction, in the order of the slots. The same holds for the items below.
            button.Key(MatchAction.Capsule1 + i, 21, 50);
        }
    }

    /// <summary>
    /// The parent of the action image must already have a child "Hand" with an ImageEx, which
    /// becomes the picture for an empty hand.
    /// </summary>
    public static void Items(Area page, InGameTop hud, SplitAlphaImage action)
    {
        var row = page.Inside("Items");
        var items = hud.ui_ItemSlotUI = row.Add<ItemSlotUI>();
        items.loader = row.Add<AssetLoader>();
        items.commonAtlas = uses;
        // The left edge of the first slot, measured from the middle of the page: at a width of
        // 1334 it is 536 - 667 = -131.
        items.start = 536 - page.Width / 2;
        items.spare = row.Add("Spare", 248, 654, 96, 72, Pin.Bottom).Transform; // beside the stick
        // From here on the row is a child of its own, so that moving items.row leaves the spare
        // place where it is.
        row = row.Inside("Row");
        items.row = row.Transform;
        items.slotItems = new ItemSlotItem[Inventory.itemSlotMax];
        for (int i = 0; i < items.slotItems.Length; i++)
        {
            // A step of 80 leaves 8 between slots of 72. The id tells the shared event which slot
            // was pressed.
            var (button, body) = row.Pressable("Item", InGameTop.PutItemEvent, 536 + i * 80, 654, 72, 72, Art.SlotEmpty, id: i, pin: Pin.Bottom);
            items.slotItems[i] = Item(button, body);
            button.Key(MatchAction.Item1 + i, -6, -14);
        }

        var (held, heldBody) = row.Pressable("Weapon", "", 432, 638, 88, 88, Art.SlotHeld, pin: Pin.Bottom);
        // The weapon slot itself takes no press and has no event; the weapon is put away by the
        // Remove button on it.
        held.Interactable = false;
        items.equipmentSlot = Parts(held, heldBody, held.Add<EquipmentSlotItem>(), 24, 12, 40);
        items.equipmentSlot.img_Action = action;
        // The button is larger than its disc, so that it is easier to hit.
        var (remove, disc) = heldBody.Pressable("Remove", InGameTop.PutWeaponEvent, 62, -18, 44, 44, null, Color.Clear);
        disc.Add("Disc", 8, 8, 28, 28).Fill(Art.Disc, UIColors.Cream);
        disc.Icon("close", 14, 14, 16, UIColors.Ink);
        items.equipmentSlot.removeWeaponButton = remove.Owner;
        remove.Key(MatchAction.Weapon, -68, 12);
        items.equipmentEmptyImage = action.UITransform.Parent.FindChild("Hand").Get<ImageEx>();
        hud.btn_CraftBtn = row.IconButton("craft", InGameTop.ToCraftEvent, 344, 654, 72, pin: Pin.Bottom);
        hud.btn_CraftBtn.Key(MatchAction.Craft, -6, -14);
    }

    /// <summary>An item that flies from its slot to the raft.</summary>
    public static Area ItemTemplate()
    {
        var slot = Area.Piece("ItemSlotItem", 72, 72);
        var body = slot.Inside("Body");
        // Made by hand and not by Pressable, as this slot gets no event or id here. Item then
        // hangs its component on the button's object, so its result needn't be kept.
        var button = slot.Add<ButtonEx>();
        (button.TargetGraphic, button.Transition) = (body.Fill(Art.SlotEmpty), Transition.None);
        Item(button, body);
        return slot;
    }

    private static ItemSlotItem Item(ButtonEx button, Area body)
    {
        var item = Parts(button, body, button.Add<ItemSlotItem>(), 4, 11, 30);
        item.canvasGroup = button.Add<CanvasGroup>();
        item.ingameSpliteList = uses;
        return item;
    }

    /// <summary>Frame, icon, points, name and use.</summary>
    private static T Parts<T>(ButtonEx button, Area body, T slot, float x, float y, float icon) where T : SlotItemBase
    {
        // The body must have its final size by now, as points, name and line are measured from its
        // right and lower edges. In a body of 72 by 72 the points start at x 30, the name at y 41,
        // and the line at y 65 with a width of 44.
        slot.btn_ItemSlotItem = button;
        slot.img_empty = body.Inside("Empty").Fill(null, Color.Clear);
        slot.img_frame = body.Inside("Frame").Fill(Art.Slot);
        slot.img_Icon = body.Add("Icon", x, y, icon, icon).Add<SplitAlphaImage>();
        var points = body.Add("Points", body.Width - 42, 2, 38, 24);
        slot.go_Point = points.Object;
        slot.txt_GetPoint = points.Text("", Styles.Badge, 0, 3, 38, UIColors.Gold, TextAnchor.UpperRight, name: "Number");
        var name = body.Add("ItemName", 2, body.Height - 31, body.Width - 4, 24);
        slot.go_ItemName = name.Object;
        // Set a little closer, else "Coconut" runs out of its slot.
        slot.txt_Name = name.Text("", Styles.Small, 0, 3, name.Width, align: TextAnchor.UpperCenter, name: "Name").Spaced(-1.1f);
        slot.img_forte = body.Image(Art.White, 14, body.Height - 7, body.Width - 28, 3, name: "Use");
        return slot;
    }

    /// <summary>
    /// The keys are the names under which the colours are looked up, so they must stay as they are
    /// even where the colour differs. The first specialty is left out: the key ending in 00 has the
    /// colour at index 1.
    /// </summary>
    private static TextureSpriteList MakeUses()
    {
        // Sprites of one colour each, since the slots tint nothing. The line of weapons is grey: in red it would say that the player is
        // bad with them.
        (string Key, Color Color)[] colours =
        [
            ("UI_Bar_Fill_Red", UIColors.Mist), ("UI_Bar_Fill_Green", UIColors.Moss), ("UI_Bar_Fill_Orange", Color.Hex("#E58B45")),
            ("UI_Bar_Fill_Blue", UIColors.Rarity[1]), ("UI_Bar_Fill_White", UIColors.Cream),
            .. UIColors.Specialty[1..].Select(static (colour, i) => ($"03_ingame_tmb_003_{i:D2}", colour)),
        ];
        var texture = new Texture2D(colours.Length * 4, 4) { Name = "item_uses" };
        // Goes through the four pixel rows one after the other. With three colours the texture is
        // 12 wide, and pixel 17 gives 17 % 12 = 5 and 5 / 4 = 1, the second colour.
        texture.SetPixels([.. Enumerable.Range(0, texture.Width * 4).Select(i => (Color32)colours[i % texture.Width / 4].Color)]);
        var list = new TextureSpriteList { Name = "item_uses" };
        // Each sprite takes the inner 2 by 2 pixels of its 4 by 4 field, for index 1 those from x
        // 5 to 7. The border of the same colour keeps filtering from mixing in a neighbour.
        list.Set([.. colours.Select((colour, i) => (colour.Key, new Sprite(texture) { Name = colour.Key, Rect = new Rect(new Vector2(i * 4 + 1, 1), new Vector2(2)) }))]);
        return list;
    }
}
