/*
 * Plays a draw whose result is already known: the reward comes from InGameResultManager, and the
 * moving frame only leads up to it. InitUI collects the possible ids of the placement, finds the
 * reward's place among them and sets up the items. When the page starts, _Direction moves the
 * frame while tw_Tween plays, stops it at finalFocusIndex and then shows go_End. The items read
 * their ids and isAvatar back from the page, so both are set before the items are initialized.
 */
using cache;

namespace Game;

/// <summary>Shows the draw of the help for the next match, among all possible kinds of help.</summary>
public sealed partial class InGameHelpRewardDirection : Page
{
    // Events
    public const string ToCharaStatusTipsEvent = "ToCharaStatusTips";

    [Saved] public AssetLoader loader;
    [Saved] public InGameHelpRewardDirectionItem[] items = [];

    /// <summary>The draw takes as long as it plays.</summary>
    [Saved] public TweenGroup tw_Tween;

    /// <summary>As wide as what can be drawn.</summary>
    [Saved] public UITransform window;

    [Saved] public ImageEx img_Frame;
    [Saved] public UITransform t_Frame;
    [Saved] public TextEx txt_Title, txt_CapsuleDetail;
    [Saved] public CharaDetail cmp_CharaDetail;

    /// <summary>Appears when the draw is over.</summary>
    [Saved] public SceneObject go_End;

    private readonly EquatableValueList<int> rewardIDs = new();
    /// <summary>
    /// finalFocusIndex is the first match past place 0, or 0 if there is none: for reward 7, the
    /// ids 7, 3, 7 give 2 and 3, 7, 7 give 1.
    /// </summary>
    private int finalFocusIndex, focusIndex;
    private bool isPlayDirection = true;

    /// <summary>Characters are drawn, not capsules.</summary>
    public bool isAvatar { get; private set; }

    public int listItemCount => rewardIDs.count;
    public override bool isValidBackKeyEvent => false;

    private static RewardCommon reward =>
        InGameResultManager.instance?.helpRewardDirectionData?.reward?.reward is [var first, ..] ? first : null;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        InitUI();
        UpdateUI();
        // InitUI has started the characters' loads on this loader, so the wait must come after it.
        yield return loader.Wait();
        yield return base.OnInitialize(ev);
    }

    public override IEnumerator OnReturn(PageEvent ev)
    {
        // Clears the flag so that an OnPageStart after the visit to Help doesn't run the draw
        // again.
        if (ev?.page == "Help") isPlayDirection = false;
        return base.OnReturn(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        if (isPlayDirection) Run(_Direction());
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == ToCharaStatusTipsEvent) Help.LookUp(ev, Help.TipsType.Avater);
        return base.OnEvent(ev);
    }

    public int GetRewardID(int index) => rewardIDs.datas[index];

    /// <summary>Moves the frame to a place, or with -1 to the next one.</summary>
    public void NextIndex(int index)
    {
        // From the last place it goes on to 0: with four rewards, 2, 3, 0, 1. The items array
        // needs an entry for each reward, or the next line goes out of range.
        focusIndex = index >= 0 ? index : focusIndex + 1 < listItemCount ? focusIndex + 1 : 0;
        t_Frame.Position = items[focusIndex].Transform.Position;
    }

    private void InitUI()
    {
        string placement = InGameResultManager.instance?.helpRewardDirectionData?.placementID;
        // Returning here leaves rewardIDs empty, and _Direction then shows go_End without a draw.
        if (reward is null || AdsPlacementContainer.instance.Get(placement) is not { isValid: true } row) return;
        tw_Tween.ResetTweens();
        isAvatar = placement.Contains("Avater");
        rewardIDs.Clear();
        foreach (int id in (ReadOnlySpan<int>)[row.id_1, row.id_2, row.id_3, row.id_4])
            if (id > 0) rewardIDs.Add(id);
        // The frame starts at the first place. A reward that is listed twice is drawn at the later one.
        for (int i = 0; i < listItemCount && finalFocusIndex == 0; i++)
            if (GetRewardID(i) == reward.id) finalFocusIndex = i;
        for (int i = 0; i < items.Length; i++)
        {
            items[i].Owner.ActiveSelf = i < listItemCount;
            if (i < listItemCount) items[i].Initialize(this, i);
        }

        const float leastWidth = 592, margin = 32;
        // With items 160 wide, four give 4 * 176 + 32 = 736, while three give 560 and are raised
        // to 592.
        window.Width = float.Max(leastWidth, listItemCount * (((UITransform)items[0].Transform).Rect.Width + 16) + margin);

        img_Frame.Enabled = false;
        go_End.ActiveSelf = cmp_CharaDetail.Owner.ActiveSelf = false;
        txt_Title.Content = GetString("Title", GetString(isAvatar ? "STR_Avater" : "STR_Capsule"));
        txt_CapsuleDetail.Content = GetString("Drawing");
        if (isAvatar) cmp_CharaDetail.UpdateInfo(CharModelContainer.instance.Get(reward.id));
    }

    private IEnumerator _Direction()
    {
        if (listItemCount > 0)
        {
            tw_Tween.PlayTweens();
            NextIndex(0);
            img_Frame.Enabled = true;
            while (tw_Tween.isPlaying)
            {
                GameUtility.PlaySE2D(SOUND_ID.SE_ResultHelpCursorMove);
                NextIndex(-1);
                yield return Wait.Seconds(0.1f); // faster, one would see it everywhere at once
            }
            // The loop ends wherever the tween's time runs out, so the frame is set to the result
            // here.
            NextIndex(finalFocusIndex);
            GameUtility.PlaySE2D(SOUND_ID.SE_ResultHelpCursorStop);
            txt_CapsuleDetail.Content = reward.type == RewardType.Capsule && CapsuleContainer.instance.Get(reward.id) is { isValid: true } capsule ? capsule.description : "";
            if (isAvatar) ShowCharacter();
        }
        go_End.ActiveSelf = true;
    }

    /// <summary>The character's abilities stand beside him, where there is more room.</summary>
    private void ShowCharacter()
    {
        var item = (UITransform)items[finalFocusIndex].Transform;
        var panel = (UITransform)cmp_CharaDetail.Transform;
        panel.Position = panel.Position with { X = item.Position.X };
        // X was just set to the item's, so half of both widths moves the panel beside it: 280 for
        // 160 and 400. Of four places, 0 and 1 put it on the right, 2 and 3 on the left.
        float way = (item.Rect.Width + panel.Rect.Width) / 2;
        panel.AnchoredPosition += new Vector2(finalFocusIndex < listItemCount / 2 ? way : -way, 0);
        cmp_CharaDetail.Open();
    }
}
