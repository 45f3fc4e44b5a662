namespace Game;

// Short messages: texts of the group "ExceptionDisplayComment" by their rows. The server has rows of its own there.
public partial class InGameTop
{

    // Seconds until a player reads again whom his blows hit, and until he reads again that they hit the same one
    private const float blowMessageTime = 2, sameBlowMessageTime = 5;

    private readonly System.Collections.Generic.Dictionary<int, float> blowsTold = [];
    private float lastBlowTold = float.NegativeInfinity;
    private StepFunction breakSlotStep;
    private readonly List<int> brokenItems = new();

    /// <param name="args">For the places {0}, {1} … of the text.</param>
    public void NoticeMessage(int row, params object[] args)
    {
        if (row is MessageIds.GetsUpAlone or MessageIds.NeedsHelp)
        {
            needsHelp = row == MessageIds.NeedsHelp;
            return; // a notice of its own says more: UpdateLying
        }
        string text = StringContainer.GetText("ExceptionDisplayComment", row);
        if (string.IsNullOrEmpty(text)) return;
        if (row == MessageIds.PsychopathIsDeadInTime) GiveTimeForVictory();
        if (row is MessageIds.LastCall or MessageIds.RaftWaitsAgain) CallLast(row == MessageIds.LastCall);
        if (row is MessageIds.LastCall or MessageIds.CrewIsDown or MessageIds.RaftIsLost or MessageIds.PsychopathIsDeadInTime)
        {
            txt_End.Content = text;
            tw_NoticeEndTween.PlayTweens();
            return;
        }
        ShowNotOperation(args.Length > 0 ? Format(text, args) : text, withSubText: false);
    }

    public void NoticeNotOperationPsychopath() => ShowNotOperation(GetString("NotOperationPsychopass"), withSubText: true);

    /// <summary>
    /// The player of this client has hit somebody. An arrow may fly so far that he doesn't see whom, and in a crowd a blow may hit
    /// somebody else than he means.
    /// </summary>
    public void OnHit(PlayerManager.PlayerInfo victim, bool isArrow)
    {
        int seenAs = victim.data.apparentUserId;
        if (GetMemberName(seenAs) is { } name && (isArrow || IsBlowNews(seenAs))) NoticeMessage(isArrow ? MessageIds.ArrowHit : MessageIds.BlowHit, name);
    }

    public void OnUseSkill() => ui_SkillSlotUI.UpdateSkill();

    public void OnUpdateSkillNum()
    {
        if (self is { } player && player.chara != null) ui_SkillSlotUI.UpdateSkillNum(player.chara.GetSkillList());
    }

    /// <summary>The player of this client looks like somebody else now.</summary>
    public void OnDisguise(PlayerController controller)
    {
        if (self is not { } player || player.controller != controller) return;
        if (startData.playerData.Find(static (data, id) => data.userid == id, controller.disguiseInfo.disguiseUserId) is { } other)
            NoticeMessage(MessageIds.Disguise, other.name);
    }

    public void OnRemoveDisguise(PlayerController controller) { }

    /// <summary>False for most blows of a long fight.</summary>
    private bool IsBlowNews(int userId)
    {
        if (Time.Now - lastBlowTold < blowMessageTime) return false;
        if (blowsTold.TryGetValue(userId, out float told) && Time.Now - told < sameBlowMessageTime) return false;
        blowsTold[userId] = lastBlowTold = Time.Now;
        return true;
    }

    private void ShowNotOperation(string cause, bool withSubText)
    {
        txt_NoticeNotOperationSubText.Owner.ActiveSelf = withSubText;
        txt_NoticeNotOperationCause.Content = cause;
        tw_NoticeNotOperationTween.ResetTweens();
        tw_NoticeNotOperationTween.PlayTweens();
    }

    /// <summary>Once there is room in his pockets, the player no longer says that they are full.</summary>
    private void TakeBackFullPockets()
    {
        if (ItemManager.instance.IsInventoryFull() || self is not { } player || player.chara == null) return;
        foreach (string text in (ReadOnlySpan<string>)["ItemLimit", "ReturnShip"]) player.chara.EndLocalStamp(GetString(text));
    }

    private void NoticeMessage(int row) => NoticeMessage(row, []);
    private void OnNoticeRecvHitTrap() => NoticeMessage(MessageIds.Trap);
    private void OnNoticeFailedUseSkill(SvErr error) => NoticeMessage((int)error);

    private void OnNoticeRecvDeathSkill()
    {
        isReaped = true;
        if (self is { showDeadCause: true }) ShowOwnCause(); // the news of the death may come first
        NoticeMessage(MessageIds.DeathSkill);
    }

    private void OnNoticeBreakItem(List<int> items)
    {
        for (int i = 0; i < items.count; i++) brokenItems.Add(items.datas[i]);
        if (breakSlotStep is null or { IsDone: true }) breakSlotStep = Run(ShowBrokenItems());
    }

    /// <summary>Shows the broken items one after the other.</summary>
    private IEnumerator ShowBrokenItems()
    {
        while (brokenItems.count > 0)
        {
            if (ItemContainer.instance.Get(brokenItems.PopFront()) is not { isValid: true } item) continue;
            txt_BreakSlotMessage.Content = item.name + GetString("BreakItem");
            tw_NoticeBreakSlotTween.ResetTweens();
            tw_NoticeBreakSlotTween.PlayTweens();
            while (tw_NoticeBreakSlotTween.isPlaying) yield return null;
        }
    }
}
