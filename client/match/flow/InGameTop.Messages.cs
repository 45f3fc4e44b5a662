/*
 * Puts short texts on the screen through one shared notice, where a new text replaces the one
 * still showing. NoticeMessage looks up a text by its row and hands it to ShowNotOperation, which
 * starts the animation anew; several explanations wait until that animation has ended. Broken
 * items go a different way: their ids queue up, and one coroutine shows them in turn.
 */
namespace Game;

// Short messages: texts of the group "ExceptionDisplayComment" by their rows. The server has rows of its own there.
public partial class InGameTop
{
    private StepFunction breakSlotStep;
    private readonly List<int> brokenItems = new();

    /// <summary>The last notice has told the fallen player what becomes of him.</summary>
    private bool isFateTold;

    /// <param name="args">For the places {0}, {1} … of the text.</param>
    public void NoticeMessage(int row, params object[] args)
    {
        string text = StringContainer.GetText("ExceptionDisplayComment", row);
        // A row without text shows nothing and leaves the running notice and isFateTold as they
        // are.
        if (string.IsNullOrEmpty(text)) return;
        ShowNotOperation(args.Length > 0 ? Format(text, args) : text, withSubText: false);
        // Must follow ShowNotOperation, which clears the flag for any notice.
        isFateTold = row is >= MessageIds.GetsUpSoon and <= MessageIds.HasLastBreath;
    }

    public void NoticeNotOperationPsychopath() => ShowNotOperation(GetString("NotOperationPsychopass"), withSubText: true);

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

    private void ShowNotOperation(string cause, bool withSubText)
    {
        isFateTold = false;
        txt_NoticeNotOperationSubText.Owner.ActiveSelf = withSubText;
        txt_NoticeNotOperationCause.Content = cause;
        tw_NoticeNotOperationTween.ResetTweens();
        tw_NoticeNotOperationTween.PlayTweens();
    }

    private void OnNoticeMessage(int row, int userId) => NoticeMessage(row, GetMemberName(userId) ?? TextIds.Somebody.text);
    private void OnNoticeRecvHitTrap() => NoticeMessage(MessageIds.Trap);
    /// <summary>
    /// The error's number serves as the row.
    /// </summary>
    private void OnNoticeFailedUseSkill(SvErr error) => NoticeMessage((int)error);
    private void OnNoticeRecvDeathSkill() => NoticeMessage(MessageIds.DeathSkill);

    private void OnNoticeBreakItem(List<int> items)
    {
        foreach (int item in items) brokenItems.Add(item);
        // A run in progress picks up the new ids itself, since its loop reads the count again
        // after each item. A second run would cut off the first one's animation.
        if (breakSlotStep is null or { IsDone: true }) breakSlotStep = Run(ShowBrokenItems());
    }

    /// <summary>Shows the broken items one after the other.</summary>
    private IEnumerator ShowBrokenItems()
    {
        while (brokenItems.count > 0)
        {
            // The id leaves the queue before the check, so an unknown item is skipped without a
            // pause and cannot hold up the loop.
            if (ItemContainer.instance.Get(brokenItems.PopFront()) is not { isValid: true } item) continue;
            txt_BreakSlotMessage.Content = item.name + GetString("BreakItem");
            tw_NoticeBreakSlotTween.ResetTweens();
            tw_NoticeBreakSlotTween.PlayTweens();
            while (tw_NoticeBreakSlotTween.isPlaying) yield return null;
        }
    }
}
