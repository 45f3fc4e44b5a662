namespace Game;

// Layer 0 of the animator moves the whole body. Layer 1 moves the hands with the item that they hold, so that a
// player can strike while walking.
public partial class PlayerObject
{
    private const int handLayer = 1, faceLayer = 2;

    private const float motionFadeTime = 0.2f;

    // The parameter that ends a held motion, such as a drawn bow or a raised cup.
    private const string releaseParameter = "attack_end";

    private bool bowCtrl; // a bow is being aimed

    public SubAction subAction { get; private set; }

    public enum SubAction { None, SlotAction }

    public override bool IsActable(int actionID)
    {
        bool isCalm = actionID is ActionObject.ActionID.idle or CharacterObject.ActionID.move;
        return !isStuned && (isCalm || subAction == SubAction.None) && base.IsActable(actionID);
    }

    /// <summary>Whether the item in the hand may be used now.</summary>
    public bool IsActableSecond(int actionID) => !dead && !isWeakness && !rest && subAction == SubAction.None
        && this.actionID is not (CharacterObject.ActionID.attack or CharacterObject.ActionID.damage);

    public override void ActIdle()
    {
        if (isSlow) ActBase(ActionObject.ActionID.idle, MotionHashs.idle_weakness, isReplay: false);
        else base.ActIdle();
    }

    /// <summary>For a model that has just come to show. It begins by standing, whatever it was told before.</summary>
    public void TakePose()
    {
        var (action, motion) = dead ? (CharacterObject.ActionID.dead, CharacterObject.MotionHashs.dead)
            : rest ? (CharacterObject.ActionID.rest, CharacterObject.MotionHashs.rest)
            : (ActionObject.ActionID.idle, isSlow ? MotionHashs.idle_weakness : ActionObject.MotionHashs.idle);
        ActBase(action, motion, isReplay: true);
    }

    public override void ActAttack()
    {
        if (originalJobType == AvatarJobType.Fighter)
            ActBase(CharacterObject.ActionID.attack, CharacterObject.MotionHashs.fighter_attack, isReplay: true);
        else base.ActAttack();
    }

    public override void ActDead()
    {
        Owner.Layer = MatchLayers.Dead;
        EndSubAction();
        base.ActDead();
        InvincibleEnd(); // ending a hit makes the player invincible for a while
    }

    protected override void OnActBaseStart(int motionHash)
    {
        base.OnActBaseStart(motionHash);
        if (actionID == CharacterObject.ActionID.attack)
        {
            hitList.Clear();
            SetAnimatorSpeed(AnimatorSpeedSelector.Type.Act, specialtySpeed);
        }
        else if (actionID is CharacterObject.ActionID.damage or CharacterObject.ActionID.dead) EndSubAction();
        if (motionHash != MotionHashs.attack_bow) return;
        SetRelease(false);
        bowCtrl = true;
    }

    public override void EndAction()
    {
        SetAnimatorSpeed(AnimatorSpeedSelector.Type.Act, 1);
        if (actionID == CharacterObject.ActionID.attack)
        {
            SetRelease(false);
            bowCtrl = false;
        }
        else if (actionID == CharacterObject.ActionID.damage && !isStealth) InvincibleStart();
        base.EndAction();
    }

    protected override void OnEndMotion(int layerIndex)
    {
        if (layerIndex == handLayer) EndSubAction();
        else if (actionID is CharacterObject.ActionID.attack or CharacterObject.ActionID.damage or CharacterObject.ActionID.wakeup or ActionID.skill) ActIdle();
    }

    /// <summary>The action button is pressed: acts with the item in the hand. Bare hands wait until it is released.</summary>
    public void ActPlaySelectSlot()
    {
        InvincibleEnd();
        switch (GetHeldType())
        {
            case ItemType.Equip:
                int motion = attackType switch
                {
                    AttackType.Axe => MotionHashs.attack_axe,
                    AttackType.Bow => MotionHashs.attack_bow,
                    AttackType.Knife => MotionHashs.attack_knife,
                    _ => 0,
                };
                if (motion != 0) ActWithHands(motion);
                break;
            case ItemType.Gimmick or ItemType.Normal:
                SetRelease(false);
                ActBase(CharacterObject.ActionID.attack, MotionHashs.use_item, isReplay: false);
                break;
        }
    }

    public void ActPlaySelectSlotEnd()
    {
        if (hasBareHands)
        {
            ActWithHands(originalJobType == AvatarJobType.Fighter ? CharacterObject.MotionHashs.fighter_attack : CharacterObject.MotionHashs.attack);
            return;
        }
        switch (GetHeldType())
        {
            case ItemType.Equip:
                if (attackType is AttackType.Knife or AttackType.Bow or AttackType.Axe) SetRelease(true);
                break;
            case ItemType.Gimmick or ItemType.Normal: SetRelease(true); break;
            case { }: ActAttack(); break;
        }
    }

    public void OnItemUse() => SetRelease(true);

    private void ActWithHands(int motionHash)
    {
        // The legs of a walking player go on.
        if (actionID != CharacterObject.ActionID.move) ActIdle();
        SubActBase(SubAction.SlotAction, motionHash, isReplay: false);
    }

    protected void SubActBase(SubAction subAction, int motionHash, bool isReplay)
    {
        EndSubAction();
        this.subAction = subAction;
        OnSubActBaseStart(motionHash);
        if (motionHash != 0 && (isReplay || !IsPlayingMotion(motionHash, handLayer))) PlayMotion(motionHash, motionFadeTime, handLayer);
    }

    protected void OnSubActBaseStart(int motionHash)
    {
        SetRelease(false);
        if (subAction != SubAction.SlotAction) return;
        hitList.Clear();
        SetAnimatorSpeed(AnimatorSpeedSelector.Type.SubAct, specialtySpeed);
    }

    public void EndSubAction()
    {
        if (!isInitialized) return;
        SetAnimatorSpeed(AnimatorSpeedSelector.Type.SubAct, 1);
        if (subAction == SubAction.None) return;
        subAction = SubAction.None;
        SetRelease(false);
        PlayMotion(MotionHashs.sub_action_reset, motionFadeTime, handLayer);
        animEventProcessor?.SetDisableToNextChangeMotion(handLayer);
    }

    /// <summary>Null with empty hands or an unknown item.</summary>
    private ItemType? GetHeldType()
    {
        if (equipmentId < 1) return null;
        var row = ItemContainer.instance.Get(equipmentId);
        return row.isValid ? row.type : null;
    }

    private void SetRelease(bool isReleased)
    {
        if (animator != null) animator.Set(releaseParameter, isReleased);
    }
}
