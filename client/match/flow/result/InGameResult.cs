/*
 * Closes a match: it leaves the room, reports the finish, plays the jingle and shows the headline,
 * the players and the friend buttons. OnInitialize creates the managers first, because the later
 * steps use them; UpdateUI then draws the page from InGameManager and InGameResultManager. The
 * friend list arrives through OnFriendsKnown, which refreshes only the friend buttons. The arrays
 * monitors and btn_FriendRequests share one index, that of GetPlayerData. A sent request leads
 * back to UpdateUI through OnFriendRequestSent.
 */
using proto;

namespace Game;

/// <summary>How the match has ended, and what everybody has done for it.</summary>
public partial class InGameResult : Page
{
    // Events
    public const string ToDetailEvent = "ToDetail", SendFriendRequestEvent = "SendFriendRequest", TweetEvent = "Tweet", LineEvent = "Line";
    public const string ToNextEvent = "ToNext";

    private const float musicFadeTime = 2;

    [Saved] public Image img_PlayerTypeIcon;
    [Saved] public Sprite drifterIcon, psychopathIcon;

    [Saved] public TextEx txt_PlayerTypeText, txt_ResultTextWin, txt_ResultTextLose, txt_ShareRewardText;

    /// <summary>The headline for a player who left or came too late, and so has neither won nor lost.</summary>
    [Saved] public TextEx txt_ResultTextLeft;
    [Saved] public Color psychopathColor = Color.Red;
    [Saved] public InGamePlayerMonitorItem[] monitors = [];

    /// <summary>The music is silent for this many seconds while the jingle plays.</summary>
    [Saved] public float winBGMMuteTime = 6.5f, loseBGMMuteTime = 6.5f;

    /// <summary>The button below each player who can be asked to be a friend.</summary>
    [Saved] public ButtonEx[] btn_FriendRequests = [];

    /// <summary>All buttons. They don't belong in the picture that players share.</summary>
    [Saved] public CanvasGroup cvs_Controls;

    /// <summary>Players who have been asked already, or are friends.</summary>
    private readonly List<int> sendFriendRequestList = new(5);

    /// <summary>Players who have asked.</summary>
    private FriendInfo[] receivedRequests = [];

    /// <summary>Until the player's friends are known, nobody can be asked.</summary>
    private bool areFriendsKnown;

    private AssetLoader loader;

    public override string sendBackKeyEventName => ToNextEvent;

    private static InGameResultManager results => InGameResultManager.instance;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        ButtonEx.ClearDown();
        // Alpha hides the buttons without changing which of them are active.
        beforeScreenShotCallback = () => cvs_Controls.Alpha = 0;
        afterScreenShotCallback = () => cvs_Controls.Alpha = 1;
        RoomManager.instance.LeaveRoom();
        // The results property needs this manager, and the calls below use it unchecked.
        if (!InGameResultManager.isValid) InGameManager.instance.Add<InGameResultManager>();
        FriendManager.Create();
        loader = Owner.GetOrAdd<AssetLoader>();
        // Busy comes before the request, so that even an immediate answer finds it set and Unbusy
        // ends it.
        Busy();
        results.SendFinishInGame(Unbusy);
        // A failure hands over nulls, which count as empty lists, so the friend buttons can still
        // appear.
        FriendManager.instance.GetFriendList(OnFriendsKnown, () => OnFriendsKnown(null, null, null));
        // Made before UpdateUI, which reads the players by index.
        results.CreateResultPlayerData();
        PlayJingle();
        UpdateUI();
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        SetInSight(true);
        base.OnPageStart();
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        SetInSight(true);
        return base.OnReturn(ev);
    }

    public override IEnumerator OnLeave(PageEvent ev)
    {
        SetInSight(false);
        return base.OnLeave(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            // SetSelectData runs inside the guard. False ends the event here; with true no case
            // applies and the base class gets it.
            case ToDetailEvent when !results.SetSelectData(ev.id): return true;
            case SendFriendRequestEvent:
                FriendManager.instance.SendFriendRequest(ev.id, OnFriendRequestSent, OnFriendRequestSent);
                break;
            case TweetEvent: ShareSNS(isLine: false); break;
            case LineEvent: ShareSNS(isLine: true); break;
        }
        return base.OnEvent(ev);
    }

    /// <summary>
    /// Runs again after a friend request. The models aren't loaded twice, since a monitor that has
    /// or awaits one skips the load.
    /// </summary>
    public override void UpdateUI()
    {
        ShowHeadline();
        var type = InGameManager.instance.selfPlayerType;
        img_PlayerTypeIcon.Sprite = type == PlayerType.Psychopath ? psychopathIcon : drifterIcon;
        img_PlayerTypeIcon.Color = txt_PlayerTypeText.Color = type == PlayerType.Psychopath ? psychopathColor : Color.White;
        txt_PlayerTypeText.Content = GetString("PlayerType_" + type);
        for (int i = 0; i < monitors.Length; i++)
        {
            var player = results.GetPlayerData(i);
            bool isSelf = player?.userID == UserManager.instance.userId;
            // Show comes first because it clears the self mark, and it must run for empty places
            // too, to hide them.
            if (monitors[i].Show(loader, player, hidesButton: false) && isSelf) monitors[i].ShowSelfBG();
        }
        ShowFriendRequests();
        txt_ShareRewardText.Enabled = IsShareReward() && !isSendShare;
        base.UpdateUI();
    }

    private void ShowHeadline()
    {
        var result = InGameManager.instance.recvResultReward.result;
        // The type is part of the string key, as in Win_Psychopath, so each PlayerType needs its
        // Win_, Lose_ and PlayerType_ strings.
        string type = InGameManager.instance.selfPlayerType.ToString(), story = results.TellStory(this);
        txt_ResultTextWin.Content = GetString("Headline", GetString("Win_" + type), story);
        txt_ResultTextLose.Content = GetString("Headline", GetString("Lose_" + type), story);
        // Another result that is neither Win nor Lose shows this label with the text it already
        // has.
        if (result == IngameResult.Cancel) txt_ResultTextLeft.Content = GetString("Headline", GetString("TooLate"), GetString("NotLost"));
        txt_ResultTextWin.Enabled = result == IngameResult.Win;
        txt_ResultTextLose.Enabled = result == IngameResult.Lose;
        txt_ResultTextLeft.Enabled = result is not (IngameResult.Win or IngameResult.Lose);
    }

    private void OnFriendsKnown(FriendInfo[] friends, FriendInfo[] received, FriendInfo[] sent)
    {
        if (this == null) return;
        areFriendsKnown = true;
        receivedRequests = received ?? [];
        // Received requests stay out of this list, so those players can keep their button,
        // labelled with ACCEPT_FRIEND.
        foreach (var player in (FriendInfo[])[.. friends ?? [], .. sent ?? []])
            if (sendFriendRequestList.IndexOf(player.userid) < 0) sendFriendRequestList.Add(player.userid);
        ShowFriendRequests();
    }

    private void ShowFriendRequests()
    {
        for (int i = 0; i < btn_FriendRequests.Length; i++)
        {
            // A place without a player gives 0, which hides its button below.
            int id = results.GetPlayerData(i)?.userID ?? 0;
            // Bots have numbers below zero, and no friends.
            btn_FriendRequests[i].Owner.ActiveSelf = areFriendsKnown && id > 0 && id != UserManager.instance.userId && sendFriendRequestList.IndexOf(id) < 0;
            btn_FriendRequests[i].clickEventID = id;
            bool hasAsked = Array.Exists(receivedRequests, player => player.userid == id);
            // The button may just have been switched off, so the search includes inactive objects.
            btn_FriendRequests[i].GetInChildren<TextEx>(inactiveToo: true).Content = GetString(hasAsked ? "ACCEPT_FRIEND" : "BE_FRIENDS");
        }
    }

    /// <summary>One request a match is enough, also when it was refused.</summary>
    private void OnFriendRequestSent(int userId)
    {
        if (this == null) return;
        // Added before UpdateUI, which then hides this player's button.
        sendFriendRequestList.Add(userId);
        results.CreateResultPlayerData();
        UpdateUI();
    }

    private void PlayJingle()
    {
        // Anything but Win counts as lost here, so Cancel gets the losing jingle too.
        bool isWon = InGameManager.instance.recvResultReward.result == IngameResult.Win;
        // With the effects at volume 0 the jingle can't be heard, so the music isn't muted for it.
        if (TZKSoundManager.instance?.seVolume > 0)
            TZKSoundManager.instance.MuteVolume(isWon ? winBGMMuteTime : loseBGMMuteTime, isFadeOut: false, isFadeIn: true, musicFadeTime);
        GameUtility.PlaySE2D(isWon ? SOUND_ID.ME_InGameResultWin : SOUND_ID.ME_InGameResultLose);
    }

    private void SetInSight(bool isInSight)
    {
        // ShowMVPFx checks for itself whether its monitor shows an MVP, so it can be called on all
        // of them.
        foreach (var monitor in monitors)
        {
            if (isInSight) monitor.ShowMVPFx();
            else monitor.HideMVPFx();
        }
    }
}
