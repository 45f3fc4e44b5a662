namespace Quoll;

/// <summary>Timelines of events that run on a clock of their own.</summary>
public partial class TimeEventData : ProceduralEventData
{
    [Saved] public TimelineInfo[] timelineInfos = [];

    public override void Initialize()
    {
        base.Initialize();
        InitializeProceduralInfos(timelineInfos);
    }

    [Saved]
    public partial class TimelineInfo : ProceduralInfo
    {
        /// <summary>In seconds.</summary>
        public float timeLength;
    }
}
