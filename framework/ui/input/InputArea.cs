namespace Quoll;

/// <summary>
/// Tells what fingers do on a part of the screen: taps, drags, long presses, flicks and pinches. Once a frame it works out
/// the state of each pointer; attach to its events, or ask for the pointer that does a certain thing.
/// </summary>
public partial class InputArea : UIComponent, IPointerDown, IPointerUp
{
    private const float dpiBase = 96;

    /// <summary>The one that the game is played on.</summary>
    public static InputArea main { get; set; }

    [Saved] public Settings settings = new();

    /// <summary>The pointers on the area, in the order of pressing.</summary>
    public List<EventData> eventDataList { get; set; } = new();

    // In the order in which they are raised in a frame. Those after onInputDown are raised in every frame of the state.
    public EventSender<EventData> onInputFlick { get; private set; }
    public EventSender<EventData> onInputUp { get; private set; }
    public EventSender<EventData> onInputEnd { get; private set; }
    public EventSender<EventData> onInputDown { get; private set; }
    public EventSender<EventData> onInputUpdate { get; private set; }
    public EventSender<EventData> onInputDragUpdate { get; private set; }
    public EventSender<EventData> onInputDragMove { get; private set; }
    public EventSender<EventData> onInputLong { get; private set; }
    public EventSender<EventData> onInputPinchUpdate { get; private set; }

    // What came since the last frame
    private readonly List<PointerData> downEventList = new(), upEventList = new();

    /// <summary>Scale from a 96 dpi screen to this one.</summary>
    private float screenRate = 1;

    private int clearFrameCount = -2;

    public void SetMain() => main = this;

    /// <summary>
    /// The first pointer that does any of these things, or all of them with <paramref name="is_match"/>. With
    /// <paramref name="is_record"/> it is enough that it once did. Null when there is none.
    /// </summary>
    public EventData GetEventDataByConditions(Conditions check_conditions, bool is_match, bool is_record)
    {
        for (int i = 0; i < eventDataList.count; i++)
        {
            var data = eventDataList.datas[i];
            var shared = (is_record ? data.conditionsRecord : data.conditions) & check_conditions;
            if (is_match ? shared == check_conditions : shared != 0) return data;
        }
        return null;
    }

    /// <summary>Ends all gestures. Pointers are ignored for the rest of this frame and in the next.</summary>
    public void Clear()
    {
        clearFrameCount = Time.FrameCount;
        downEventList.Clear();
        upEventList.Clear();
        while (eventDataList.count > 0) Drop(0);
    }

    public void OnPointerDown(PointerData data)
    {
        if (!ActiveAndEnabled || isCleared) return;
        // The previous gesture of this pointer has ended, even if that was not reported yet.
        Forget(upEventList, data.Id);
        Forget(downEventList, data.Id);
        for (int i = eventDataList.count - 1; i >= 0 && i < eventDataList.count; i--)
            if (eventDataList.datas[i].pointerEventData.Id == data.Id) Drop(i);
        downEventList.Add(data);
    }

    public void OnPointerUp(PointerData data)
    {
        if (ActiveAndEnabled) upEventList.Add(data);
    }

    private bool isCleared => Time.FrameCount - clearFrameCount <= 1;

    protected override void OnCreate()
    {
        screenRate = Screen.Dpi > 0 ? Screen.Dpi / dpiBase : 1;
        onInputFlick = EventSender<EventData>.Create();
        onInputUp = EventSender<EventData>.Create();
        onInputEnd = EventSender<EventData>.Create();
        onInputDown = EventSender<EventData>.Create();
        onInputUpdate = EventSender<EventData>.Create();
        onInputDragUpdate = EventSender<EventData>.Create();
        onInputDragMove = EventSender<EventData>.Create();
        onInputLong = EventSender<EventData>.Create();
        onInputPinchUpdate = EventSender<EventData>.Create();
        Scenes.SceneLoaded += OnSceneLoaded;
    }

    protected override void OnFrame()
    {
        if (isCleared) return;
        Classify();
        Tell();
    }

    protected override void OnLateFrame()
    {
        for (int i = eventDataList.count - 1; i >= 0; i--)
        {
            var data = eventDataList.datas[i];
            data.conditions &= ~Conditions.OffOnFrameEndFlags;
            if (!data.IsConditions(Conditions.Up)) continue;
            data.isValid = false;
            eventDataList.RemoveAt(i);
            EventData.Release(ref data);
        }
    }

    protected override void OnDisabled() => Clear();

    protected override void OnAppFocus(bool focused)
    {
        if (!focused) Clear();
    }

    protected override void OnAppPause(bool paused)
    {
        if (paused) Clear();
    }

    protected override void OnRemove()
    {
        Scenes.SceneLoaded -= OnSceneLoaded;
        Clear();
        if (main == this) main = null;
        ReleaseSenders();
    }

    private void OnSceneLoaded(Scene scene, bool additive)
    {
        if (!additive) Clear();
    }

    private void ReleaseSenders()
    {
        foreach (var sender in (EventSender<EventData>[])[onInputFlick, onInputUp, onInputEnd, onInputDown, onInputUpdate,
            onInputDragUpdate, onInputDragMove, onInputLong, onInputPinchUpdate])
        {
            var released = sender;
            IEventSender.Release(ref released);
        }
        onInputFlick = onInputUp = onInputEnd = onInputDown = onInputUpdate = null;
        onInputDragUpdate = onInputDragMove = onInputLong = onInputPinchUpdate = null;
    }

    private static void Forget(List<PointerData> queue, int id)
    {
        for (int i = queue.count - 1; i >= 0; i--)
            if (queue.datas[i].Id == id) queue.RemoveAt(i);
    }

    /// <summary>Ends a record from outside and releases it.</summary>
    private void Drop(int index)
    {
        var data = eventDataList.PopAt(index);
        ClearEventParam(data);
        EventData.Release(ref data);
    }

    private void ClearEventParam(EventData data)
    {
        EndPinchEvent(data);
        if (!data.IsConditions(Conditions.End))
        {
            data.conditions |= Conditions.Clear | Conditions.End;
            onInputEnd.Invoke(data);
        }
        data.conditions &= ~Conditions.OffOnFrameEndFlags;
        data.isValid = false;
    }

    private void Tell()
    {
        Tell(onInputFlick, Conditions.Flick);
        Tell(onInputUp, Conditions.Up);
        for (int i = 0; i < eventDataList.count; i++)
        {
            var data = eventDataList.datas[i];
            if (!data.IsConditions(Conditions.Up)) continue;
            data.conditions |= Conditions.End;
            onInputEnd.Invoke(data);
        }
        Tell(onInputDown, Conditions.DownBegin);
        for (int i = 0; i < eventDataList.count; i++)
            if (!eventDataList.datas[i].IsConditions(Conditions.End)) onInputUpdate.Invoke(eventDataList.datas[i]);
        Tell(onInputDragUpdate, Conditions.Drag);
        Tell(onInputDragMove, Conditions.Drag | Conditions.IsMoving);
        Tell(onInputLong, Conditions.Long);
        Tell(onInputPinchUpdate, Conditions.Pinch | Conditions.GroupOwner);
    }

    private void Tell(EventSender<EventData> sender, Conditions conditions)
    {
        for (int i = 0; i < eventDataList.count; i++)
            if (eventDataList.datas[i].IsConditionsMatch(conditions)) sender.Invoke(eventDataList.datas[i]);
    }
}
