/*
 * Sends the requests about friends and reports through callbacks, without keeping any list itself.
 * Approving, denying, cancelling and defriending share one path: after a success the lists are
 * fetched anew and handed to onComplete. A refusal passes through Refused, which shows a message
 * and hands it onWarning as the action for its closing. Cancelling and defriending go through
 * Confirm first, and nothing is sent before the player agrees.
 */
using proto;

namespace Game;

/// <summary>
/// Friends and requests for friendship. Asks the player before it ends one of them, and tells him why the server has
/// refused something.
/// </summary>
public sealed class FriendManager : Singleton<FriendManager>
{
    /// <summary>The group of all its texts. Those of the server's codes lie there by their numbers.</summary>
    public const string STR_CONTAINER_KEY = "Friend";

    /// <summary>
    /// GetText uses these numbers directly as keys into the text group, so changing one shows
    /// another text. A new number must also stay clear of the server's codes, which are looked up
    /// in the same group.
    /// </summary>
    public enum StringContainerId
    {
        FriendRequestText = 0,
        ApproveFriendText = 1,
        DenyFriendText = 2,
        DefriendText = 3,
        CancelFriendRequestText = 4,
        ConfirmDefriendMessage = 10,
        ConfirmCancelFriendMessage = 11,
        KeepText = 12,
        FailFriendRequestMessage = 20,
        FailApproveFriendRequestMessage = 21,
        FailDenyFriendRequestMessage = 22,
        FailDefriendMessage = 23,
        FailCancelFriendRequestMessage = 24,
        FailSetSelfCommnetMessage = 25,
    }

    public delegate void GetFriendListCallback(FriendInfo[] friends, FriendInfo[] receivedRequests, FriendInfo[] sentRequests);

    public delegate void SendFriendRequestCallback(int userId);

    public static string GetText(StringContainerId id) => StringContainer.GetText(STR_CONTAINER_KEY, (int)id);

    /// <summary>A refusal shows nothing.</summary>
    public void GetFriendList(GetFriendListCallback onComplete, Action onWarning = null) => SocialsvProtoGen.Send(
        new GetFriendListSendData(), answer => onComplete?.Invoke(answer.friend_list, answer.receive_request_list, answer.send_request_list), onWarning);

    /// <summary>Finds players by a part of their names. A refusal leads to no message and no callback.</summary>
    public void SearchUser(string userName, Action<FriendInfo[]> onComplete) =>
        SocialsvProtoGen.Send(new SearchUserSendData { name = userName }, answer => onComplete?.Invoke(answer.search_list));

    /// <summary>
    /// The callbacks get the user id back, so one handler can serve several requests. onComplete
    /// runs before the lists are fetched; onListRefresh follows only if that second request
    /// succeeds too.
    /// </summary>
    public void SendFriendRequest(
        int userId, SendFriendRequestCallback onComplete, SendFriendRequestCallback onWarning, GetFriendListCallback onListRefresh = null) =>
        SocialsvProtoGen.Send(new RequestFriendSendData { userid = userId }, _ =>
        {
            onComplete?.Invoke(userId);
            if (onListRefresh is not null) GetFriendList(onListRefresh);
        }, Refused(StringContainerId.FailFriendRequestMessage, () => onWarning?.Invoke(userId)));

    /// <summary>
    /// onComplete waits for two answers, to the approval and then to the new fetch. onWarning
    /// belongs to the approval alone: a refused fetch calls neither of them.
    /// </summary>
    public void ApproveFriendRequest(int userId, GetFriendListCallback onComplete, Action onWarning) => SocialsvProtoGen.Send(
        new AllowRequestFriendSendData { userid = userId }, _ => GetFriendList(onComplete), Refused(StringContainerId.FailApproveFriendRequestMessage, onWarning));

    public void DenyFriendRequest(int userId, GetFriendListCallback onComplete, Action onWarning) => SocialsvProtoGen.Send(
        new DenyRequestFriendSendData { userid = userId }, _ => GetFriendList(onComplete), Refused(StringContainerId.FailDenyFriendRequestMessage, onWarning));

    public void CancelFriendRequest(int userId, string userName, GetFriendListCallback onComplete, Action onWarning) =>
        Confirm(StringContainerId.ConfirmCancelFriendMessage, userName, StringContainerId.CancelFriendRequestText, () => SocialsvProtoGen.Send(
            new CancelRequestFriendSendData { userid = userId }, _ => GetFriendList(onComplete), Refused(StringContainerId.FailCancelFriendRequestMessage, onWarning)));

    public void SendDefriend(int friendId, string friendName, GetFriendListCallback onComplete, Action onWarning) =>
        Confirm(StringContainerId.ConfirmDefriendMessage, friendName, StringContainerId.DefriendText, () => SocialsvProtoGen.Send(
            new ReleaseFriendSendData { userid = friendId }, _ => GetFriendList(onComplete), Refused(StringContainerId.FailDefriendMessage, onWarning)));

    /// <summary>
    /// Fetches no lists afterwards, so onComplete directly follows the answer.
    /// </summary>
    public void SendSetSelfComment(string comment, Action onComplete, Action onWarning) => SocialsvProtoGen.Send(
        new UpdateCommentSendData { comment = comment }, _ => onComplete?.Invoke(), Refused(StringContainerId.FailSetSelfCommnetMessage, onWarning));

    private static void Confirm(StringContainerId question, string name, StringContainerId yes, Action onYes) =>
        PageManager.instance.OpenSystemConfirm(string.Format(GetText(question), name), GetText(yes), GetText(StringContainerId.KeepText), isYes =>
        {
            // After a no nothing is sent, and neither onComplete nor onWarning of the calling
            // method runs. A caller must not wait for one of them.
            if (isYes) onYes();
        });

    /// <summary>Names the failed request, and its reason if it is known. The action runs when the player has read it.</summary>
    private static RecvWarningCallback Refused(StringContainerId message, Action onClosed) => (code, _) =>
    {
        // The reason is the format's first argument. For a code without a text it is empty, and
        // the message names only the request that failed.
        PageManager.instance.OpenSystemMessage(string.Format(GetText(message), ResolveErrorMessage(code)), onClosed);
        return false;
    };

    /// <summary>
    /// Codes from FriendStateCanceledRequest to FriendStateNotUpdate, both included, are themselves
    /// the keys of their texts. A new friend code outside this range would show no reason until the
    /// range is widened.
    /// </summary>
    private static string ResolveErrorMessage(long code) =>
        (SvErr)code is >= SvErr.FriendStateCanceledRequest and <= SvErr.FriendStateNotUpdate ? StringContainer.GetText(STR_CONTAINER_KEY, (int)code) : "";
}
