/*
 * Play fills a pooled FloatTask and puts it into one list, which OnUpdate walks through each
 * frame. Step advances the task's interpolator, writes the value through the entry of funcs for
 * its type, then calls the process and, at the end, the completion. These callbacks may change the
 * list during the walk, so adding and removing correct the current index, and uniqID tells whether
 * an object is still the same tween. OnSCreate must run before the first Play; after OnSDelete the
 * list is null.
 */
using LoopType = Quoll.InterpolatorTime.LoopType;

namespace Quoll;

/// <summary>
/// Tweens started from code, each for a single number: an alpha, a scale, one axis of a position. A target has at most one of
/// each type. The owner of the singleton calls <see cref="OnUpdate"/> every frame.
/// </summary>
public partial class SimpleTween : Singleton<SimpleTween>
{
    protected delegate void ApplyFunc(FloatTask task, float value);

    /// <summary>
    /// Indexed by Type. The entry of None stays null, so such a tween writes nothing.
    /// </summary>
    protected ApplyFunc[] funcs;
    protected List<FloatTask> floatTasks;

    /// <summary>The task being updated. Adjusted when tasks before it are added or removed.</summary>
    private int executingFloatTaskIndex = -1;
    private bool isUpdating;
    private int uniqID;

    /// <summary>Starts a tween. It replaces one of the same type on the same target.</summary>
    public static void Play(
        Type type, EngineObject target, float start, float end, float time, IComplete complete = null, int data = 0,
        IFloatProcess process = null, bool isRealTime = false, LoopType loopType = LoopType.Once, float delay = 0, Curve curve = null)
    {
        // Without the singleton or a target nothing happens, and the completion is not called
        // either.
        if (!isValid || target == null) return;
        // Two tweens of one type would overwrite each other's value in every frame. None writes
        // nothing, so a target may have several of them.
        if (type != Type.None) Stop(type, target);
        var task = FloatTask.Get();
        task.interp.Initialize(start, end, time, curve, loopType, delay);
        task.type = type;
        task.target = target;
        task.data = data;
        task.onComplate = complete;
        task.onFloatProcess = process;
        (task.isRealTime, task.uniqID) = (isRealTime, ++instance.uniqID);

        // Such a tween is over within this call and never enters the list. With a process it does,
        // since only Step calls that.
        if (process is null && time <= 0 && delay <= 0 && curve is null)
        {
            if (EngineObject.Exists(complete)) complete.OnSimpleTweenComplete(type, target, data);
            instance?.ApplyFloatTaskValue(task, end);
            FloatTask.Release(ref task);
            return;
        }
        if (curve is not null)
        {
            // A curve need not begin at 0, so the first value is asked of the interpolator at time
            // zero.
            task.interp.Update(0);
            start = task.interp.value;
        }
        instance.AddFloatTask(task);
        // Written at once, even before a delay, so that the target does not keep its old look
        // until the next update.
        instance.ApplyFloatTaskValue(task, start);
    }

    /// <summary>Starts from the present state: a graphic's alpha, a transform's scale, whether an object is active.</summary>
    public static void Play(EngineObject target, float end, float time, IComplete complete = null, int data = 0, IFloatProcess process = null)
    {
        if (!isValid || target == null) return;
        var (type, start) = instance.GetFloatTaskTypeAndStartValue(target);
        if (type != Type.None) Play(type, target, start, end, time, complete, data, process);
    }

    /// <summary>Calls the process every frame with a number that rises from 0 to 1.</summary>
    public static void Play(EngineObject target, IFloatProcess process, float time, IComplete complete = null, int data = 0) =>
        Play(Type.None, target, 0, 1, time, complete, data, process);

    /// <summary>Calls back after a time, unless the target has been destroyed by then.</summary>
    public static void DelayCall(EngineObject target, float time, IComplete complete, int data = 0, IFloatProcess process = null) =>
        Play(Type.None, target, 0, 0, time, complete, data, process);

    /// <summary>
    /// Leaves the target at its present value and calls nothing back. With None it ends only the
    /// first one found.
    /// </summary>
    public static void Stop(Type type, EngineObject target) => RemoveFloatTask(type, target);

    public static void RemoveFloatTask(Type type, EngineObject target) => RemoveFloatTask(IndexOfFloatTask(type, target));

    public static void RemoveFloatTask(int index)
    {
        // As uint, the -1 of a failed search becomes a huge number, so one comparison turns away
        // both ends.
        if (!isValid || (uint)index >= (uint)instance.floatTasks.count) return;
        // Keeps the walk in step. At index 3, removing task 1 gives 2, where the running task now
        // stands; removing task 3 itself also gives 2, and the loop's increment leads to its
        // follower. Outside an update the index is -1 and stays so.
        if (index <= instance.executingFloatTaskIndex) instance.executingFloatTaskIndex--;
        var task = instance.floatTasks.PopAt(index);
        FloatTask.Release(ref task);
    }

    public static int IndexOfFloatTask(Type type, EngineObject target)
    {
        if (!isValid || target == null) return -1;
        var tasks = instance.floatTasks;
        for (int i = 0; i < tasks.count; i++)
            if (tasks.datas[i].type == type && tasks.datas[i].target == target) return i;
        return -1;
    }

    public override void OnSCreate()
    {
        floatTasks ??= new(8);
        CreateFuncArray();
    }

    /// <summary>
    /// Remaining tweens end without callbacks. The null list also ends a walk in which a callback
    /// deleted the singleton.
    /// </summary>
    public override void OnSDelete()
    {
        for (int i = 0; i < floatTasks.count; i++) FloatTask.Release(ref floatTasks.datas[i]);
        floatTasks = null;
    }

    /// <summary>Advances all tweens by a frame. Their callbacks may start and stop tweens.</summary>
    public virtual void OnUpdate()
    {
        isUpdating = true;
        for (executingFloatTaskIndex = 0; floatTasks is not null && executingFloatTaskIndex < floatTasks.count; executingFloatTaskIndex++)
        {
            var task = floatTasks.datas[executingFloatTaskIndex];
            int id = task.uniqID;
            // Stays true when a callback throws, so that the tween is removed instead of failing
            // again in each frame.
            bool isOver = true;
            try
            {
                isOver = task.target == null || Step(task, id);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, task.target);
            }
            // A callback may have stopped the task; its pooled object may already be another tween.
            if (isOver && task.uniqID == id) RemoveFloatTask(floatTasks.IndexOf(task));
        }
        executingFloatTaskIndex = -1;
        isUpdating = false;
    }

    protected virtual void ApplyFloatTaskValue(FloatTask task, float value) => funcs[(int)task.type]?.Invoke(task, value);

    /// <summary>
    /// The first match decides, so a graphic fades and is not switched like other components. The
    /// scale is read from X alone but written to all axes: (2, 3, 1) begins as (2, 2, 2).
    /// </summary>
    protected virtual (Type Type, float Start) GetFloatTaskTypeAndStartValue(EngineObject target) => target switch
    {
        Graphic graphic => (Type.GraphicAlphaWithEnabled, graphic.Color.A),
        CanvasGroup group => (Type.CanvasGroupAlpha, group.Alpha),
        Transform transform => (Type.TransformLocalScale, transform.LocalScale.X),
        SceneObject thing => (Type.ObjectActive, thing.ActiveSelf ? 1 : 0),
        Component component => (Type.BehaviourEnabled, component.Enabled ? 1 : 0),
        _ => (Type.None, 0),
    };

    protected virtual void CreateFuncArray()
    {
        funcs = new ApplyFunc[(int)Type.MAX];
        Set<Graphic>(Type.GraphicAlphaWithEnabled, static (g, v) => (g.Color, g.Enabled) = (g.Color.WithAlpha(v), v > 0));
        Set<CanvasGroup>(Type.CanvasGroupAlpha, static (g, v) => g.Alpha = v);
        Set<Transform>(Type.TransformLocalScale, static (t, v) => t.LocalScale = new Vector3(v));
        // On a straight run from 0 to 1 the object comes on only at the end, and from 1 to 0 it
        // goes off only at the end; 0.5 keeps its state.
        Set<SceneObject>(Type.ObjectActive, static (o, v) => o.ActiveSelf = v >= 1 || v > 0 && o.ActiveSelf);
        Set<Component>(Type.BehaviourEnabled, static (c, v) => c.Enabled = v >= 1 || v > 0 && c.Enabled);
        Set<Graphic>(Type.GraphicAlpha, static (g, v) => g.Color = g.Color.WithAlpha(v));
        Set<Transform>(Type.TransformLocalPositionX, static (t, v) => t.LocalPosition = t.LocalPosition with { X = v });
        Set<Transform>(Type.TransformLocalPositionY, static (t, v) => t.LocalPosition = t.LocalPosition with { Y = v });
        Set<Transform>(Type.TransformLocalPositionZ, static (t, v) => t.LocalPosition = t.LocalPosition with { Z = v });
        Set<Transform>(Type.TransformLocalEulerAnglesX, static (t, v) => t.LocalEuler = t.LocalEuler with { X = v });
        Set<Transform>(Type.TransformLocalEulerAnglesY, static (t, v) => t.LocalEuler = t.LocalEuler with { Y = v });
        Set<Transform>(Type.TransformLocalEulerAnglesZ, static (t, v) => t.LocalEuler = t.LocalEuler with { Z = v });
        Set<Transform>(Type.TransformLocalScaleX, static (t, v) => t.LocalScale = t.LocalScale with { X = v });
        Set<Transform>(Type.TransformLocalScaleY, static (t, v) => t.LocalScale = t.LocalScale with { Y = v });
        Set<Transform>(Type.TransformLocalScaleZ, static (t, v) => t.LocalScale = t.LocalScale with { Z = v });
        Set<UITransform>(Type.RectTransformAnchoredPositionX, static (t, v) => t.AnchoredPosition = t.AnchoredPosition with { X = v });
        Set<UITransform>(Type.RectTransformAnchoredPositionY, static (t, v) => t.AnchoredPosition = t.AnchoredPosition with { Y = v });
        Set<UITransform>(Type.RectTransformSizeX, static (t, v) => t.Width = v);
        Set<UITransform>(Type.RectTransformSizeY, static (t, v) => t.Height = v);
        Set<UITransform>(Type.RectTransformSizeDeltaX, static (t, v) => t.SizeDelta = t.SizeDelta with { X = v });
        Set<UITransform>(Type.RectTransformSizeDeltaY, static (t, v) => t.SizeDelta = t.SizeDelta with { Y = v });
        Set<RawImage>(Type.RawImageUVOffsetU, static (i, v) => i.UVRect = i.UVRect with { X = v });
        Set<RawImage>(Type.RawImageUVOffsetV, static (i, v) => i.UVRect = i.UVRect with { Y = v });
        Set<Image>(Type.ImageFillAmount, static (i, v) => i.FillAmount = v);
    }

    /// <summary>
    /// A target that is not a T is passed over without an error, while its tween runs on and still
    /// calls back.
    /// </summary>
    private void Set<T>(Type type, Action<T, float> write) where T : EngineObject =>
        funcs[(int)type] = (task, value) =>
        {
            if (task.target is T target) write(target, value);
        };

    /// <summary>True when the tween has ended.</summary>
    private bool Step(FloatTask task, int id)
    {
        task.interp.Update(task.isRealTime ? Time.UnscaledDelta : Time.Delta);
        float value = task.interp.value;
        bool isEnd = !task.interp.t.isInterpolating;
        if (task.type != Type.None) ApplyFloatTaskValue(task, value);
        if (EngineObject.Exists(task.onFloatProcess)) task.onFloatProcess.OnSimpleTweenFloatProcess(task.type, task.target, task.data, value, isEnd);
        // The process may have stopped this task, and the object may already serve another tween,
        // whose completion must not be called here.
        if (task.uniqID != id || !isEnd) return false;
        if (EngineObject.Exists(task.onComplate)) task.onComplate.OnSimpleTweenComplete(task.type, task.target, task.data);
        return true;
    }

    /// <summary>A tween that a callback starts has its first step in the next frame.</summary>
    private void AddFloatTask(FloatTask task)
    {
        if (!isUpdating) floatTasks.Add(task);
        else
        {
            // At the end of the list it would still be reached in this walk. In front it counts as
            // passed, and the index follows the running task, from 2 to 3. If a callback of task 0
            // replaces its own tween, the index goes from 0 to -1, back to 0, and then on to 1.
            floatTasks.Insert(0, task);
            executingFloatTaskIndex++;
        }
    }
}
