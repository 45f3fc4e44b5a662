/*
 * Holds the words of the help pages and turns them into pieces of interface. Build paints the
 * pictures, then makes one piece for each entry of pages, lays its picture across it and calls
 * Draw for each step, which adds number, title, text and, where the step asks for them, a sign,
 * key or gauge. A piece goes into the pack under its page number, the number by which All assigns
 * pages to topics. HelpPages reads that list, and uses the sizes here for the cards behind the
 * pages.
 */
using SkiaSharp;
using static Game.Help.TipsType;
using static Game.MatchAction;

namespace Game.Content;

/// <summary>The pages of the help: three steps side by side on each, with a picture, a title and a few words.</summary>
public sealed class HelpTopics : ContentPart
{
    /// <summary>
    /// Three cards and two gaps make the width: 2 * 308 + 296 = 912. A card is 502 - 72 = 430 high.
    /// </summary>
    public const float Width = 912, Height = 502;

    /// <summary>The places of the three cards, and the distance from one to the next.</summary>
    public const float CardTop = 72, CardWidth = 296, CardStep = 308;

    private const float PictureHeight = 260;

    /// <summary>The pages of each topic, in the order of the topics' numbers.</summary>
    public static readonly (Help.TipsType Type, int[] Pages)[] All =
    [
        (ALL, [1, 2, 3, 4, 5, 6, 7, 8]), (Capsule, [4]), (Avater, [5, 6]), (Psychopath, [7, 8]), (Job, [6]), (Help.TipsType.Help, [4, 5]), (PsychopathTutorial, [8]),
    ];

    /// <summary>
    /// What the player does, the key for it, and a sign that hangs in the picture as it does over things in a match.
    /// </summary>
    private readonly record struct Step(string Title, string Text, MatchAction Key = None, string Sign = null, float X = 0, float Y = 0, bool HasRaftGauge = false);

    /// <summary>
    /// A page's number is its position here plus one, and All refers to it: Capsules stands fourth,
    /// so Capsule lists 4. Inserting or moving a page shifts the numbers, and All must follow. The
    /// raft's points and its departure time come from Facilities and Limits; other figures, such as
    /// two stones and a log for a hammer, are plain words and must be changed by hand.
    /// </summary>
    private static readonly (string Title, Step[] Steps)[] pages =
    [
        ("Get off the island",
        [
            new("Gather", "Hit trees, rocks, crates and wrecks. A raft takes logs, stones, gears, rope and cloth.", Attack),
            new("Repair", $"Bring full pockets to the raft: it takes all but food. It needs {Facilities.RaftPoints} points. What a log adds depends on island and crew.",
                HasRaftGauge: true),
            new("Sail", $"Walk up to the finished raft, and you are aboard. It sails {Limits.RaftDeparture} seconds after the first of you, or once all are there."),
        ]),
        ("Other things to do",
        [
            new("Craft", "Make tools from what you carry. Two stones and a log make a hammer. Knife, axe and bow need rope.", MatchAction.Craft),
            new("Rest", "Lie down in a shelter to heal. Now and then the campfire has food, and the distiller water.", Use),
            new("Open chests", "A sea chest takes two players, one on each plate. Call somebody over."),
        ]),
        ("Nobody is left behind",
        [
            new("Down", "With no health left, you fall. You get up by yourself once. After that you need help within half a minute."),
            new("Help others", "Stay close and hold the button to help them up again.", Use, "hand", 176, 72),
            new("Call for help", "Are you down? Call, and the others see where you are.", HelpStamp, "sos", 238, 88),
        ]),
        ("Capsules",
        [
            new("Get them", "The gacha brings capsules as well as characters."),
            new("Bring one", "The one with the little raft at home comes along. Press another one to take that instead."),
            new("Use it", "Press it in a match.\nIt works once.", Capsule1, "bolt", 226, 72),
        ]),
        ("Your characters",
        [
            new("Choose", "Turn the ring at home. You play the one in the middle of those you have."),
            new("Abilities", "Pockets, speed, and skill with stone, wood or machines: each is good at something."),
            new("Golden glitter", "Draw the same character often enough, and golden glitter surrounds them.", Sign: "spark", X: 206, Y: 84),
        ]),
        ("Jobs",
        [
            new("Weapons", "Each job has favourite weapons. They glitter, and strike a quarter faster."),
            new("Medics", "They help others up in two seconds instead of three."),
            new("Sharp eyes", "Archers see everybody's health. Adventurers see who left which footprints."),
        ]),
        ("One of you is the psychopath",
        [
            new("Hidden", "The psychopath wants nobody to leave, and looks like everybody else until the first blow."),
            new("Watch them", "Who never brings anything? Who is there whenever somebody falls? Who takes more blows than others?"),
            new("Your turn", "Would you like to be the psychopath? Say so in a room, or watch a short film at home to be sure.", Sign: "mask", X: 166, Y: 56),
        ]),
        ("As the psychopath you have two of six skills",
        [
            new("Disguise", "Look like one of the others, and walk among them. Second sight shows you where they are."),
            new("Strike the raft", "Each blow undoes some of the repair. Smoke hides you, and mines guard the way."),
            new("Finish them", "They get up by themselves once, later only with help. The reaper kills at once. Last breath gets you up again."),
        ]),
    ];

    public override void Build(Pack pack)
    {
        // The pictures are painted in one call, and the loop relies on getting them in the order
        // of pages.
        byte[][] pictures = StagePicture.Paint(pages.Select(static (_, i) => Picture(i + 1)));
        for (int i = 0; i < pages.Length; i++)
        {
            var (title, steps) = pages[i];
            // The number is filled up to eight digits: the fourth page becomes help_00000004,
            // which also ends its key in the pack.
            var page = Area.Piece($"help_{i + 1:D8}", Width, Height);
            page.Add<CanvasGroup>();
            Tweens.Group(page.Object, "Show", Tweens.Fade(0, 1, 0.16f));
            page.Text(title, Styles.PageTitle, 0, 8, Width, align: TextAnchor.UpperCenter);
            page.Image(StagePicture.ToSprite(pictures[i]), 0, CardTop, Width, PictureHeight);
            // Steps are added after the picture, so that signs, keys and gauges lie over it. Their
            // areas start at CardTop as the picture does, so a sign's Y counts from the picture's
            // upper edge.
            for (int k = 0; k < steps.Length; k++) Draw(page.Add("Step", k * CardStep, CardTop, CardWidth, Height - CardTop), steps[k], k + 1);
            pack.Add("xor/one/tips/" + page.Object.Name, page.Object);
        }
    }

    /// <summary>One view for all three cards, cut by the gaps between them.</summary>
    private static StagePicture Picture(int page)
    {
        // The picture is as wide as the page, so the frames use the cards' own positions. The
        // second starts at 308 + 2 = 310 and is 296 - 4 = 292 wide. Each reaches down to 302, past
        // the picture's 260, which keeps the lower rounding out of sight.
        const float border = 2;
        return new StagePicture("help" + page, Width, PictureHeight)
        {
            // Only their upper corners lie in the picture.
            Frames = [.. Enumerable.Range(0, 3).Select(static i => SKRect.Create(i * CardStep + border, border, CardWidth - border * 2, PictureHeight + 40))], Corner = 14,
        };
    }

    private static void Draw(Area card, Step step, int number)
    {
        card.Image(Art.Disc, 20, 274, 32, 32, UIColors.Gold);
        card.Text(number.ToString(), Styles.Label, 20, 278, 32, UIColors.Ink, TextAnchor.UpperCenter);
        card.Text(step.Title, Styles.Title, 64, 274, 224);
        // The text starts 58 below the picture's end and has 430 - 318 = 112 left for its four
        // lines.
        card.Text(step.Text, Styles.Body, 20, 318, 260, UIColors.Sand, lines: 4);
        // X and Y give the sign's middle, so half of 44 comes off each: the hand at 176, 72 spans
        // 154 to 198 across and 50 to 94 down.
        if (step.Sign is not null) card.Medallion(step.Sign, step.X - 22, step.Y - 22, 44, 28, UIColors.Cream, UIColors.Ink);
        if (step.Key != None) AddKey(card, step.Key);
        if (step.HasRaftGauge) AddRaftGauge(card);
    }

    /// <summary>In the upper right corner of the picture.</summary>
    private static void AddKey(Area card, MatchAction action)
    {
        const float height = 28, margin = 12;
        var sign = card.Add("Key", CardWidth - margin - height, margin, height, height, Pin.TopRight);
        // A word makes it wider, to the left.
        sign.Transform.Pivot = new Vector2(1, 0.5f);
        // This counts from the new pivot, the middle of the right edge: 12 in from the right and
        // 12 + 14 = 26 down. The sign thus keeps its right edge at any width and lies between 12
        // and 40 from the top.
        sign.Transform.AnchoredPosition = new Vector2(-margin, -margin - height / 2);
        sign.Fill(Art.Plain(8), UIColors.Cream);
        var key = card.Add<KeySign>();
        key.action = action;
        // The label is empty here and goes to KeySign along with the action, so the page itself
        // names no key.
        key.label = sign.Text("", Styles.Badge, 0, 6, height, UIColors.Ink, TextAnchor.UpperCenter, Pin.Across);
    }

    /// <summary>The raft's gauge as in a match.</summary>
    private static void AddRaftGauge(Area card)
    {
        var plate = card.Add("Raft", 12, 12, 176, 32);
        plate.Fill(Art.Plain(16), UIColors.Ink.WithAlpha(0.72f));
        plate.Icon("raft", 10, 6, 20, UIColors.Gold);
        // The gauge is a fixed example, 64% full and not tied to a match. It ends at 164, which
        // leaves 12 to the plate's right edge.
        plate.Gauge(38, 8, 126, 16, 0.64f, notches: [0.25f, 0.5f, 0.75f]);
    }
}
