namespace Game;

// The widgets that the template sets.
public partial class InGameTop
{
    [Saved] public PlayerStatus playerStatus;
    [Saved] public HurtEdge hurtEdge;

    // Drifter or psychopath: on the status panel, and in the announcement at the start
    [Saved] public Image img_PlayerTypeIcon;
    [Saved] public TextEx txt_PlayerTypeText;
    [Saved] public Image[] img_psychopathRedUIs = [];
    [Saved] public TextEx txt_NoticePlayerTypeText, txt_NoticePlayerTypeDescriptionText;
    [Saved] public Image img_NoticePlayerTypeBG;
    [Saved] public TweenGroup tw_NoticePlayerTypeTween;

    /// <summary>Discs and texts that are red for a psychopath.</summary>
    [Saved] public Color psychopathColor = Color.Red, psychopathTextColor = Color.Red;
    [Saved] public Color[] noticePlayerTypeColors = [Color.White, Color.Red], noticePlayerTypeBGColors = [Color.White, Color.Red];

    /// <summary>Shown while other players are still loading.</summary>
    [Saved] public SceneObject go_LoadingWait;

    // Controls of those who play, and of those who are dead or aboard
    [Saved] public SceneObject go_InFieldPlayerButtonRoot, go_DeadPlayerButtonRoot, go_DeadPlayerButtonLayout, go_GhostStick;
    [Saved] public TextEx txt_EscapeFailedStateText, txt_EscapeSuccessStateText;
    [Saved] public ButtonEx btn_CraftBtn;

    /// <summary>For those aboard.</summary>
    [Saved] public ButtonEx btn_GetOff;
    [Saved] public ItemSlotUI ui_ItemSlotUI;
    [Saved] public CapsuleSlotUI ui_CapsuleSlotUI;
    [Saved] public SkillSlotUI ui_SkillSlotUI;
    [Saved] public StampListUI ui_stampList;

    [Saved] public QuestStatus ui_QuestStatus;
    [Saved] public RemainTime cmp_RemainTime;
    [Saved] public RepairGauge repairGauge;

    /// <summary>In place of the gauge while the fog hides it.</summary>
    [Saved] public TextEx txt_RepairGaugeHidden;
    [Saved] public UITransform rt_CompassRoot;

    [Saved] public DynamicList scoreList;
    [Saved] public CanvasGroup scoreListCanvasGroup;
    [Saved] public ActionKey missionListKey;

    /// <summary>The parent of all the notices below. It disappears when the players have escaped.</summary>
    [Saved] public SceneObject go_NotifyGroup;

    /// <summary>Holds all notices, in front of the bubbles.</summary>
    [Saved] public Canvas noticeCanvas;

    [Saved] public NoticeGlobalEvent tw_NoticeGlobalEventTween;
    [Saved] public NoticeMission tw_NoticeMissionTween;
    [Saved] public TweenGroup tw_NoticeNotOperationTween;
    [Saved] public TextEx txt_NoticeNotOperationCause, txt_NoticeNotOperationSubText;
    [Saved] public TweenGroup tw_NoticeBreakSlotTween;
    [Saved] public TextEx txt_BreakSlotMessage;
    [Saved] public TweenGroup tw_NoticeFacilityBonusTween, tw_NoticeCompleteRepair;
    [Saved] public TweenGroup tw_GetRepairPointTween;
    [Saved] public TextEx txt_GetRepairPointTween;
    [Saved] public TweenGroup tw_NoticeDeadCauseTween;
    [Saved] public TextEx txt_DeadCause;

    // Each with a group that opens it and one that closes it
    [Saved] public SceneObject go_NoticeCoopTween, go_CountDownTween, go_NoticeGimmickMessageTween;
    [Saved] public TextEx txt_CoopText, txt_CountDown, txt_GimmickMessage;

    // Start, time and end
    [Saved] public TweenGroup tw_StartDirectionTween;
    [Saved] public TextEx[] txt_StartDirectionTexts = [];
    [Saved] public TweenGroup tw_NoticeRemainTimeTween;
    [Saved] public TextEx txt_RemainTime;
    [Saved] public TweenGroup tw_QuestFailedToResultTween;
    [Saved] public Graphic drifterLoseImage, psychopathWinImage;
}
