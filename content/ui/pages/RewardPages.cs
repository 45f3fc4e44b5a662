using static Game.SOUND_ID;

namespace Game.Content;

/// <summary>What the player sees on receiving rewards: one page for missions and the island, one for the present box.</summary>
public sealed class RewardPages : Screens
{
    private const float RowWidth = 544, RowHeight = 80;

    protected override void Define()
    {
        Scene("Rewards");
        var missions = Window<CommonRewardConfirm>("MissionRewardConfirm", static (page, rewards) => Rewards(page, rewards, SE_RecvRewardMission));
        var presents = Window<CommonRewardConfirm>("PresentRewardConfirm", static (page, rewards) => Rewards(page, rewards, SE_RecvRewardPresent));
        Template(IconRow(), missions, presents);
        Template(TitleRow(), missions, presents);
    }

    private static void Rewards(Area page, CommonRewardConfirm rewards, SOUND_ID sound)
    {
        rewards.sound = sound;
        // The page makes the window as high as its content.
        var box = page.Dialog("Yours!", "gift", UIColors.Gold, height: CommonRewardConfirm.oneRowHeight);
        rewards.window = box.Transform;
        rewards.txt_Message = box.Text("", Styles.Body, 24, 96, 544, UIColors.Sand, TextAnchor.UpperCenter, Pin.Top);
        // The bar lies beside the rows.
        var list = rewards.dynamicElements = box.Elements(23, 107, RowWidth + 14, RowHeight + 10, Pin.Down);
        list.autoFadeOutScrollbar = false; // only the bar shows that there is more
        box.OkButton();
    }

    private static Area IconRow()
    {
        var (row, item) = Row<RewardListIconItem>();
        item.img_ItemImage = row.Well(8, 8, 64, 64).Add("Icon", 8, 8, 48, 48).Add<SplitAlphaImage>();
        item.txt_ItemName = row.Text("", Styles.Name, 92, 24, 440, name: "Name");
        // The number is invisible, because the name contains it.
        item.txt_NumText = row.Text("", Styles.Name, 440, 24, 84, Color.Clear, TextAnchor.UpperRight, name: "Number");
        row.Clip();
        return row;
    }

    private static Area TitleRow()
    {
        var (row, item) = Row<RewardListTitleItem>();
        row.Well(8, 8, 64, 64).Icon("trophy", 14, 14, 36, UIColors.Gold);
        item.txt_ItemName = row.Text("", Styles.Name, 92, 24, 224, name: "Name");
        item.userTitle = row.TitleSign(328, 24);
        row.Clip();
        return row;
    }

    private static (Area, T) Row<T>() where T : Component, new()
    {
        var row = Area.Piece(typeof(T).Name, RowWidth, RowHeight);
        row.Fill(Art.Card);
        return (row, row.Add<T>());
    }
}
