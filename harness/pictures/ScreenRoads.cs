/*
 * Holds the routes and the prepared player data that ScreenWalk runs on, and decides nothing about
 * when a picture is taken. ScreenWalk.Visit sends the presses of a way one after another from the
 * start page, takes the picture and opens the start page afresh for the next entry. That reopening
 * doesn't undo what a press changed in the player's data, so the order of entries counts: the
 * history of the present box comes after the entry that collects presents. LoseOnce and Furnish
 * alter the player on the server side between those visits, and Draw opens a result page that
 * otherwise depends on luck.
 */
using proto;
using Servers;
using Servers.Players;
using Servers.Social;
using static Harness.ScreenWalk;

namespace Harness;

/// <summary>
/// Which screens <see cref="ScreenWalk"/> takes pictures of, and the way to each. A picture is named after its page; the name here tells
/// pictures of the same page apart.
/// </summary>
public static class ScreenRoads
{
    /// <summary>
    /// An empty way takes the start page itself, so the first entry becomes TitleTop.png, while the
    /// name "first" with an empty way from home gives HomeTop-first.png. Two entries that end on
    /// the same page with the same name would write to the same file. A bare event name turns into
    /// a Press with Id 0; write new(event, id) where the button needs a number, such as a tab.
    /// </summary>
    public static readonly (string Name, Press[] Way)[] FromTitle =
    [
        ("", []),
        ("agreement", [TitleTop.AutoLoginEvent]),
        ("terms", [TitleTop.AutoLoginEvent, TitleTop.ShowTosEvent]),
        ("privacy", [TitleTop.AutoLoginEvent, TitleTop.ShowPrivacyPolicyEvent]),
        ("", [TitleTop.ToAccountInheritBeforeEvent]),
        ("", [TitleTop.ToTogetherEvent]),
        ("cache", [TitleTop.CacheClearEvent]),
    ];

    /// <summary>Of a player who has just begun.</summary>
    public static readonly (string Name, Press[] Way)[] FromFirstHome =
    [
        ("first", []),
        ("too-early", [HomeTop.LockPsychopathEvent]),
        ("first", [HomeTop.ToPresentBoxEvent]),
        ("empty", [HomeTop.ToPresentBoxEvent, new(Page.TabEvent, 2)]),
        ("empty", [HomeTop.ToFriendEvent]),
        ("empty", [HomeTop.ToUserTitleEvent]),
        ("first", [HomeTop.ToGachaEvent]),
        ("first", [HomeTop.ToMyIslandEvent]),
        ("first", [HomeTop.ToRankingEvent]),
    ];

    /// <summary>Of a player who has been there for a while.</summary>
    public static readonly (string Name, Press[] Way)[] FromHome =
    [
        ("", []),
        ("stranger", [HomeTop.CharaSelectLeftEvent]),
        ("menu", [HomeTop.MenuEvent]),
        ("", [HomeTop.ToMoneyDetailEvent]),
        ("", [HomeTop.ToPayPointDetailEvent]),
        ("", [new(CapsuleListUI.ToCapsuleDetailEvent, 0)]),
        ("waiting", [new(CapsuleListUI.ToCapsuleDetailEvent, 1)]),
        ("", [HomeTop.ToCharaStatusTipsEvent]),
        ("film", [HomeTop.ShowAdsEvent]),

        ("", [HomeTop.ToConfigEvent]),
        ("terms", [HomeTop.ToConfigEvent, ConfigTop.ToTosEvent]),
        ("licences", [HomeTop.ToConfigEvent, ConfigTop.ToLicenceEvent]),
        ("", [HomeTop.ToConfigEvent, ConfigTop.ToConfigAudioEvent]),
        ("", [HomeTop.ToConfigEvent, ConfigTop.ToKeysEvent]),
        ("", [HomeTop.ToConfigEvent, ConfigTop.ToInquiryEvent]),
        ("name", [HomeTop.ToConfigEvent, ConfigTop.ToChangeNameEvent]),
        ("home", [HomeTop.ToConfigEvent, ConfigTop.ToAccountInheritEvent]),
        ("quit", [HomeTop.ToConfigEvent, ConfigTop.QuitEvent]),
        ("news", [HomeTop.ToInfoEvent]),
        ("", [HomeTop.ToUserTitleEvent]),
        .. Enumerable.Range(1, 8).Select(static page => ($"{page}", (Press[])[HomeTop.ToHelpEvent, .. Enumerable.Repeat<Press>(Help.RightEvent, page - 1)])),

        ("", [HomeTop.ToMyIslandEvent]),
        ("view", [HomeTop.ToMyIslandEvent, MyIslandTop.ChangeCameraEvent]),
        ("shared", [HomeTop.ToMyIslandEvent, MyIslandTop.TweetEvent]),
        ("", [HomeTop.ToMissionEvent]),
        ("weekly", [HomeTop.ToMissionEvent, new(Page.TabEvent, 1)]),
        ("always", [HomeTop.ToMissionEvent, new(Page.TabEvent, 2)]),
        ("", [HomeTop.ToMissionEvent, MissionTop.GetAllEvent]),
        ("", [HomeTop.ToPresentBoxEvent]),
        ("no-limit", [HomeTop.ToPresentBoxEvent, new(Page.TabEvent, 1)]),
        ("", [HomeTop.ToPresentBoxEvent, PresentBox.ToSortEvent]),
        ("", [HomeTop.ToPresentBoxEvent, PresentBox.GetAllEvent]),
        ("history", [HomeTop.ToPresentBoxEvent, new(Page.TabEvent, 2)]),

        ("", [HomeTop.ToGachaEvent]),
        ("middle", [HomeTop.ToGachaEvent, GachaTop.GachaSelectRightEvent]),
        ("last", [HomeTop.ToGachaEvent, GachaTop.GachaSelectRightEvent, GachaTop.GachaSelectRightEvent]),
        ("", [HomeTop.ToGachaEvent, GachaTop.GachaSelectRightEvent, GachaTop.SpecialOfferRatioEvent]),
        ("", [HomeTop.ToGachaEvent, GachaTop.GachaSelectRightEvent, GachaTop.SpecialGachaEvent]),
        ("price", [HomeTop.ToGachaEvent, GachaTop.NormalGachaEvent]),

        ("", [HomeTop.ToFriendEvent]),
        ("requests", [HomeTop.ToFriendEvent, new(Page.TabEvent, 1)]),
        ("sent", [HomeTop.ToFriendEvent, new(Page.TabEvent, 2)]),
        ("search", [HomeTop.ToFriendEvent, new(Page.TabEvent, 3)]),
        ("", [HomeTop.ToFriendEvent, FriendManagement.ToProfileCommentEvent]),
        ("", [HomeTop.ToRankingEvent]),
        ("", [HomeTop.ToRankingEvent, RankingTop.ToRankingRewardEvent]),

        ("", [HomeTop.ToMultEvent]),
        ("", [HomeTop.ToMultEvent, MultTop.ToCreateRoomEvent]),
        ("", [HomeTop.ToMultEvent, MultTop.ToInputPasswordEvent]),
        ("", [HomeTop.ToMultEvent, MultTop.ToCreateRoomEvent, MultCreateRoom.ToCreateEvent]),
    ];

    /// <summary>Pages that can be opened from those on the way home.</summary>
    public static readonly (string Page, string Event)[] Beside =
    [
        ("InGameResult", InGameResult.ToDetailEvent), ("UserLevelUp", UserLevelUp.ToLevelupRewardEvent),
        ("InGameResultBeginnerSupport", InGameResultBeginnerSupport.InGameHelpCapsuleEvent),
    ];

    /// <summary>What only chance or a fault brings: all kinds of draws, and the dialogs of errors.</summary>
    public static readonly (string Name, Action Open)[] ByChance =
    [
        ("one-star", static () => Draw(RewardType.CharModel, CharModelIds.Perry)),
        ("two-stars", static () => Draw(RewardType.CharModel, CharModelIds.Tobb)),
        ("three-stars", static () => Draw(RewardType.CharModel, CharModelIds.Saffi)),
        ("again", static () => Draw(RewardType.CharModel, CharModelIds.Perry, static prize =>
            (prize.is_model_dup_exp, prize.result_reward.reward.id) = (1, CharModelIds.Perry))),
        ("too-often", static () => Draw(RewardType.CharModel, CharModelIds.Saffi, static prize =>
            (prize.is_model_dup, prize.result_reward.reward.num) = (1, 500))),
        ("capsule", static () => Draw(RewardType.Capsule, CapsuleIds.Mist)),
        ("no-slot", static () => Draw(RewardType.Capsule, CapsuleIds.Tailwind, static prize =>
            (prize.is_item_full, prize.result_remove_reward.reward.id, prize.result_reward_remove_reward.reward.num) = (1, CapsuleIds.FirstAid, 50))),
        ("error", static () => PageManager.instance.OpenErrorMessage(Main.instance.GetErrMessage(ErrorTextIds.NoPage))),
        ("maintenance", static () => PageManager.instance.OpenErrorMessage(Main.instance.GetErrMessage(ErrorTextIds.NoAnswer), isMaintenance: true)),
        ("timeout", static () => PageManager.instance.OpenErrorTimeout(Main.instance.GetErrMessage(ErrorTextIds.TimedOut))),
    ];

    /// <summary>What a match shows sooner or later, each by its second or its state, and the window to open then.</summary>
    public static readonly (string Name, Func<float, bool> IsThere, string Event)[] InMatch =
    [
        ("start", static _ => InGameManager.instance.isDirectionStartCountDown, null),
        ("", static second => second > 25, null),
        ("", static second => second > 35, InGameTop.ToCraftEvent),
        ("", static second => second > 45, InGameTop.ToInGameHelpEvent),
        ("missions", static second => second > 55, InGameTop.MissionListEvent),
        ("down", static _ => Self.chara.isWeakness, null),
        ("ghost", static _ => Self.isDead, null),
        ("storm", static _ => InGameManager.instance.globalEventData is { eventType: GlobalEventType.HeavyRain, noticeType: GlobalEventNoticeType.Occur, isEnd: false }, null),
        ("ready", static _ => InGameManager.instance.questProgress == QuestProgress.StandbyEscape, null),
        ("aboard", static _ => Self.data.escape_state == PlayerEscapeState.Ready, null),
        ("failure", static _ => InGameManager.instance.questProgress == QuestProgress.Failure, null),
    ];

    /// <summary>
    /// Looked up at each use, because the conditions in InMatch run frame by frame in several
    /// matches. A field would keep whichever player was there when this class was first used.
    /// </summary>
    private static PlayerManager.PlayerInfo Self => PlayerManager.instance.selfPlayer;

    /// <summary>Beginners who lose again get help.</summary>
    public static void LoseOnce(Player player, World world)
    {
        // The bit is added with an or, so tutorial steps that are already marked stay marked.
        player.User.tutorial_flg |= (uint)UserTutorialTypeMask.FirstBattleRun;
        // One defeat on record before the match named "lost" is played, so that a defeat there is
        // a repeated one. ScreenWalk.Change has to run this before that match.
        player.Wins.Add(false);
    }

    /// <summary>What a player has after some weeks.</summary>
    public static void Furnish(Player player, World world)
    {
        (player.User.level, player.User.exp, player.User.titleid, player.User.tutorial_flg) = (13, 14900, TitleIds.RaftBuilder, uint.MaxValue); // the next match brings a new level
        (player.User.money, player.Points.free_point) = (4820, 64);
        (player.User.capsuleid1, player.User.capsuleid2, player.User.capsuleid3) = (CapsuleIds.Tailwind, CapsuleIds.FirstAid, CapsuleIds.Mist);
        (player.WeekPoints, player.LastWeekPoints, player.PrizeWeek) = (3300, 20000, player.Week - 1); // prize A
        // Appends 20 results after those already there. Matches 0, 3, 6, 9, 12, 15 and 18 are
        // lost, which makes 7 defeats and 13 wins, and the last one is a win.
        player.Wins.AddRange(Enumerable.Range(0, 20).Select(static match => match % 3 != 0));
        // Steps by two, so this loop passes over every second character between Nell and Orla.
        // PictureWalk runs the same loop in steps of one, to hand out the whole range.
        for (int character = CharModelIds.Nell; character <= CharModelIds.Orla; character += 2) player.GiveModel(character);
        // Only the first four models lose their mark as new; later ones keep what they had, so
        // both kinds can be seen. With fewer than four models, Take just ends sooner.
        foreach (var model in player.Models.Take(4)) model.is_new = 0;
        // RaftBuilder has to be in this list, because it is also the title that the player wears
        // through titleid above.
        foreach (int title in (int[])[TitleIds.Newcomer, TitleIds.StormRunner, TitleIds.RaftBuilder, TitleIds.FieldMedic, TitleIds.LegendOfTheTide])
            player.Titles.Add(new() { titleid = title });
        // Writes only the player's own side of the friendship, with the current time of the world
        // as its date.
        foreach (var friend in Resident.All.Take(9)) player.Friends[friend.Id] = world.Now;
        // Three new accounts whose entries point the other way: they list the player, but the
        // player doesn't list them. That gives the friend pages something besides settled friends.
        foreach (string name in (string[])["Ben", "Carla", "Dora"])
        {
            // Adds an account on each pass, so running Furnish twice would leave two of each name
            // in the world.
            var other = world.Players.Add();
            (other.User.name, other.Friends[player.Id]) = (name, world.Now);
        }
        // Completes missions that need one to three steps, with progress set to exactly the number
        // needed: a mission with clear_count1 of 3 gets progress 3, one with 0 or 4 stays as it
        // was. They are left at Clear, with no reward handed out here, so that the road with
        // MissionTop.GetAllEvent finds something to collect.
        foreach (var mission in player.Missions.Where(static mission => MissionContainer.instance.Get(mission.missionid).clear_count1 is > 0 and <= 3))
            (mission.state, mission.progress_count1) = (MissionState.Clear, MissionContainer.instance.Get(mission.missionid).clear_count1);
        // Only the first two renovations count as done and paid out; the others keep their state.
        foreach (var renovation in player.Renovations.Take(2)) renovation.state = RenovationMissionState.RewardReceived;
        // Makes six presents, in pairs of one with a limit and one without, for the separate tabs
        // of the present box.
        for (int i = 0; i < 3; i++)
        {
            // The passes give 100, 150 and 200 coins that run out after one, two and three days,
            // so amounts and limits differ from row to row.
            player.AddPresent("Washed ashore", new() { type = RewardType.Money, num = 100 + 50 * i }, world.UnixNow, limit: World.Unix(world.Now.AddDays(i + 1)));
            // Takes three consecutive model ids from Tobb on. No limit is passed, unlike for the
            // money above.
            player.AddPresent("For your crew", new() { type = RewardType.CharModel, id = CharModelIds.Tobb + i, num = 1 }, world.UnixNow);
        }
    }

    /// <summary>
    /// Shows the result page for a prize made up here, without asking the servers for a draw, so
    /// the player's money and models aren't touched by this method. The optional change turns the
    /// plain prize into a special case: "too-often" sets is_model_dup to 1 and the number of the
    /// reward to 500.
    /// </summary>
    private static void Draw(RewardType type, int id, Action<GachaResultRewardInfo> change = null)
    {
        // out_lineup is what was drawn. What the player gets instead, or what is taken away,
        // stands in separate members that only change fills in.
        var prize = new GachaResultRewardInfo { out_lineup = new() { reward = new() { type = type, id = id, num = 1 } } };
        // Must come before the page is opened, so that the page finds the flags and replacements
        // in place.
        change?.Invoke(prize);
        var ev = PageEvent.Get();
        // A list with one prize, so the page shows a single draw. The page receives it through the
        // objects of the event.
        ev.objects.Add(new GachaResultInfo { gacha_result_rewards = [prize] });
        PageManager.instance.mainContext.Change("GachaResult", ev);
        // The event is given back only after Change has been called with it, in the same order as
        // in ScreenWalk.GoBack; don't use ev after this.
        PageEvent.Release(ref ev);
    }
}
