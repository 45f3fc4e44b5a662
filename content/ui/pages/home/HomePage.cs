/*
 * Registers the home page with its texts and the screens its events lead to, and draws it. Draw
 * runs from back to front: shades, the ring of characters, then a layer "Controls" that holds the
 * rest, with the menu last. The ring, the controls of characters and the header come from
 * HomeCharacters and HomeHeader; the private methods here build the ways, the match buttons and
 * the film buttons. All of them store their parts in the fields of the one HomeTop they are given.
 */
namespace Game.Content;

/// <summary>
/// The home screen. The player is at the upper left, what he owns at the upper right, his characters in the middle, and
/// below the ways to everything else.
/// </summary>
public sealed class HomePage : Screens
{
    /// <summary>
    /// Each To joins an event with the name of a screen, and the name must be the one under which
    /// that screen is registered. "FriendManagement" comes from FriendPages, and "CapsuleDetail",
    /// "PayPointDetail" and "MoneyDetail" from HomeWindows. Two events may share a target, as both
    /// of those for "Help" do. Texts with {0} are formats that need a value before they are shown.
    /// </summary>
    protected override void Define()
    {
        Scene("Home");
        Page<HomeTop>("HomeTop", Draw).Films()
            .With(static page => page.clearHistory = true)
            .To(HomeTop.ToLoginBonusEvent, "HomeLoginBonus")
            .To(HomeTop.ToHelpEvent, "Help").To(HomeTop.ToCharaStatusTipsEvent, "Help")
            .To(HomeTop.ToGachaEvent, "GachaTop")
            .To(HomeTop.ToMultEvent, "MultTop").To(HomeTop.ToMultRoomEvent, "MultRoom")
            .To(HomeTop.ToChangeNameEvent, "CreateUser").To(HomeTop.ToUserTitleEvent, "UserTitleTop")
            .To(CapsuleListUI.ToCapsuleDetailEvent, "CapsuleDetail")
            .To(HomeTop.ToMissionEvent, "MissionTop").To(HomeTop.ToPresentBoxEvent, "PresentBox")
            .To(HomeTop.ToFriendEvent, "FriendManagement").To(HomeTop.ToRankingEvent, "RankingTop")
            .To(HomeTop.ToRecvRankingRewardEvent, "RecvRankingReward")
            .To(HomeTop.ToMyIslandEvent, "MyIslandTop").To(HomeTop.ToConfigEvent, "ConfigTop")
            .To(HomeTop.ToPayPointDetailEvent, "PayPointDetail").To(HomeTop.ToMoneyDetailEvent, "MoneyDetail")
            .Text("QuitConfirm", "Quit the game?")
            .Text("STR_News", "News")
            .Text("ReviewReward", "Thank you!\n\n{0}")
            .Text("ClearTutorialMsg", "Welcome ashore\n").Text("ClearTutorialMsg2", "Good luck on your first islands!")
            .Text("REPLACE_USER_NAME", "Another name, please\n\nYours could not stay as it was. You can choose another one.")
            .Text("CurrentStageString", "{0}")
            .Text("PRESS_BATTLE_BUTTON", "")
            .Text("OPEN_PSYCHOPATH", "A darker side\n\nFrom now on you can ask to be the psychopath.")
            .Text("STR_LOCK_PSYCHOPATH", "Not yet\n\nYou can ask to be the psychopath from level {0} on.")
            .Text("STR_LOCK_ROOMLIST", "Not yet\n\nYou can choose a room from level {0} on.")
            .Text("CANT_CHAGE_NAME_TIME", "Not so fast\n\nYou changed your name a moment ago.\nPlease wait a few minutes.")
            .Text("CancelHelpAvater", "Give it back?\n\nThis character was only lent to you.");
    }

    private static void Draw(Area page, HomeTop home)
    {
        home.loader = page.Add<AssetLoader>();
        home.adsManager = page.Add<AdsManager>();
        page.Shade(130, UIColors.Ink.WithAlpha(0.42f), atTop: true);
        page.Shade(170, UIColors.Ink.WithAlpha(0.4f), atTop: false);
        HomeCharacters.DrawRing(page, home);
        // The ring is added to the page itself and everything after it to this layer, so the
        // controls lie over the characters and can be handled as one object, apart from the ring.
        var controls = page.Inside("Controls");
        HomeCharacters.DrawControls(controls, home);
        HomeHeader.Draw(controls, home);
        (home.capsuleListUI, home.go_HelpCapsule, home.cmp_HelpCapsuleIcon) = controls.Capsules(24, 552);
        DrawWays(controls, home);
        DrawMatch(controls, home);
        DrawAds(controls, home);
        // Above all else.
        HomeHeader.DrawMenu(controls, home);
    }

    private static void DrawWays(Area page, HomeTop home)
    {
        // Six ways of 128 make up the 768. The number six is also in the anchors that Way sets, so
        // another way needs a change in both places.
        var ways = page.Panel(24, 630, 768, 96, Pin.Bottom | Pin.Across, "Ways");
        // The island gets a bare area instead of a Count, because its badge shows one of several
        // signs and no number.
        var island = Way(ways, 0, "island", "Island", HomeTop.ToMyIslandEvent).Add("Badge", 84, 2, 32, 32);
        home.missionBadge = Count(Way(ways, 1, "missions", "Missions", HomeTop.ToMissionEvent));
        home.presentBadge = Count(Way(ways, 2, "gift", "Presents", HomeTop.ToPresentBoxEvent));
        Way(ways, 3, "bottle", "Gacha", HomeTop.ToGachaEvent);
        home.friendBadge = Count(Way(ways, 4, "friends", "Friends", HomeTop.ToFriendEvent));
        Way(ways, 5, "trophy", "Ranking", HomeTop.ToRankingEvent);
        home.islandBadge = new HomeTop.IslandBadge
        {
            root = island.Object, notice = Mark("flag"), caution = Mark("hammer"), reward = Mark("gift"),
        };

        // Each mark covers the whole badge with its own dark disc, so marks that are on together
        // hide one another and the one added last is seen. The sign is 26 wide with 3 around it,
        // which fills the 32.
        SceneObject Mark(string icon)
        {
            var mark = island.Inside(icon);
            mark.Fill(Art.Disc, UIColors.Ink);
            mark.Medallion(icon, 3, 3, 26, 18, UIColors.Gold, UIColors.Ink);
            return mark.Object;
        }
    }

    /// <summary>A button that leads to another screen.</summary>
    private static Area Way(Area ways, int place, string icon, string name, string sends)
    {
        // The anchors set below replace this position and size. The division by 6f must stay one
        // of floats, since whole numbers would give 0 for each place under 6. Place 2 spans 256 to
        // 384 on a panel of 768, and 300 to 450 on one of 900.
        var way = ways.Add("Way", place * 128, 0, 128, 96);
        // On a wide screen the panel is longer, and the buttons share its length.
        (way.Transform.AnchorMin, way.Transform.AnchorMax) = (new Vector2(place / 6f, 0), new Vector2((place + 1) / 6f, 1));
        (way.Transform.AnchoredPosition, way.Transform.SizeDelta) = (Vector2.Zero, Vector2.Zero);
        // The tutorial finds the button of the draws by its name.
        var (button, body) = way.Pressable(name, sends, 0, 0, 128, 96, null, Color.Clear, pin: Pin.Fill);
        // Icon and label go into the body, which fades when the button is off. Badges are added to
        // the returned area instead, beside the button, and so are not part of what fades.
        body.Icon(icon, 42, 10, 44);
        body.Text(name, Styles.Label, 0, 60, 128, align: TextAnchor.UpperCenter, name: "Label");
        body.FadeWhenOff(button);
        return way;
    }

    /// <summary>
    /// The badge is drawn with a sample number, and its text is then found among its children. Root
    /// and text go back together, so that the owner can switch the badge on and write the count.
    /// </summary>
    private static HomeTop.HomeBadge Count(Area way)
    {
        var badge = way.Badge("12", 82, 4);
        var number = badge.Object.GetInChildren<TextEx>();
        badge.Object.ActiveSelf = false; // until something has been counted
        return new HomeTop.HomeBadge { root = badge.Object, txt = number };
    }

    private static void DrawMatch(Area page, HomeTop home)
    {
        // Has the same left edge and width as the key "Set sail" below it, 1000 and 310, so the
        // two read as one block.
        var stage = page.Plate(1000, 544, 310, 64, Pin.BottomRight);
        stage.Icon("island", 20, 14, 36, UIColors.Gold, Pin.Left);
        stage.Text("Your raft's next island", Styles.Body, 74, 6, 200, UIColors.Sand, pin: Pin.Left);
        home.txt_CurrentStageText = stage.Text("", Styles.Name, 74, 28, 200, pin: Pin.Left);

        // The caption stays empty because icon and label stand one above the other here, and both
        // are drawn by hand into the button's body.
        var rooms = page.Button("", HomeTop.ToMultEvent, 808, 630, 176, ButtonKind.Secondary, ButtonSize.Large, pin: Pin.BottomRight, height: 96);
        // Relies on the button having a child named "Body", and line by line below on that child
        // carrying an ImageEx, which is what HomeTop gets.
        var body = rooms.UITransform.FindChild("Body").Owner;
        var face = Area.Of(body);
        face.Icon("door", 66, 10, 44);
        face.Text("Rooms", Styles.Label, 0, 60, 176, align: TextAnchor.UpperCenter, name: "Label");
        home.img_RoomAccessButtonImages = [body.Get<ImageEx>()];

        // HomeTop keeps the KeyPress of the button and not the button itself, so this needs a
        // Button that comes with such a component.
        home.sailKey = page.Button("Set sail", HomeTop.RankMatchEvent, 1000, 630, 310, size: ButtonSize.Large, icon: "raft", pin: Pin.BottomRight, height: 96, iconSize: 52)
            .Get<KeyPress>();
    }

    /// <summary>The buttons for films: one brings coins and gems, the other the role of the psychopath.</summary>
    private static void DrawAds(Area page, HomeTop home)
    {
        // What is left for texts right of the icon: 264 - 66 - 8 = 190.
        const float width = 264, height = 62, text = 66, room = width - text - 8;
        var next = page.Plate(24, 482, width, height, Pin.BottomLeft);
        home.go_BannerPosition = next.Object;
        next.Icon("clock", 16, 14, 36, UIColors.Mist);
        next.Text("Coins for a film", Styles.Body, text, 8, room, UIColors.Sand);
        next.Text("once an hour", Styles.Label, text, 32, room, UIColors.Sand);
        // Has exactly the place and size of the plate above and is added after it, so it covers
        // the plate while it is shown. With the button switched off, the plate with the clock is
        // seen.
        var (bonus, face) = page.Pressable("HomeBonus", HomeTop.ShowAdsEvent, 24, 482, width, height, Art.Plate, pin: Pin.BottomLeft);
        face.Icon("video", 16, 14, 36, UIColors.Gold);
        face.Text("Watch a film for", Styles.Body, text, 6, room, UIColors.Sand);
        var rewards = face.Add("Rewards", text, 31, room, 28);
        (home.go_RewardLayout, var row) = (rewards.Object, rewards.Add<LayoutRow>());
        (row.Spacing, row.Alignment) = (12, TextAnchor.MiddleLeft);
        (home.go_HomeBonusRewardMoney, home.txt_HomeBonusRewardMoneyValue) = Reward(rewards, "coin", UIColors.Gold, 78);
        (home.go_HomeBonusRewardRare, home.txt_HomeBonusRewardRareValue) = Reward(rewards, "gem", UIColors.Foam, 60);

        // Ends at 412 + 62 = 474, 8 above the button for coins and gems.
        var (psychopath, plate) = page.Pressable("Psychopath", HomeTop.ShowAdsEvent, 24, 412, width, height, Art.Plate, pin: Pin.BottomLeft);
        plate.Icon("mask", 16, 14, 36, UIColors.Ember);
        plate.Text("Be the psychopath", Styles.Label, text, 8, room);
        var watch = plate.Add("Watch", text, 32, room, 24);
        watch.Icon("video", 0, 2, 20, UIColors.Sand);
        watch.Text("one match per film", Styles.Body, 28, 0, room - 28, UIColors.Sand);
        home.go_PsychopathAdText = watch.Object;
        // Takes the same place as "Watch". HomeTop gets both objects, so that one can be shown in
        // place of the other.
        var locked = plate.Add("Locked", text, 32, room, 24);
        locked.Icon("lock", 0, 2, 20, UIColors.Sand);
        home.txt_OpenPsychopathModeText = locked.Text("from level {0} on", Styles.Body, 28, 0, room - 28, UIColors.Sand);
        home.go_OpenPsychopathMode = locked.Object;

        // Both buttons send ShowAdsEvent, so the event alone does not tell which was pressed. This
        // list ties each button to its kind of reward; a new film button needs an entry here too.
        home.adsButtonList =
        [
            new() { btn = bonus, adsRewardType = AdsRewardType.HomeBonus },
            new() { btn = psychopath, adsRewardType = AdsRewardType.PsychopathFix },
        ];
    }

    /// <summary>
    /// The layout row places the rewards, hence x and y of 0. The sample text stands until the real
    /// amount is written: the coins have 48 for it, the gems 30.
    /// </summary>
    private static (SceneObject, TextEx) Reward(Area rewards, string icon, Color color, float width)
    {
        var reward = rewards.Add(icon, 0, 0, width, 28);
        reward.Icon(icon, 0, 2, 24, color);
        return (reward.Object, reward.Text("x300", Styles.Label, 30, 2, width - 30));
    }
}
