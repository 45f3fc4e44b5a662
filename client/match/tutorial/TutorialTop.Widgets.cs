namespace Game;

// The widgets that the template sets.
public partial class TutorialTop
{
    [Saved] public PlayerStatus playerStatus;
    [Saved] public QuestStatus questStatus;
    [Saved] public ItemSlotUI itemSlot;
    [Saved] public SkillSlotUI skillSlot;
    [Saved] public CapsuleSlotUI capsuleSlot;
    [Saved] public SceneObject attackButton;
    [Saved] public RepairGauge repairGauge;
    [Saved] public ButtonEx skipButton;

    /// <summary>What the player has just done to the raft.</summary>
    [Saved] public TweenGroup repairPointTween;
    [Saved] public TextEx repairPointText;

    /// <summary>For those who work on the tutorial.</summary>
    [Saved] public TextEx txtTutorialState;

    /// <summary>What to do now.</summary>
    [Saved] public TextEx title;
    [Saved] public SceneObject titleRoot;

    [Saved] public TextEx playerTypeText;
    [Saved] public Image playerTypeImg;

    /// <summary>The disc and texts that are red for a psychopath.</summary>
    [Saved] public Color psychopathColor = Color.Red, psychopathTextColor = Color.Red, drifterColor = Color.White;

    [Saved] public ButtonEx helpButton;

    /// <summary>Seconds that the smoke takes to clear.</summary>
    [Saved] public float smokeDestroyTimeAdjust = 2.7f;

    // Each marks the control that the step is about.
    [Saved] public SceneObject go_AttackButtonImage, go_RecoverButtonImage, go_CapsuleButtonImage, go_StampButtonImage;
    [Saved] public TextEx txt_StampButtonText;
    [Saved] public StampListUI stampListUI;
}
