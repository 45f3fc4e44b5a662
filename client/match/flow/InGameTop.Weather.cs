/*
 * Shows one weather event at a time and points compass marks at their targets. InGameManager calls
 * NoticeStartGlobalEvent, which either announces an event or starts it through
 * ExecNoticeGlobalEvent and StartWeather. The running one sits in execGlobalEvent, where OnFrame
 * calls its EndInTime, until EndNoticeGlobalEvent or ForceEndGlobalEvent clears the field.
 * OnUpdateCompass adds marks, and UpdateCompass refreshes them.
 */
namespace Game;

// Weather events and the compass.
public partial class InGameTop
{
    /// <summary>The one that is shown now.</summary>
    private GlobalEventBase execGlobalEvent;

    /// <summary>
    /// Mark i belongs to target i of compassInfo.list.
    /// </summary>
    private readonly List<Compass> compassList = new();

    public void PreNoticeGlobalEvent(GlobalEventType type)
    {
        if (isPageStart) tw_NoticeGlobalEventTween.PlayTween(this, type);
    }

    /// <summary>Shows an event in place of the one before.</summary>
    public void ExecNoticeGlobalEvent(InGameManager.GlobalEventInfo info)
    {
        ForceEndGlobalEvent();
        string name = info.eventType switch
        {
            GlobalEventType.Trunade => "GlobalEventTrunade",
            GlobalEventType.HeavyRain or GlobalEventType.Bomb => "GlobalEventThunderstorm",
            GlobalEventType.Fog => "GlobalEventFog",
            GlobalEventType.Fire => "GlobalEventFire",
            _ => null,
        };
        // Other types, or a missing template, bring no weather, but the sound below still plays.
        if (name is not null && GetTemplate(name) is var template && template != null) StartWeather(template, info);
        GameUtility.PlaySE2D(SOUND_ID.SE_GlobalEventNotic);
    }

    public void ForceEndGlobalEvent()
    {
        if (execGlobalEvent != null) execGlobalEvent.EndEvent(false);
        execGlobalEvent = null;
    }

    public void NoticeGlobalSubEvent()
    {
        if (execGlobalEvent != null) execGlobalEvent.UpdateEvent();
    }

    public void EndNoticeGlobalEvent(InGameManager.GlobalEventInfo info)
    {
        execGlobalEvent = null;
        UpdateCompass();
    }

    /// <summary>Gives each target a mark.</summary>
    public void UpdateCompass()
    {
        var match = InGameManager.instance;
        if (match == null || match.questProgress > QuestProgress.StandbyEscape) return;
        var targets = match.compassInfo.list;
        // A mark is missing if its template couldn't be copied, so the shorter list sets the end:
        // with 3 targets and 2 marks, the first 2 are updated.
        for (int i = 0; i < compassList.count && i < targets.count; i++)
        {
            var target = targets.datas[i].value;
            if (target.transform != null) compassList.datas[i].UpdateInfo(target);
            else compassList.datas[i].Hide(); // it may have pointed to another target before
        }
    }

    private void NoticeStartGlobalEvent(InGameManager.GlobalEventInfo info)
    {
        if (info.noticeType == GlobalEventNoticeType.Advance) PreNoticeGlobalEvent(info.eventType);
        else ExecNoticeGlobalEvent(info);
    }

    private void StartWeather(SceneObject template, InGameManager.GlobalEventInfo info)
    {
        // Fog hangs under the root of the field controls, so it disappears when that root is
        // switched off.
        var copy = Copy(template, info.eventType == GlobalEventType.Fog ? go_InFieldPlayerButtonRoot.Transform : Transform);
        copy.Transform.SetAsFirst(); // below the controls
        var weather = copy.Get<GlobalEventBase>();
        if (weather == null) return;
        if (info.restTime > 0)
        {
            // Set before Init, so that an event which ends during Init can still clear the field
            // through its callback.
            execGlobalEvent = weather;
            weather.Init(this, info, EndNoticeGlobalEvent);
            return;
        }
        // With no time left, the event is ended at once and never becomes the current one.
        weather.EndEvent(true);
        EndNoticeGlobalEvent(info);
    }

    /// <param name="isAdded">True when a target was added, false when one was removed.</param>
    private void OnUpdateCompass(bool isAdded)
    {
        if (isAdded && GetTemplate("Compass") is var template && template != null && Copy(template, rt_CompassRoot).Get<Compass>() is var mark && mark != null)
            compassList.Add(mark);
        UpdateCompass();
    }
}
