/*
 * Builds the capsule slots at the bottom left of a page. Capsules gives the player's own slots to
 * a CapsuleListUI on the row, while the lent one stays out of that list and is returned on its own
 * with the group around it. Both kinds come from Capsule and differ in place and frame.
 */
namespace Game.Content;

/// <summary>The capsules that go along into a match.</summary>
public static class CapsuleRow
{
    /// <summary>The player's four capsules, and behind a line the one that was lent to him.</summary>
    public static (CapsuleListUI Own, SceneObject Help, CapsuleIcon HelpIcon) Capsules(this Area page, float x, float y)
    {
        var row = page.Add("Capsules", x, y, 322, 56, Pin.BottomLeft);
        var own = row.Add<CapsuleListUI>();
        // Slots are 56 wide in steps of 64: they start at 0, 64, 128 and 192, and the last ends at
        // 248, 8 before the help group.
        own.capsuleIcons = [.. Enumerable.Range(0, 4).Select(slot => Capsule(row, slot * 64, Art.CapsuleOwn))];
        own.nextSigns = Array.ConvertAll(own.capsuleIcons, static icon =>
            Area.Of(icon.iconButton.TargetGraphic.Owner).Medallion("raft", 34, -6, 28, 18, UIColors.Gold, UIColors.Ink).Object);
        (own.go_Word, own.go_Source) = (Word("Capsules", 106), Word("Capsules\nfrom Gacha", 124, lines: 2));
        var help = row.Add("Help", 256, 0, 66, 56);
        help.Image(Art.White, 0, 14, 2, 28, UIColors.Cream.WithAlpha(0.3f), name: "Line");
        return (own, help.Object, Capsule(help, 10, Art.CapsuleHelp));

        SceneObject Word(string text, float width, int lines = 1)
        {
            // One line gives a plate 32 high at y 12, two lines give 56 at y 0, so both are
            // centred on the row.
            float height = 8 + 24 * lines;
            var plate = row.Image(Art.Plain(16), 264, (56 - height) / 2, width, height, UIColors.Ink.WithAlpha(0.6f), name: "Word").Owner;
            Area.Of(plate).Text(text, Styles.Label, 0, 4, width, align: TextAnchor.UpperCenter, lines: lines);
            return plate;
        }
    }

    private static CapsuleIcon Capsule(Area row, float x, Sprite frame)
    {
        var (button, body) = row.Pressable("Capsule", CapsuleListUI.ToCapsuleDetailEvent, x, 0, 56, 56, Art.SlotEmpty);
        body.Icon("capsule", 14, 14, 28, UIColors.Mist.WithAlpha(0.55f));
        var icon = button.Owner.Add<CapsuleIcon>();
        icon.iconButton = button;
        icon.img_Frame = body.Inside("Frame").Fill(frame);
        icon.img_Icon = body.LoadedImage(11, 11, 34, 34);
        // Until these are switched on, the slot shows only its empty face and the faint capsule.
        icon.img_Frame.Enabled = icon.img_Icon.Enabled = false;
        return icon;
    }
}
