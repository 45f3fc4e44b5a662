/*
 * Drives the client's own calls against servers in the same process and compares the answers, the
 * client's copy of the account and the player as the servers hold him. The class is constructed
 * anew for each test, so each begins with a fresh ServerWorld and a new log-in. Ask and Refusal
 * send one call and wait for its callback, and Settle ends a match on the server without playing
 * it. Where time matters a test replaces World.Clock. Settling matches and adding players happens
 * under the lock Program.Work, because the servers may be answering at the same time.
 */
using System.Globalization;
using Kyv;
using Microsoft.AspNetCore.Http;
using proto;
using Servers.Players;
using Servers.Social;

namespace ServerTests.Players;

/// <summary>What the player can do to his account, from the client's callers to the servers' files and back.</summary>
public class PlayerTests : IDisposable
{
    private readonly ServerWorld servers = new();

    public PlayerTests() => servers.LogIn();

    public void Dispose() => servers.Dispose();

    private UserManager User => servers.User;

    [Fact]
    public void EveryMethodIsAnswered()
    {
        // Holds the names of the calls that are still without an answer. Either callback takes its
        // name out, and the test is over when the set is empty.
        var open = new HashSet<string>();
        foreach (var send in typeof(SocialsvProtoGen).GetMethods().Where(method => method.Name == "Send"))
        {
            var parameters = send.GetParameters();
            if (parameters[2].ParameterType != typeof(RecvWarningCallback)) continue; // the short form of the same call
            string name = parameters[0].ParameterType.Name;
            open.Add(name);
            // The success callback has another type for each call, so Take is closed over its
            // answer type by reflection. For InHomeSendData that gives Take<InHomeReceiveData>.
            var answered = Delegate.CreateDelegate(parameters[1].ParameterType, new Answered(() => open.Remove(name)),
                typeof(Answered).GetMethod("Take").MakeGenericMethod(parameters[1].ParameterType.GetGenericArguments()));
            // A refusal counts as an answer, since the requests carry nothing but default values.
            // It must have a negative code and a text that can be shown.
            RecvWarningCallback refused = (code, text) =>
            {
                Assert.True(code < 0, $"{name}: {code}");
                Assert.True(text.Length > 0, $"{name} is refused without a text.");
                open.Remove(name);
                return false;
            };
            Assert.Equal(0, send.Invoke(null, [Activator.CreateInstance(parameters[0].ParameterType), answered, refused]));
        }
        // Guards the test itself: if the reflection found no calls, the set would be empty and the
        // wait below would pass at once.
        Assert.Contains(nameof(InHomeSendData), open);
        ServerWorld.Until(() => open.Count == 0);
    }

    [Fact]
    public void QuestionsAboutThePlayerAreAnsweredFromTheLatestData()
    {
        // This is the client's live record and not a copy, so the changes below are what the
        // questions are answered from.
        var user = User.userInfo;
        user.tutorial_flg = 1;
        user.modelid = CharModelIds.Tobb;
        user.capsuleid1 = CapsuleIds.Mist;
        user.help_capsuleid = CapsuleIds.Homing;
        // A set flag means that the tutorial is done. With 1 the one for IngamePlay is over, and
        // the one for CapsuleTips is still to come.
        Assert.Equal((false, true), (User.IsTutorial(UserTutorialType.IngamePlay), User.IsTutorial(UserTutorialType.CapsuleTips)));
        // Index 0 is the first slot, 1 is an empty one, 4 is the helping capsule, and 5 lies
        // outside and gives -1.
        Assert.Equal([CapsuleIds.Mist, 0, CapsuleIds.Homing, -1], new[] { 0, 1, 4, 5 }.Select(User.GetCapsuleID));
        // The limit is inclusive: 5 still has the mark, 6 has not.
        Assert.Equal((true, false), (User.IsShowBeginnerMark(5), User.IsShowBeginnerMark(6)));

        // The shown character without an entry, one that has been got often, and a helper.
        Assert.Equal((true, false, false, -1), Model(CharModelIds.Tobb));
        User.diffMgr._ModifyUserModel([new() { modelid = CharModelIds.Nell, is_new = 1, get_count = 5 }, new() { modelid = CharModelIds.Brandt, is_new = 1 }]);
        Assert.Equal((true, true, true, 0), Model(CharModelIds.Nell));
        // The helper is marked as new in the data just as Nell is, but is not reported as new.
        Assert.Equal((true, false, false, -1), Model(CharModelIds.Brandt));
        Assert.Equal((false, false, false, -1), Model(77));

        // The posts are entered in the order 2, 1, so an answer that went by position would be the
        // wrong way round.
        User.diffMgr._ModifyUserPostPop([new() { postid = 2 }, new() { postid = 1 }]);
        Assert.Equal((1, 2), (User.GetValidPostID(PostType.Review), User.GetValidPostID(PostType.Sns)));

        User.diffMgr._ModifyRenovationMissionCount(
        [
            new() { renovationid = 1, state = RenovationMissionState.Clear },
            new() { renovationid = 2, state = RenovationMissionState.UnderRenovation },
        ]);
        // With false the cleared first mission is passed over and the second gives the state. With
        // true it is the cleared one that counts.
        Assert.Equal((RenovationMissionState.UnderRenovation, RenovationMissionState.Clear), (User.GetIslandMissionTopState(false), User.GetIslandMissionTopState(true)));

        (bool, bool, bool, int) Model(int id) => (User.IsUnlockModel(id), User.IsNewModel(id), User.IsKiraModeModel(id), User.GetKiraModeRestCountModel(id));
    }

    [Fact]
    public void TheFirstNameIsKeptAndLaterOnesAreLockedForAWhile()
    {
        // Names of the staff are refused as words and not as parts of words, or Stafford further
        // down would fail as well.
        foreach (string staff in new[] { "Admin", "The staff" }) Assert.Equal((SvErr.UserNameNgString, ""), Name(User.CreateUser, staff));
        // These look empty without being so: spaces, a zero-width space with a Hangul filler, an
        // empty braille pattern, and an accent without a letter.
        foreach (string blank in new[] { "  ", "\u200B\u3164", "\u2800", "\u0301" }) Assert.Equal((SvErr.UserCreateNoName, ""), Name(User.CreateUser, blank));
        Assert.Equal((SvErr.None, "Mara"), Name(User.CreateUser, "Mara"));
        // Choosing the first name does not start the lock. The change after it does.
        Assert.False(User.isCantChangeUserName);
        Assert.Equal((SvErr.None, "Stafford"), Name(User.SendChangeUserName, "Stafford"));
        // The lock lasts 300 seconds, and 10 of them are allowed for the test's own run time.
        Assert.InRange(User.getChangeUserNameRestrictionRemainingTime.TotalSeconds, 290, 300);

        (SvErr, string) Name(Action<string, Action<SvErr, string>> send, string name)
        {
            SvErr? result = null;
            send(name, (code, _) => result = code);
            ServerWorld.Until(() => result != null);
            return (result.Value, User.userName);
        }
    }

    [Fact]
    public void PresentsAreGivenOnce()
    {
        int money = User.userInfo.money;
        var box = Ask<GetPresentListReceiveData>(done => SocialsvProtoGen.Send(new GetPresentListSendData { is_limited = 1 }, done));
        // Both presents of a new player are of the limited kind.
        Assert.Equal((2, 0, 2), (box.presents.Length, box.unlimited_num, box.limited_num));

        var request = new GetPresentSendData { presentid = [box.presents[0].presentid] };
        var taken = Ask<GetPresentReceiveData>(done => SocialsvProtoGen.Send(request, done));
        Assert.Equal((PresentBoxReceiveRewardType.Money, 500, 0), (taken.results[0].type, taken.results[0].num, taken.not_get));
        Assert.Equal(money + 500, User.userInfo.money);

        // The same request again names a present that is gone. It is counted in not_get and pays
        // nothing.
        taken = Ask<GetPresentReceiveData>(done => SocialsvProtoGen.Send(request, done));
        Assert.Equal((0, 1), (taken.results.Length, taken.not_get));
        Assert.Equal(money + 500, User.userInfo.money);
        // The history holds one entry, so the repeated request has left no trace there.
        Assert.Single(Ask<GetPresentHistoryListReceiveData>(done => SocialsvProtoGen.Send(new GetPresentHistoryListSendData(), done)).histories);
    }

    [Fact]
    public void CoinsThatAnAnswerNamesAreThere()
    {
        // Set on the server, so that the third call below has a capsule to remove.
        servers.World.Players[User.userId].User.capsuleid1 = CapsuleIds.Tailwind;
        // The calls run from left to right. The first tutorial pays 300, the same one again pays
        // nothing, and the capsule brings 50.
        Assert.Equal([300, 0, 50], [Play(), Play(), Earned(() => Ask<RemoveCapsuleReceiveData>(static done => SocialsvProtoGen.Send(new RemoveCapsuleSendData(), done)).rewards)]);

        int Play() => Earned(static () => Ask<EndTutorialReceiveData>(static done =>
            SocialsvProtoGen.Send(new EndTutorialSendData { type = UserTutorialType.IngamePlay }, done)).rewards);

        int Earned(Func<cache.RewardCommon[]> call)
        {
            // The coins are read before the call goes out, and what the answer names is then
            // compared with what the account has really gained.
            int before = User.userInfo.money, named = call().Sum(static reward => reward.num);
            Assert.Equal(before + named, User.userInfo.money);
            return named;
        }
    }

    /// <summary>Matches, missions, films and new levels bring capsules, whether there is a slot for them or not.</summary>
    [Fact]
    public void ACapsuleWithoutASlotWaitsAmongThePresents()
    {
        const int first = CapsuleIds.Tailwind, second = CapsuleIds.FirstAid;
        var player = servers.World.Players[User.userId];
        var (money, presents) = (User.userInfo.money, player.Presents.Count);
        // One capsule for each slot, so these all find a place and no present is added.
        lock (Servers.Program.Work)
            for (int i = 0; i < Rewards.CapsuleSlots; i++) player.MatchRewards.Add(new() { type = RewardType.Capsule, id = first, num = 1 });
        Collect();
        Assert.Equal(presents, player.Presents.Count);
        lock (Servers.Program.Work) player.MatchRewards.Add(new() { type = RewardType.Capsule, id = second, num = 1 });
        Collect();
        // The capsule that is left over is neither sold nor lost: the coins are unchanged, the
        // last slot keeps the first kind, and the newest present is the second.
        Assert.Equal((money, first, second), (User.userInfo.money, User.userInfo.capsuleid4, player.Presents[^1].reward.id));

        // It stays there until a slot is free.
        Assert.Equal(1, Take());
        // Slots count from 0, so slot 3 is capsuleid4.
        Ask<RemoveCapsuleReceiveData>(done => SocialsvProtoGen.Send(new RemoveCapsuleSendData { slot = 3 }, done));
        Assert.Equal(0, Take());
        // The number of presents is back to what it was at the start, so the capsule has moved and
        // has not been doubled.
        Assert.Equal((second, presents), (User.userInfo.capsuleid4, player.Presents.Count));

        // Collecting a match is what hands out the MatchRewards that were put there.
        void Collect() => Ask<FinishActionsvRoomReceiveData>(done => SocialsvProtoGen.Send(new FinishActionsvRoomSendData(), done));
        // Returns how many of the presents could not be taken: 1 while the slots are full, 0 once
        // it has worked.
        int Take() => Ask<GetPresentReceiveData>(done => SocialsvProtoGen.Send(new GetPresentSendData { presentid = [player.LastPresentId] }, done)).not_get;
    }

    [Fact]
    public void TheLoginBonusComesOnceADay()
    {
        var day = servers.World.Now;
        // The clock stands still until the test moves day on, so midnight cannot fall between two
        // calls.
        servers.World.Clock = () => day;
        int coins = User.userInfo.money;
        Assert.Equal(1, Home().login_bonus.Single().login_day);
        Assert.Equal(coins + 300, User.userInfo.money);
        Assert.Empty(Home().login_bonus);
        day = day.AddDays(1);
        Assert.Equal(2, Home().login_bonus.Single().login_day);

        // A player who has the character of the seventh day often enough gets coins for him, as in a draw.
        var player = servers.World.Players[User.userId];
        // Five times is often enough that one more of him is turned into coins.
        player.GiveModel(CharModelIds.Juno, times: 5);
        int money;
        LoginBonusInfo shown;
        // Day 2 has been collected, so this runs five times, for the days 3 to 7. The coins are
        // read anew before each log-in, so the sum below holds those of the seventh day alone.
        do
        {
            day = day.AddDays(1);
            money = player.User.money;
            shown = Home().login_bonus.Single();
        }
        while (shown.login_day < 7);
        Assert.Equal(money + 300, player.User.money);
        // Index 6 is the seventh day. The list has to show the coins that are really given and not
        // the character.
        Assert.Equal(RewardType.Money, shown.rewards[6].rewards.Single().type);

        InHomeReceiveData Home() => Ask<InHomeReceiveData>(done => SocialsvProtoGen.Send(new InHomeSendData(), done));
    }

    [Fact]
    public void TheTutorialDrawIsFreeOnceAndOthersArePaid()
    {
        int points = User.payPointAll;
        var groups = Ask<GetGachaList2ReceiveData>(done => SocialsvProtoGen.Send(new GetGachaList2SendData(), done)).group_list;
        int tutorial = User.serverConstInfo.tutorial_gacha_id;
        Assert.Contains(groups[^1].gacha_list, gacha => gacha.gachaid == tutorial);
        var lineup = Ask<GetGachaLineupReceiveData>(done => SocialsvProtoGen.Send(new GetGachaLineupSendData { gachaid = tutorial }, done));
        // The rates are parts of lineup.one, so together they must make up the whole.
        Assert.Equal(lineup.one, lineup.lineup.Sum(prize => prize.rate));
        // These two must not come out of a draw.
        Assert.DoesNotContain(lineup.lineup, static prize => prize.reward.id is CharModelIds.Perry or SocialMethods.LastBonusModel);

        Assert.True(User.IsTutorial(UserTutorialType.Gacha));
        var result = Draw(tutorial).result.gacha_result_rewards.Single();
        Assert.False(User.IsTutorial(UserTutorialType.Gacha));
        Assert.Equal(points, User.payPointAll);
        Assert.True(User.IsUnlockModel(result.out_lineup.reward.id));

        Draw(tutorial);
        // The first draw was free and ended the tutorial. From the second on each costs 5 points.
        Assert.Equal(points - 5, User.payPointAll);
        Draw(tutorial);
        // Two paid draws have gone through and a third is refused, so a new player starts with at
        // least 10 points and fewer than 15.
        Assert.Equal(SvErr.GachaNotEnoughPaypoint, Refusal(refused => SocialsvProtoGen.Send(new ExecuteGachaSendData { gachaid = tutorial, exec_num = 1 }, null, refused)));

        ExecuteGachaReceiveData Draw(int id) => Ask<ExecuteGachaReceiveData>(done => SocialsvProtoGen.Send(new ExecuteGachaSendData { gachaid = id, exec_num = 1 }, done));
    }

    [Fact]
    public void CapsulesFillTheirSlotsAndAreSoldWhenThereIsNone()
    {
        for (int i = 0; i < 5; i++)
        {
            int money = User.userInfo.money;
            // Asked before the draw: after four capsules the slots are full, and the fifth finds
            // none.
            Assert.Equal(i == 4, User.isCapsuleSlotFull);
            var answer = Ask<ExecuteGachaReceiveData>(done => SocialsvProtoGen.Send(new ExecuteGachaSendData { gachaid = 101, exec_num = 1 }, done));
            var result = answer.result.gacha_result_rewards.Single();
            // A draw costs 200 coins, and what the answer names for a capsule that was given away
            // is added. is_item_full tells the player why he did not keep it.
            Assert.Equal((i == 4 ? 1 : 0, money - 200 + result.result_reward_remove_reward.reward.num), (result.is_item_full, User.userInfo.money));
        }
        Ask<RemoveCapsuleReceiveData>(done => SocialsvProtoGen.Send(new RemoveCapsuleSendData { slot = 2 }, done));
        // GetCapsuleID counts the slots as the request does, from 0.
        Assert.Equal(0, User.GetCapsuleID(2));
    }

    [Fact]
    public void ARenovationTakesItsTimeAndAnAdvertisementShortensIt()
    {
        var now = servers.World.Now;
        servers.World.Clock = () => now;
        Assert.Equal(UserManager.IslandBadgeType.Caution, User.GetIslandMissionBadgeType());
        Ask<RenovationCreateReceiveData>(done => SocialsvProtoGen.Send(new RenovationCreateSendData { renovationid = 1 }, done));
        Assert.Equal(RenovationMissionState.UnderRenovation, State(1));

        // 299 seconds are left of the 3600, just under the 5 minutes that a film takes off. The
        // building is therefore complete without further waiting.
        now = now.AddSeconds(3301); // 5 minutes less than an hour
        Ask<AdsWatchedReceiveData>(done => User.SendAdsWatched("Renovation", false, 1, answer => done(answer)));
        Assert.Equal(RenovationMissionState.Complete, State(1));

        int money = User.userInfo.money;
        Ask<RenovationMissionRewardReceiveData>(done => SocialsvProtoGen.Send(new RenovationMissionRewardSendData { renovationid = 1 }, done));
        // Collecting pays 100 coins and closes the first building, and that in turn opens the
        // second for order.
        Assert.Equal((RenovationMissionState.RewardReceived, RenovationMissionState.UnderOrder, money + 100), (State(1), State(2), User.userInfo.money));

        RenovationMissionState State(int id) => User.islandMission.datas[User.islandMission.FindIndexByKeys(id)].state;
    }

    [Fact]
    public void WhatAMatchBringsWhileTheIslandIsAtWorkCountsForTheNextBuilding()
    {
        // This match comes before the first building is begun, so it must not be counted for the
        // second one.
        Settle(new());
        Ask<RenovationCreateReceiveData>(done => SocialsvProtoGen.Send(new RenovationCreateSendData { renovationid = 1 }, done));
        Settle(new());
        // The second building cannot be ordered yet, but it is counting already.
        var next = servers.World.Players.Look(User.userId).Renovations.Find(static renovation => renovation.renovationid == 2);
        Assert.Equal((RenovationMissionState.NotOrdered, 1), (next.state, next.param1)); // not the match before
    }

    [Fact]
    public void TheMvpForTheIslandIsTheOneOfTheResult()
    {
        var player = servers.World.Players.Look(User.userId);
        // With the first building done, the matches count for the second, whose param2 is read
        // below.
        player.Renovations[0].state = RenovationMissionState.RewardReceived;
        PlayerResultInfo me = new() { userid = User.userId, score = 20 }, other = new() { userid = -1, score = 30 };
        // With 20 points against 30 he is not the best in either role, so the count stays at 0.
        Assert.Equal((0, 0), (Play(me, other), Play(other, me)));
        other.score = 10;
        // With 20 against 10 he is the best both times. The count adds up over the matches, so the
        // second call returns 2.
        Assert.Equal((1, 2), (Play(me, other), Play(other, me)));

        int Play(PlayerResultInfo drifter, PlayerResultInfo psychopath)
        {
            lock (Servers.Program.Work) servers.World.Settle(new proto.IngameResult { drifter = [drifter], psychopath = psychopath }, me);
            return player.Renovations[1].param2;
        }
    }

    /// <summary>As when the clock was wrong while he played, or an island takes less time in a newer version.</summary>
    [Fact]
    public void WhoseClockIsSetBackNeedNotWaitUntilItIsThereAgain()
    {
        // The account is used with a clock that is a year ahead, and is then looked at with the
        // right one. The times stored until then lie in the future.
        var now = servers.World.Now.AddYears(1);
        servers.World.Clock = () => now;
        Ask<RenovationCreateReceiveData>(done => SocialsvProtoGen.Send(new RenovationCreateSendData { renovationid = 1 }, done));
        Assert.Equal(1, Watch());
        Ask<RequestFriendReceiveData>(done => SocialsvProtoGen.Send(new RequestFriendSendData { userid = 1 }, done));
        Ask<ChangeUserNameReceiveData>(done => SocialsvProtoGen.Send(new ChangeUserNameSendData { name = "Mara" }, done));
        Assert.True(User.isCantChangeUserName);

        now = now.AddYears(-1);
        // Measured against the time of the last film the interval would end in a year. A time in
        // the future must not hold anything up: the film pays, the building is complete, the
        // friend has agreed and the name is free.
        Assert.Equal(1, Watch());
        Assert.Equal(RenovationMissionState.Complete, User.islandMission.datas[User.islandMission.FindIndexByKeys(1)].state);
        Assert.Single(Ask<GetFriendListReceiveData>(done => SocialsvProtoGen.Send(new GetFriendListSendData(), done)).friend_list);
        Assert.False(User.isCantChangeUserName);
    }

    /// <summary>Friends may play from another part of the world.</summary>
    [Fact]
    public void TimesAreTheSameMomentInEveryTimeZone()
    {
        var time = new DateTime(2026, 7, 1, 12, 0, 0, DateTimeKind.Utc);
        ServerWorld.MoveTo("America/New_York");
        // 12:00 UTC is written as 8:00 in New York and read in Tokyo. Without its offset the text
        // would be taken for 8:00 there, which is 23:00 UTC of the day before.
        string text = Servers.World.Text(time.ToLocalTime());
        ServerWorld.MoveTo("Asia/Tokyo");
        Assert.Equal(time, DateTime.Parse(text, CultureInfo.InvariantCulture).ToUniversalTime());
    }

    /// <summary>The host flies west, or lives where this day begins at one o'clock.</summary>
    [Theory]
    [InlineData("Europe/Berlin", "America/New_York"), InlineData("Asia/Beirut", "Asia/Beirut")]
    public void ADayBringsOneLoginBonusWhereverTheHostIs(string zone, string next)
    {
        // The clock reads 20:00 on 28 March in whichever zone the process is, so the date stays
        // the same after the move although the moment is another.
        servers.World.Clock = static () => new DateTime(2027, 3, 28, 20, 0, 0, DateTimeKind.Local);
        ServerWorld.MoveTo(zone);
        Assert.Single(Ask<InHomeReceiveData>(done => SocialsvProtoGen.Send(new InHomeSendData(), done)).login_bonus);
        // A day that was stored as midnight in Berlin would be 19:00 on 27 March in New York, and
        // would bring a second bonus.
        ServerWorld.MoveTo(next);
        Refusal(refused => SocialsvProtoGen.Send(new MissionRewardSendData { missionid = 5 }, null, refused)); // reads him as he is stored
        Assert.Empty(Ask<InHomeReceiveData>(done => SocialsvProtoGen.Send(new InHomeSendData(), done)).login_bonus);
    }

    /// <param name="begin">Shortly before the clocks change.</param>
    [Theory]
    [InlineData("2027-03-28T00:50Z"), InlineData("2027-10-31T00:50Z")]
    public void BuildingTakesItsTimeWhenTheClocksChange(string begin)
    {
        ServerWorld.MoveTo("Europe/Berlin");
        var now = DateTimeOffset.Parse(begin, CultureInfo.InvariantCulture);
        // The moment is kept with its offset and turned into local time at each call, so adding
        // minutes to it crosses the change of the clocks correctly.
        servers.World.Clock = () => now.LocalDateTime;
        Ask<RenovationCreateReceiveData>(done => SocialsvProtoGen.Send(new RenovationCreateSendData { renovationid = 1 }, done));
        // The minutes add up to 1, 31 and 61 after the order, and the building takes 60. By the
        // clock on the wall it would be ready after 31 minutes in March, when an hour is skipped,
        // and not even after 61 in October, when one comes twice.
        Assert.Equal([false, false, true], new[] { 1, 30, 30 }.Select(minutes =>
        {
            now = now.AddMinutes(minutes);
            Ask<RenovationMissionGetListReceiveData>(done => SocialsvProtoGen.Send(new RenovationMissionGetListSendData(), done));
            return User.islandMission.datas[User.islandMission.FindIndexByKeys(1)].state == RenovationMissionState.Complete;
        }));
    }

    [Fact]
    public void AMissionGivesItsRewardOnceAndBeginsAnew()
    {
        var now = servers.World.Now;
        servers.World.Clock = () => now;
        const int id = 20100;
        // No mission has the number 5, and such a request is refused.
        Assert.Equal(SvErr.MissionNotFound, Refusal(refused => SocialsvProtoGen.Send(new MissionRewardSendData { missionid = 5 }, null, refused)));
        Ask<AdsWatchedReceiveData>(done => User.SendAdsWatched("Renovation", false, 0, answer => done(answer))); // any film will do
        Assert.Equal(MissionState.Clear, Mission.state);

        // The request names the receive_count that the client knows, and so tells the server which
        // round of the mission it means.
        var request = new MissionRewardMultiSendData { receives = [new() { missionid = id, receive_count = Mission.receive_count }] };
        var answer = Ask<MissionRewardMultiReceiveData>(done => SocialsvProtoGen.Send(request, done));
        Assert.Equal([PresentBoxReceiveRewardType.Title, PresentBoxReceiveRewardType.Money], answer.results.Select(result => result.type));
        Assert.True(User.userTitle.FindIndexByKeys(5) >= 0);
        // The same request again names the round that has been paid, and is answered as a reset
        // without a second reward. With the present count it is refused because the mission is not
        // cleared.
        Assert.Equal(1, Ask<MissionRewardMultiReceiveData>(done => SocialsvProtoGen.Send(request, done)).is_mission_reset);
        Assert.Equal(SvErr.MissionNotCleared, Refusal(refused =>
            SocialsvProtoGen.Send(new MissionRewardSendData { missionid = id, receive_count = Mission.receive_count }, null, refused)));

        now = now.AddDays(7);
        Ask<MissionGetListReceiveData>(done => SocialsvProtoGen.Send(new MissionGetListSendData(), done));
        // A week later the mission is open again, and receive_count still tells that it has been
        // paid once.
        Assert.Equal((MissionState.Receive, 1), (Mission.state, Mission.receive_count));
    }

    [Fact]
    public void TheWeeksPrizeWaitsForThePlayer()
    {
        // So high a score that it reaches the best class.
        Settle(new() { score = 1_000_000 });
        // Several weeks pass without a log-in, and the prize of the week that was played must
        // still be there.
        var later = servers.World.Now.AddDays(30);
        servers.World.Clock = () => later;
        Assert.Equal(Ranking2Class.A, Ask<InHomeReceiveData>(done => SocialsvProtoGen.Send(new InHomeSendData(), done)).ranking_reward.Single().ranking_class);
    }

    /// <summary>An empty battery leaves the clock in the year 2000.</summary>
    /// <param name="played">The day of a match, as the clock tells it.</param>
    /// <param name="then">The day that it tells at the next log-in.</param>
    /// <param name="last">The same for the log-in after that.</param>
    [Theory]
    [InlineData(0, -9000, 0, true), InlineData(0, -1, 0, true), InlineData(7, 0, 7, true), InlineData(400, 0, 0, true), InlineData(400, 0, 1, false)]
    public void AClockThatIsSetBackTakesNothing(int played, int then, int last, bool isKept)
    {
        // Read once, so the days of all three log-ins count from the same moment.
        var now = servers.World.Now;
        LogInOn(played);
        Settle(new() { score = 1000 });
        LogInOn(then);
        LogInOn(last);
        // With (7, 0, 7) the log-in on day 0 must not wipe what was done on day 7. With (400, 0,
        // 1) the clock has been put right and a new day has begun since, so the mission starts
        // again.
        Assert.Equal(isKept ? MissionState.Clear : MissionState.Receive, User.mission.datas[User.mission.FindIndexByKeys(10100)].state);
        if (isKept) Assert.Equal(1000, Ask<Ranking2GetReceiveData>(done => SocialsvProtoGen.Send(new Ranking2GetSendData(), done)).now.Single().mypoint);

        // Going home is where the server notices a new day, so this is enough for a log-in.
        void LogInOn(int day)
        {
            servers.World.Clock = () => now.AddDays(day);
            Ask<InHomeReceiveData>(done => SocialsvProtoGen.Send(new InHomeSendData(), done));
        }
    }

    [Fact]
    public void ASearchFindsThoseFirstWhoCanBeAsked()
    {
        lock (global::Servers.Program.Work)
            for (int i = 0; i < 30; i++)
            {
                var other = servers.World.Players.Add();
                // Both names contain the letter r, and the 25 friends are added before the
                // strangers. In the order of their ids the first five would all be friends.
                other.User.name = i < 25 ? "Friend" : "Stranger";
                // A friendship is two entries, one on either side. One alone is a request.
                if (i < 25) (other.Friends[User.userId], servers.World.Players[User.userId].Friends[other.Id]) = (servers.World.Now, servers.World.Now);
            }
        var found = Ask<SearchUserReceiveData>(done => SocialsvProtoGen.Send(new SearchUserSendData { name = "r" }, done)).search_list;
        Assert.All(found.Take(5), static other => Assert.Equal("Stranger", other.name));
    }

    /// <summary>
    /// Looked up at each use, so it shows the mission as the latest answer left it.
    /// </summary>
    private MissionReceiveInfo Mission => User.mission.datas[User.mission.FindIndexByKeys(20100)];

    [Fact]
    public void FriendsAreTwoWhoWantEachOther()
    {
        var now = servers.World.Now;
        servers.World.Clock = () => now;
        Ask<RequestFriendReceiveData>(done => SocialsvProtoGen.Send(new RequestFriendSendData { userid = 1 }, done));
        // The request has been sent, but the other side has not agreed yet.
        Assert.Equal((0, 1), (List().friend_list.Length, List().send_request_list.Length));
        Assert.Equal(SvErr.FriendStateSendingRequest, Refusal(refused => SocialsvProtoGen.Send(new RequestFriendSendData { userid = 1 }, null, refused)));

        now = now.AddMinutes(1);
        // Player 1 agrees by himself once a minute has passed. No call is needed for it.
        Assert.Equal(FriendState.Friend, List().friend_list.Single().state);
        Ask<ReleaseFriendReceiveData>(done => SocialsvProtoGen.Send(new ReleaseFriendSendData { userid = 1 }, done));
        Assert.Empty(List().friend_list);

        int[] asking = [AddWhoAsks(), AddWhoAsks()];
        // Requests are listed in the order in which these two were added.
        Assert.Equal(asking, List().receive_request_list.Select(static other => other.userid));
        Ask<AllowRequestFriendReceiveData>(done => SocialsvProtoGen.Send(new AllowRequestFriendSendData { userid = asking[0] }, done));
        Ask<DenyRequestFriendReceiveData>(done => SocialsvProtoGen.Send(new DenyRequestFriendSendData { userid = asking[1] }, done));
        // The one who was allowed is a friend now, and the one who was denied is in neither list.
        Assert.Equal((1, 0), (List().friend_list.Length, List().receive_request_list.Length));

        GetFriendListReceiveData List() => Ask<GetFriendListReceiveData>(done => SocialsvProtoGen.Send(new GetFriendListSendData(), done));

        int AddWhoAsks()
        {
            // Enters the wish on the other player's side alone, and so makes a request that this
            // player receives.
            lock (global::Servers.Program.Work)
            {
                var other = servers.World.Players.Add();
                (other.User.name, other.Friends[User.userId]) = ("Ben", now);
                return other.Id;
            }
        }
    }

    [Fact]
    public void ARoomCanBeOpenedFoundAndEntered()
    {
        // The palm takes two UTF-16 units, so the name has 17. A cut after 16 would leave half a
        // character behind, and therefore 15 remain. The comment is cut to 64.
        var wanted = new CreateActionsvRoomSendData { room_name = new string('a', 15) + "🌴", room_comment = new string('b', 999) };
        var created = Ask<CreateActionsvRoomReceiveData>(done => SocialsvProtoGen.Send(wanted, done)).res;
        var rooms = List();
        var mine = rooms.Single(room => room.is_self > 0);
        var other = rooms.First(room => room.is_self == 0);
        // His own room comes first, although the other one is older.
        Assert.True(Array.IndexOf(rooms, mine) < Array.IndexOf(rooms, other)); // the bots' room was there before
        Assert.Equal((created.roomid, 15, 64), (mine.roomid, mine.name.Length, mine.comment.Length));
        Assert.Equal(16, created.crypto_key.Length);

        var entered = Ask<ReserveActionsvRoomOfferIdReceiveData>(done => SocialsvProtoGen.Send(new ReserveActionsvRoomOfferIdSendData { offerid = other.offerid }, done));
        // The number that friends type in leads to the same room as the list does.
        Assert.Equal((other.roomid, other.owner_userid), (entered.res.roomid, entered.room_info.owner_userid));
        Assert.Equal(SvErr.RoomNotFound, Refusal(refused => SocialsvProtoGen.Send(new ReserveActionsvRoomSendData { roomid = 999 }, null, refused)));

        // Friends find the next room by the same number, and by its owner's name if it has none.
        lock (Servers.Program.Work)
        {
            // The first room is closed, so that he can open another one.
            servers.World.Lobby.Find(User.userId, mine.roomid).Room.Close();
            servers.World.Players[User.userId].User.name = "Marisol";
        }
        Ask<CreateActionsvRoomReceiveData>(done => SocialsvProtoGen.Send(new CreateActionsvRoomSendData { room_name = "  " }, done));
        // The filter on roomid makes sure that this is the new room and not the first one.
        var next = List().Single(room => room.is_self > 0 && room.roomid != mine.roomid);
        Assert.Equal((mine.offerid, "Marisol"), (next.offerid, next.name));

        cache.RoomInfo[] List() => Ask<GetActionsvRoomListReceiveData>(done => SocialsvProtoGen.Send(new GetActionsvRoomListSendData(), done)).rooms;
    }

    [Fact]
    public void AMatchIsCollectedOnceAndCountsForMissionsTheIslandAndTheRanking()
    {
        var me = new PlayerResultInfo { userid = User.userId, is_escape = 1, score = 1000, money = 20, log_raft_stone_value = 3 };
        // The match begins. A player who is cut off from it is not led elsewhere.
        Ask<EndTutorialReceiveData>(done => SocialsvProtoGen.Send(new EndTutorialSendData { type = UserTutorialType.FirstBattleRun }, done));
        // The first match has only begun, so its tutorial stays open. It ends when the result is
        // collected.
        Assert.True(User.IsTutorial(UserTutorialType.FirstBattleRun));
        lock (Servers.Program.Work)
            servers.World.Settle(new proto.IngameResult { drifter = [me, new() { userid = -1 }], psychopath = { userid = -2 } }, me);

        int money = User.userInfo.money;
        var first = Finish();
        // A match that is played to its end brings 150 experience and a quarter of the score, here
        // 150 + 250, and 100 coins besides those that were found, here 100 + 20.
        Assert.Equal((400, 120), (first.exp, first.rewards.Single().num));
        Assert.Equal((3, 400L, 1), (User.userInfo.level, User.userInfo.exp, first.lvup_rewards.Length)); // the coins of both levels in one sum
        Assert.Equal(money + 120 + first.lvup_rewards.Sum(reward => reward.num), User.userInfo.money);
        Assert.False(User.IsLock(UserUnlockState.PlayerMatching));
        Assert.False(User.IsTutorial(UserTutorialType.FirstBattleRun));
        foreach (int done in new[] { 10001, 10100 }) Assert.Equal(MissionState.Clear, User.mission.datas[User.mission.FindIndexByKeys(done)].state);
        // The result has been collected, so a second call brings nothing more.
        Assert.Equal(0, Finish().exp);

        var ranking = Ask<Ranking2GetReceiveData>(done => SocialsvProtoGen.Send(new Ranking2GetSendData(), done)).now.Single();
        // myrank counts from 1, the list from 0.
        Assert.Equal((1000, User.userId), (ranking.mypoint, ranking.top100[ranking.myrank - 1].userid));

        FinishActionsvRoomReceiveData Finish() => Ask<FinishActionsvRoomReceiveData>(done => SocialsvProtoGen.Send(new FinishActionsvRoomSendData(), done));
    }

    /// <summary>If others have the same right, they take turns. A player who dies and then leaves has used his right, too.</summary>
    [Theory]
    [InlineData(Game.IngameResult.Win, 0), InlineData(Game.IngameResult.Cancel, 60)]
    public void AFilmMakesThePlayerThePsychopathOfOneWholeMatch(Game.IngameResult last, int deadTime)
    {
        var player = servers.World.Players[User.userId];
        // The film is offered from this level on.
        player.User.level = global::Servers.World.Constants.user_level_unlock_psychopath_select;
        Assert.Equal((true, 0), Right());
        Ask<AdsWatchedReceiveData>(done => User.SendAdsWatched("PsychopathFix", false, 0, answer => done(answer)));
        Assert.Equal((false, 1), Right());
        Settle(new());
        // A match as a drifter does not use up the right. Waiting makes it stronger, so those who
        // have waited longest come first.
        Assert.Equal((false, 2), Right());
        // Lends him a character, so that the test can see when he gets his own back.
        player.Lend(CharModelIds.Barnaby);
        SettleAsPsychopath(Game.IngameResult.Cancel);
        Assert.Equal((false, 2, CharModelIds.Barnaby), (Right().IsOffered, Right().Strength, player.User.modelid)); // the host has called the match off
        SettleAsPsychopath(Game.IngameResult.Cancel, deadTime: 60, leaveTime: 1);
        Assert.Equal((2, CharModelIds.Barnaby), (Right().Strength, player.User.modelid)); // he has never come, and somebody has struck his body down
        // The two rows are a match that was won and one that he left in the moment of his death.
        // Either uses up the right, takes the lent character back and lets the film be offered
        // again.
        SettleAsPsychopath(last, deadTime, leaveTime: deadTime);
        Assert.Equal((true, 0, 0), (Right().IsOffered, Right().Strength, player.ModelBeforeLent));

        void SettleAsPsychopath(Game.IngameResult result, int deadTime = 0, int leaveTime = 0)
        {
            var me = new PlayerResultInfo { userid = User.userId, result = result, dead_time = deadTime, leave_time = leaveTime };
            lock (Servers.Program.Work) servers.World.Settle(new proto.IngameResult { drifter = [], psychopath = me }, me);
        }

        (bool IsOffered, int Strength) Right()
        {
            // Asks the methods on the server directly, so that the question itself sends no call
            // and changes nothing.
            var methods = new SocialMethods(servers.World, player, global::Servers.Caller.Own);
            return (methods.OfferedAds().Any(static film => film.placementid == "PsychopathFix"), methods.ForRoom().psychopath_filter);
        }
    }

    [Fact]
    public void ACapsuleIsGoneOnceItIsUsed()
    {
        const int capsule = CapsuleIds.Tailwind, help = CapsuleIds.FirstAid;
        var player = servers.World.Players[User.userId];
        (player.User.capsuleid1, player.User.help_capsuleid) = (capsule, help);
        // He comes back with both, so neither has been used.
        Return(capsule, help);
        Assert.Equal((capsule, help), (player.User.capsuleid1, player.User.help_capsuleid));
        // The helping capsule has been used, and must go without touching the other.
        Return(capsule, 0);
        Assert.Equal((capsule, 0), (player.User.capsuleid1, player.User.help_capsuleid));
        // have_help_capsuleid names a capsule that he no longer owns by now. That must do no harm.
        Return(0, 0);
        Assert.Equal(0, player.User.capsuleid1);

        // He had both with him, and brings these back.
        void Return(int capsuleLeft, int helpLeft) =>
            Settle(new() { have_capsuleid = capsule, capsuleid = capsuleLeft, have_help_capsuleid = help, help_capsuleid = helpLeft });
    }

    /// <summary>The player has lost the connection to the first match, and has joined friends in another.</summary>
    [Fact]
    public void AResultTellsOfItsOwnMatchAloneAndThePresentsOfTheOneBefore()
    {
        // This result is never collected before the next match ends. 600 points are worth 150 +
        // 150 experience, enough for level 3.
        Settle(new() { money = 7, score = 600 });
        Settle(new() { money = 9 });
        var result = Ask<FinishActionsvRoomReceiveData>(done => SocialsvProtoGen.Send(new FinishActionsvRoomSendData(), done));
        // The answer tells of the second match alone: 150 experience, 100 + 9 coins, and no new
        // level, since that belongs to the first.
        Assert.Equal((150, 109, 0), (result.exp, result.rewards.Single().num, result.lvup_rewards.Length));
        // The first match is settled through the presents: 100 + 7 coins and the reward for the
        // level, each with a text that explains it.
        Assert.Equal([("Match lost: 0 of 1 escaped. +300 experience", 107), ("You have reached level 3.", 200)],
            servers.World.Players.Look(User.userId).Presents.TakeLast(2).Select(static present => (present.comment, present.reward.num)));
    }

    [Fact]
    public void AMatchThatWasBrokenOffPaysForTheTimeThatWasPlayedAndNoMore()
    {
        // He left after 60 seconds and 240 remained, so he has played a fifth of the match.
        var me = new PlayerResultInfo { userid = User.userId, result = Game.IngameResult.Cancel, leave_time = 60, score = 40, money = 4 };
        lock (Servers.Program.Work)
            servers.World.Settle(new proto.IngameResult { drifter = [new() { userid = -1 }], psychopath = me, remaining_time = 240 }, me);
        var answer = Ask<FinishActionsvRoomReceiveData>(done => SocialsvProtoGen.Send(new FinishActionsvRoomSendData(), done));
        // The fixed parts are paid for that fifth, and what he has earned himself is paid in full:
        // a quarter of 40 points, and the 4 coins.
        Assert.Equal((150 / 5 + 10, 100 / 5 + 4), (answer.exp, answer.rewards.Single().num));
        Assert.Equal(MissionState.Receive, User.mission.datas[User.mission.FindIndexByKeys(10100)].state);
        // A match that was broken off counts neither as a win nor for the ranking of the week.
        Assert.Equal((0, 0), (servers.World.Players.Look(User.userId).Wins.Count, servers.World.Players.Look(User.userId).WeekPoints));
    }

    [Fact]
    public void ANumberOfARoomCannotBeGuessed()
    {
        var codes = new HashSet<SvErr>();
        for (int i = 0; i < 25; i++)
            codes.Add(Refusal(refused => SocialsvProtoGen.Send(new ReserveActionsvRoomOfferIdSendData { offerid = i }, null, refused)));
        // After a number of wrong guesses the answer changes from not found to a request to wait,
        // so going through the numbers leads nowhere.
        Assert.Equal([SvErr.RoomNotFound, SvErr.RoomMatchingRetry], codes);
    }

    [Fact]
    public void OnlyTheHostsOwnMachineMakesAnyNumberOfPlayers()
    {
        // From another machine 10 of the 20 new devices get an account, from the host's own all of
        // them.
        Assert.Equal((10, 20), (Make("10.0.0.2"), Make("127.0.0.1")));

        int Make(string address)
        {
            // The login server is asked without a connection, because the address of the caller
            // could not be chosen otherwise. It is also part of each uuid, so that the two runs do
            // not meet the same accounts.
            var caller = new global::Servers.Caller(System.Net.IPAddress.Parse(address), address);
            lock (global::Servers.Program.Work)
                return Enumerable.Range(0, 20).Select(i => new LoginSendData { uuid = address + i, hash_token = Tokens.GetHashToken(address + i) })
                    .Count(request => Json.Read<LoginReceiveData>(servers.Servers.Login.Answer("login", Json.Write(request), caller)).res_code == (int)SvErr.LoginNewAccount);
        }
    }

    [Fact]
    public async System.Threading.Tasks.Task CallsThatTheGameNeverMakesCostTheOthersNothing()
    {
        // A film with an unknown name is refused like any other wrong request.
        Assert.Equal(SvErr.Generic, Refusal(refused => SocialsvProtoGen.Send(new AdsWatchedSendData { placementid = "Unheard of" }, null, refused)));
        using var client = new System.Net.Http.HttpClient();
        using var body = new System.Net.Http.ByteArrayContent(new byte[100_000]);
        using var answer = await client.PostAsync(servers.World.ApiUrl + "GetPresent", body);
        // The body of 100,000 bytes is turned down for its size before anybody reads it as a
        // request.
        Assert.Equal(System.Net.HttpStatusCode.RequestEntityTooLarge, answer.StatusCode);
        // %0d%0a is a line break, which must not get into headers or logs by way of the name of a
        // picture.
        using var picture = await client.GetAsync(servers.World.WebUrl + "pictures/%0d%0a");
        Assert.Equal(System.Net.HttpStatusCode.NotFound, picture.StatusCode);
    }

    /// <summary>Each fault would write its stack into the log, until that holds nothing else.</summary>
    [Fact]
    public void RequestsThatLackSomethingAreNoFaults()
    {
        lock (global::Servers.Program.Work)
        {
            var social = new SocialServer(servers.World);
            // The session key goes in front of each request, and the answer begins with the one
            // for the next call.
            string key = social.Open(servers.World.Players[User.userId]);
            foreach (string method in SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME)
            {
                if (typeof(Json).Assembly.GetType($"proto.{method}SendData") is not { } request) continue;
                // Fields of value types cannot be null in the record. Arrays are tried twice, as
                // null and with a null inside.
                foreach (var field in request.GetFields().Where(static field => !field.FieldType.IsValueType))
                    foreach (string value in field.FieldType.IsArray ? ["null", "[null]"] : new[] { "null" })
                        try
                        {
                            // One field is sent at a time, as in key{"name":null}. Any exception
                            // other than JsonException fails the test.
                            string answer = social.Answer(method, $"{key}{{\"{field.Name}\":{value}}}", global::Servers.Caller.Own).Text;
                            key = answer[..answer.IndexOf('{')];
                        }
                        catch (System.Text.Json.JsonException)
                        {
                            // The method may have changed something before it was refused. The key
                            // stays as it is, since no answer has brought a new one.
                            servers.World.Players.Rollback(); // refused without a word
                        }
            }
        }
    }

    /// <summary>To a friend's program 127.0.0.1 is the friend's own machine.</summary>
    [Fact]
    public void AnswersNameTheServersAsTheCallerDoes()
    {
        lock (global::Servers.Program.Work)
        {
            var social = new SocialServer(servers.World);
            string key = social.Open(servers.World.Players[User.userId]);
            var friend = new global::Servers.Caller(System.Net.IPAddress.Parse("10.0.0.2"), "10.0.0.1");
            foreach (string method in SocialsvProtoGen.SOCIALSV_PROTO_METHOD_NAME.Where(static name => name != ""))
            {
                string answer = social.Answer(method, key + "{}", friend).Text;
                Assert.DoesNotContain("127.0.0.1", answer);
                // The next call needs the key that this answer begins with.
                key = answer[..answer.IndexOf('{')];
            }
        }
    }

    [Fact]
    public async System.Threading.Tasks.Task WhoDoesNotNameTheServerIsRefused()
    {
        using var caller = new System.Net.Sockets.TcpClient("127.0.0.1", new Uri(servers.Address).Port);
        using var line = caller.GetStream();
        // Written by hand, because HttpClient would add the Host header. HTTP/1.0 allows a request
        // without one, so it is the server that has to insist.
        await line.WriteAsync("POST /login/gatein.php HTTP/1.0\r\nContent-Length: 2\r\n\r\n{}"u8.ToArray());
        Assert.Contains(" 400 ", await new System.IO.StreamReader(line).ReadLineAsync());
    }

    [Fact]
    public void NobodyTakesAllRooms()
    {
        var (greedy, other) = (System.Net.IPAddress.Parse("10.0.0.7"), System.Net.IPAddress.Parse("10.0.0.8"));
        lock (global::Servers.Program.Work)
        {
            for (int id = 1; id <= 5; id++) Open(id, greedy);
            // One address may hold five rooms. The sixth is refused, but somebody else can still
            // open one.
            Assert.Equal(SvErr.RoomFull, Assert.Throws<Refusal>(() => Open(6, greedy)).Code);
            Open(7, other);
            for (int id = 8; id <= 14; id++) Open(id, System.Net.IPAddress.Loopback); // the host's own program
        }

        // Goes to the lobby itself, so that the address can be chosen.
        void Open(int id, System.Net.IPAddress from) => servers.World.Lobby.Open(
            new() { userid = id, user_name = "", room_name = "", room_comment = "", worker_type = WorkerType.FreePlay }, from);
    }

    [Fact]
    public void TextsOfPlayersKeepToTheirLine()
    {
        Ask<UpdateCommentReceiveData>(done => SocialsvProtoGen.Send(new UpdateCommentSendData { comment = "one\r\ntwo\u2028three" }, done));
        // The carriage return and the line feed become a space each, hence two, and the line
        // separator U+2028 becomes one.
        Assert.Equal("one  two three", User.userInfo.comment);
    }

    [Fact]
    public void ACallWhoseAnswerWasLostCanBeRepeatedWithoutBeingDoneTwice()
    {
        int money = User.userInfo.money;
        bool isLost = false, isDone = false;
        Action<long, string> lose = (_, _) => isLost = true;
        SocialsvProtoGen.onErrorRecvCall += lose;
        // The connection is cut instead of an answer, so the client cannot know whether its call
        // was carried out.
        servers.Faults.Spoil = static _ => static (http, _) =>
        {
            http.Abort();
            return System.Threading.Tasks.Task.CompletedTask;
        };
        SocialsvProtoGen.Send(new GetPresentSendData { presentid = [1] }, _ => isDone = true);
        ServerWorld.Until(() => isLost);
        // The event is static, so the handler would otherwise stay on for later tests.
        SocialsvProtoGen.onErrorRecvCall -= lose;
        // The client has heard nothing yet, so its own copy still shows the old sum.
        Assert.Equal(money, User.userInfo.money);

        servers.Faults.Spoil = null;
        // Sends the call again that had no answer.
        HttpClient.instance.Retry();
        ServerWorld.Until(() => isDone);
        Assert.Equal(money + 500, User.userInfo.money);
        // One of the two presents is left. The repeated call has been answered, and the present
        // was given once.
        Assert.Equal(1, Ask<GetPresentListReceiveData>(done => SocialsvProtoGen.Send(new GetPresentListSendData(), done)).limited_num);
    }

    [Fact]
    public void AnAccountMovesToAnotherDevice()
    {
        int id = User.userId;
        // Kept, so that the test can become the old device again further down.
        string oldDevice = PlayerPrefsWrapper.GetUuid(), oldCode = Kyv.AuthCode.Get();
        var code = Ask<InheritCodePublishReceiveData>(done => SocialsvProtoGen.Send(new InheritCodePublishSendData(), done));

        // Forgets the account on this side, as a new device would know nothing of it.
        PlayerPrefsWrapper.DeleteGame();
        servers.RestartClient();
        Assert.Equal(SvErr.InheritCodeNotExist, Enter("WRONGCODE1"));
        Assert.Equal(SvErr.None, Enter(code.inherit_code));
        servers.RestartClient();
        servers.LogIn();
        Assert.Equal(id, User.userId);

        // The old device is told so once, and then begins with a new player.
        PlayerPrefsWrapper.ForceUpdateUUID(oldDevice);
        // With its old uuid and code the client is the first device once more, whose account has
        // moved away.
        Kyv.AuthCode.Set(oldCode, force: true);
        servers.RestartClient();
        string told = "";
        UserManager.OpenErrorMessage = (text, _, _) => told = text;
        User.Login(null, null);
        ServerWorld.Until(() => told != "");
        Assert.Equal("Not you.", told);
        servers.RestartClient();
        // The refused device has dropped its old identity, so this log-in makes a new account and
        // does not fail a second time.
        servers.LogIn();
        Assert.NotEqual(id, User.userId);

        SvErr Enter(string inheritCode)
        {
            bool isIn = NetworkManager.isValidLogin;
            // A code can be entered once the client has passed the gate, but before it logs in.
            // The second call finds that done already.
            if (!isIn) User.GateinOnly(_ => isIn = true, null);
            ServerWorld.Until(() => isIn);
            int? result = null;
            Assert.True(NetworkManager.ilogin.SendInheritCodeEnter2("new device", inheritCode, (code, _) => result = code));
            ServerWorld.Until(() => result != null);
            return (SvErr)result;
        }
    }

    [Fact]
    public void AHandOverWithoutACodeIsNone()
    {
        string uuid = PlayerPrefsWrapper.GetUuid();
        // Only the answer to InheritCodeEnter2 is replaced, by one that claims success and carries
        // no data. For other methods null leaves the answer alone.
        servers.Faults.Spoil = static method => method != "InheritCodeEnter2" ? null : static (http, _) => http.Response.WriteAsync("k{\"res_code\":0}\n{}");
        servers.RestartClient();
        bool isIn = false;
        User.GateinOnly(_ => isIn = true, null);
        ServerWorld.Until(() => isIn);
        int? result = null;
        NetworkManager.ilogin.SendInheritCodeEnter2("new device", "ABCDEFGHJK", (code, _) => result = code);
        ServerWorld.Until(() => result != null);
        // The client reports a failure and keeps its uuid. Had it believed the answer, the device
        // would have lost its own account for nothing.
        Assert.Equal(((int)SvErr.Generic, uuid), (result, PlayerPrefsWrapper.GetUuid()));
    }

    [Fact]
    public void AnAdvertisementPaysOnceInItsInterval()
    {
        var now = servers.World.Now;
        servers.World.Clock = () => now;
        // The second film follows at the same moment, so it brings nothing. A minute later it pays
        // again.
        Assert.Equal([1, 0], [Watch(), Watch()]);
        now = now.AddMinutes(1);
        Assert.Equal(1, Watch());
    }

    [Fact]
    public void AFilmForMoreExperienceIsOfferedWhileThereIsALevelToReach()
    {
        Settle(new()); // after the first match nothing is offered
        var player = servers.World.Players[User.userId];
        Assert.Equal((true, false), (IsOffered(level: 1), IsOffered(level: 2)));

        // Puts him one point below the next level, so that the match itself lifts him over it.
        // What counts is then whether more experience could still be of use to him.
        bool IsOffered(short level)
        {
            (player.User.level, player.User.exp) = (level, UserLevelContainer.instance.Get(level + 1).need_total_exp - 1);
            (player.MatchExp, player.LastBonus) = (0, default);
            // MatchExp and LastBonus have been cleared above, so the first call leaves nothing
            // behind for the second.
            Settle(new());
            return new SocialMethods(servers.World, player, global::Servers.Caller.Own).OfferedAds().Any(static film => film.placementid == "InGameDoubleReward");
        }
    }

    /// <summary>A match ends in which he was the only drifter.</summary>
    private void Settle(PlayerResultInfo me)
    {
        // The userid is set here, so callers fill in just the fields that matter to them. The
        // rewards wait on the server until FinishActionsvRoom collects them.
        me.userid = User.userId;
        lock (Servers.Program.Work) servers.World.Settle(new proto.IngameResult { drifter = [me], psychopath = { userid = -2 } }, me);
    }

    /// <summary>How much a film at home brings.</summary>
    private int Watch() => Ask<AdsWatchedReceiveData>(done => User.SendAdsWatched("HomeBonus", false, 0, answer => done(answer))).reward.Length;

    /// <summary>
    /// Sends one call and returns its record. A refusal does not set isDone, so a call that is
    /// meant to be refused has to go through Refusal. The name of the type tells which answer was
    /// missing.
    /// </summary>
    private static T Ask<T>(Action<RecvSuccessCallback<T>> send)
    {
        T answer = default;
        bool isDone = false;
        send(record => (answer, isDone) = (record, true));
        ServerWorld.Until(() => isDone, typeof(T).Name);
        return answer;
    }

    /// <summary>
    /// The counterpart of Ask: it waits for the warning callback and returns its code. Callers pass
    /// null for success, as they do not expect any.
    /// </summary>
    private static SvErr Refusal(Action<RecvWarningCallback> send)
    {
        SvErr? result = null;
        send((code, _) =>
        {
            result = (SvErr)code;
            return false;
        });
        ServerWorld.Until(() => result != null);
        return result.Value;
    }

    /// <summary>
    /// A lambda cannot be generic, so this class lends its method to the callbacks of
    /// EveryMethodIsAnswered, whatever type their answers have.
    /// </summary>
    private sealed class Answered(Action done)
    {
        public void Take<T>(T _) => done();
    }
}
