namespace Game;

// The story goes on step by step, and never back. The player may do a step while the window that explains it is still open.
public partial class TutorialSetup
{
    private const float playerHeight = 1.3f;

    private GimmickObject breakTargetRock;

    /// <summary>The player has done what the step asks for. It lasts a moment longer.</summary>
    public bool isDone { get; private set; }

    /// <summary>What the player is to do: the present step, or the one that a window explains.</summary>
    public TutorialState task => isDone ? TutorialState.End : IsTips(tutorialState) ? tutorialState + 1 : tutorialState;

    /// <summary>Steps in which a window explains the next one. The last has a second text in the same window.</summary>
    public static bool IsTips(TutorialState step) => step is TutorialState.Walk_Tips or TutorialState.Attack_Tips or TutorialState.Repair_Tips
        or TutorialState.Escape_Tips or TutorialState.Capsule_Tips or TutorialState.PsychopathEnter_Tips or TutorialState.PsychopathStamp_Tips
        or TutorialState.Rescue_Tips or TutorialState.PsychopathAttack_Tips or TutorialState.Escape2_Tips or TutorialState.End_Tips;

    /// <summary>The player does what a step asks for. The window that explains it closes. False while the story is elsewhere.</summary>
    public bool Begin(TutorialState step)
    {
        if (task != step) return false;
        if (tutorialState != step) NextState();
        return true;
    }

    /// <summary>The player has done all that a step asks for.</summary>
    public void Finish(TutorialState step)
    {
        if (Begin(step)) NextState();
    }

    /// <summary>The player has done what the step asks for. Its signs hide now, and the next step begins a moment later.</summary>
    public void Rest()
    {
        isDone = true;
        HideSigns();
    }

    /// <summary>Goes on to the next step. Hides arrow and mark until that step places them.</summary>
    public void NextState()
    {
        bool hasEnough = tutorialState == TutorialState.Escape_Attack && ItemManager.instance.GetInventoryCount() > 0;
        if (tutorialState < TutorialState.End) tutorialState++;
        // A player who carries something need not look for more.
        if (hasEnough) tutorialState++;
        isDone = false;
        HideSigns();
        Run(_NextStateSetup());
    }

    /// <summary>The player has reached a place where a step ends.</summary>
    public void OnAreaCollision(TutorialState step)
    {
        if (step is TutorialState.PsychopathEnter or TutorialState.PsychopathStamp or TutorialState.PsychopathAttack) Finish(step);
    }

    private IEnumerator _NextStateSetup()
    {
        var step = tutorialState;
        while (InstantiateManager.instance.isRequesting) yield return null;
        if (step == tutorialState) SetUp(task);
        // Some steps are over before they begin. The page hears of the one that stays.
        if (step == tutorialState) stepChangeCallback?.Invoke(step);
    }

    private void SetUp(TutorialState step)
    {
        switch (step)
        {
            case TutorialState.Walk:
                Show(walkAimRoot);
                break;
            case TutorialState.Attack:
                Show(TransformOf(GetNearTree()));
                break;
            case TutorialState.GetItem or TutorialState.Escape_GetItem:
                Show(TransformOf(GetNearFieldItem()));
                break;
            case TutorialState.Repair:
                guideArrow.SetTarget(self.Transform, TransformOf(raft));
                facilityEffect.ActiveSelf = true;
                break;
            case TutorialState.Escape_PreAttack:
                breakTargetRock = breakTargetRockB != null ? breakTargetRockB : breakTargetRockA;
                ShowRock();
                break;
            case TutorialState.Escape_Attack:
                CrateAllShow();
                ShowRock();
                break;
            case TutorialState.PsychopathEnter:
                Show(rescueRoot, scaleUp: true, playerHeight);
                break;
            case TutorialState.Rescue:
                Show(rescueRoot, standing: playerHeight);
                break;
            case TutorialState.PsychopathAttack:
                Show(psychoAttackRoot, standing: playerHeight);
                break;
            case TutorialState.Escape:
                guideArrow.SetTarget(self.Transform, TransformOf(raft));
                break;
        }
    }

    private void HideSigns()
    {
        guideArrow.Hide();
        aimEffect.Owner.ActiveSelf = false;
        facilityEffect.ActiveSelf = false;
    }

    /// <summary>Leads the player to a goal.</summary>
    private void Show(Transform goal, bool scaleUp = false, float standing = 0)
    {
        guideArrow.SetTarget(self.Transform, goal);
        aimEffect.SetTarget(goal, scaleUp, standing);
    }

    /// <summary>Marks the big rock. Without one the story goes on.</summary>
    private void ShowRock()
    {
        if (breakTargetRock == null || !GimmickManager.instance.IsExists(breakTargetRock.id))
        {
            NextState();
            return;
        }
        Appear(breakTargetRock);
        Show(breakTargetRock.Transform, scaleUp: true);
    }

    private GimmickObject GetNearTree() => GetNearBreakableGimmick(GetTutorialGimmickData("Tree")?.gimmickID ?? 0);

    private static Transform TransformOf(Component thing) => thing == null ? null : thing.Transform;
}
