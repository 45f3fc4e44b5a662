/*
 * Shows one room of the list that MultTop fills. Initialize hands the row its page and the fixed
 * labels; UpdateItem then gives it a place in the list, and UpdateUI looks up the room at that
 * place in RoomManager and draws it. The row keeps no room data but the id it showed last.
 */
using System.Globalization;

namespace Game;

/// <summary>A row in the list of rooms. All of it is a button.</summary>
public sealed partial class RoomData : DynamicListItemBase
{
    [Saved] public TextEx txt_RoomNameLabel, txt_RoomOwnerNameLabel, txt_RoomMemberNumLabel, txt_RoomStateLabel;
    [Saved] public TextEx txt_RoomNameText, txt_RoomOwnerNameText, txt_RoomMemberNumText, txt_RoomStateText, txt_RoomCommentText;
    [Saved] public ButtonEx btn_BG;

    /// <summary>Green while the room waits for players, red while it plays.</summary>
    [Saved] public Graphic img_Frame;

    private MultTop page;
    private long shownId;

    public void Initialize(MultTop page)
    {
        this.page = page;
        txt_RoomNameLabel.Content = page.GetString("RoomNameLabel");
        txt_RoomOwnerNameLabel.Content = page.GetString("RoomOwnerNameLabel");
        txt_RoomMemberNumLabel.Content = page.GetString("RoomMemberNumLabel");
        txt_RoomStateLabel.Content = page.GetString("RoomStateLabel");
    }

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        UpdateUI();
    }

    public void UpdateUI()
    {
        // The list may have become shorter than this row's place; then there is no room and the
        // row hides.
        var room = RoomManager.instance.GetRoomInfo(nowIndex);
        Owner.ActiveSelf = room is not null;
        if (room is null) return;
        if (room.id != shownId) ButtonEx.LetGo(Transform); // the press was meant for the room that this row showed before
        shownId = room.id;
        txt_RoomNameText.Content = room.name;
        txt_RoomOwnerNameText.Content = room.ownerName;
        txt_RoomCommentText.ShowInOneLine(room.comment);
        txt_RoomMemberNumText.Content = string.Create(CultureInfo.InvariantCulture, $"{room.memberNum}/5");
        (txt_RoomStateText.Content, img_Frame.Color) = room.ingame_state switch
        {
            IngameRoomState.Lobby or IngameRoomState.UsePaypoint => (page.GetString("STR_Robby"), new Color(0, 1, 0)),
            >= IngameRoomState.Loading and <= IngameRoomState.End => (page.GetString("STR_Battle"), new Color(1, 0, 0)),
            _ => ("", Color.White),
        };
        // MultTop.OnEvent finds the room with GetRoomInfo(ev.id), which takes a place in the list,
        // so the button carries that and not the room's own id.
        btn_BG.clickEventID = nowIndex;
    }
}
