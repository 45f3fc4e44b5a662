using proto;

namespace Game;

/// <summary>Explains the capsule in a slot, takes it along to the next match, or buys it back if the player says so twice.</summary>
public sealed partial class CapsuleDetail : Page
{
    // Events
    public const string SellEvent = "Sell", TakeEvent = "Take";

    [Saved] public TextEx txt_CapsuleName, txt_DetailText, txt_SellCommentText, txt_SellValue;

    /// <summary>The first two are for a capsule that waits, the third for the one that comes along.</summary>
    [Saved] public SceneObject go_Take, go_Close, go_Keep;

    /// <summary>Stands for every capsule until its own picture is there.</summary>
    [Saved] public ImageEx img_AnyCapsule;
    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public AssetLoader loader;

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
        txt_DetailText.Content = capsule.isValid ? $"{capsule.description}\n{GetString(isWaiting ? "ComesLater" : "HowToUse")}" : "";
        go_Take.ActiveSelf = go_Close.ActiveSelf = isWaiting;
        go_Keep.ActiveSelf = !isWaiting;
        txt_SellCommentText.Content = GetString("STR_SellCommentText");
        txt_SellValue.Content = Amount.Text(UserManager.instance.serverConstInfo?.gacha_alt_money_item_full ?? 0);
        if (capsule.isValid) TextureUtility.LoadCapsuleIcon(loader, capsule.iconid, ShowIcon);
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == SellEvent)
        {
            string question = GetString("SellQuestion", txt_CapsuleName.Content, txt_SellValue.Content);
            PageManager.instance.OpenSystemConfirm(question, GetString("Sell"), GetString("Keep"), isYes =>
            {
                if (isYes && this != null) Run(SendSellCapsule(slotIndex));
            });
        }
        else if (ev.name == TakeEvent) Run(SendTakeCapsule(slotIndex));
        return base.OnEvent(ev);
    }

    public IEnumerator SendSellCapsule(int slot) =>
        SendAndClose((done, refuse) => SocialsvProtoGen.Send(new RemoveCapsuleSendData { slot = slot }, _ => done(), refuse));

    /// <summary>Puts the capsule before the others, which keep their order.</summary>
    private IEnumerator SendTakeCapsule(int slot)
    {
        var ids = new int[CapsuleIcon.HELP_CAPSULE_INDEX];
        ids[0] = UserManager.instance.GetCapsuleID(slot);
        for (int other = 0, next = 1; other < ids.Length; other++)
            if (other != slot && UserManager.instance.GetCapsuleID(other) is var id and > 0) ids[next++] = id;
        return SendAndClose((done, refuse) => SocialsvProtoGen.Send(new SwapCapsuleSendData { capsuleids = ids }, _ => done(), refuse));
    }

    private IEnumerator SendAndClose(Action<Action, RecvWarningCallback> send)
    {
        // A second press would send it again.
        Busy();
        bool isAnswered = false;
        send(() =>
        {
            PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.NoticeUpdateCapsule);
            isAnswered = true;
        }, (_, text) =>
        {
            PageManager.instance.OpenSystemMessage(text, () => isAnswered = true);
            return false;
        });
        while (!isAnswered) yield return null;
        Unbusy();
        PostEvent(PageEvent.Back);
    }

    private void ShowIcon(ImageEx.SpriteData sprite, int icon)
    {
        if (this == null || sprite.sprite == null) return;
        img_Icon.spriteData = sprite;
        (img_Icon.Enabled, img_AnyCapsule.Enabled) = (true, false);
    }
}
