namespace Quoll;

/// <summary>
/// Finds the events that fall due and hands them to their owner. What the owner does may reach back into the processor and
/// change what a pass over the events stands on. So each call out is guarded: it tells afterwards whether the pass must stop.
/// </summary>
public abstract class ProceduralEventProcessor : QuollClass
{
    protected const float first = ProceduralEventData.firstFrameTime, last = ProceduralEventData.lastFrameTime;
    protected const int anyPass = -1;

    protected IProceduralEventProcessor owner;

    // One flag for each call out under way, the innermost first
    private readonly List<bool> suspendReflexiveFlags = new();

    public virtual ProceduralEventData eventData => null;

    public virtual void OnUpdate() { }
    public virtual void OnEnable() { }
    public virtual void Clear() { }
    public virtual EngineObject GetObject(string name) => null;

    /// <summary>The next event that is due at a time of a pass; null when there is none yet. The index moves on behind it.</summary>
    /// <param name="now">With <see cref="last"/> only end events are due.</param>
    protected static ProceduralEventData.EventInfo TakeDueEvent(ProceduralEventData.EventInfo[] events, ref int index, float now, int pass)
    {
        ProceduralEventData.EventInfo due = null;
        while (due is null && index < events.Length)
        {
            var info = events[index];
            bool isWanted = info is not null && (now == last ? info.time == last : info.time != first || now == first)
                && (pass == anyPass || info.loop == -1 || info.loop == pass);
            if (isWanted && info.time > now) break;
            if (isWanted) due = info;
            index++;
        }
        return due;
    }

    protected void BeginCheckSuspendedReflexive() => suspendReflexiveFlags.Insert(0, false);

    /// <summary>Makes every pass that waits for a call out stop after it.</summary>
    protected void SuspendReflexive() => suspendReflexiveFlags.Fill(true);

    /// <summary>True when the pass must stop.</summary>
    protected bool EndCheckSuspendedReflexive() => suspendReflexiveFlags.PopFront();
}
