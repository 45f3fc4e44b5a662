/*
 * Takes components from creation to removal and calls their hooks behind Guard, so that one that
 * throws doesn't keep the others from theirs. Wake and Change create components first, then let
 * Refresh decide whether they run; Refresh alone changes Running and keeps the three lists in step
 * with it. CallStarts must come before the lists are called, because HookList skips components
 * that aren't Started. Removal goes through Disable, End and Release.
 */
namespace Engine;

/// <summary>Calls the hooks of creation, activation and removal in their order, and keeps the per-frame lists.</summary>
internal static partial class LifeCycle
{
    public static HookList PhysicsSteps { get; private set; } = new(static component => component.OnPhysicsStep());
    public static HookList Frames { get; private set; } = new(static component => component.OnFrame());
    public static HookList LateFrames { get; private set; } = new(static component => component.OnLateFrame());

    /// <summary>
    /// A component switched off and on again before its first frame is in starting twice; Started
    /// keeps OnStart from running twice.
    /// </summary>
    private static List<Component> starting = [], appListeners = [];
    /// <summary>
    /// A hook may change or remove further objects while an outer call still walks its list, so
    /// nested calls need lists of their own.
    /// </summary>
    private static readonly Stack<List<Component>> listPool = [];

    /// <summary>An active object got a new component.</summary>
    public static void Wake(Component component)
    {
        Create(component);
        Refresh(component);
    }

    /// <summary>An object and those below it became active or inactive.</summary>
    public static void Change(SceneObject root, bool active)
    {
        var changed = Rent();
        // The flags of the whole branch are set before any hook runs. Children whose own switch is
        // off are left out, with all below them.
        root.SetActiveFlags(active, changed);
        // OnCreate runs for the whole branch before OnEnabled does. Active is asked again because
        // an OnCreate may have switched off an object later in the list.
        if (active)
            foreach (var component in changed)
                if (component.Owner.Active) Create(component);
        foreach (var component in changed)
        {
            Refresh(component);
            // Deactivation ends step functions, which merely disabling the component leaves going.
            if (!component.Owner.Active) component.StopAllSteps();
        }
        Return(changed);
    }

    /// <summary>Starts or stops a component according to its own switch and its object's state.</summary>
    public static void Refresh(Component component)
    {
        bool run = component.EnabledFlag && component.Created && !component.Gone && component.Owner.Active;
        if (run == component.Running) return;
        // Set before the hook, like the lists below: if OnEnabled sets Enabled to false, the
        // nested call finds Running true, takes the component out of the lists and calls
        // OnDisabled.
        component.Running = run;
        var hooks = component.Hooks;
        if (run)
        {
            if (hooks.PhysicsStep) PhysicsSteps.Add(component);
            if (hooks.Frame) Frames.Add(component);
            if (hooks.LateFrame) LateFrames.Add(component);
            if (!component.Started) starting.Add(component);
            Guard(component, static c => c.OnEnabled());
        }
        else
        {
            if (hooks.PhysicsStep) PhysicsSteps.Remove(component);
            if (hooks.Frame) Frames.Remove(component);
            if (hooks.LateFrame) LateFrames.Remove(component);
            Guard(component, static c => c.OnDisabled());
        }
    }

    /// <summary>Calls OnStart of new components, including those created meanwhile.</summary>
    public static void CallStarts()
    {
        for (int i = 0; i < starting.Count; i++)
        {
            var component = starting[i];
            // One that isn't running is dropped, but Started stays false, so Refresh queues it
            // again when it next runs.
            if (component.Started || !component.Running) continue;
            component.Started = true;
            if (component.Hooks.Start) Guard(component, static c => c.OnStart());
        }
        starting.Clear();
    }

    public static void Remove(SceneObject root)
    {
        var removed = Rent();
        // Each pass ends for the whole branch before the next begins, so OnRemove can still use
        // components not yet released. IsUnder is asked anew each time because a hook may move
        // objects.
        Collect(root, removed);
        // Objects that a hook moves to another parent survive.
        foreach (var component in removed)
            if (IsUnder(component, root)) Disable(component);
        foreach (var component in removed)
            if (IsUnder(component, root)) End(component);
        foreach (var component in removed)
        {
            if (!IsUnder(component, root))
            {
                Revive(component);
                continue;
            }
            Release(component);
            // Child objects get no Remove call of their own, so they are marked here; each has at
            // least its transform in the list.
            component.Owner.Gone = true;
        }
        Return(removed);
    }

    public static void Remove(Component component)
    {
        Disable(component);
        End(component);
        Release(component);
    }

    public static void AppPause(bool paused) => Tell(c => c.OnAppPause(paused));
    public static void AppFocus(bool focused) => Tell(c => c.OnAppFocus(focused));
    public static void AppQuit() => Tell(static c => c.OnAppQuit());

    public static void ParentChanged(SceneObject root)
    {
        if (!root.Active) return;
        var below = Rent();
        Collect(root, below);
        foreach (var component in below)
            if (component.Hooks.ParentChanged && component.Running) Guard(component, static c => c.OnParentChanged());
        Return(below);
    }

    public static void Guard(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, component);
        }
    }

    private static bool IsUnder(Component component, SceneObject root) => component.Owner.Transform.IsUnder(root.Transform);

    /// <summary>
    /// Undoes Disable for a component that has left the removed branch. SwitchedOff marks those
    /// that were running, so one that was already disabled stays so.
    /// </summary>
    private static void Revive(Component component)
    {
        // Removing the owner below marks its components Gone, so the rest of them end here.
        if (component.Gone) return;
        // OnRemove has already run, so it can't be kept.
        if (component.Removed) component.Owner.Remove();
        else if (component.SwitchedOff)
        {
            component.SwitchedOff = false;
            component.Enabled = true;
        }
    }

    private static void Create(Component component)
    {
        if (component.Created || component.Gone) return;
        component.Created = true;
        // Listens from creation until End, also while disabled or inactive.
        if (component.Hooks.AppPause || component.Hooks.AppFocus || component.Hooks.AppQuit) appListeners.Add(component);
        Guard(component, static c => c.OnCreate());
    }

    private static void Disable(Component component)
    {
        if (component.Running)
        {
            component.EnabledFlag = false;
            component.SwitchedOff = true;
            Refresh(component);
        }
        component.StopAllSteps();
    }

    private static void End(Component component)
    {
        // OnRemove may destroy objects that are being removed already.
        if (!component.Created || component.Removed) return;
        component.Removed = true;
        if (component.Hooks.AppPause || component.Hooks.AppFocus || component.Hooks.AppQuit) appListeners.Remove(component);
        Guard(component, static c => c.OnRemove());
        // OnRemove may have started new ones.
        component.StopAllSteps();
    }

    private static void Release(Component component)
    {
        if (component.Gone) return;
        component.Gone = true;
        Guard(component, static c => c.Release());
    }

    private static void Tell(Action<Component> hook)
    {
        // Walks a copy, since a hook may create or remove listeners; new ones wait for the next
        // call.
        foreach (var component in appListeners.ToArray())
            if (component != null) Guard(component, hook);
    }

    private static void Collect(SceneObject root, List<Component> into)
    {
        // Takes inactive children too, unlike SetActiveFlags, so that removal reaches them.
        into.AddRange(root.Components);
        for (int i = 0; i < root.Transform.ChildCount; i++) Collect(root.Transform.Child(i).Owner, into);
    }

    private static List<Component> Rent() => listPool.Count > 0 ? listPool.Pop() : new List<Component>(64);

    private static void Return(List<Component> list)
    {
        list.Clear();
        listPool.Push(list);
    }
}
