using System.Reflection;

namespace Quoll;

// From an event to what follows from it: the scene and the page see it first, then the page's transitions.
public partial class PageBase
{
    /// <summary>An event waits while the page is busy. This is the step at which it goes on afterwards.</summary>
    private enum EventState { None, OnEvent, OnQuery }

    private EventState eventState;

    /// <summary>The event that is being dealt with or waits.</summary>
    private PageEvent.Var processingEvent;

    private List<PageEvent> postEventList;
    private StepFunction postEventStep;

    /// <summary>Posted events are waiting to be delivered.</summary>
    public bool isEventPosting => postEventList is { count: > 0 };

    /// <summary>
    /// Takes an event, unless the context is busy: then it is dropped. "Name>Context" goes to the top page of that other
    /// context.
    /// </summary>
    public virtual void OnReceive(PageEvent ev)
    {
        if (hierarchyData is null || hierarchyData.context.isBusyTotal || PassToContext(ev)) return;
        eventState = EventState.None;
        if (string.IsNullOrEmpty(ev.page)) ev.page = hierarchyData.pageData.name;
        ev.inheritData ??= initEvent.obj?.inheritData;
        processingEvent.obj = lastEvent.obj = ev;
        if (!IsHandled(ev))
        {
            // When the page has become busy, the event waits.
            if (!isBusy) ProcessOnEventAfter();
            return;
        }
        eventState = EventState.None;
        processingEvent.Release();
    }

    /// <summary>Delivers an event now; false when it could not be.</summary>
    public bool SendEvent(string evName, int evID = 0)
    {
        if (hierarchyData is null || hierarchyData.context.isBusyTotal) return false;
        PageEvent.Send(this, null, evName, evID);
        return true;
    }

    /// <summary>Delivers an event later: one a frame, in their order, as soon as the context has time.</summary>
    public void PostEvent(string evName, int evID = 0)
    {
        if (hierarchyData is null) return;
        postEventList ??= ObjectPool<List<PageEvent>>.Get();
        postEventList.Add(PageEvent.Get(null, evName, evID));
        // On the manager, since steps end with a page that is switched off, and the screen stays blocked until all is delivered.
        if (postEventStep is null or { IsDone: true }) postEventStep = PageSystemManager.instance.Run(DoPostEvents());
    }

    /// <summary>Delivers an event now, or as soon as the context has time. None overtakes another.</summary>
    public void DeliverEvent(string evName, int evID = 0)
    {
        if (isEventPosting || !SendEvent(evName, evID)) PostEvent(evName, evID);
    }

    /// <summary>Goes on with a held event after the page has seen it.</summary>
    public void ProcessOnEventAfter()
    {
        var ev = processingEvent.obj;
        if (ev is null || hierarchyData is null) return;
        try
        {
            hierarchyData.context.currentScene?.OnQuery(ev);
            eventState = EventState.OnQuery;
            OnQuery(ev);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }
        if (!isBusy) ProcessTransitionEvent();
    }

    /// <summary>An event in the page's own name, which becomes the one being dealt with.</summary>
    public PageEvent CreateTransitionEvent(string eventName, int eventID = 0)
    {
        var ev = PageEvent.Get(Owner, eventName, eventID);
        if (hierarchyData is not null) ev.page = hierarchyData.pageData.name;
        processingEvent.obj = lastEvent.obj = ev;
        return ev;
    }

    /// <summary>Follows a transition as if that event had come.</summary>
    public void ProcessTransitionEvent(string eventName, int eventID = 0)
    {
        var ev = CreateTransitionEvent(eventName, eventID);
        ProcessTransitionEvent();
        PageEvent.Release(ref ev);
    }

    /// <summary>Follows the transition of the event that is being dealt with.</summary>
    public void ProcessTransitionEvent()
    {
        if (processingEvent.obj is null) return;
        try
        {
            ProcessTransitionEvent(processingEvent.obj);
        }
        finally
        {
            eventState = EventState.None;
            processingEvent.Release();
        }
    }

    /// <summary>Changes the page, if the page's definition knows the event or its name is a special one.</summary>
    public void ProcessTransitionEvent(PageEvent ev)
    {
        if (ev is null || hierarchyData is null || string.IsNullOrEmpty(ev.name)) return;
        var context = hierarchyData.context;
        var transition = hierarchyData.pageData.FindTransition(ev.name);
        string nextName = ev.name;
        int nextContext = -1;
        PageSceneData nextScene = null;
        PageData nextPage = null;
        if (transition is not null)
        {
            nextName = PageSystemManager.GUIDToName(transition.nextPage, out nextScene, out nextPage);
            ev.SetChangeControlFlag(transition.commands);
            if (nextScene != null) nextContext = nextScene.contextID;
        }
        context.OnProcessTransitionEvent(ev, hierarchyData.sceneData, hierarchyData.pageData, nextScene, nextPage, ref nextName, ref nextContext);

        if (nextContext != -1 && nextContext != context.id && !ev.GetChangeControlFlag(PageEvent.ChangeControlType.IgnoreContextChange, false))
        {
            context = PageSystemManager.instance.GetContext(nextContext);
            if (context is null) return;
            if (ev.GetChangeControlFlag(PageEvent.ChangeControlType.CloseUI, false)) hierarchyData.canvasItem.CloseUI();
        }
        if (transition is not null || PageEvent.IsSpecial(nextName)) context.Change(nextName, ev);
        else LogUnanswered(ev);
    }

    // A wrong event name in content shows nowhere else.
    [System.Diagnostics.Conditional("DEBUG")]
    private void LogUnanswered(PageEvent ev)
    {
        if (!IsActedOn(ev.name)) Log.Info($"The page {hierarchyData.pageData.name} has no transition for the event \"{ev.name}\".", this);
    }

    /// <summary>A page itself acts on the events that its class names, except for those that lead to another page.</summary>
    private bool IsActedOn(string eventName)
    {
        if (eventName.StartsWith("To", StringComparison.Ordinal)) return false;
        var fields = GetType().GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy);
        return Array.Exists(fields, field => field.IsLiteral && eventName.Equals(field.GetRawConstantValue()));
    }

    public void StartPage() => ProcessTransitionEvent();

    private void ResumeEvent()
    {
        if (eventState == EventState.None) return;
        // Holds the event: its sender has released it already, and a hook may replace it.
        PageEvent.Var held = default;
        held.obj = processingEvent.obj;
        if (eventState == EventState.OnQuery) ProcessTransitionEvent();
        else ProcessOnEventAfter();
        held.Release();
    }

    private bool PassToContext(PageEvent ev)
    {
        int at = ev.name?.IndexOf('>') ?? -1;
        if (at < 0) return false;
        var target = PageSystemManager.instance.GetContext(ev.name[(at + 1)..]);
        if (target is null || target == hierarchyData.context) return false;
        ev.name = ev.name[..at];
        target.OnReceive(ev);
        return true;
    }

    /// <summary>An event whose handler fails counts as handled.</summary>
    private bool IsHandled(PageEvent ev)
    {
        try
        {
            if (hierarchyData.context.currentScene?.OnEvent(ev) == true) return true;
            eventState = EventState.OnEvent;
            return OnEvent(ev);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
            return true;
        }
    }

    private IEnumerator DoPostEvents()
    {
        PageSystemManager.RefreshBlocker();
        while (isEventPosting)
        {
            yield return null;
            if (hierarchyData.context.isBusyTotal || !isEventPosting) continue;
            PageEvent.Send(this, postEventList.PopFront());
        }
        PageSystemManager.RefreshBlocker();
        postEventStep = null;
    }

    private void DropPostedEvents()
    {
        if (postEventStep is not null) postEventStep.Stop();
        postEventStep = null;
        if (postEventList is null) return;
        while (isEventPosting)
        {
            var ev = postEventList.PopBack();
            PageEvent.Release(ref ev);
        }
        ObjectPool<List<PageEvent>>.Release(ref postEventList);
    }
}
