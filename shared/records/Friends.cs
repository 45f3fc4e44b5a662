/*
 * Handles friendships, from the request to the end, and the search for players. RequestFriend
 * opens a request, which the other side allows or denies and the sender can cancel. These answers
 * are empty, so the resulting lists come from GetFriendList.
 */
namespace proto;

[Method(22)]
public class RequestFriendSendData
{
    public int userid;
}

public class RequestFriendReceiveData;

[Method(23)]
public class AllowRequestFriendSendData
{
    /// <summary>
    /// The player who sent the request, whereas in CancelRequestFriend it is the one who received
    /// it.
    /// </summary>
    public int userid;
}

public class AllowRequestFriendReceiveData;

[Method(24)]
public class DenyRequestFriendSendData
{
    public int userid;
}

public class DenyRequestFriendReceiveData;

[Method(25)]
public class CancelRequestFriendSendData
{
    public int userid;
}

public class CancelRequestFriendReceiveData;

/// <summary>Ends a friendship.</summary>
[Method(26)]
public class ReleaseFriendSendData
{
    public int userid;
}

public class ReleaseFriendReceiveData;

[Method(27)]
public class GetFriendListSendData;

public class GetFriendListReceiveData
{
    public FriendInfo[] friend_list;
    public FriendInfo[] send_request_list;
    public FriendInfo[] receive_request_list;
}

public class FriendInfo
{
    public int userid;
    public string name;
    public string comment;
    public FriendState state; // toward the player who asks
}

[Method(73)]
public class SearchUserSendData
{
    public string name;
    public string inviteid;
}

public class SearchUserReceiveData
{
    public FriendInfo[] search_list;
}
