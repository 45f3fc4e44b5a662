namespace Quoll;

/// <summary>
/// Finds the events that fall due and hands them to their owner. What the owner does may reach back into the processor and
/// change what a pass over the events stands on. So each call out is guarded: it tells afterwards whether the pass must stop.
/// </summary>
public abstract class ProceduralEventProcessor : QuollClass
{
    protected IProceduralEventProcessor owner;

    // One flag for each call out under way, the innermost first
    private readonly List<bool> suspendReflexiveFlags = new();

    public virtual ProceduralEventData eventData => null;

    public virtual void OnUpdate() { }
    public virtual void OnEnable() { }
    public virtual void Clear() { }
    public virtual EngineObject GetObject(string name) => null;

    protected void BeginCheckSuspendedReflexive() => suspendReflexiveFlags.Insert(0, false);

    /// <summary>Makes every pass that waits for a call out stop after it.</summary>
    protected void SuspendReflexive() => suspendReflexiveFlags.Fill(true);

    /// <summary>True when the pass must stop.</summary>
    protected bool EndCheckSuspendedReflexive() => suspendReflexiveFlags.PopFront();
}
