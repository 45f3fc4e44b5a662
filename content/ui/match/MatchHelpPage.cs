/*
 * Fills the side panel that tells a player the goal, the job skill, the active skills and the
 * capsules. Draw stacks these in nested columns that are as high as their content, so what is
 * switched off closes up. Block makes a titled group, Entry a row with icon and description, and
 * Empty the sentence for a group that has nothing. The texts start empty and are reached through
 * the fields of InGameHelp.
 */
namespace Game.Content;

/// <summary>What the player can do in this match.</summary>
internal static class MatchHelpPage
{
    public static void Draw(Area page, InGameHelp help)
    {
        help.loader = page.Add<AssetLoader>();
        // SidePanel has already put the title and the close button on the panel. The loop below
        // must run before the rows are added, so that it gives a LayoutElement to those and not to
        // the rows.
        var panel = MatchPages.SidePanel(page, "What you can do", MatchAction.Help, out _);
        // It is as high as its content. With all there can be it still ends on the screen.
        for (int i = 0; i < panel.Transform.ChildCount; i++) panel.Transform.Child(i).Owner.Add<LayoutElement>();
        var column = panel.Add<LayoutColumn>();
        (column.FitsContent, column.Spacing, column.Padding) = (true, 10, new Vector4(16, 12, 16, 60));

        help.txt_Goal = panel.Add("Goal", 16, 56, 472, 24, Pin.Across).Text("", Styles.Body, 8, 0, 456, UIColors.Gold, pin: Pin.Left); // below the title

        var job = panel.Well(16, 88, 472, 152, Pin.Across);
        var disc = job.Add("Disc", 16, 16, 64, 64, Pin.Left);
        disc.Fill(Art.Disc, UIColors.Shoal);
        // The outer and the inner data share one root, so switching off either hides the whole
        // well.
        help.jobSkill = new()
        {
            root = job.Object,
            skill = new() { root = job.Object, icon = disc.LoadedImage(14, 14, 36, 36), description = job.Text("", Styles.Body, 16, 88, 440, UIColors.Sand, pin: Pin.Left) },
            jobSkillName = job.Text("", Styles.Name, 96, 19, 360, pin: Pin.Left, lines: 2),
        };
        const string label = "Best with";
        job.Text(label, Styles.Body, 16, 114, 100, UIColors.Sand, pin: Pin.Left);
        // Starts the weapon right behind the label, whose width depends on the font. A label 70.2
        // wide gives 16 + 71 + 5 = 92 and leaves 364, so the text ends at 456 in any case.
        float end = 16 + MathF.Ceiling(Styles.Width(label, Styles.Body)) + 5;
        help.jobSkill.spWeapon = job.Text("", Styles.Label, end, 114, 456 - end, pin: Pin.Left);

        // What a player doesn't have takes no room.
        var list = panel.Add("List", 16, 224, 472, 370, Pin.Across);
        column = list.Add<LayoutColumn>();
        (column.FitsContent, column.Spacing, column.Padding) = (true, 10, new Vector4(8, 0, 0, 0));
        var skills = Block(list, "Active skills");
        // Initialisers run in the order they are written, so that is also the order of the rows
        // under the title.
        help.activeSkill = new()
        {
            root = skills.Object, skill_1 = Entry(skills, 64), skill_2 = Entry(skills, 64), emptyText = Empty(skills, "Only the psychopath has these."),
        };
        var capsules = Block(list, "Capsules");
        help.capsule = new()
        {
            root = capsules.Object, capsule = Entry(capsules, 56), helpCapsule = Entry(capsules, 56), emptyText = Empty(capsules, "You have none."),
        };
    }

    private static Area Block(Area list, string title)
    {
        var block = list.Add(title, 0, 0, 460, 180, Pin.Across);
        var column = block.Add<LayoutColumn>();
        (column.Spacing, column.FitsContent) = (8, true);
        block.Text(title, Styles.Label, 0, 0, 460, UIColors.Mist, pin: Pin.Across);
        return block;
    }

    /// <summary>
    /// Icon and text are centred on the height. At 64 the icon starts at 4 and the text, 72 high,
    /// at -4; at 56 they start at 0 and -8.
    /// </summary>
    private static InGameHelp.DescriptionData Entry(Area block, float height)
    {
        var entry = block.Add("Entry", 0, 0, 460, height, Pin.Across);
        var well = entry.Well(0, (height - 56) / 2, 56, 56, Pin.Left);
        return new()
        {
            root = entry.Object, icon = well.LoadedImage(10, 10, 36, 36),
            description = entry.Text("", Styles.Body, 68, (height - 72) / 2, 392, UIColors.Sand, TextAnchor.MiddleLeft, Pin.Across, lines: 3),
        };
    }

    /// <summary>
    /// Returns the object and not the text, since it is shown or hidden as a whole.
    /// </summary>
    private static SceneObject Empty(Area block, string text) => block.Text(text, Styles.Body, 0, 0, 460, UIColors.Mist, pin: Pin.Across).Owner;
}
