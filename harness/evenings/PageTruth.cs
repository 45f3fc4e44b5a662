/*
 * Takes two sets of named facts, right from the servers and seen from the page on top, and has
 * ReturnTrial.Compare enter what differs. Each fact must have the same key and the same wording on
 * both sides. Evening.Compare repeats the comparison for about a second and keeps only differences
 * whose key comes back each time, so keys have to stay the same from one frame to the next. Some
 * of them, such as "room" and "match", are also in its list of facts that may be late. A page
 * without a case yields no facts.
 */
using Fact = (string Text, float Number, float Tolerance);

namespace Harness;

/// <summary>Compares what the page on top shows with what the servers know.</summary>
public static class PageTruth
{
    /// <summary>The differences by the names of the facts.</summary>
    public static Dictionary<string, string> Compare(GameWorld game, int player, Accounts accounts)
    {
        Dictionary<string, Fact> right = [], seen = [];
        Dictionary<string, string> differences = [];
        // A member without a line doesn't count as being in the room, so this is null while the
        // servers have lost him.
        var room = game.Rooms.Rooms.FirstOrDefault(room => room.Members.Any(member => member.Id == player && member.Line != null));
        switch (GameWorld.TopPage)
        {
            case "MultRoom":
                // Null turns into empty text, so a closed room is right only if the client has no
                // room either.
                right["room"] = ($"{(room is { IsClosed: false } ? room.Id : null)}", 0, 0); // who has waited in vain reads so on another page
                seen["room"] = ($"{RoomManager.instance.roomInfo?.roomid}", 0, 0);
                // Once the match exists, only the number of the room is compared until the page
                // changes.
                if (room is { Match: null }) LookAtRoom(room, player, right, seen);
                break;
            case "InGameTop" when InGameManager.instance is { isDirectionStartCountDown: false, recvResultNotice: null, questProgress: <= QuestProgress.StandbyEscape }:
                // Without a running match there are no facts to set side by side, so the
                // difference is entered directly.
                if (room?.Match is { IsOver: false, IsRunning: true }) LookAtMatch(room, player, right, seen);
                else differences["match"] = $"He plays on, and the match in room {room?.Id} is {(room?.Match is { IsRunning: true } ? "over" : "none")}.";
                break;
            case "InGameResult":
                LookAtResult(accounts.Latest, right, seen);
                break;
            case "InGameResultReward":
                var page = PageManager.instance.mainContext.FindPage<InGameResultReward>();
                right["reward"] = ($"{accounts.Latest.Exp} points, {accounts.Latest.Money} coins", 0, 0);
                seen["reward"] = ($"{page.txt_ExpValue.Content} points, {page.txt_MoneyValue.Content} coins", 0, 0);
                break;
            // These pages are open only to somebody who has left his room, so a live seat is
            // itself the difference.
            case "HomeTop" or "MultTop" or "MultCreateRoom" when room != null:
                differences["room"] = $"\"{GameWorld.TopPage}\" is open, and he is still in room {room.Id}.";
                break;
        }
        ReturnTrial.Compare(right, seen, differences);
        return differences;
    }

    /// <summary>What a program without pages has been told of its room, if it is wrong.</summary>
    public static string Compare(Servers.Rooms.Room room, ScriptedClient client)
    {
        // The list of members matters only until the match begins.
        if (room.Match != null) return null;
        var list = room.ListMembers();
        // Sorted by id, while the client's side is taken as it comes, so its Members must run in
        // order of id, too. The text is finished before the list is released, as the query would
        // otherwise still read from it.
        string right = string.Join(", ", list.user_list.OrderBy(static member => member.userid).Select(static member => $"{member.userid} {member.state > RoomMemberState.Ready}"));
        list.Release();
        string seen = string.Join(", ", client.Members.Select(static member => $"{member.Key} {member.Value}"));
        return seen == right ? null : $"{seen} instead of {right}";
    }

    private static void LookAtRoom(Servers.Rooms.Room room, int player, Dictionary<string, Fact> right, Dictionary<string, Fact> seen)
    {
        var page = PageManager.instance.normalContext.FindPage<MultRoom>();
        bool isRankMatch = room.Order.worker_type == WorkerType.RankMatch;
        var list = room.ListMembers();
        // Rows on the page are found by name, not by id, so two members of the same name would
        // share one fact.
        foreach (var member in list.user_list) right["member " + member.name] = Describe(member.state > RoomMemberState.Ready, TitleOf(member.titleid));
        if (list.matching_end_time > 0)
        {
            // Never below zero, even if the end has passed. The page shows whole seconds and may
            // lag a little, hence the tolerance of 1.5 on the other side.
            right["countdown"] = ("", (float)Math.Max(list.matching_end_time - room.Now, 0), 0);
            seen["countdown"] = ("", int.Parse(page.txt_Timer.Content), 1.5f);
        }
        list.Release();
        foreach (var row in page.userDataList)
            if (row.Owner.ActiveSelf)
                seen["member " + row.lbl_NameText.Content] = Describe(row.img_StandbyImg.Owner.ActiveSelf,
                    row.com_UserTitle.Owner.ActiveSelf ? row.com_UserTitle.txt_UserTitleText.Content : "");

        if (!isRankMatch)
        {
            // First finds him, because Compare chose this room for having him as a member.
            var self = room.Members.First(member => member.Id == player);
            // Only the owner may start, and only when each member, himself included, is ready or
            // away.
            bool isOwner = room.Order.userid == player, mayStart = isOwner && room.Members.All(static member => member.IsReady || member.IsAway);
            // Padded to five digits like the page: 42 reads 00042.
            right["controls"] = ($"number {room.Order.offerid:D5}, start {isOwner} {mayStart}", 0, 0);
            // Either the button or its blocker shows that he is the owner; only the button itself
            // means that he may start.
            seen["controls"] = ($"number {page.txt_Password.Content}, start {page.go_JoinBot.ActiveSelf || page.go_JoinBotButtonBlocker.ActiveSelf} {page.go_JoinBot.ActiveSelf}", 0, 0);
            // The toggle is compared only once he is ready.
            if (self.IsReady)
            {
                right["wish"] = ($"{self.WishesPsychopath}", 0, 0);
                seen["wish"] = ($"{page.userDataList.First(static row => row.tgl_psychopathHope.Owner.Active).getToggleIsOn}", 0, 0);
            }
        }

        // In a ranked match readiness and title are left out on both sides, so only who is there
        // is compared.
        Fact Describe(bool isReady, string title) => (isRankMatch ? "there" : $"{(isReady ? "ready" : "there")} \"{title}\"", 0, 0);
    }

    /// <summary>
    /// Zero is no title. Negative ids point into the texts, counted from zero: -1 is text 0 and -3
    /// is text 2. Positive ids are looked up among the titles.
    /// </summary>
    private static string TitleOf(int id) => id == 0 ? "" : id < 0 ? StringContainer.GetText("UserTitle", -id - 1) : TitleContainer.instance.Get(id).name;

    private static void LookAtMatch(Servers.Rooms.Room room, int player, Dictionary<string, Fact> right, Dictionary<string, Fact> seen)
    {
        var referee = room.Match;
        // Add throws if a key comes twice, so the facts of the match must have distinct names.
        foreach (var fact in Referee.Look(room, referee.Find(player))) right.Add(fact.Key, fact.Value);
        foreach (var fact in MatchSight.LookAtSelf()) seen.Add(fact.Key, fact.Value);
        // After a return the client works out the ring of a skill from the length of a usual match. Those of an evening are shorter.
        foreach (var skill in referee.Find(player).Skills)
        {
            right.Remove($"ring of own skill {skill.Id}");
            seen.Remove($"ring of own skill {skill.Id}");
        }
        right["clock"] = ("", (float)Math.Max(referee.Length - referee.Elapsed, 0), 0);
        seen["clock"] = ("", InGameTop.current.ingametopRemainTime, 1.5f);
        // No tolerance on either side: the gauge must show the referee's number itself.
        right["raft"] = ("", referee.Raft.Percent, 0);
        seen["raft"] = ("", InGameManager.instance.repairGaugeProgress, 0);
        right["weather"] = ($"{referee.Weather.Type}", 0, 0);
        // Weather that is only announced, or has ended, counts as none, as the referee's side
        // names only the kind that prevails.
        var weather = InGameManager.instance.globalEventData is { isEnd: false, noticeType: GlobalEventNoticeType.Occur } now
            ? now.eventType : GlobalEventType.None;
        seen["weather"] = ($"{weather}", 0, 0);
    }

    private static void LookAtResult(Accounts.Settlement match, Dictionary<string, Fact> right, Dictionary<string, Fact> seen)
    {
        // Nobody is best when he played alone, as no score reaches the largest int, or when all
        // scores are 0, as the bar is at least 1. Equals share it: with 30, 30 and 10 both with 30
        // are best.
        int best = match.Players.Length > 1 ? int.Max(match.Players.Max(static player => player.Score), 1) : int.MaxValue;
        foreach (var (user, name, score, isPsychopath) in match.Players)
            right[$"result of {user}"] = ($"{name}, psychopath {isPsychopath}, best {score == best}", score, 0);
        var page = PageManager.instance.mainContext.FindPage<InGameResult>();
        // The event id of a row's button is the player's id, which makes the keys meet. Rows that
        // are switched off are empty seats.
        foreach (var row in page.monitors)
            if (row.go_UIRoot.ActiveSelf)
                seen[$"result of {row.btn_ToDetail.clickEventID}"] =
                    ($"{row.txt_NamePlateText.Content}, psychopath {row.go_PsychopassTag.ActiveSelf}, best {row.go_MVPTag.ActiveSelf}", int.Parse(row.txt_Score.Content), 0);
        // Any result other than a win or a defeat reads "left", which on the page means that
        // neither headline is shown.
        right["headline"] = (match.Result is Game.IngameResult.Win or Game.IngameResult.Lose ? $"{match.Result}" : "left", 0, 0);
        seen["headline"] = (page.txt_ResultTextWin.Enabled ? "Win" : page.txt_ResultTextLose.Enabled ? "Lose" : "left", 0, 0);
    }
}
