using proto;
using StringContainerId = Game.FriendManager.StringContainerId;

namespace Game;

/// <summary>Tells the player who wants to be his friend and who has said yes, as soon as a new list shows it.</summary>
public static partial class FriendNews
{
    // Those who have asked the player, and whom he has asked, in the last list; null before the first one
    private static FriendInfo[] received, sent;

    public static void Take(FriendInfo[] friends, FriendInfo[] receivedRequests, FriendInfo[] sentRequests)
    {
        if (received is not null && Array.Find(receivedRequests ?? [], player => !Contains(received, player)) is { } asking)
            Toast.Show(string.Format(FriendManager.GetText(StringContainerId.AskedTitle), asking.name), FriendManager.GetText(StringContainerId.AskedMessage));
        if (sent is not null && Array.Find(friends ?? [], player => Contains(sent, player)) is { } friend)
            Toast.Show(string.Format(FriendManager.GetText(StringContainerId.AcceptedTitle), friend.name), FriendManager.GetText(StringContainerId.FriendsNowTitle));
        (received, sent) = (receivedRequests ?? [], sentRequests ?? []);
    }

    private static bool Contains(FriendInfo[] list, FriendInfo player) => Array.Exists(list, other => other.userid == player.userid);
}
