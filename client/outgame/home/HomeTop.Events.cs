/*
 * Routes the events of the home screen's controls. In OnEvent, a case that breaks still hands its
 * event on to base.OnEvent, while one that returns true ends it there. JoinRankMatch raises
 * isNotExecPageEvent before its request, and OnEvent then swallows everything except
 * ToMultRoomEvent, the event which a successful join posts.
 */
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
                // IsOn still holds the state before the tap, so the tween must be chosen before
                // Switch turns it over.
                PlayTweenGroup(go_PopUpMenu, swt_Open.IsOn ? "Close" : "Open");
                swt_Open.Switch();
                UpdateBadge();
                break;
            case "OnPointerDown" when ev.sender == charaSelectList.Owner:
                cmp_CharaDetail.Close();
                break;
            case CancelHelpAvatarEvent:
                PageManager.instance.OpenSystemYesNo(GetString("CancelHelpAvater"), CancelHelpAvater);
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
            case RankMatchEvent:
                // The character in the middle is settled first; the join runs as the callback,
                // also when nothing had to be sent.
                UpdateSelectModel(JoinRankMatch);
                break;
            case LockPsychopathEvent:
                PageManager.instance.OpenSystemMessage(GetString("STR_LOCK_PSYCHOPATH", unlockPsychopathLevel.ToString()));
                break;
            case ShowAdsStandaloneEvent:
                // Tells the next page that the player must not leave it early.
                ev.id = 1;
                break;
            case ToCharaStatusTipsEvent:
                Help.LookUp(ev, Help.TipsType.Avater);
                break;

            // Once the list is unlocked this guard fails, and the event reaches base.OnEvent like
            // an unlisted one.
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
                return true;
        }
        return base.OnEvent(ev);
    }

    private void JoinRankMatch()
    {
        isNotExecPageEvent = true;
        RoomManager.instance.JoinRankMatch(isJoined =>
        {
            if (this == null) return;
            // The flag stays raised here, so that no other control acts before the room event is
            // handled.
            if (isJoined) PostEvent(ToMultRoomEvent);
            else isNotExecPageEvent = false;
        });
    }
}
