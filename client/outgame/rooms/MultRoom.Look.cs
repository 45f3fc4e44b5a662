namespace Game;

public partial class MultRoom
{
    /// <summary>One for each place in a room.</summary>
    [Saved] public MultUserData[] userDataList = [];

    /// <summary>The signs of free places, the first one first.</summary>
    [Saved] public SceneObject[] go_OpenPlaces = [];

    [Saved] public TextEx txt_RoomName, txt_ListTitle;

    // Who may come, the island, and what the owner tells the others
    [Saved] public TextEx txt_Entrance, txt_Island, txt_Comment;
    [Saved] public SceneObject go_Facts, go_Entrance, go_Island, go_Comment;

    // Parts for rank matches only, and parts for the players' own rooms only
    [Saved] public SceneObject go_RankMatchWaitRoot, go_RoomMatchRoot;

    [Saved] public TextEx txt_Timer;

    /// <summary>Says in a rank match that the player has seen enough. Once all have, the raft leaves.</summary>
    [Saved] public ButtonEx btn_SailNow;

    /// <summary>Who would like to sail now, or for whom the player waits who has said so himself.</summary>
    [Saved] public TextEx txt_SailNow;

    /// <summary>How many people are there, and how many of them are ready. The second also tells when the connection hangs.</summary>
    [Saved] public TextEx txt_MemberNum, txt_ReadyNum;

    [Saved] public SceneObject go_PasswordRoot;
    [Saved] public TextEx txt_Password;

    /// <summary>The ADDRESS/CODE with which friends join a hosted game.</summary>
    [Saved] public SceneObject go_Invitation;
    [Saved] public TextEx txt_Invitation;

    /// <summary>Says that friends can't join, because the player doesn't host.</summary>
    [Saved] public SceneObject go_HostFirst;

    /// <summary>The owner's button that starts the match, and its cover until all are ready.</summary>
    [Saved] public SceneObject go_JoinBot, go_JoinBotButtonBlocker;

    /// <summary>In their place for all others.</summary>
    [Saved] public SceneObject go_OwnerStarts;
    [Saved] public TextEx txt_OwnerStarts;

    [Saved] public SceneObject go_BattleStartTitle;

    /// <summary>Loads the portraits of those who set sail.</summary>
    [Saved] public AssetLoader loader;

    /// <summary>Seconds from the sign that the match begins to the match.</summary>
    [Saved] public float battleStartDirectionTime = 0.5f;

    /// <summary>The signs of those who are ready move along with it.</summary>
    [Saved] public Transform btnAnim;

    private int selfUserDataIndex, oldMemberLength;

    private bool isHanging;

    // Seconds until the search ends, and as they are shown
    private float rankMatchWaitTimer = -1;
    private int rankMatchWaitSec = int.MinValue;

    /// <summary>The time is up.</summary>
    private bool isSendRankMatchReady;

    private static List<RoomManager.RoomMember> Members => RoomManager.instance.roomMemeber;
    private static bool IsRankMatch => RoomManager.instance.isJoinRankMatch;

    public override void UpdateUI()
    {
        int count = Members.count;
        for (int i = 0; i < userDataList.Length; i++)
            if (i >= count || i >= oldMemberLength) userDataList[i].Hide();
        oldMemberLength = count;

        for (int i = 0; i < int.Min(count, userDataList.Length); i++)
        {
            var member = Members.datas[i];
            if (member.userid == UserManager.instance.userId) selfUserDataIndex = i;
            userDataList[i].Activate(this, member);
        }
        for (int i = 0; i < go_OpenPlaces.Length; i++) go_OpenPlaces[i].ActiveSelf = i >= count;
        var room = RoomManager.instance.enteredRoom;
        // Rank matches have no owner. A player who returns to one has entered such a room.
        go_Facts.ActiveSelf = room is { ownerName: not "" };
        if (go_Facts.ActiveSelf) Describe(room);
        ShowStartButton();
        ShowCounts();
        bool isEager = FindSelf() is { readyFlag: true };
        btn_SailNow.Interactable = !isEager;
        string others = NamesOf(member => member.userid > 0 && member.readyFlag != isEager && member.userid != UserManager.instance.userId);
        txt_SailNow.Content = others == "" ? "" : GetString(isEager ? "SAIL_WAITS" : "SAIL_WISHED", others);
        UpdateMatchingWaitTime();
        go_HostFirst.ActiveSelf = OtherGame.MayHost;
        go_Entrance.ActiveSelf = !OtherGame.MayHost; // "Anyone may join" would be wrong beside that
        go_Invitation.ActiveSelf = Settings.IsHost;
        txt_Invitation.Content = Settings.Invitation != "" ? Settings.Invitation : StringContainer.GetText("Host", 5);
        int number = RoomManager.instance.roomPassword;
        go_PasswordRoot.ActiveSelf = number > 0;
        if (number > 0) txt_Password.Content = number.ToString("D5");
        base.UpdateUI();
    }

    protected override void OnFrame()
    {
        if (friendRenewal.IsDue(isHeld: !(Settings.IsHost || Settings.IsGuest))) Main.instance.SendQuietly(static () => FriendManager.instance.GetFriendList(null));
        if (!IsRankMatch)
        {
            foreach (var row in userDataList) row.UpdateStandbyImageScale(btnAnim.LocalScale);
            if (isHanging == NetworkManager.isHangingAct) return;
            isHanging = !isHanging;
            ShowCounts();
            return;
        }
        if (!isSendRankMatchReady && rankMatchWaitTimer >= 0)
        {
            rankMatchWaitTimer -= Time.Delta;
            if (rankMatchWaitTimer < 0)
            {
                rankMatchWaitTimer = 0;
                isSendRankMatchReady = Members.count > 0;
            }
        }
        SetWaitTimeText();
    }

    private void InitUI()
    {
        go_BattleStartTitle.ActiveSelf = false;
        txt_ListTitle.Enabled = txt_MemberNum.Enabled = true;
        txt_ListTitle.Content = GetString(IsRankMatch ? "STR_MATCHING" : "STR_ROOM_MEMBER");
        go_RankMatchWaitRoot.ActiveSelf = IsRankMatch;
        go_RoomMatchRoot.ActiveSelf = !IsRankMatch;
        // All portraits must be there when the crew sets sail.
        for (var row = CharModelContainer.instance.GetTop(); row.isValid; row.Next())
            TextureUtility.LoadCharaFace(loader, TextureUtility.GetRewardIconID(row.container_key, RewardType.CharModel), static (_, _) => { });
    }

    private void Describe(RoomManager.RoomInfo room)
    {
        // A room has its owner's name unless he has entered another one.
        txt_RoomName.Content = room.name == room.ownerName ? GetString("CREW_OF", room.name) : room.name;
        txt_RoomName.RichText = false;
        txt_Entrance.Content = GetString(room.entranceType == RoomEntranceType.Free ? "OPEN_TO_ALL" : "OPEN_BY_NUMBER");
        txt_OwnerStarts.Content = GetString("OWNER_STARTS", room.ownerName);
        go_Comment.ActiveSelf = room.comment != "";
        txt_Comment.Content = room.comment;
        // The crew of a new room sails to its owner's next island. Only those who enter a room are told which one that is.
        var home = PageManager.instance.normalContext.FindPage<HomeTop>();
        if (room.stageID > 0) txt_Island.Content = StringContainer.GetText("StageName", room.stageID);
        else if (room.ownerID == UserManager.instance.userId && home != null) txt_Island.Content = home.txt_CurrentStageText.Content;
        go_Island.ActiveSelf = txt_Island.Content != "";
    }

    private void ShowStartButton()
    {
        var room = RoomManager.instance;
        bool mayStart = OutGameSettings.isValid && OutGameSettings.instance.enableDebugjoinBotButton
            || !room.isJoinRankMatch && room.joinRoomOwnerID == UserManager.instance.userId;
        bool isReady = Members.count > 1 && room.isReadyOkAllMember;
        go_JoinBot.ActiveSelf = mayStart && isReady;
        go_JoinBotButtonBlocker.ActiveSelf = mayStart && !isReady;
        go_OwnerStarts.ActiveSelf = !mayStart;
    }

    private void ShowCounts()
    {
        int people = 0, ready = 0, lost = 0;
        for (int i = 0; i < Members.count; i++)
        {
            var member = Members.datas[i];
            if (member.userid <= 0) continue; // a bot, which makes way for players
            people++;
            if (member.isLost) lost++;
            else if (member.readyFlag) ready++;
        }
        string members = people == userDataList.Length ? "MEMBERS_COMPLETE" : Members.count == userDataList.Length ? "BOTS_MAKE_WAY" : "MEMBER_COUNT";
        txt_MemberNum.Content = GetString(members, people.ToString(), userDataList.Length.ToString());
        // A player alone reads in his row whether he is ready.
        txt_ReadyNum.Content = isHanging ? GetString("HANGS") : people > 1 ? GetString("READY_COUNT", ready.ToString(), (people - lost).ToString()) : "";
    }

    /// <summary>Shows the character of each member, as the start data of the match name them.</summary>
    private void ShowCharacters()
    {
        var players = RoomManager.instance.startData?.playerData;
        for (int i = 0; i < int.Min(Members.count, userDataList.Length); i++)
            if (players?.Find(player => player.userid == Members.datas[i].userid) is { } player) userDataList[i].ShowCharacter(loader, player.modelid);
    }

    private void UpdateMatchingWaitTime()
    {
        if (!IsRankMatch) return;
        rankMatchWaitTimer = (float)RoomManager.instance.matchingRemainTime;
        SetWaitTimeText();
    }

    private void SetWaitTimeText()
    {
        int seconds = (int)(rankMatchWaitTimer + 0.9f);
        if (seconds == rankMatchWaitSec) return;
        rankMatchWaitSec = seconds;
        txt_Timer.Content = seconds < 0 ? "---" : seconds.ToString();
    }

    private static string NamesOf(Predicate<RoomManager.RoomMember> isMeant)
    {
        string names = "";
        for (int i = 0; i < Members.count; i++)
            if (Members.datas[i] is var member && isMeant(member)) names += names == "" ? member.name : ", " + member.name;
        return names;
    }

    private RoomManager.RoomMember FindSelf() => RoomManager.instance.GetRoomMemberInfo(UserManager.instance.userId);
}
