using proto;

namespace Game;

// From a press on a draw to its result
public partial class GachaTop
{
    /// <summary>A draw that was chosen in the window above and is sent when the page is open again.</summary>
    private GachaInfo execGachaInfo;

    /// <summary>Whether the player can have the draw for a video now.</summary>
    public bool CanExecAdGacha() =>
        currentGroup.adsGacha is { ads_placementid.Length: > 0 } gacha && gacha.now_count >= gacha.need_count;

    /// <summary>How much the player has of the currency of a draw. A video costs nothing.</summary>
    public static int GetUserPayNum(GachaPayType type, bool isAds)
    {
        var user = UserManager.instance;
        return isAds ? 0 : type switch
        {
            GachaPayType.Paypoint => user.payPointAll,
            GachaPayType.Money => user.userInfo?.money ?? 0,
            GachaPayType.PaypointPaid => user.payPoint?.paid_point ?? 0,
            _ => 0,
        };
    }

    /// <summary>The capsule that is sold when a new one comes and all slots are full.</summary>
    public static string GetLastCapsuleName() => CapsuleContainer.instance.Get(UserManager.instance.GetCapsuleID(3)) is { isValid: true } last ? last.name : "";

    /// <summary>Draws, if the player can pay for it; else he is told.</summary>
    public void SendExecGacha(GachaInfo gacha, int execNum, string placementId, bool isSkip, Action<ExecuteGachaReceiveData> onReceived)
    {
        if (GetUserPayNum(gacha.pay.type, !string.IsNullOrEmpty(gacha.ads_placementid)) < gacha.pay.num)
        {
            PageManager.instance.OpenSystemMessage(GetString(gacha.pay.type == GachaPayType.Money ? "NotEnoughMoney" : "NotEnoughPaypoint"));
            return;
        }
        Send(gacha.gachaid, execNum, placementId, isSkip, onReceived);
    }

    public void SendGetGachaLineup(int gachaId, Action<GetGachaLineupReceiveData> onReceived)
    {
        Busy();
        SocialsvProtoGen.Send(new GetGachaLineupSendData { gachaid = gachaId }, answer =>
        {
            Unbusy();
            onReceived(answer);
        }, Unbusy);
    }

    /// <summary>While all slots are full, the question before a draw that may bring a capsule names the one that is sold for it.</summary>
    private void Confirm(GachaInfo gacha)
    {
        if (!UserManager.instance.isCapsuleSlotFull) Ask("CONFIRM_GACHA");
        else SendGetGachaLineup(gacha.gachaid, answer =>
            Ask(Array.Exists(answer.lineup, static prize => prize.reward.type == RewardType.Capsule) ? "CONFIRM_GACHA_OVERFLOW_CAPSULE" : "CONFIRM_GACHA"));

        void Ask(string question)
        {
            string pay = GetString("GachaPayType_" + gacha.pay.type);
            string message = $"{gacha.name}\n\n{GetString(question, pay, gacha.pay.num.ToString(), GetLastCapsuleName())}";
            PageManager.instance.OpenSystemQuestion(message, GetString("Draw"), GetString("NotNow"), isYes =>
            {
                if (isYes && this != null) SendExecGacha(gacha, 1, "", isSkip: false, ShowResult);
            });
        }
    }

    private void Send(int gachaId, int execNum, string placementId, bool isSkip, Action<ExecuteGachaReceiveData> onReceived)
    {
        Busy();
        SocialsvProtoGen.Send(new ExecuteGachaSendData
        {
            gachaid = gachaId, exec_num = execNum, placementid = placementId, is_skip = (sbyte)(isSkip ? 1 : 0),
        }, answer =>
        {
            Unbusy();
            onReceived(answer);
        }, Unbusy);
    }

    private void ShowResult(ExecuteGachaReceiveData answer)
    {
        UpdateGachaInfo(answer.group_list);
        TransitionToGachaResult(answer, isTutorial: false);
    }

    private void TransitionToGachaResult(ExecuteGachaReceiveData answer, bool isTutorial) =>
        Open(ToGachaResultEvent, isTutorial ? 1 : 0, answer.result, null);

    private void ShowOfferRatio(GachaInfo gacha) =>
        SendGetGachaLineup(gacha.gachaid, answer => Open(ToOfferRatioEvent, 0, answer, gacha.name));

    private void Open(string eventName, int id, object record, string text)
    {
        var ev = PageEvent.Get(Owner, eventName, id);
        ev.page = hierarchyData.pageData.name;
        ev.objects.Add(record);
        if (text is not null) ev.strings.Add(text);
        ProcessTransitionEvent(ev);
        PageEvent.Release(ref ev);
    }
}
