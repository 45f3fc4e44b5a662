/*
 * Builds the help window: a panel with three fixed cards, an area over them for the page shown,
 * and buttons to turn pages, practise or close. Draw gives the Help object its controls, a loader
 * and each topic's page numbers from HelpTopics, whose Build packs the pages themselves.
 */
namespace Game.Content;

/// <summary>The book that explains the game, picture by picture.</summary>
public sealed class HelpPages : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Window<Help>("Help", Draw).Back().To(Help.ToPracticeEvent, "TutorialTop")
            .Text("STR_LOCK_PSYCHOPATH", "Not yet\n\nYou can practise as the psychopath from level {0} on.");
    }

    private static void Draw(Area page, Help help)
    {
        help.loader = page.Add<AssetLoader>();
        var panel = page.Panel(187, 64, 960, 622);
        panel.StayOpen(); // a new topic opens by itself only once, while the player may be clicking on something else
        var place = panel.Add("Page", 24, 16, HelpTopics.Width, HelpTopics.Height);
        // The cards stay while the pages on them change.
        for (int i = 0; i < 3; i++) place.Card(i * HelpTopics.CardStep, HelpTopics.CardTop, HelpTopics.CardWidth, HelpTopics.Height - HelpTopics.CardTop);
        // From here on, place is an area created after the cards, so what it holds lies over them.
        place = place.Inside("Shown");
        help.img_Img = place.Fill(null);
        help.img_Img.Enabled = false;
        var turn = panel.Inside("Turn");
        help.go_PageRoot = turn.Object;
        turn.RoundButton("left", Help.LeftEvent, -32, 267, 64).Add<KeyPress>().Key = Key.Left;
        turn.RoundButton("right", Help.RightEvent, 928, 267, 64).Add<KeyPress>().Key = Key.Right;
        help.txt_L = turn.Text("", Styles.Label, 24, 552, 14, align: TextAnchor.UpperRight);
        turn.Text("of", Styles.Label, 43, 552, 24, UIColors.Sand);
        help.txt_R = turn.Text("", Styles.Label, 66, 552, 40);
        help.go_OneShotRoot = panel.Badge("New", 24, -14, isGold: true).Object;
        help.btn_ToPractice = panel.Button("Practise it", Help.ToPracticeEvent, 704, 538, 232, ButtonKind.Secondary, id: 1);
        panel.Button("Got it", Help.ToBackEvent, 364, 538, 232);

        help.tipsIDList = [.. HelpTopics.All.Select(static topic => new Help.TipsIDListData { type = topic.Type, ids = topic.Pages })];
        // The first topic is ALL, which lists the pages from 1 to 8, so each of them counts as a
        // prefab. With another topic in front, this list would be too short.
        help.isPrefabList = help.tipsIDList[0].ids;
    }
}
