namespace Game.Content;

/// <summary>The capsules that go along into a match.</summary>
public static class CapsuleRow
{
    /// <summary>The player's four capsules, and behind a line the one that was lent to him.</summary>
    public static (CapsuleListUI Own, SceneObject Help, CapsuleIcon HelpIcon) Capsules(this Area page, float x, float y)
    {
        var row = page.Add("Capsules", x, y, 322, 56, Pin.BottomLeft);
        var own = row.Add<CapsuleListUI>();
        own.capsuleIcons = [.. Enumerable.Range(0, 4).Select(slot => Capsule(row, slot * 64, Art.CapsuleOwn))];
        own.nextSigns = Array.ConvertAll(own.capsuleIcons, static icon =>
            Area.Of(icon.iconButton.TargetGraphic.Owner).Medallion("raft", 34, -6, 28, 18, UIColors.Gold, UIColors.Ink).Object);
        var word = row.Image(Art.Plain(16), 264, 12, 106, 32, UIColors.Ink.WithAlpha(0.6f), name: "Word").Owner;
        Area.Of(word).Text("Capsules", Styles.Label, 0, 4, 106, align: TextAnchor.UpperCenter);
        own.go_Word = word;
        var help = row.Add("Help", 256, 0, 66, 56);
        help.Image(Art.White, 0, 14, 2, 28, UIColors.Cream.WithAlpha(0.3f), name: "Line");
        return (own, help.Object, Capsule(help, 10, Art.CapsuleHelp));
    }

    private static CapsuleIcon Capsule(Area row, float x, Sprite frame)
    {
        var (button, body) = row.Pressable("Capsule", CapsuleListUI.ToCapsuleDetailEvent, x, 0, 56, 56, Art.SlotEmpty);
        body.Icon("capsule", 14, 14, 28, UIColors.Mist.WithAlpha(0.55f));
        var icon = button.Owner.Add<CapsuleIcon>();
        icon.iconButton = button;
        icon.img_Frame = body.Inside("Frame").Fill(frame);
        icon.img_Icon = body.LoadedImage(11, 11, 34, 34);
        icon.img_Frame.Enabled = icon.img_Icon.Enabled = false;
        return icon;
    }
}
