/*
 * Lets players find, ask, accept, turn away and drop friends. The state between two players is not
 * stored: StateToward works it out each time from the Friends lists of both, and the answers
 * change only these lists, after checking that the state still allows it. Everyone joins people
 * and residents into one sequence, from which both the friend list and the search draw. Residents
 * keep no list, so their consent follows from the time of the request.
 */
using System.Linq;
using proto;

namespace Servers.Social;

// Two players are friends when each is in the other's list. Lists are stored one by one, and one side alone counts as a request.
public sealed partial class SocialMethods
{
    private const int MostFound = 20;

    // Residents ask nobody, and think about a request for a while.
    private static readonly TimeSpan residentThinks = TimeSpan.FromSeconds(20);

    public GetFriendListReceiveData Answer(GetFriendListSendData request)
    {
        List<FriendInfo> friends = [], sent = [], received = [];
        foreach (var other in Everyone())
        {
            // The player himself and those with no tie to him get no list and are left out.
            var list = other.state switch
            {
                FriendState.Friend => friends,
                FriendState.RequestSend => sent,
                FriendState.RequestReceive => received,
                _ => null,
            };
            list?.Add(other);
        }
        return new() { friend_list = [.. friends], send_request_list = [.. sent], receive_request_list = [.. received] };
    }

    /// <summary>The list is short, so those whom the player can ask come first.</summary>
    public SearchUserReceiveData Answer(SearchUserSendData request)
    {
        // An invite id takes precedence over a name. A request with neither finds nobody.
        var found = Everyone().Where(other => string.IsNullOrEmpty(request.inviteid)
            ? request.name?.Length > 0 && other.name.Contains(request.name, StringComparison.OrdinalIgnoreCase)
            : InviteId(other.userid) == request.inviteid);
        // True sorts before false in descending order, and the sort is stable, so people stay
        // ahead of bots within each half.
        return new() { search_list = [.. found.OrderByDescending(static other => other.state == FriendState.None).Take(MostFound)] };
    }

    public void Answer(RequestFriendSendData request)
    {
        // StateToward throws for an id that nobody has, so no such id gets into the list. From
        // None this makes a request, from RequestReceive a friendship.
        switch (StateToward(request.userid))
        {
            case FriendState.Self: throw new Refusal(SvErr.FriendLockUser, "That is you.");
            case FriendState.Friend: throw new Refusal(SvErr.FriendStateFriendNow, "You are friends already.");
            case FriendState.RequestSend: throw new Refusal(SvErr.FriendStateSendingRequest, "You have asked already.");
        }
        player.Friends[request.userid] = world.Now; // two who ask each other are friends
    }

    public void Answer(AllowRequestFriendSendData request)
    {
        Expect(request.userid, FriendState.RequestReceive, SvErr.FriendStateNotReceiveRequest);
        player.Friends[request.userid] = world.Now;
    }

    public void Answer(DenyRequestFriendSendData request)
    {
        Expect(request.userid, FriendState.RequestReceive, SvErr.FriendStateNotReceiveRequest);
        // The request stands in the asker's list, so it is removed there.
        TurnAway(request.userid);
    }

    public void Answer(CancelRequestFriendSendData request)
    {
        Expect(request.userid, FriendState.RequestSend, SvErr.FriendStateNotSendRequest);
        player.Friends.Remove(request.userid);
    }

    public void Answer(ReleaseFriendSendData request)
    {
        Expect(request.userid, FriendState.Friend, SvErr.FriendStateNotFriend);
        player.Friends.Remove(request.userid);
        // Both entries must go. If the other one stayed, it would count as a request from the
        // former friend.
        TurnAway(request.userid);
    }

    /// <summary>People, then bots.</summary>
    private IEnumerable<FriendInfo> Everyone()
    {
        // An account without a name yet is not shown to others.
        foreach (var other in world.Players.All)
            if (other.User.name?.Length > 0)
                yield return new() { userid = other.Id, name = other.User.name, comment = PresenceOf(other.Id) + other.User.comment, state = StateToward(other.Id) };
        foreach (var resident in Resident.All)
            yield return new() { userid = resident.Id, name = resident.Name, comment = resident.Introduction, state = StateToward(resident.Id) };
    }

    /// <summary>Friends read before a comment where its writer is.</summary>
    private string PresenceOf(int id) => StateToward(id) != FriendState.Friend ? "" : world.Lobby.IsInMatch(id) ? "In a match. " : world.IsHere(id) ? "Online. " : "";

    private FriendState StateToward(int id)
    {
        if (id == player.Id) return FriendState.Self;
        // A person has asked if the player stands in his list. A resident agrees once
        // residentThinks has passed: asked at 12:00:00, he is RequestSend at 12:00:10 and Friend
        // at 12:00:30. As this needs isAsked, a resident never shows up as RequestReceive.
        bool isAsked = player.Friends.ContainsKey(id), hasAsked;
        if (world.Players.Has(id)) hasAsked = world.Players.Look(id).Friends.ContainsKey(player.Id);
        else if (Resident.Find(id) is null) throw new Refusal(SvErr.SearchUserNotFound, "There is no such player.");
        else hasAsked = isAsked && world.HasPassed(residentThinks, player.Friends[id]);
        return (isAsked, hasAsked) switch
        {
            (true, true) => FriendState.Friend,
            (true, false) => FriendState.RequestSend,
            (false, true) => FriendState.RequestReceive,
            _ => FriendState.None,
        };
    }

    private void Expect(int id, FriendState state, SvErr refusal)
    {
        // The client may act on an older list, so the state is worked out anew before anything
        // changes.
        if (StateToward(id) != state) throw new Refusal(refusal, "This has changed in the meantime.");
    }

    // Removes the player from another player's list.
    private void TurnAway(int id)
    {
        // Asked first, because a resident has no list to change.
        if (world.Players.Has(id)) world.Players[id].Friends.Remove(player.Id);
    }

    /// <summary>
    /// Computed from the id, so it needs no storage and stays the same: id 1 gives 007919, and id
    /// 200 gives 1583800, of which 583800 remains.
    /// </summary>
    private static string InviteId(int id) => $"{id * 7919 % 1000000:D6}";
}
