using static Game.Help.TipsType;

namespace Game.Content;

/// <summary>The pages of the help: three steps side by side on each, with a picture, a title and a few words.</summary>
public sealed class HelpTopics : ContentPart
{
    public const float Width = 912, Height = 494;

    /// <summary>The pages of each topic, in the order of the topics' numbers.</summary>
    public static readonly (Help.TipsType Type, int[] Pages)[] All =
    [
        (ALL, [1, 2, 3, 4, 5, 6, 7, 8]), (Capsule, [4]), (Avater, [5, 6]), (Psychopath, [7, 8]), (Job, [6]), (Help.TipsType.Help, [1, 2, 3]), (PsychopathTutorial, [8]),
    ];

    private readonly record struct Step(string Icon, string Title, string Text);

    private static readonly (string Title, Step[] Steps)[] pages =
    [
        ("Get off the island",
        [
            new("axe", "Gather", "Hit trees, rocks and wrecks. Logs, stones, gears, rope and cloth are what a raft is made of."),
            new("raft", "Repair", "Carry it all to the raft: as you arrive, you build it in. The gauge above shows how much is missing."),
            new("flag", "Sail", $"When the raft is whole, get aboard. It sails {Limits.RaftDeparture} seconds after the first of you, or when the time is up."),
        ]),
        ("What else to do with it",
        [
            new("hammer", "Craft", "Two things make a third: a stick and a stone an axe, rope and a stick a bow."),
            new("camp", "Build", "A fire, a still, a place to rest: whoever helps to build them may use them."),
            new("chest", "Open", "Large chests need two. Call somebody over with a stamp."),
        ]),
        ("Nobody is left behind",
        [
            new("heart", "Weakened", "Without health a player lies there for half a minute."),
            new("hand", "Help", "Stay close and hold the button to get them up again."),
            new("sos", "Call", "Down yourself? Your stamps tell the others where you are."),
        ]),
        ("Capsules",
        [
            new("bottle", "Win", "Capsules come out of the bottle, together with characters."),
            new("capsule", "Take along", "Four lie ready at home, and one more that a video may bring."),
            new("bolt", "Use", "In a match a press is enough. Each works only once."),
        ]),
        ("Your characters",
        [
            new("friends", "Choose", "Turn the ring at home. Whoever stands in the middle plays."),
            new("spark", "Abilities", "Pockets, speed, and a hand for stone, wood or machines: everybody is good at something."),
            new("star", "Once more", "Whoever comes out of the bottle often enough begins to shine."),
        ]),
        ("Jobs",
        [
            new("hand", "Weapons", "Each job has favourite weapons, and is quicker with them."),
            new("flask", "Medics", "They get others up in less time."),
            new("bow", "Archers", "They draw a bow in half the time."),
        ]),
        ("One of you is the psychopath",
        [
            new("mask", "Hunts", "He wants nobody to leave. Until he strikes he looks like everybody else."),
            new("eye", "Watch", "Who never carries anything? Who is there whenever somebody falls?"),
            new("crown", "Ask for it", "In a room say that you would like to be him. A video at home makes sure of it."),
        ]),
        ("As the psychopath",
        [
            new("disguise", "Disguise", "Take the face of somebody else and walk right among them."),
            new("trap", "Traps", "Holes and smoke slow them down and split them up."),
            new("reaper", "The end", "Whoever lies weakened can be finished. Then only a ghost is left."),
        ]),
    ];

    public override void Build(Pack pack)
    {
        for (int i = 0; i < pages.Length; i++)
        {
            var (title, steps) = pages[i];
            var page = Area.Piece($"help_{i + 1:D8}", Width, Height);
            page.Text(title, Styles.PageTitle, 0, 8, Width, align: TextAnchor.UpperCenter);
            for (int k = 0; k < steps.Length; k++) Draw(page.Card(k * 308, 84, 296, 410), steps[k], k + 1);
            pack.Add("xor/one/tips/" + page.Object.Name, page.Object);
        }
    }

    private static void Draw(Area card, Step step, int number)
    {
        card.Medallion(step.Icon, 92, 32, 112, 72);
        card.Image(Art.Disc, 196, 28, 32, 32, UIColors.Gold);
        card.Text(number.ToString(), Styles.Label, 196, 32, 32, UIColors.Ink, TextAnchor.UpperCenter);
        card.Text(step.Title, Styles.Title, 16, 168, 264, align: TextAnchor.UpperCenter);
        card.Text(step.Text, Styles.Body, 20, 212, 256, UIColors.Sand, TextAnchor.UpperCenter, lines: 7);
    }
}
