namespace Game;

public partial class MultRoom
{
    /// <summary>One for each place in a room.</summary>
    [Saved] public MultUserData[] userDataList = [];

    [Saved] public TextEx txt_ListTitle;

    // Parts for rank matches only, and parts for the players' own rooms only
    [Saved] public SceneObject go_RankMatchWaitRoot, go_RoomMatchRoot;

    [Saved] public TextEx txt_Timer;

    [Saved] public SceneObject go_PasswordRoot;
    [Saved] public TextEx txt_Password;

    /// <summary>The ADDRESS/CODE with which friends join a hosted game.</summary>
    [Saved] public SceneObject go_Invitation;
    [Saved] public TextEx txt_Invitation;

    /// <summary>Says that friends can't join, because the player doesn't host.</summary>
    [Saved] public SceneObject go_HostFirst;

    /// <summary>The owner's button that starts the match, and its cover until all are ready.</summary>
    [Saved] public SceneObject go_JoinBot, go_JoinBotButtonBlocker;

    [Saved] public SceneObject go_BattleStartTitle;

    /// <summary>Seconds from the sign that the match begins to the match.</summary>
    [Saved] public float battleStartDirectionTime = 0.5f;

    /// <summary>The signs of those who are ready move along with it.</summary>
    [Saved] public Transform btnAnim;

    private int selfUserDataIndex, oldMemberLength;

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
            if (member.userid == UserManager.instance.userId && i != selfUserDataIndex)
            {
                userDataList[i].TakeWish(userDataList[selfUserDataIndex]);
                selfUserDataIndex = i;
            }
            userDataList[i].Activate(this, member);
        }
        ShowStartButton();
        UpdateMatchingWaitTime();
        txt_Invitation.Content = ThisGame.Invitation != "" ? ThisGame.Invitation : TextIds.NoNetwork.text;
        int number = RoomManager.instance.roomPassword;
        go_PasswordRoot.ActiveSelf = number > 0;
        if (number > 0) txt_Password.Content = number.ToString("D5");
        base.UpdateUI();
    }

    protected override void OnFrame()
    {
        if (!IsRankMatch)
        {
            foreach (var row in userDataList) row.UpdateStandbyImageScale(btnAnim.LocalScale);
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
        txt_ListTitle.Enabled = true;
        txt_ListTitle.Content = GetString(IsRankMatch ? "STR_MATCHING" : "STR_ROOM_MEMBER");
        go_RankMatchWaitRoot.ActiveSelf = IsRankMatch;
        go_RoomMatchRoot.ActiveSelf = !IsRankMatch;
        go_HostFirst.ActiveSelf = OtherGame.MayHost;
        go_Invitation.ActiveSelf = ThisGame.IsHost;
    }

    private void ShowStartButton()
    {
        var room = RoomManager.instance;
        bool mayStart = OutGameSettings.instance?.enableDebugjoinBotButton == true
            || !room.isJoinRankMatch && room.joinRoomOwnerID == UserManager.instance.userId;
        bool isReady = Members.count > 1 && room.isReadyOkAllMember;
        go_JoinBot.ActiveSelf = mayStart && isReady;
        go_JoinBotButtonBlocker.ActiveSelf = mayStart && !isReady;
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

    private RoomManager.RoomMember FindSelf() => RoomManager.instance.GetRoomMemberInfo(UserManager.instance.userId);
}
