using proto;
using StringContainerId = Game.FriendManager.StringContainerId;

namespace Game;

/// <summary>A player in one of the lists of friends. Each list has buttons of its own.</summary>
public abstract partial class FriendListModelBase : DynamicElementBase
{
    [Saved] public TextEx txt_Name, txt_Comment;

    /// <summary>The buttons send the index, by which the page finds the player.</summary>
    public virtual void UpdateUI(int index, FriendInfo player)
    {
        if (player is null) return;
        txt_Name.Content = player.name;
        txt_Comment.ShowInOneLine(player.comment ?? "");
    }

    protected static void SetUp(ButtonEx button, string sends, int index, TextEx label, StringContainerId text)
    {
        (button.clickEventName, button.clickEventID) = (sends, index);
        label.Content = FriendManager.GetText(text);
    }
}

/// <summary>A friend, who can be removed.</summary>
public sealed partial class FriendListModel : FriendListModelBase
{
    [Saved] public ButtonEx btn_Defriend;
    [Saved] public TextEx txt_DefriendText;

    public override void UpdateUI(int index, FriendInfo player)
    {
        base.UpdateUI(index, player);
        SetUp(btn_Defriend, FriendManagement.DEFRIEND_EVENT_NAME, index, txt_DefriendText, StringContainerId.DefriendText);
    }
}

/// <summary>Somebody who wants to be the player's friend, and waits for an answer.</summary>
public sealed partial class ReceiveFriendRequestModel : FriendListModelBase
{
    [Saved] public ButtonEx btn_Approve, btn_Deny;
    [Saved] public TextEx txt_ApproveText, txt_DenyText;

    public override void UpdateUI(int index, FriendInfo player)
    {
        base.UpdateUI(index, player);
        SetUp(btn_Approve, FriendManagement.APPROVE_FRIEND_REQUEST_EVENT_NAME, index, txt_ApproveText, StringContainerId.ApproveFriendText);
        SetUp(btn_Deny, FriendManagement.DENY_FRIEND_REQUEST_EVENT_NAME, index, txt_DenyText, StringContainerId.DenyFriendText);
    }
}

/// <summary>Somebody whom the player has asked, and who hasn't answered yet.</summary>
public sealed partial class SendFriendRequestModel : FriendListModelBase
{
    [Saved] public ButtonEx btn_CancelFriendRequest;
    [Saved] public TextEx txt_CancelFriendRequestText;

    public override void UpdateUI(int index, FriendInfo player)
    {
        base.UpdateUI(index, player);
        SetUp(btn_CancelFriendRequest, FriendManagement.CANCEL_FRIEND_REQUEST_EVENT_NAME, index, txt_CancelFriendRequestText, StringContainerId.CancelFriendRequestText);
    }
}

/// <summary>Somebody whom a search has found, and who can be asked.</summary>
public sealed partial class SearchFriendResultModel : FriendListModelBase
{
    [Saved] public ButtonEx btn_FriendRequest;
    [Saved] public TextEx txt_FriendRequestText;

    public override void UpdateUI(int index, FriendInfo player)
    {
        base.UpdateUI(index, player);
        SetUp(btn_FriendRequest, FriendManagement.FRIEND_REQUEST_EVENT_NAME, index, txt_FriendRequestText, StringContainerId.FriendRequestText);
    }
}
