using Fact = (string Text, float Number, float Tolerance);

namespace Harness;

/// <summary>Compares what the page on top shows with what the servers know.</summary>
public static class PageTruth
{
    /// <summary>The differences by the names of the facts.</summary>
    public static Dictionary<string, string> Compare(GameWorld game, int player)
    {
        Dictionary<string, Fact> right = [], seen = [];
        Dictionary<string, string> differences = [];
        var room = game.Rooms.Rooms.FirstOrDefault(room => room.Members.Any(member => member.Id == player && member.Line != null));
        if (GameWorld.TopPage == "MultRoom")
        {
            right["room"] = ($"{room?.Id}", 0, 0);
            seen["room"] = ($"{RoomManager.instance.roomInfo?.roomid}", 0, 0);
            if (room is { Match: null }) LookAtRoom(room, right, seen);
        }
        else if (GameWorld.TopPage == "InGameTop" && InGameManager.instance is { isDirectionStartCountDown: false, recvResultNotice: null } match && match.questProgress <= QuestProgress.StandbyEscape)
        {
            if (room?.Match is { IsOver: false, IsRunning: true } referee)
            {
                right = Referee.Look(room, referee.Find(player));
                seen = MatchSight.LookAtSelf();
                right["clock"] = ("", (float)Math.Max(referee.Rules.Length - referee.Elapsed, 0), 0); // it stops at 0, though the referee may go on
                seen["clock"] = ("", InGameTop.current.ingametopRemainTime, 1.5f);
                right["raft"] = ("", referee.Raft.Percent, 0);
                seen["raft"] = ("", match.repairGaugeProgress, 0);
            }
            else differences["match"] = $"He plays on, and the match in room {room?.Id} is {(room?.Match is { IsRunning: true } ? "over" : "none")}.";
        }
        else if (GameWorld.TopPage is "HomeTop" or "MultTop" or "MultCreateRoom" && room != null) differences["room"] = $"\"{GameWorld.TopPage}\" is open, and he is still in room {room.Id}.";
        ReturnTrial.Compare(right, seen, differences);
        return differences;
    }

    /// <summary>What a program without pages has been told of its room, if it is wrong.</summary>
    public static string Compare(Servers.Rooms.Room room, ScriptedClient client)
    {
        if (room.Match != null) return null;
        var list = room.ListMembers();
        string right = string.Join(", ", list.user_list.OrderBy(static member => member.userid).Select(static member => $"{member.userid} {member.state > RoomMemberState.Ready}"));
        list.Release();
        string seen = string.Join(", ", client.Members.Select(static member => $"{member.Key} {member.Value}"));
        return seen == right ? null : $"{seen} instead of {right}";
    }

    private static void LookAtRoom(Servers.Rooms.Room room, Dictionary<string, Fact> right, Dictionary<string, Fact> seen)
    {
        var list = room.ListMembers();
        bool showsReadiness = room.Order.worker_type == WorkerType.FreePlay;
        foreach (var member in list.user_list) right["member " + member.name] = (showsReadiness && member.state > RoomMemberState.Ready ? "ready" : "there", 0, 0);
        list.Release();
        foreach (var row in PageManager.instance.normalContext.FindPage<MultRoom>().userDataList)
            if (row.Owner.ActiveSelf) seen["member " + row.lbl_NameText.Content] = (showsReadiness && row.img_StandbyImg.Owner.ActiveSelf ? "ready" : "there", 0, 0);
    }
}
