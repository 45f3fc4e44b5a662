namespace Game;

/// <summary>The list of open rooms. A player who chooses one waits until the room has let him in.</summary>
public sealed partial class MultTop : Page
{
    // Events
    public const string ToJoinEvent = "ToJoin", UpdateListEvent = "UpdateList", JoinEvent = "Join", ToCreateRoomEvent = "ToCreateRoom";
    public const string ToInputPasswordEvent = "ToInputPassword", ToTogetherEvent = "ToTogether";

    [Saved] public DynamicList list_DList;
    [Saved] public TextEx lbl_STR_EMPTY;

    /// <summary>The way to friends, while nobody from other machines can come.</summary>
    [Saved] public SceneObject go_Friends;

    /// <summary>Plays each time the list has been built.</summary>
    [Saved] public TweenGroup listUpdateTween;

    /// <summary>Seconds after a refresh in which another one shows the same rooms, without asking the server.</summary>
    [Saved] public float updateListButtonActivateInterval = 0.5f;

    private float roomUpdateInterval;

    /// <summary>A room is being entered.</summary>
    private bool isNotExecPageEvent;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        Begin();
        return base.OnInitialize(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        // A window above has found the way into a room.
        if (ev?.name == ToJoinEvent) PostEvent(ToJoinEvent);
        else Begin();
        return base.OnReturn(ev);
    }

    public override bool IsMatchAdsPlace(AdsPopPlace place) => place == AdsPopPlace.Matching;

    public override bool OnEvent(PageEvent ev)
    {
        if (isNotExecPageEvent && ev.name != ToJoinEvent) return true;
        switch (ev.name)
        {
            case UpdateListEvent:
                UpdateList();
                break;
            case JoinEvent when RoomManager.instance.GetRoomInfo(ev.id) is { } room:
                Join(room.id, room.ownerID);
                break;
        }
        return base.OnEvent(ev);
    }

    public override void UpdateUI()
    {
        base.UpdateUI();
        int count = RoomManager.instance.roomList?.count ?? 0;
        list_DList.OnInitialized = listUpdateTween == null ? null : () => listUpdateTween.PlayTweens();
        if (listUpdateTween != null) listUpdateTween.ResetTweens();
        list_DList.Fill<RoomData>(count, room => room.Initialize(this));
        lbl_STR_EMPTY.Owner.ActiveSelf = count == 0;
        go_Friends.ActiveSelf = OtherGame.MayHost;
    }

    /// <summary>Fetches the rooms again, unless that was a moment ago.</summary>
    public void UpdateList()
    {
        if (roomUpdateInterval > 0)
        {
            UpdateUI();
            return;
        }
        roomUpdateInterval = updateListButtonActivateInterval;
        Busy();
        RoomManager.instance.GetRoomList(() =>
        {
            if (this == null) return;
            UpdateUI();
            Unbusy();
        });
    }

    public void Join(long roomId, long ownerId)
    {
        if (roomId < 0) return;
        isNotExecPageEvent = true;
        Busy();
        RoomManager.instance.EnterRoom(roomId, ownerId, false, RoomInCallback, RoomNotInCallback);
    }

    public void RoomInCallback()
    {
        if (this == null) return;
        Unbusy();
        PostEvent(ToJoinEvent);
    }

    public void RoomNotInCallback()
    {
        if (this == null) return;
        Unbusy();
        isNotExecPageEvent = false;
        UpdateList();
    }

    protected override void OnFrame()
    {
        if (roomUpdateInterval > 0) roomUpdateInterval -= Time.Delta;
    }

    private void Begin()
    {
        isNotExecPageEvent = false;
        RoomManager.instance.ClearRoomMemberInfo();
        UpdateList();
    }
}
