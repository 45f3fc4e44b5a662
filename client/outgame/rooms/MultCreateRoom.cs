namespace Game;

/// <summary>Where a player opens a room of his own.</summary>
public sealed partial class MultCreateRoom : Page
{
    // Events
    public const string ToJoinEvent = MultTop.ToJoinEvent, ToCreateEvent = "ToCreate";

    /// <summary>The group of the texts that name the kinds of entrance.</summary>
    public const string StringContainerKey = "RoomEntranceType";

    // The fields, and the texts that show their content
    [Saved] public InputFieldEx cmp_RoomNameInputField, cmp_RoomCommentInputField;
    [Saved] public Text txt_RoomName, txt_RoomComment;

    [Saved] public DropdownEx cmp_RoomEntranceType;

    /// <summary>Explains a room that is found only by its number.</summary>
    [Saved] public TextEx txt_PassDescriptionText;

    private RoomEntranceType roomEntranceType;

    /// <summary>The room is being opened.</summary>
    private bool isNotExecPageEvent;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        isNotExecPageEvent = false;
        cmp_RoomNameInputField.CharacterLimit = Limits.RoomName;
        cmp_RoomCommentInputField.CharacterLimit = Limits.RoomComment;
        cmp_RoomCommentInputField.Text = GetString("DEFAULT_ROOM_COMMENT");
        cmp_RoomEntranceType.ClearOptions();
        cmp_RoomEntranceType.AddOptions([Text(RoomEntranceType.Free), Text(RoomEntranceType.Password)]);
        cmp_RoomEntranceType.ValueChanged.Add(OnChangedRoomEntranceType);
        cmp_RoomEntranceType.RefreshShownValue();
        OnChangedRoomEntranceType(0);
        cmp_RoomNameInputField.Text = UserManager.instance.userName;
        return base.OnInitialize(ev);

        static string Text(RoomEntranceType type) => StringContainer.GetText(StringContainerKey, (int)type);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        cmp_RoomNameInputField.Activate();
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        isNotExecPageEvent = false;
        return base.OnReturn(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (isNotExecPageEvent && ev.name != ToJoinEvent) return true;
        if (ev.name != ToCreateEvent) return base.OnEvent(ev);
        isNotExecPageEvent = true;
        RoomManager.instance.CreateRoom(roomEntranceType, txt_RoomName.Content, txt_RoomComment.Content, RoomInCallback, FailedRoomInCallback);
        return true;
    }

    /// <summary>The server's kind for rooms with a number is "friends", though the texts call them otherwise.</summary>
    public void OnChangedRoomEntranceType(int option)
    {
        roomEntranceType = option == 0 ? RoomEntranceType.Free : RoomEntranceType.Friend;
        txt_PassDescriptionText.Enabled = option != 0;
    }

    public void RoomInCallback()
    {
        if (this != null) PostEvent(ToJoinEvent);
    }

    public void FailedRoomInCallback() => isNotExecPageEvent = false;

    protected override void OnRemove()
    {
        if (cmp_RoomEntranceType != null) cmp_RoomEntranceType.ValueChanged.Remove(OnChangedRoomEntranceType);
        base.OnRemove();
    }
}
