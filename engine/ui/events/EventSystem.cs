namespace Engine;

/// <summary>Brings pointers, keys and the objects of the UI together. One is at work at a time: the one enabled last.</summary>
public partial class EventSystem : Component
{
    private static List<EventSystem> all = [];

    private readonly List<PointerHit> hits = [];
    private SceneObject? selected;
    private bool isSelecting;

    public static EventSystem? Current => all.Count > 0 ? all[^1] : null;

    /// <summary>How many pixels a pressed pointer moves before a drag begins.</summary>
    [Saved] public int DragThreshold { get; set; } = 10;

    /// <summary>The module at work: the first enabled one on this object.</summary>
    public InputModule? Module
    {
        get
        {
            foreach (var component in Owner.Components)
                if (component is InputModule { Running: true } module) return module;
            return null;
        }
    }

    /// <summary>Typed text goes into an input field.</summary>
    internal bool IsTyping => Selected?.Get<InputField>() is { IsFocused: true };

    /// <summary>The object that keys go to.</summary>
    public SceneObject? Selected => selected == null ? null : selected;

    /// <summary>Selects another object, or none. Ignored inside the events that this causes.</summary>
    public void Select(SceneObject? target)
    {
        if (isSelecting || selected == target) return;
        isSelecting = true;
        var before = Selected;
        selected = target;
        Handlers.Send<IDeselect, int>(before, 0, static (handler, _) => handler.OnDeselect());
        Handlers.Send<ISelect, int>(Selected, 0, static (handler, _) => handler.OnSelect());
        isSelecting = false;
    }

    /// <summary>The controls below an object do something else from now on. The second click of a double click doesn't count for them.</summary>
    public static void ForgetClick(Transform parent) => Current?.Module?.ForgetClick(parent);

    /// <summary>The last click has uncovered nothing, so the next one counts in any case.</summary>
    public static void IgnoreClick() => Current?.Module?.IgnoreClick();

    /// <summary>Everything under a pointer, topmost first. The list is cleared first.</summary>
    public void RaycastAll(PointerData pointer, List<PointerHit> hits)
    {
        hits.Clear();
        var raycasters = Raycaster.All;
        for (int i = 0; i < raycasters.Count; i++)
        {
            try
            {
                raycasters[i].Raycast(pointer, hits);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, raycasters[i]);
            }
        }
        hits.Sort(compare);
    }

    /// <summary>The topmost object under a pointer.</summary>
    internal SceneObject? FindTop(int pointer, Vector2 point)
    {
        RaycastAll(new PointerData(pointer) { Position = point }, hits);
        return hits.Count > 0 ? hits[0].Object : null;
    }

    // Compares criterion by criterion, which keeps the order consistent.
    private static readonly Comparison<PointerHit> compare = static (a, b) =>
    {
        int order = CameraDepth(b).CompareTo(CameraDepth(a));
        if (order == 0) order = b.Raycaster!.Priority.CompareTo(a.Raycaster!.Priority);
        if (order == 0) order = b.SortingLayer.CompareTo(a.SortingLayer);
        if (order == 0) order = b.SortingOrder.CompareTo(a.SortingOrder);
        if (order == 0) order = b.Depth.CompareTo(a.Depth);
        if (order == 0) order = a.Distance.CompareTo(b.Distance);
        return order != 0 ? order : a.Index.CompareTo(b.Index);
    };

    private static float CameraDepth(in PointerHit hit) =>
        hit.Raycaster!.EventCamera is { } camera ? camera.Depth : float.MaxValue;

    protected internal override void OnEnabled() => all.Add(this);

    protected internal override void OnDisabled()
    {
        if (Module is { } module) module.Deactivate();
        all.Remove(this);
    }

    /// <summary>One frame's work, before everything else of the frame.</summary>
    internal static void Process()
    {
        if (Current is not { Module: { } module }) return;
        LifeCycle.Guard(module, static m => ((InputModule)m).Process());
    }
}
