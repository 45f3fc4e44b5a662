namespace Game;

// The way back to the player's crew, and to friends who have opened a room
public partial class HomeTop
{
    /// <summary>Leads to those who wait for the player. Hidden while nobody does.</summary>
    [Saved] public ButtonEx btn_Crew;
    [Saved] public TextEx txt_CrewNews, txt_CrewWay;

    /// <summary>The room where the player's crew waits for him or has sailed without him, until he has been told.</summary>
    private RoomManager.RoomInfo lastCrew;

    /// <summary>The room to which that button leads.</summary>
    private RoomManager.RoomInfo openCrew;

    private IEnumerator FindLastCrew()
    {
        bool isAnswered = false;
        RoomManager.instance.GetRoomList(() => isAnswered = true);
        while (!isAnswered) yield return null;
        if (RoomManager.instance.GetRoomInfo(0) is { } room && (room.isWaiting || room.isMissed)) lastCrew = room;
    }

    /// <summary>
    /// Leads a player who was cut off back into his match or his room, and asks one whose friends gather again whether he comes along.
    /// This comes first, because they wait. If they have sailed already, he is told.
    /// </summary>
    private void OfferReturn()
    {
        var room = lastCrew;
        lastCrew = null;
        if (room.isMissed)
        {
            PageManager.instance.OpenSystemMessage(GetString("CREW_SAILED", room.ownerName), HomeEvent_RankingRewardAndNews);
            return;
        }
        LoadMatchAhead();
        if (!room.isInvited) JoinCrew(room);
        else PageManager.instance.OpenSystemQuestion(GetString("CREW_GATHERS"), GetString("Join"), GetString("NotNow"), isYes =>
        {
            if (this == null) return;
            if (isYes)
            {
                JoinCrew(room);
                return;
            }
            RoomManager.instance.PostponeRoom(room.id);
            LookForCrew();
            HomeEvent_RankingRewardAndNews();
        });
    }

    private void JoinCrew(RoomManager.RoomInfo room)
    {
        RoomManager.instance.AwaitStart();
        Enter(done => RoomManager.instance.EnterRoom(room.id, room.ownerID, false, () => done(true), () => done(false)));
    }

    /// <summary>Fetches the match from the disk, while the player reads the question or the room opens.</summary>
    private void LoadMatchAhead()
    {
        loader.Load<SceneObject>(new AssetPath("xor/one/ui_prefab/ingametop"));
        loader.Load<EngineObject>(new AssetPath($"off/one/stage/stg_{GetStageID():D2}"), AssetLoadFlag.UseBundle | AssetLoadFlag.NoLoadAsset);
    }

    private void LookForCrew()
    {
        if ((Settings.IsHost || Settings.IsGuest)) Main.instance.SendQuietly(() => RoomManager.instance.GetRoomList(ShowCrew));
    }

    private void ShowCrew()
    {
        if (this == null) return;
        var last = openCrew;
        openCrew = FindOpenCrew();
        btn_Crew.Owner.ActiveSelf = openCrew is not null;
        if (openCrew is { isWaiting: true })
        {
            txt_CrewNews.ShowInOneLine(openCrew.memberNum > 0 ? GetString("CREW_WAITS", openCrew.ownerName) : GetString("CREW_AWAY"));
            txt_CrewWay.Content = GetString("CREW_RETURN");
        }
        else if (openCrew is not null)
        {
            txt_CrewNews.Content = GetString("ROOM_OPEN");
            txt_CrewWay.ShowInOneLine(GetString("ROOM_JOIN", openCrew.ownerName));
        }
        else if (last is { isWaiting: true } && RoomManager.instance.GetRoomInfo(0) is { isMissed: true } sailed && sailed.id == last.id)
            Toast.Show(GetString("CREW_LEFT", sailed.ownerName), GetString("CREW_BACK_SOON"));
    }

    /// <summary>A room where somebody waits, the one of the player's own crew first. If nobody waits anywhere, his crew's.</summary>
    private static RoomManager.RoomInfo FindOpenCrew()
    {
        RoomManager.RoomInfo own = null;
        for (int i = 0; RoomManager.instance.GetRoomInfo(i) is { } room; i++)
        {
            if (room.isWaiting) own ??= room;
            if (room is { isOfBot: false, isMissed: false, ingame_state: IngameRoomState.Lobby, memberNum: > 0 and < 5 }) return room;
        }
        return own;
    }
}
