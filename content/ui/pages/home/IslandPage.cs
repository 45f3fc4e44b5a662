using static Game.RenovationMissionType;

namespace Game.Content;

/// <summary>The player's island in full sight, with what can be built there on the right.</summary>
public sealed class IslandPage : Screens
{
    private static readonly Color dark = Color.Hex("#0C2D36");

    private const float RowWidth = 528, RowHeight = 136;

    protected override void Define()
    {
        Scene("Home");
        var page = Page<MyIslandTop>("MyIslandTop", Draw).Back().Films().To(MyIslandTop.ToConfirmEvent, "MissionRewardConfirm")
            // The camera glides over from home.
            .With(static page => page.fadeOut = false)
            .Text("NAVI_1", "There is work to do.\nSee what it takes!")
            .Text("NAVI_2", "You have all it takes.\nBuild something!")
            .Text("NAVI_3", "Your people are at work.\nCome back a little later!")
            .Text("NAVI_4", "Some work is done.\nCollect what it brings!")
            .Text("PROGRESS_DOING", "<color=#F6BD4B>{0}/{1}</color>").Text("PROGRESS_COMPLETE", "<color=#C4E58C>{0}/{1}</color>")
            .Text("STR_NextState_0", "Build").Text("STR_NextState_1", "Collect")
            .Text("WaitNextState_UnderOrder", "Not yet\n\nSome things have still to be done. Matches bring them.")
            .Text("WaitNextState_UnderRenovation", "Not yet\n\nThe work isn't finished.")
            .Text("AD_CUT_TIME_HOURS", "-{0} h").Text("AD_CUT_TIME_MINUTES", "-{0} min").Text("AD_CUT_TIME_SECONDS", "-{0} s")
            .Text("STR_REMAIN_HOURS", "{0}:{1}:{2}");
        foreach (var (condition, text) in new[]
        {
            (FreeMaterialCollection, "Gather {0} things"), (WoodMaterialCollection, "Gather {0} wood"), (StoneMaterialCollection, "Gather {0} stone"),
            (MachineMaterialCollection, "Gather {0} parts"), (IngamePlay, "Play {0} matches"), (SelfEscape, "Escape {0} times"),
            (AllMemberEscape, "All escape {0} times"), (ScoreOrMore, "Earn {0} points"), (MvpAcquired, "Be the MVP"), (StopDrifters, "Stop {0} drifters"),
        }) page.Text($"condition_{condition}", text);
    }

    private static void Draw(Area page, MyIslandTop island)
    {
        island._loader = page.Add<AssetLoader>();
        island.adsManager = page.Add<AdsManager>();
        var root = page.Inside("Root");
        island.cg_rootCanvasGroup = root.Add<CanvasGroup>();
        root.Shade(130, UIColors.Ink.WithAlpha(0.42f), atTop: true);
        root.Text("My island", Styles.PageTitle, 136, 40, 500, pin: Pin.TopLeft, name: "PageTitle").Shadowed();

        var hint = root.Add("Hint", 48, 120, 440, 64, Pin.TopLeft);
        hint.Fill(Art.NoticePlate);
        hint.Medallion("craft", 8, 8, 48, 32, UIColors.Gold, UIColors.Ink);
        (island.go_NaviRoot, island.txt_Navi) = (hint.Object, hint.Text("", Styles.Label, 68, 8, 360, lines: 2));

        var view = root.Add("View", 48, 638, 64, 64, Pin.BottomLeft);
        island.cg_uiChangeButtonCanvasGroup = view.Add<CanvasGroup>();
        view.RoundButton("eye", MyIslandTop.ChangeCameraEvent, 0, 0, 64);
        var number = view.Add("Number", 44, -6, 26, 26);
        number.Fill(Art.Disc, UIColors.Cream);
        island.txt_CameraMode = number.Text("1", Styles.Badge, 0, 5, 26, UIColors.Ink, TextAnchor.UpperCenter);
        root.RoundButton("camera", MyIslandTop.TweetEvent, 136, 642, pin: Pin.BottomLeft);
        root.RoundButton("mail", MyIslandTop.LineEvent, 200, 642, pin: Pin.BottomLeft);
        island.txt_ShareRewardText = root.Text("Share your island for 50 coins", Styles.Label, 272, 658, 400, pin: Pin.BottomLeft).Shadowed();

        var right = root.Inside("Right");
        Tweens.Group(right.Object, "Come", Tweens.Slide(48, 0, 0.25f, Tweens.Arrive)).playOnCreate = true;
        DrawList(right.Panel("Renovation", 726, 32, 560, 670, Pin.Right | Pin.Down), island);

        var back = page.Inside("Back");
        back.BackButton(48, 32);
        island.go_BackButtonRoot = back.Object;
    }

    private static void DrawList(Area panel, MyIslandTop island)
    {
        island.com_DList = panel.List(16, 72, RowWidth, 582, Row(), pin: Pin.Fill);
        island.txt_STR_EMPTY = panel.Text("Everything is built. Enjoy your island!", Styles.Body, 16, 350, RowWidth, UIColors.Sand, TextAnchor.UpperCenter);
    }

    private static Area Row()
    {
        var cell = Area.Piece("Renovation", RowWidth, RowHeight + 8);
        var item = cell.Add<MyIslandListItem>();
        var row = cell.Card(0, 0, RowWidth, RowHeight);
        item.go_StateIcons = [State("missions", UIColors.Shoal, UIColors.Cream), State("craft", UIColors.Shoal, UIColors.Cream), State("check", UIColors.Moss, UIColors.Ink)];
        item.txt_MissionName = row.Text("", Styles.Name, 68, 14, 330, name: "Name");
        (item.com_UserTitle, item.go_ItemIcon, item.img_ItemImage, item.txt_NumText) = row.RewardLine(212, 14, 300, TextAnchor.MiddleRight);
        item.go_UserTitleRoot = item.com_UserTitle.Owner;

        var conditions = row.Inside("Conditions");
        item.go_ConditionRoot = conditions.Object;
        item.txt_Condisions = [.. lines.Select(y => conditions.Text("", Styles.Body, 68, y, 180, UIColors.Sand))];
        item.txt_Progress = [.. lines.Select(y => conditions.Text("", Styles.Label, 228, y, 100, align: TextAnchor.UpperRight))];

        item.go_CompleteRoot = row.Text("Finished", Styles.Label, 68, 82, 200, UIColors.MossLight).Owner;
        item.btn_NextState = row.Button("Collect", MyIslandTop.NextStateEvent, 368, 72, 144, size: ButtonSize.Small);
        item.txt_NextStateText = item.btn_NextState.Centred();
        item.go_NextStateButtonMask = row.OffFace("Build", 368, 72, 144, 48, ButtonSize.Small).Object;

        var building = row.Inside("Building");
        item.go_BuildingRoot = building.Object;
        building.Icon("clock", 68, 84, 24, UIColors.Mist);
        item.txt_BuildingRemainTime = building.Text("", Styles.Name, 100, 80, 110);
        item.btn_Ad = building.Button("-30 min", MyIslandTop.AdEvent, 216, 72, 140, ButtonKind.Secondary, ButtonSize.Small, icon: "video");
        item.txt_AdButtonText = (TextEx)item.btn_Ad.Label();
        // Covers the other button, which has a different label.
        building.OffFace("Collect", 368, 72, 144, 48, ButtonSize.Small);

        var mask = row.Add("Locked", 2, 58, 524, 76);
        mask.Fill(Art.Plain(12), dark, takesPointers: true);
        // Covers the first condition, which would show above the mask.
        mask.Add("Head", 60, -4, 464, 4).Fill(null, UIColors.Reef);
        // Covers the round corners where the mask meets the head of the row.
        mask.Add("Edge", 0, 0, 524, 14).Fill(null, dark);
        mask.Icon("lock", 20, 22, 32, UIColors.Mist);
        mask.Text("After:", Styles.Body, 70, 26, 56, UIColors.Sand);
        item.txt_StartConditionMissionName = mask.Text("", Styles.Body, 128, 26, 370, UIColors.Sand);
        item.go_MaskRoot = mask.Object;
        cell.Clip();
        return cell;

        SceneObject State(string icon, Color disc, Color ink) => row.Medallion(icon, 16, 10, 40, 24, disc, ink).Object;
    }

    private static readonly float[] lines = [54, 78, 102];
}
