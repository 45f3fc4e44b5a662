/*
 * Declares two pages of the result scene and builds what is on them. Define sets their texts and
 * where their events lead; DrawResult and DrawDetail fill an area and hand the parts to
 * InGameResult or InGameResultDetail through its fields. Pressing a small card sends
 * ToDetailEvent, which leads from the first page to the second, and Back returns. CardAndRoom
 * divides the detail page into a large card and the room beside it, and is open to other pages
 * too.
 */
namespace Game.Content;

/// <summary>The result of a match: all players side by side, the score of each, and the player's rewards.</summary>
public sealed class ResultPages : Screens
{
    // What the crew and its hunter read when nobody gets away, first in the match and then here
    public const string Lost = "Stranded", AllLost = "Nobody got away!";

    /// <summary>The type of the result's first words. One line about the match stands below them.</summary>
    private static readonly TextStyle headline = new(54, 60, 700);

    private const int PlayerCount = 5;
    /// <summary>
    /// The gap between cards is 248 - 232 = 16. The fifth starts at 55 + 4 * 248 = 1047 and ends at
    /// 1279, where the role line and the Continue button end too; those have their own numbers and
    /// don't follow a change here.
    /// </summary>
    private const float FirstCard = 55, CardWidth = 232, CardStep = 248, CardTop = 128;

    protected override void Define()
    {
        Scene("Result");
        // The numbers in braces are places for values, so new wording must keep them along with
        // the key: SomeSailed takes two values, RaftDone one. Headline puts its second value on a
        // line of its own, smaller and white.
        Page<InGameResult>("InGameResult", DrawResult)
            .To(InGameResult.ToDetailEvent, "InGameResultDetail").To(InGameResult.ToNextEvent, "InGameResultReward")
            .Text("PlayerType_Drifters", "Drifter").Text("PlayerType_Psychopath", "Psychopath")
            .Text("Win_Drifters", "Escaped!").Text("Win_Psychopath", AllLost).Text("Lose_Drifters", Lost).Text("Lose_Psychopath", "They got away")
            .Text("TooLate", "You came too late").Text("NotLost", "This match doesn't count as lost.")
            .Text("Headline", "{0}\n<size=22>" + Styles.Colored("{1}", Color.White) + "</size>")
            .Text("RaftDone", "The raft was {0}% done.")
            .Text("MoreLogs", "{0} more of your logs, and you would have sailed.").Text("OneMoreLog", "One more of your logs, and you would have sailed.")
            .Text("RaftStopped", "The raft stopped at {0}%.").Text("ThatWasClose", "That was close.")
            .Text("Beaten", "You beat the psychopath.").Text("BeatenButRaftDone", "You beat the psychopath, but the raft was only {0}% done.")
            .Text("BeatenButRaftStopped", "They beat you, but the raft stopped at {0}%.")
            .Text("NobodyAboard", "The raft was ready, but nobody was aboard.").Text("SailedWithoutYou", "The raft sailed without you.")
            .Text("AllSailed", "The whole crew sailed, with {0} left.")
            .Text("SomeSailed", "{0} of you sailed, with {1} left.").Text("YouAloneSailed", "You alone sailed, with {0} left.")
            .Text("DidNotMakeIt", "{0} didn't make it.").Text("And", "{0} and {1}").Text("OthersSailed", "{0} sailed, with {1} left.")
            .Text("Seconds", "{0} seconds").Text("OneSecond", "1 second").Text("NoSecond", "not a second").Text("Numbers", "One Two Three Four Five Six Seven Eight Nine Ten")
            .Text("BE_FRIENDS", "Add friend").Text("ACCEPT_FRIEND", "Accept as friend")
            .With(static page => page.clearHistory = true);
        Page<InGameResultDetail>("InGameResultDetail", DrawDetail).Back()
            .Text("STR_Star", "★").Text("STR_BlackStar", "") // small deeds just have no stars
            .Text("STR_Rank", "{0}{1}");
    }

    private static void DrawResult(Area page, InGameResult result)
    {
        // Dark behind the players, clear below them, where the raft is.
        page.Dim(0.26f);
        page.Shade(560, UIColors.Ink.WithAlpha(0.62f), atTop: true);
        // The three headlines lie on the same spot, so no two of them may be visible at once.
        result.txt_ResultTextWin = Headline("", UIColors.Gold);
        result.txt_ResultTextLose = Headline("", UIColors.Cream);
        result.txt_ResultTextLeft = Headline("You left", UIColors.Cream);
        var role = page.Add("Role", 879, 48, 400, 32);
        var row = role.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (14, TextAnchor.MiddleRight);
        result.img_PlayerTypeIcon = role.Icon("ring", 0, 2, 28);
        (result.drifterIcon, result.psychopathIcon) = (Icons.Get("ring", 28), Icons.Get("mask", 28));
        result.txt_PlayerTypeText = role.Text("", Styles.Name, 0, 0, 160);
        result.txt_PlayerTypeText.Owner.Add<TextWidth>();
        result.psychopathColor = UIColors.EmberText;

        result.monitors =
        [
            .. Enumerable.Range(0, PlayerCount).Select(i => ResultCard.Small(page.Add("Player" + i, FirstCard + i * CardStep, CardTop, CardWidth, 384))),
        ];
        var controls = page.Inside("Controls");
        // This group holds the friend buttons, the sharing plate and Continue, so the page can
        // fade or block them together while the cards stay as they are.
        result.cvs_Controls = controls.Add<CanvasGroup>();
        // Button i belongs to card i of monitors, so both lists must keep the same order and step.
        // The buttons start at 522, which is 10 below the end of the cards' areas at 512.
        result.btn_FriendRequests =
        [
            .. Enumerable.Range(0, PlayerCount).Select(i => controls.Button("Add friend", InGameResult.SendFriendRequestEvent,
                FirstCard + i * CardStep + 24, CardTop + 394, CardWidth - 48, ButtonKind.Secondary, ButtonSize.Small)),
        ];

        var sharing = controls.Plate(55, 582, 380, 104, Pin.Bottom);
        sharing.Text("Tell others", Styles.Label, 16, 10, 160);
        result.txt_ShareRewardText = sharing.Text("+50 coins", Styles.Label, 184, 10, 180, UIColors.Gold, TextAnchor.UpperRight);
        sharing.Button("Share a picture", InGameResult.TweetEvent, 16, 44, 180, ButtonKind.Secondary, ButtonSize.Small);
        sharing.Button("Tell a friend", InGameResult.LineEvent, 204, 44, 160, ButtonKind.Secondary, ButtonSize.Small);
        controls.Button("Continue", InGameResult.ToNextEvent, 1007, 606, 272, size: ButtonSize.Large, pin: Pin.Bottom);

        TextEx Headline(string text, Color color) => page.Text(text, headline, 56, 36, 700, color).Shadowed();
    }

    private static void DrawDetail(Area page, InGameResultDetail detail)
    {
        page.Dim(0.62f);
        (var middle, detail.itm_MonitorItem, var beside) = CardAndRoom(page);
        middle.Header("Score");
        // As high as its rows: it hangs from its upper edge.
        const float oneRow = 98;
        // One row needs 98: 64 for itself, 5 of padding above and below, and 12 outside the scroll
        // area at either end. Each further row adds 69 with its spacing, so eight rows need 581
        // and just fit into the 582 of mostHeight.
        var panel = beside.Panel(0, 0, 854, oneRow, Pin.Top | Pin.Across);
        (detail.panel, detail.oneRowHeight, detail.mostHeight) = (panel.Transform, oneRow, beside.Height);
        // The position counts from the pivot. Moving the pivot from the middle to the upper edge
        // would by itself drop the panel by half its height, so these 49 make up for it. After
        // that, a greater height extends the panel only downwards.
        panel.Transform.AnchoredPosition += new Vector2(0, oneRow / 2);
        panel.Transform.Pivot = new Vector2(0.5f, 1);
        detail.txt_ScoreEmpty = panel.Text("Nothing this time", Styles.Name, 0, 33, 854, UIColors.Mist, TextAnchor.UpperCenter);
        var rows = panel.ScrollArea(16, 12, 822, oneRow - 24, Pin.Fill);
        var column = rows.Add<LayoutColumn>();
        (column.Spacing, column.Padding) = (5, new Vector4(0, 5, 0, 5));
        var row = rows.Add("Score", 0, 0, 822, 64, Pin.Across);
        // The column places the row, so the tweens move a card inside it instead. The clip below
        // cuts off what sticks out of the row while the card is on its way.
        var card = row.Inside("Card");
        card.Fill(Art.Card);
        card.Add<CanvasGroup>().Alpha = 0; // the rows come once the page is there
        Tweens.Once(card.Object, InGameResultDetail.comeIn, Tweens.Rise(-16, 0, 0.16f, Tweens.Arrive), Tweens.Fade(0, 1, 0.16f));
        card.Text("", Styles.Name, 550, 16, 90, UIColors.Gold, TextAnchor.UpperRight, Pin.Right, "Stars");
        card.Text("", Styles.Name, 24, 16, 520, pin: Pin.Left, name: "Words");
        card.Text("", Styles.ButtonMiddle, 640, 16, 158, align: TextAnchor.UpperRight, pin: Pin.Right, name: "Points");
        row.Clip();
        detail.go_ScoreItem = row.Object;
    }

    /// <summary>
    /// The player, and beside him the room for a panel with what the match was for him. Together with the page's head they stay in the
    /// middle of screens of any shape.
    /// </summary>
    public static (Area Middle, InGamePlayerMonitorItem Player, Area Beside) CardAndRoom(Area page)
    {
        var middle = page.Add("Middle", 0, 0, page.Width, page.Height);
        // The card ends at 48 + 360 = 408, which leaves a gap of 24 before the room at 432.
        var card = middle.Add("Player", 48, 120, 360, 582);
        return (middle, ResultCard.Large(card), middle.Add("Beside", 432, 120, 854, 582));
    }
}
