namespace Quoll;

/// <summary>Plays timelines of events: once or in a loop, at any speed, with pauses. Its user updates it once a frame.</summary>
public class TimeEventProcessor : ProceduralEventProcessor
{
    private const float wholePass = last / 2; // later than all events but the end events

    /// <summary>When a timeline has ended; another may be started right here.</summary>
    public OnEndTimelineCallback onEndTimelineCallback;

    private int eventIndex, eventLoopCount; // the next event, and the pass in which it lies
    private float beforeTime = -1; // of the clock; below 0 for none yet
    private bool isEnding;

    public delegate void OnEndTimelineCallback(TimeEventProcessor processor);

    public TimeEventData timeEventData { get; private set; }
    public TimeEventData.TimelineInfo timelineInfo { get; private set; }
    public bool isPlay { get; private set; }
    public bool isLoop { get; private set; }
    public bool isPause { get; private set; }

    /// <summary>Seconds of all passes.</summary>
    public float progressTime { get; private set; }
    public float speed { get; set; } = 1;

    public override ProceduralEventData eventData => timeEventData;

    public void Initialize(IProceduralEventProcessor owner, TimeEventData data)
    {
        Clear();
        (this.owner, timeEventData) = (owner, data);
        if (data != null) data.Initialize();
    }

    public override void Clear()
    {
        base.Clear();
        SuspendReflexive();
        (owner, timeEventData) = (null, null);
        Stop();
        isLoop = false;
        speed = 1;
        beforeTime = -1;
    }

    public override void OnUpdate()
    {
        if (timeEventData == null) return;
        base.OnUpdate();
        ProgressTimelineEvent(isUpdate: true);
    }

    /// <summary>Ends the timeline that plays and starts another from its beginning.</summary>
    public void StartTimeline(string name, bool isLoop, bool isExecuteEndEvent)
    {
        if (!EndTimeline(isExecuteEndEvent) || timeEventData == null) return;
        timelineInfo = Array.Find(timeEventData.timelineInfos, info => info.name == name);
        if (timelineInfo is null) return;
        this.isLoop = isLoop;
        isPlay = true;
        beforeTime = Time.Now;
        if (ExecuteEvent(first)) ExecuteEvent(0);
    }

    /// <summary>False when an event or the callback has started something else.</summary>
    public bool EndTimeline(bool isExecuteEndEvent)
    {
        SuspendReflexive();
        if (timeEventData == null || timelineInfo is null) return true;
        // An end event may end the timeline itself; it isn't run again for that.
        if (isExecuteEndEvent && !isEnding)
        {
            isEnding = true;
            bool goesOn = ProgressTimelineEvent(isUpdate: false) && ExecuteEvent(last);
            isEnding = false;
            if (!goesOn) return false;
        }
        Stop();
        if (onEndTimelineCallback is null) return true;
        BeginCheckSuspendedReflexive();
        onEndTimelineCallback(this);
        return !EndCheckSuspendedReflexive();
    }

    public void SetPause(bool isPause)
    {
        if (this.isPause == isPause) return;
        this.isPause = isPause;
        if (timeEventData == null || timelineInfo is null) return;
        if (isPause) ProgressTime();
        else beforeTime = Time.Now;
    }

    public override EngineObject GetObject(string name) => timeEventData == null ? null : timeEventData.GetObject(name);

    private void Stop()
    {
        timelineInfo = null;
        isPlay = isPause = isEnding = false;
        progressTime = 0;
        eventIndex = 0;
        eventLoopCount = 0;
    }

    private void ProgressTime()
    {
        if (timelineInfo is null) return;
        float now = Time.Now;
        if (beforeTime < 0) beforeTime = now;
        progressTime += speed * float.Max(now - beforeTime, 0);
        beforeTime = now;
    }

    private bool ProgressTimelineEvent(bool isUpdate)
    {
        if (timelineInfo is null || isPause) return true;
        ProgressTime();
        if (!ExecuteEvent(progressTime)) return false;
        if (isUpdate && !isLoop && timelineInfo is not null && progressTime >= timelineInfo.timeLength) EndTimeline(isExecuteEndEvent: true);
        return true;
    }

    /// <summary>Runs the events up to a time, through as many passes as have gone by. False when an event has started something else.</summary>
    private bool ExecuteEvent(float now)
    {
        if (timeEventData == null || timelineInfo is null) return true;
        int lastPass = 0;
        if (now is first or last) eventLoopCount = eventIndex = 0;
        else
        {
            // A loop without length would have no end of passes.
            if (isLoop && timelineInfo.timeLength > 0)
            {
                lastPass = (int)MathF.Floor(now / timelineInfo.timeLength);
                now -= timelineInfo.timeLength * lastPass;
            }
            now = float.Min(now, timelineInfo.timeLength);
        }

        bool goesOn = true;
        while (goesOn && !isPause && TakeDueEvent(now, lastPass) is { } info) goesOn = Deliver(info);
        return goesOn;
    }

    /// <summary>The next event that is due: first the rest of earlier passes, then the last pass up to a time.</summary>
    private ProceduralEventData.EventInfo TakeDueEvent(float now, int lastPass)
    {
        ProceduralEventData.EventInfo due = null;
        while (due is null && eventLoopCount < lastPass)
        {
            due = TakeDueEvent(timelineInfo.eventInfos, ref eventIndex, wholePass, eventLoopCount);
            if (due is not null) continue;
            eventLoopCount++;
            eventIndex = 0;
        }
        return due ?? (eventLoopCount == lastPass ? TakeDueEvent(timelineInfo.eventInfos, ref eventIndex, now, eventLoopCount) : null);
    }

    private bool Deliver(ProceduralEventData.EventInfo info)
    {
        if (!EngineObject.Exists(owner)) return true;
        BeginCheckSuspendedReflexive();
        owner.OnProceduralEvent(this, info);
        return !EndCheckSuspendedReflexive();
    }
}
