using proto;

namespace Game;

/// <summary>Explains the capsule in a slot, takes it along to the next match, or sells it.</summary>
public sealed partial class CapsuleDetail : Page
{
    // Events
    public const string SellEvent = "Sell", TakeEvent = "Take";

    [Saved] public TextEx txt_CapsuleName, txt_DetailText, txt_SellCommentText, txt_SellValue;

    /// <summary>Takes along a capsule that waits behind another one.</summary>
    [Saved] public SceneObject go_Take;

    private int slotIndex = -1;

    /// <summary>Only the first capsule comes along to a match, and the help capsule, which has a slot of its own.</summary>
    private bool isWaiting
    {
        get
        {
            for (int slot = 0; slot < slotIndex && slotIndex < CapsuleIcon.HELP_CAPSULE_INDEX; slot++)
                if (UserManager.instance.GetCapsuleID(slot) > 0) return true;
            return false;
        }
    }

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        slotIndex = ev?.id ?? -1;
        var capsule = CapsuleContainer.instance.Get(UserManager.instance.GetCapsuleID(slotIndex));
        txt_CapsuleName.Content = capsule.isValid ? capsule.name : "";
        txt_DetailText.Content = capsule.isValid ? capsule.description : "";
        txt_SellCommentText.Content = GetString("STR_SellCommentText");
        txt_SellValue.Content = (UserManager.instance.serverConstInfo?.gacha_alt_money_item_full ?? 0).ToString();
        go_Take.ActiveSelf = isWaiting;
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == SellEvent) Run(SendSellCapsule(slotIndex));
        else if (ev.name == TakeEvent) Run(SendTakeCapsule(slotIndex));
        return base.OnEvent(ev);
    }

    public IEnumerator SendSellCapsule(int slot) =>
        SendAndClose((done, refuse) => SocialsvProtoGen.Send(new RemoveCapsuleSendData { slot = slot }, _ => done(), (_, reason) =>
        {
            PageManager.instance.OpenSystemMessage(reason, refuse);
            return false;
        }));

    /// <summary>Puts the capsule before the others, which keep their order.</summary>
    private IEnumerator SendTakeCapsule(int slot)
    {
        var ids = new int[CapsuleIcon.HELP_CAPSULE_INDEX];
        ids[0] = UserManager.instance.GetCapsuleID(slot);
        for (int other = 0, next = 1; other < ids.Length; other++)
            if (other != slot && UserManager.instance.GetCapsuleID(other) is var id and > 0) ids[next++] = id;
        return SendAndClose((done, refuse) => SocialsvProtoGen.Send(new SwapCapsuleSendData { capsuleids = ids }, _ => done(), refuse));
    }

    private IEnumerator SendAndClose(Action<Action, Action> send)
    {
        // A second press would send it again.
        Busy();
        bool isAnswered = false;
        send(() =>
        {
            PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.NoticeUpdateCapsule);
            isAnswered = true;
        }, () => isAnswered = true);
        while (!isAnswered) yield return null;
        Unbusy();
        PostEvent(PageEvent.Back);
    }
}
