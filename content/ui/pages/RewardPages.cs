namespace Game.Content;

/// <summary>What the player sees on receiving rewards: one page for missions and the island, one for the present box.</summary>
public sealed class RewardPages : Screens
{
    private const float RowWidth = 540;

    protected override void Define()
    {
        Scene("Rewards");
        var missions = Window<CommonRewardConfirm>("MissionRewardConfirm", Rewards);
        var presents = Window<CommonRewardConfirm>("PresentRewardConfirm", Rewards);
        Template(IconRow(), missions, presents);
        Template(TitleRow(), missions, presents);
    }

    private static void Rewards(Area page, CommonRewardConfirm rewards)
    {
        var box = page.Dialog("Yours!", "gift", UIColors.Gold, height: 480);
        rewards.txt_Message = box.Text("", Styles.Body, 24, 96, 544, UIColors.Sand, TextAnchor.UpperCenter);
        rewards.dynamicElements = box.Elements(24, 132, 544, 244);
        box.OkButton();
    }

    private static Area IconRow()
    {
        var (row, item) = Row<RewardListIconItem>();
        item.img_ItemImage = row.Add("Icon", 16, 8, 48, 48).Add<SplitAlphaImage>();
        item.txt_ItemName = row.Text("", Styles.Label, 80, 20, 440, name: "Name");
        // The name tells the number too.
        item.txt_NumText = row.Text("", Styles.Name, 440, 16, 84, Color.Clear, TextAnchor.UpperRight, name: "Number");
        row.Clip();
        return row;
    }

    private static Area TitleRow()
    {
        var (row, item) = Row<RewardListTitleItem>();
        row.Icon("trophy", 24, 16, 32, UIColors.Gold);
        item.txt_ItemName = row.Text("", Styles.Label, 80, 20, 230, name: "Name");
        item.userTitle = row.TitleSign(320, 18);
        row.Clip();
        return row;
    }

    private static (Area, T) Row<T>() where T : Component, new()
    {
        var row = Area.Piece(typeof(T).Name, RowWidth, 64);
        row.Fill(Art.Card);
        return (row, row.Add<T>());
    }
}
