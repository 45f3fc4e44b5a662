/*
 * Builds the boxes that show items, held weapons, skills and capsules as children of a given Area.
 * Each slot method adds a named square, fills it so that it takes pointers, places its parts by
 * sums from the size, and returns the new area. Capsules instead lays out a row of fixed measures,
 * hands its icons and signs to a CapsuleListUI, and returns what the caller needs for the lent
 * capsule. The private Capsule makes both kinds of place in that row. Nothing is remembered
 * between calls.
 */
namespace Game.Content;

/// <summary>Places for items, skills and capsules.</summary>
public static class Slots
{
    /// <summary>A place that holds nothing.</summary>
    public static Area EmptySlot(this Area area, float x, float y, float size = 72, Pin pin = Pin.Middle)
    {
        var slot = area.Add("Slot", x, y, size, size, pin);
        slot.Fill(Art.SlotEmpty, takesPointers: true);
        return slot;
    }

    /// <summary>An item with its name, the points it is worth, and a strip in the colour of its use.</summary>
    public static Area ItemSlot(this Area area, string icon, string name, float x, float y, Color color, string points = "", Color? use = null, float size = 72, Pin pin = Pin.Middle)
    {
        var slot = area.Add(name, x, y, size, size, pin);
        slot.Fill(Art.Slot, takesPointers: true);
        // Points move the icon 8 to the left of the middle to make room in the upper right corner:
        // at size 72 it starts at 8 instead of 16.
        slot.Icon(icon, (size - 40) / 2 - (points == "" ? 0 : 8), size > 64 ? 8 : 4, 40, color);
        if (points != "") slot.Text(points, Styles.Badge, size - 42, 6, 36, UIColors.Gold, TextAnchor.UpperRight, name: "Points");
        slot.Text(name, Styles.Small, 0, size - 26, size, align: TextAnchor.UpperCenter, name: "Name").Fitting();
        // The strip lies just below the name: at size 72 the name takes 46 to 64 and the strip 65
        // to 68. A null use leaves it out.
        if (use is { } strip) slot.Image(Art.White, 14, size - 7, size - 28, 3, strip, name: "Use");
        return slot;
    }

    /// <summary>The weapon in hand.</summary>
    public static Area HeldSlot(this Area area, string icon, string name, float x, float y, float size = 88, Pin pin = Pin.Middle)
    {
        var slot = area.Add(name, x, y, size, size, pin);
        slot.Fill(Art.SlotHeld, takesPointers: true);
        slot.Icon(icon, (size - 40) / 2, (size - 56) / 3, 40);
        slot.Text(name, Styles.Small, 0, size - 26, size, align: TextAnchor.UpperCenter, name: "Name").Fitting();
        return slot;
    }

    /// <summary>
    /// A skill. While it cools down, "Cooling" shows the rest of the time as a sector and the seconds over it.
    /// </summary>
    public static Area SkillSlot(this Area area, string icon, float x, float y, float size = 80, float cooling = 0, string seconds = "", bool isUsedUp = false, Pin pin = Pin.Middle)
    {
        var slot = area.Add(icon, x, y, size, size, pin);
        slot.Fill(Art.Disc, UIColors.Ink.WithAlpha(isUsedUp ? 0.5f : 0.78f), takesPointers: true);
        bool cools = cooling > 0;
        float iconSize = size / 2;
        // Cooling goes before used up here, so a skill that is both gets the pale cream icon. Null
        // leaves the colour to Icon.
        slot.Icon(icon, iconSize / 2, iconSize / 2, iconSize, cools ? UIColors.Cream.WithAlpha(0.16f) : isUsedUp ? UIColors.OffText.WithAlpha(0.7f) : null);
        slot.Inside("Cooling", 2).Fill(Art.Disc, UIColors.Ember.WithAlpha(0.62f)).AsSector(cooling);
        // Here used up goes before cooling, the other way round than for the icon.
        slot.Inside("Ring").Fill(Art.Ring, isUsedUp ? UIColors.Mist.WithAlpha(0.22f) : cools ? Color.Hex("#B5482D") : UIColors.Moss);
        slot.Text(seconds, size > 64 ? Styles.Title : Styles.ButtonMiddle, 0, (size - 32) / 2, size, align: TextAnchor.UpperCenter, name: "Seconds");
        return slot;
    }

    /// <summary>A capsule, framed in the colour of its rarity from 1 to 3.</summary>
    public static Area CapsuleSlot(this Area area, int rarity, float x, float y, float size = 64, Pin pin = Pin.Middle)
    {
        var slot = area.Add("Capsule", x, y, size, size, pin);
        slot.Fill(size < 64 ? Art.Slot : Art.CapsuleSlot, takesPointers: true);
        // Rarity counts from 1 and the colours from 0, so a rarity of 0 would ask for index -1.
        slot.Inside("Rarity").Fill(size < 64 ? Art.CapsuleFrameSmall : Art.CapsuleFrame, UIColors.Rarity[rarity - 1]);
        // Rounding the half and doubling it gives an even size, which keeps the margins whole in
        // slots of even size: 64 gives 19.2, 19, then 38 with margins of 13.
        float iconSize = MathF.Round(size * 0.3f) * 2;
        slot.Icon("capsule", (size - iconSize) / 2, (size - iconSize) / 2, iconSize, UIColors.Rarity[rarity - 1]);
        return slot;
    }

    /// <summary>Three stars, as many of them lit as the rarity says.</summary>
    public static Area Stars(this Area area, int rarity, float x, float y)
    {
        var stars = area.Add("Stars", x, y, 60, 20);
        // Rarity 2 lights stars 0 and 1. Zero lights none, and anything above 3 still lights
        // three.
        for (int i = 0; i < 3; i++) stars.Icon("star", i * 20, 0, 20, i < rarity ? UIColors.Gold : UIColors.Mist.WithAlpha(0.22f));
        return stars;
    }

    /// <summary>The player's four capsules, and behind a line the one that was lent to him.</summary>
    public static (CapsuleListUI Own, SceneObject Help, CapsuleIcon HelpIcon) Capsules(this Area page, float x, float y)
    {
        // The own capsules start at 0, 64, 128 and 192 and end at 248. Help takes 256 to 322,
        // which gives the row its width.
        var row = page.Add("Capsules", x, y, 322, 56, Pin.BottomLeft);
        var own = row.Add<CapsuleListUI>();
        own.capsuleIcons = [.. Enumerable.Range(0, 4).Select(slot => Capsule(row, slot * 64, Art.CapsuleOwn))];
        // Needs capsuleIcons filled first, and keeps its order: sign i belongs to icon i.
        own.nextSigns = Array.ConvertAll(own.capsuleIcons, static icon =>
            Area.Of(icon.iconButton.TargetGraphic.Owner).Medallion("raft", 34, -6, 28, 18, UIColors.Gold, UIColors.Ink).Object);
        var word = row.Image(Art.Plain(16), 264, 12, 106, 32, UIColors.Ink.WithAlpha(0.6f), name: "Word").Owner;
        Area.Of(word).Text("Capsules", Styles.Label, 0, 4, 106, align: TextAnchor.UpperCenter);
        own.go_Word = word;
        var help = row.Add("Help", 256, 0, 66, 56);
        help.Image(Art.White, 0, 14, 2, 28, UIColors.Cream.WithAlpha(0.3f), name: "Line");
        // The lent capsule stays out of own.capsuleIcons and gets no next sign, so the caller must
        // fill it through HelpIcon.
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
        // An empty place shows just the pale capsule. Frame and picture stay off until a capsule
        // is put in.
        icon.img_Frame.Enabled = icon.img_Icon.Enabled = false;
        return icon;
    }
}
