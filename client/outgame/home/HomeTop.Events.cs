using System.Globalization;

namespace Game;

// What the controls do
public partial class HomeTop
{
    public override bool OnEvent(PageEvent ev)
    {
        if (isNotExecPageEvent && ev.name != "ToMultRoom") return true;
        switch (ev.name)
        {
            case "Menu":
                PlayTweenGroup(go_PopUpMenu, swt_Open.IsOn ? "Close" : "Open");
                swt_Open.Switch();
                UpdateBadge();
                break;
            case "OnPointerDown" when ev.sender == charaSelectList.Owner:
                cmp_CharaDetail.Close();
                break;
            case "CancelHelpAvater":
                PageManager.instance.OpenSystemYesNo(GetString("CancelHelpAvater"), CancelHelpAvater);
                break;
            case "CharaSelectLeft":
                MoveCharacters(-1);
                break;
            case "CharaSelectRight":
                MoveCharacters(1);
                break;
            case "TapChara":
                TapCharacter(ev.id);
                break;
            case "RankMatch":
                UpdateSelectModel(JoinRankMatch);
                break;
            case "LockPsychopath":
                PageManager.instance.OpenSystemMessage(GetString("STR_LOCK_PSYCHOPATH", Number(unlockPsychopathLevel)));
                break;
            case "ShowAds_STANDALONE":
                // Tells the next page that the player must not leave it early.
                ev.id = 1;
                break;
            case "ToCharaStatusTips":
                // Marks the help as opened by the player, so that it doesn't count as learnt.
                ev.ints.Add(1);
                ev.id = (int)Help.TipsType.Avater;
                break;

            case "ToMult" when !isUnlockRoomList:
                PageManager.instance.OpenSystemMessage(GetString("STR_LOCK_ROOMLIST", Number(unlockRoomListLevel)));
                return true;
            case "ToInfo":
                OpenNews();
                return true;
            case "ToChangeName" when UserManager.instance.isCantChangeUserName:
                PageManager.instance.OpenSystemMessage(GetString("CANT_CHAGE_NAME_TIME"));
                return true;
            case "ToCapsuleDetail" when UserManager.instance.GetCapsuleID(ev.id) <= 0:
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
            if (isJoined) PostEvent("ToMultRoom");
            else isNotExecPageEvent = false;
        });
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
