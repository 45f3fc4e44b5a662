namespace Game;

public partial class PlayerObject
{
    public override bool IsActable(int actionID) => default;

    /// <summary>Whether the item in the hand may be used now.</summary>
    public bool IsActableSecond(int actionID) => default;

    public override void ActIdle() { }
    public override void ActAttack() { }
    public override void ActDead() { }
    public override void EndAction() { }
    protected override void OnActBaseStart(int motionHash) { }
    protected override void OnEndMotion(int layerIndex) { }

    /// <summary>The action button is pressed: acts with the item in the hand. Bare hands wait until it is released.</summary>
    public void ActPlaySelectSlot() { }
    public void ActPlaySelectSlotEnd() { }
    public void OnItemUse() { }

    protected void SubActBase(SubAction subAction, int motionHash, bool isReplay) { }
    protected void OnSubActBaseStart(int motionHash) { }
    public void EndSubAction() { }

    /// <summary>The animation stands still for a moment; strength 0 is none.</summary>
    public void StartHitStop(int strength) { }

    public override void FrameUpdate() { }
    public override void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo) { }
}
