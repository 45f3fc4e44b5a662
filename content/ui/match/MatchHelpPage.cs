namespace Game.Content;

/// <summary>What the player can do in this match.</summary>
internal static class MatchHelpPage
{
    public static void Draw(Area page, InGameHelp help)
    {
        help.loader = page.Add<AssetLoader>();
        var panel = MatchPages.SidePanel(page, "What you can do", MatchAction.Help, out _);
        // It hangs from its upper edge, and is as high as its content.
        for (int i = 0; i < panel.Transform.ChildCount; i++) panel.Transform.Child(i).Owner.Add<LayoutElement>();
        var column = panel.Add<LayoutColumn>();
        (column.FitsContent, column.Spacing, column.Padding) = (true, 16, new Vector4(16, 20, 16, 62));
        panel.Transform.AnchoredPosition += new Vector2(0, panel.Height / 2);
        panel.Transform.Pivot = new Vector2(0.5f, 1);

        help.txt_Goal = panel.Text("", Styles.Body, 24, 56, 456, UIColors.Gold);

        var job = panel.Well(16, 88, 472, 148);
        var disc = job.Add("Disc", 16, 16, 64, 64);
        disc.Fill(Art.Disc, UIColors.Shoal);
        help.jobSkill = new()
        {
            root = job.Object,
            skill = new() { root = job.Object, icon = disc.LoadedImage(14, 14, 36, 36), description = job.Text("", Styles.Body, 16, 88, 440, UIColors.Sand) },
            jobSkillName = job.Text("", Styles.Name, 96, 19, 360, lines: 2),
        };
        const string label = "Best with";
        job.Text(label, Styles.Body, 16, 114, 100, UIColors.Sand);
        float end = 16 + MathF.Ceiling(Styles.Width(label, Styles.Body)) + 5;
        help.jobSkill.spWeapon = job.Text("", Styles.Label, end, 114, 456 - end);

        // What a player doesn't have takes no room.
        var list = panel.Add("List", 16, 224, 472, 370);
        column = list.Add<LayoutColumn>();
        (column.FitsContent, column.Spacing, column.Padding) = (true, 16, new Vector4(8, 0, 0, 0));
        var skills = Block(list, "Active skills");
        help.activeSkill = new()
        {
            root = skills.Object, skill_1 = Entry(skills, 64), skill_2 = Entry(skills, 64), emptyText = Empty(skills, "Only the psychopath has these."),
        };
        var capsules = Block(list, "Capsules");
        help.capsule = new()
        {
            root = capsules.Object, capsule = Entry(capsules, 60), helpCapsule = Entry(capsules, 60), emptyText = Empty(capsules, "You brought none."),
        };
    }

    private static Area Block(Area list, string title)
    {
        var block = list.Add(title, 0, 0, 460, 180);
        var column = block.Add<LayoutColumn>();
        (column.Spacing, column.FitsContent) = (10, true);
        block.Text(title, Styles.Label, 0, 0, 460, UIColors.Mist);
        return block;
    }

    private static InGameHelp.DescriptionData Entry(Area block, float height)
    {
        var entry = block.Add("Entry", 0, 0, 460, height);
        var well = entry.Well(0, (height - 56) / 2, 56, 56);
        return new()
        {
            root = entry.Object, icon = well.LoadedImage(10, 10, 36, 36),
            description = entry.Text("", Styles.Body, 72, (height - 72) / 2, 388, UIColors.Sand, TextAnchor.MiddleLeft, lines: 3),
        };
    }

    private static SceneObject Empty(Area block, string text) => block.Text(text, Styles.Body, 0, 0, 460, UIColors.Mist).Owner;
}
