namespace Game;

// What the controls do
public partial class HomeTop
{
    public override bool OnEvent(PageEvent ev)
    {
        if (isNotExecPageEvent && ev.name != ToMultRoomEvent) return true;
        switch (ev.name)
        {
            case MenuEvent:
                PlayTweenGroup(go_PopUpMenu, swt_Open.IsOn ? "Close" : "Open");
                swt_Open.Switch();
                UpdateBadge();
                break;
            case "OnPointerDown" when ev.sender == charaSelectList.Owner:
                cmp_CharaDetail.Close();
                break;
            case CancelHelpAvatarEvent:
                PageManager.instance.OpenSystemConfirm(GetString("CancelHelpAvater"), GetString("GiveBack"), GetString("Keep"), CancelHelpAvater);
                break;
            case CharaSelectLeftEvent:
                MoveCharacters(-1);
                break;
            case CharaSelectRightEvent:
                MoveCharacters(1);
                break;
            case TapCharaEvent:
                TapCharacter(ev.id);
                break;
            case RankMatchEvent when !IsCenterOwn:
                Run(TurnBackAndSail());
                break;
            case RankMatchEvent:
                UpdateSelectModel(JoinRankMatch);
                break;
            case JoinCrewEvent when openCrew is not null:
                JoinCrew(openCrew);
                break;
            case ShowPlayerEvent:
                PageManager.instance.OpenSystemMessage(DescribePlayer());
                break;
            case ShowIslandEvent:
                PageManager.instance.OpenSystemMessage($"{txt_CurrentStageText.Content}\n\n{StringContainer.GetText("StageDetail", loadStageID)}");
                break;
            case LockPsychopathEvent:
                PageManager.instance.OpenSystemMessage(GetString("STR_LOCK_PSYCHOPATH", unlockPsychopathLevel.ToString()));
                break;
            case ShowAdsStandaloneEvent:
                // Tells the next page that the player must not leave it early.
                ev.id = 1;
                break;
            case ToCharaStatusTipsEvent:
                // Marks the help as opened by the player, so that it doesn't count as learnt.
                ev.ints.Add(1);
                ev.id = (int)Help.TipsType.Avater;
                break;

            case ToFriendEvent when friendBadge.root.ActiveSelf:
                ev.id = (int)FriendManagement.Tab.ReceiveFriendRequestList; // where the counted requests are
                break;

            case ToMultEvent when !isUnlockRoomList:
                PageManager.instance.OpenSystemMessage(GetString("STR_LOCK_ROOMLIST", unlockRoomListLevel.ToString()));
                return true;
            case ToInfoEvent:
                OpenNews();
                return true;
            case QuitEvent:
                AskToQuit();
                return true;
            case ToChangeNameEvent when UserManager.instance.isCantChangeUserName:
                PageManager.instance.OpenSystemMessage(GetString("CANT_CHAGE_NAME_TIME"));
                return true;
            case CapsuleListUI.ToCapsuleDetailEvent when UserManager.instance.GetCapsuleID(ev.id) <= 0:
                PageManager.instance.OpenSystemQuestion(GetString("EMPTY_SLOT"), GetString("VisitGacha"), GetString("NotNow"), isYes =>
                {
                    if (isYes && this != null) PostEvent(ToGachaEvent);
                });
                return true;
        }
        return base.OnEvent(ev);
    }

    /// <summary>His level and his rank, and how he gets further.</summary>
    private string DescribePlayer()
    {
        var user = UserManager.instance;
        GameUtility.GetNextLevelNeedExp(user.userInfo?.exp ?? 0, UserLevel, out long need, out _);
        string level = need > 0 ? GetString("ABOUT_LEVEL", UserLevel.ToString(), Amount.Text(need)) : GetString("ABOUT_LAST_LEVEL", UserLevel.ToString());
        string rank = GetString("ABOUT_RANK", userInfoUI.com_UserRankColor.txt_UserRankText.Content);
        string beginner = user.IsShowBeginnerMark(UserLevel) ? "\n" + GetString("ABOUT_BEGINNERS", user.serverConstInfo.beginner_max_level.ToString()) : "";
        return $"{user.userName}\n\n{level}\n{rank}{beginner}";
    }

    private void JoinRankMatch() => Enter(RoomManager.instance.JoinRankMatch);

    private void Enter(Action<Action<bool>> join)
    {
        isNotExecPageEvent = true;
        join(isJoined =>
        {
            if (this == null) return;
            if (isJoined) PostEvent(ToMultRoomEvent);
            else isNotExecPageEvent = false;
        });
    }
}
