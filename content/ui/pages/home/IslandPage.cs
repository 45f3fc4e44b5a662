/*
 * Lays out the screen on which the player looks at the island and picks what to build next. Define
 * registers the page under the Home scene with its texts and hands over Draw, which builds the
 * objects and stores those the game has to reach later in the fields of MyIslandTop. Draw uses
 * Hint and Sign for the pieces on the left, and Row for the pattern of a list entry, whose parts
 * go into the fields of MyIslandListItem. Nothing here decides which state an entry shows: it
 * gives each state its objects, and the buttons carry event names of MyIslandTop.
 */
using static Game.RenovationMissionType;

namespace Game.Content;

/// <summary>The player's island in full sight, with what can be built there on the right.</summary>
public sealed class IslandPage : Screens
{
    /// <summary>
    /// RowHeight is the card alone. The cell in Row is 8 higher, which leaves the space between two
    /// entries, so four cells of 144 fill the 576 of the list exactly.
    /// </summary>
    private const float RowWidth = 528, RowHeight = 136;

    protected override void Define()
    {
        Scene("Home");
        var page = Page<MyIslandTop>("MyIslandTop", Draw).BackThroughDark().Films().To(MyIslandTop.ToConfirmEvent, "MissionRewardConfirm")
            // The camera glides over from home. On the way back home's characters would stand in the picture before the camera is there.
            .With(static page => page.fadeOut = false)
            .Text("NAVI_1", "From now on, matches bring you\nwhat the next building takes.")
            .Text("NAVI_2", "You have all it takes.\nBuild something!")
            .Text("NAVI_3", "Your people are at work.\nPlay a match meanwhile!")
            .Text("NAVI_4", "Only the last touch is missing.\nFinish what you have begun!")
            .Text("PROGRESS_DOING", Styles.Gold("{0}/{1}")).Text("PROGRESS_COMPLETE", Styles.Colored("{0}/{1}", UIColors.MossLight))
            .Text("STR_NextState_0", "Build").Text("STR_NextState_1", "Finish")
            .Text("WaitNextState_UnderOrder", "Not yet\n\nSome things are still missing. Matches bring them.")
            .Text("WaitNextState_UnderRenovation", "Not yet\n\nYour people are still at work.")
            .Text("AD_CUT_TIME_HOURS", "-{0} h").Text("AD_CUT_TIME_MINUTES", "-{0} min").Text("AD_CUT_TIME_SECONDS", "-{0} s")
            .Text("STR_REMAIN_HOURS", "{0}:{1}:{2}");
        // Each key is built from the name of the enum member: FreeMaterialCollection gives
        // condition_FreeMaterialCollection, so renaming a member changes its key as well. A text
        // without {0}, as for ScoreOrMore, shows no number.
        foreach (var (condition, text) in new[]
        {
            (FreeMaterialCollection, "{0} things for the raft"), (WoodMaterialCollection, "{0} wood for the raft"), (StoneMaterialCollection, "{0} stones for the raft"),
            (MachineMaterialCollection, "{0} parts for the raft"), (IngamePlay, "Play {0} matches"), (SelfEscape, "Escape {0} times"),
            (AllMemberEscape, "All escape {0} times"), (ScoreOrMore, "Score in a match"), (MvpAcquired, "Be the MVP"), (StopDrifters, "Stop {0} drifters"),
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

        (island.go_NaviRoot, island.txt_Navi) = Hint(root, "craft", UIColors.Gold, "");

        var view = Sign(root, "eye", "Change view", MyIslandTop.ChangeCameraEvent, 48, 224);
        // One step up from the body that Sign returns, so that the group takes in what surrounds
        // the body and not just the icon and words.
        island.cg_uiChangeButtonCanvasGroup = view.Object.Transform.Parent.Owner.Add<CanvasGroup>();
        // Shows the view as in 1 / 3. It starts at 170 and the label at 52, so the label has to
        // stay narrower than 118. The row component is added before the first text, because C#
        // evaluates the left side of the assignment first. It sets the parts side by side, which
        // is why both are placed at 0.
        var mode = view.Add("Mode", 170, 12, 46, 24);
        (mode.Add<LayoutRow>().Spacing, island.txt_CameraMode) = (5, mode.Text("1", Styles.Label, 0, 0, 12, UIColors.Gold));
        island.txt_CameraMode.Owner.Add<TextWidth>();
        mode.Text("/ 3", Styles.Label, 0, 0, 30, UIColors.Sand);
        Sign(root, "camera", "Share a picture", MyIslandTop.TweetEvent, 280, 196);
        Sign(root, "mail", "Tell a friend", MyIslandTop.LineEvent, 484, 172);
        var reward = root.Add("Reward", 280, 608, 278, 36, Pin.BottomLeft);
        reward.Fill(Art.Plain(16), UIColors.Ink.WithAlpha(0.78f));
        island.txt_ShareRewardText = reward.Text("Share your island: +50 coins", Styles.Label, 14, 6, 250);

        // Holds the panel, so that the slide moves it together with its heading and list while the
        // signs on the left stay still.
        var right = root.Inside("Right");
        Tweens.Group(right.Object, "Come", Tweens.Slide(48, 0, 0.25f, Tweens.Arrive)).playOnCreate = true;
        var panel = right.Panel("To build", 726, 32, 560, 670, Pin.Right | Pin.Down);
        panel.Text("You get", Styles.Body, 244, 30, 300, UIColors.Sand, TextAnchor.UpperRight, Pin.TopRight);
        // 16 on either side of the 528 make up the 560 of the panel. Row runs once here, for the
        // pattern of the entries.
        island.com_DList = panel.List(16, 72, RowWidth, 576, Row(), pin: Pin.Fill);
        // Lies within the area of the list, so it would run into the entries if both were visible.
        island.txt_STR_EMPTY = panel.Text("Everything is built.\nEnjoy your island!", Styles.Label, 16, 320, RowWidth, UIColors.Sand, TextAnchor.UpperCenter, Pin.Across, lines: 2);

        // Hangs on the page and not on Root, so fading cg_rootCanvasGroup leaves the back button
        // as it is.
        var back = page.Inside("Back");
        back.BackButton(48, 32);
        island.go_BackButtonRoot = back.Object;
    }

    /// <summary>What there is to do.</summary>
    private static (SceneObject Root, TextEx Text) Hint(Area root, string icon, Color disc, string text)
    {
        // The text begins 12 to the right of the disc, 8 + 48 + 12 = 68, and has room for the two
        // lines of the NAVI texts. The caller gets the root to switch the whole plate, and the
        // text to change the words.
        var hint = root.Add("Hint", 48, 120, 440, 64, Pin.TopLeft);
        hint.Fill(Art.NoticePlate);
        hint.Medallion(icon, 8, 8, 48, 32, disc, UIColors.Ink);
        return (hint.Object, hint.Text(text, Styles.Label, 68, 8, 360, lines: 2));
    }

    /// <summary>A button above the world: its sign, and a word that says what it does.</summary>
    private static Area Sign(Area root, string icon, string label, string sends, float x, float width)
    {
        // The signs stand 8 apart, and the callers reckon that themselves: 48 + 224 + 8 = 280,
        // then 280 + 196 + 8 = 484. Widening one means moving those to its right.
        var (_, body) = root.Pressable(icon, sends, x, 654, width, 48, Art.Plain(24), UIColors.Ink.WithAlpha(0.78f), pin: Pin.BottomLeft);
        body.Icon(icon, 14, 10, 28);
        // The 60 are 52 for the icon's side and 8 at the right end.
        body.Text(label, Styles.Label, 52, 12, width - 60);
        return body;
    }

    /// <summary>
    /// Conditions, the ready text, Building and Locked share the lower part of the card. Each has
    /// an object of its own stored in the item, so one can be switched without touching the others.
    /// </summary>
    private static Area Row()
    {
        // Left edge of the words: 10 in front of the picture, its width, and 12 behind it.
        const float text = IslandPictures.Width + 22;
        var cell = Area.Piece("Renovation", RowWidth, RowHeight + 8);
        var item = cell.Add<MyIslandListItem>();
        var card = cell.Card(0, 0, RowWidth, RowHeight, Pin.Fill);
        // The card starts with the first sprite, so the set must not be empty.
        item.buildings = IslandPictures.Sprites;
        item.img_Building = card.Image(item.buildings[0], 10, 10, IslandPictures.Width, IslandPictures.Height, pin: Pin.Left, name: "Building");
        // The three discs lie on the same spot, so if several were visible, the last would hide
        // the others.
        item.go_StateIcons = [State("missions", UIColors.Shoal, UIColors.Cream), State("craft", UIColors.Shoal, UIColors.Cream), State("check", UIColors.Moss, UIColors.Ink)];
        // Has the size of the card, so positions in here can be read as positions on the card.
        var row = card.Add("Words", 0, 0, RowWidth, RowHeight, Pin.Right);
        item.txt_MissionName = row.Text("", Styles.Name, text, 14, 280, name: "Name");
        (item.com_UserTitle, item.go_ItemIcon, item.img_ItemImage, item.txt_NumText) = row.RewardLine(218, 16, 300, TextAnchor.MiddleRight);
        item.go_UserTitleRoot = item.com_UserTitle.Owner;

        // Both arrays run over the same heights, so a condition and its progress share an index.
        // The progress ends at 262 + 98 = 360, 12 before the button.
        var conditions = row.Inside("Conditions");
        item.go_ConditionRoot = conditions.Object;
        item.txt_Condisions = [.. lines.Select(y => conditions.Text("", Styles.Body, text, y, 200, UIColors.Sand))];
        item.txt_Progress = [.. lines.Select(y => conditions.Text("", Styles.Label, 262, y, 98, align: TextAnchor.UpperRight))];

        item.go_CompleteRoot = row.Text("Ready to finish", Styles.Label, text, 84, 200, UIColors.MossLight).Owner;
        item.btn_NextState = row.Button("Finish", MyIslandTop.NextStateEvent, 372, 76, 144, size: ButtonSize.Small);
        item.txt_NextStateText = item.btn_NextState.Centred();
        // Fastened to the button itself and as large as its face, so it covers the button and
        // moves with it.
        item.go_NextStateButtonMask = Area.Of(item.btn_NextState.Owner).OffFace("Build", 0, 0, 144, 48, ButtonSize.Small).Object;

        // Must be created after the button above, because its last plate has to be drawn over that
        // button at the same 372, 76.
        var building = row.Inside("Building");
        item.go_BuildingRoot = building.Object;
        building.Icon("clock", text, 88, 24, UIColors.Mist);
        item.txt_BuildingRemainTime = building.Text("", Styles.Label, text + 30, 88, 80);
        // Ends at 230 + 134 = 364, 8 before the plate beside it. The label is kept, so that
        // another time can be put in.
        item.btn_Ad = building.Button("-5 min", MyIslandTop.AdEvent, 230, 76, 134, ButtonKind.Secondary, ButtonSize.Small, icon: "video");
        item.txt_AdButtonText = (TextEx)item.btn_Ad.Label();
        // Covers the other button, which has a different label.
        building.OffFace("Finish", 372, 76, 144, 48, ButtonSize.Small);

        var locked = row.Inside("Locked");
        locked.Icon("lock", text, 82, 28, UIColors.Mist);
        locked.Text("After:", Styles.Body, text + 36, 84, 56, UIColors.Sand);
        item.txt_StartConditionMissionName = locked.Text("", Styles.Body, text + 90, 84, 300, UIColors.Sand);
        item.go_MaskRoot = locked.Object;
        cell.Clip();
        return cell;

        SceneObject State(string icon, Color disc, Color ink) => card.Medallion(icon, 4, 4, 32, 20, disc, ink, Pin.Left).Object;
    }

    /// <summary>
    /// Heights of the lines of conditions, 24 apart. A fourth at 126 would end at 150, beyond the
    /// 136 of the card.
    /// </summary>
    private static readonly float[] lines = [54, 78, 102];
}
