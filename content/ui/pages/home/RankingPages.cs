/*
 * Lays out the weekly ranking and two windows about its prizes. Define registers the three with
 * their texts. Draw builds the list on the left from the pattern in Row and leaves the player's
 * own panel to DrawSelf. DrawRewards lists the prizes of three classes and DrawReceived shows a
 * single one, both through Reward. Class draws the disc of a class from the two arrays that share
 * an index, and the text it returns is the handle by which the game reaches the disc.
 */
namespace Game.Content;

/// <summary>
/// The weekly ranking, and the windows with what its classes win. Players read of prizes A, B and C: next to the letters of the ranks,
/// a class would be one more that seems to say how good somebody is.
/// </summary>
public sealed class RankingPages : Screens
{
    // The letters of the classes; the last stands for players without a class
    private static readonly string[] classes = ["A", "B", "C", "–"];
    /// <summary>
    /// Same order and length as classes, since Class reads both with one index. A class added to
    /// one alone would fail or lack its colour.
    /// </summary>
    private static readonly Color[] classColors = [UIColors.Gold, UIColors.Foam, Color.Hex("#D59A6A"), UIColors.Rarity[0]];

    protected override void Define()
    {
        Scene("Home");
        // RankingPercent uses {1} and passes over {0}, so it has to be given two values.
        // RankingPercentSolo takes the first.
        Sheet<RankingTop>("RankingTop", Draw).Back().To(RankingTop.ToRankingRewardEvent, "RankingRewardConfirm")
            .Text("NOT_DATA", "–").Text("Now", "This week").Text("Last", "Last week")
            .Text("NowReward", "Prizes of this week").Text("LastReward", "Prizes of last week")
            .Text("UpdateTime", "Updated {0}").Text("EndTime", "End: {0}")
            .Text("RankingPercent", "Up to place {1}").Text("RankingPercentSolo", "Place {0}");
        Window<RankingRewardConfirm>("RankingRewardConfirm", DrawRewards).Back()
            .Text("TITLE_EMPTY", "Prizes").Text("Rank", "Prize {0}");
        Window<RecvRankingReward>("RecvRankingReward", DrawReceived).Back()
            .Text("Rank", "You have won prize {0}");
    }

    private static void Draw(Area page, RankingTop ranking)
    {
        page = page.FullPage("Ranking");
        // Two panels with 26 between them: 791 + 26 + 421 = 1238.
        var panels = page.Add("Panels", 48, 121, 1238, 580, Pin.Fill);
        var panel = panels.Panel(0, 0, 791, 580, Pin.Down | Pin.Share, "Best");
        ranking.txt_Title = panel.Heading("");
        // Both buttons lie on the same spot, as the way to the other week; the one visible on top
        // would take the other's place.
        ranking.btn_LastButton = panel.Button("Last week", RankingTop.LastEvent, 607, 14, 168, ButtonKind.Secondary, ButtonSize.Small, icon: "clock", pin: Pin.TopRight);
        ranking.btn_NowButton = panel.Button("This week", RankingTop.NowEvent, 607, 14, 168, ButtonKind.Secondary, ButtonSize.Small, icon: "clock", pin: Pin.TopRight);
        // 759 is also the width of the cells from Row, with 16 left on both sides of the panel.
        ranking.d_List = panel.List(16, 72, 759, 490, Row(), pin: Pin.Fill);
        // The two hints share one place over the list, so they can't be read at the same time.
        ranking.rankCollectingText = Hint("The places are still being counted.");
        ranking.rankEmptyText = Hint("Nobody has earned a point yet.");
        DrawSelf(panels.Panel("Your place", 817, 0, 421, 580, Pin.Down | Pin.Share), ranking);

        TextEx Hint(string text) => panel.Text(text, Styles.Body, 16, 306, 759, UIColors.Sand, TextAnchor.UpperCenter, Pin.Across);
    }

    private static Area Row()
    {
        // The card is 64 high, so 6 remain between two places.
        var cell = Area.Piece("Place", 759, 70);
        var item = cell.Add<RankingItem>();
        var row = cell.Card(0, 0, 759, 64, Pin.Across);
        item.img_Leaf = row.Icon("laurel", 12, 4, 56, UIColors.Gold, Pin.Left);
        // One colour for each entry of com_RankUI: three for the first entries, and the plain one
        // for the last.
        Color[] colors = [UIColors.Gold, Color.Hex("#C9D3D0"), Color.Hex("#D59A6A"), UIColors.Sand];
        // Four versions of the number lie on the laurel, each with its own root and colour. They
        // share the square at 12, 4, so one at a time is readable.
        item.com_RankUI =
        [
            .. colors.Select(color =>
            {
                var place = row.Add("Rank", 12, 4, 56, 56, Pin.Left);
                return new RankingItem.RankUI { root = place.Object, rankValue = place.Text("", Styles.Name, 0, 12, 56, color, TextAnchor.UpperCenter) };
            }),
        ];
        item.txt_UserName = row.Text("", Styles.Name, 88, 16, 230, pin: Pin.Left, name: "Name").Fitting();
        // Shows a name exactly as it was typed. With rich text on, markup within a name would be
        // taken as formatting.
        item.txt_UserName.RichText = false;
        item.com_UserTitle = row.TitleSign(330, 16, pin: Pin.Left);
        item.txt_PointValue = row.Text("", Styles.Name, 600, 16, 139, align: TextAnchor.UpperRight, pin: Pin.Right, name: "Points");
        return cell;
    }

    private static void DrawSelf(Area panel, RankingTop ranking)
    {
        // Holds two alternatives: the line for somebody without a match, and Self with the three
        // columns.
        var well = panel.Well(16, 72, 389, 88, Pin.Top | Pin.Across);
        ranking.go_NotEntry = well.Text("Play a match to take part.", Styles.Body, 0, 32, 389, UIColors.Sand, TextAnchor.UpperCenter).Owner;
        var self = well.Inside("Self");
        ranking.go_SelfDataRoot = self.Object;
        // Column adds to self, so self has to exist by now. The last column ends at 256 + 117 =
        // 373, 16 before the edge of the well.
        var (own, rank, points) = (Column("Prize", 24, 100, Pin.Share), Column("Place", 132, 110, Pin.Share), Column("Points", 256, 117, Pin.Right));
        // One disc for each class on the same spot, in the order of classes. The dash is the last,
        // for a player without a class.
        ranking.txt_SelfRatingValue = [.. Enumerable.Range(0, classes.Length).Select(i => Class(own, i, 0, 36, 40, Pin.Left))];
        ranking.txt_SelfRankValue = rank.Text("", Styles.Title, 0, 38, 110, pin: Pin.Left);
        ranking.txt_SelfPointValue = points.Text("", Styles.Title, 0, 38, 117, UIColors.Gold, pin: Pin.Left);

        ranking.rankPlayerNums = new TextEx[classes.Length];
        // The legend: a disc for each class at 182, 230, 278 and 326, with its text beside it. The
        // text is 6 lower, which centres 24 within the 36 of the disc. These discs stay visible,
        // so what Class returns is dropped.
        for (int i = 0; i < classes.Length; i++)
        {
            Class(panel, i, 24, 182 + i * 48, 36, Pin.TopLeft);
            ranking.rankPlayerNums[i] = panel.Text("", Styles.Label, 73, 188 + i * 48, 300, pin: Pin.TopLeft);
        }
        ranking.txt_UpdateTime = panel.Text("", Styles.Body, 24, 392, 370, UIColors.Sand, pin: Pin.BottomLeft);
        ranking.txt_EndTime = panel.Text("", Styles.Body, 24, 420, 370, UIColors.Sand, pin: Pin.BottomLeft);
        panel.Button("Prizes", RankingTop.ToRankingRewardEvent, 16, 484, 389, size: ButtonSize.Large, icon: "gift", pin: Pin.Bottom | Pin.Across);

        Area Column(string name, float x, float width, Pin pin)
        {
            var column = self.Add(name, x, 0, width, 88, pin);
            column.Text(name, Styles.Body, 0, 10, width, UIColors.Sand, pin: Pin.Left);
            return column;
        }
    }

    /// <summary>The disc of a class, with its letter: hexagons are ranks. The game shows and hides it by the text that this returns.</summary>
    private static TextEx Class(Area area, int index, float x, float y, float height, Pin pin = Pin.Middle)
    {
        // The disc is as wide as it is high, and the letter is centred in it: (40 - 24) / 2 = 8,
        // or 6 for a height of 36.
        var place = area.Add("Class" + classes[index], x, y, height, height, pin);
        place.Fill(Art.Disc, classColors[index]);
        return place.Text(classes[index], Styles.Label, 0, (height - 24) / 2, height, UIColors.Ink, TextAnchor.UpperCenter);
    }

    private static void DrawRewards(Area page, RankingRewardConfirm rewards)
    {
        // One loader serves the rewards of the three rows.
        var loader = page.Add<AssetLoader>();
        var box = page.Dialog("", "trophy", UIColors.Gold, height: 372);
        // The title is created empty and kept, so that it can name the week. Label and title are
        // cast, so the dialog's title has to be a TextEx.
        rewards.titleText = (TextEx)box.Title();
        // Three rows for the classes A, B and C; the dash is left out. They are 52 high and 58
        // apart, so they start at 102, 160 and 218, and an index here is the index of the class.
        rewards.rewardUI =
        [
            .. Enumerable.Range(0, 3).Select(i =>
            {
                var row = box.Card(24, 102 + i * 58, 544, 52);
                Class(row, i, 16, 6, 40);
                return new RankingRewardConfirm.RewardUI
                {
                    root = row.Object, rank = row.Text("", Styles.Label, 72, 14, 200), reward = Reward(row, loader, 260, 12, 260, TextAnchor.MiddleRight),
                };
            }),
        ];
        box.OkButton("Close", RankingRewardConfirm.ToBackEvent);
    }

    private static void DrawReceived(Area page, RecvRankingReward received)
    {
        var box = page.Dialog("The week's ranking", "crown", UIColors.Gold, height: 288);
        // Filled with the text Rank of this window, which differs from the one of the same key in
        // RankingRewardConfirm.
        received.rank = box.Text("", Styles.Body, 24, 98, 544, UIColors.Sand, TextAnchor.UpperCenter);
        received.reward = Reward(box, page.Add<AssetLoader>(), 24, 142, 544, TextAnchor.MiddleCenter);
        box.OkButton("Thank you", RecvRankingReward.ToBackEvent);
    }

    /// <summary>
    /// Makes the line with a reward for both windows. The title and the amount with its icon come
    /// from the same RewardLine, and go_Amount lets the amount be switched as a whole. The loader
    /// is handed in, so the caller decides whether several rewards share it.
    /// </summary>
    private static RankingReward Reward(Area area, AssetLoader loader, float x, float y, float width, TextAnchor align)
    {
        var place = area.Add("Reward", x, y, width, 28);
        var reward = place.Add<RankingReward>();
        reward.loader = loader;
        (reward.userTitle, reward.go_Amount, reward.img_Icon, reward.txt_Amount) = place.RewardLine(0, 0, width, align);
        return reward;
    }
}
