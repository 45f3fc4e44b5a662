namespace Engine;

/// <summary>
/// A part of a scene object. Subclasses override the hooks they need; the engine calls the per-frame ones only on
/// classes that override them. Every class needs a constructor without parameters.
/// </summary>
public abstract class Component : EngineObject
{
    internal readonly HookSet Hooks;
    internal bool EnabledFlag = true;
    internal bool Created, Running, Started, Removed;

    /// <summary>Disabled by the removal of a parent, not by its own switch.</summary>
    internal bool SwitchedOff;

    internal StepFunction? FirstStep;

    protected Component() => Hooks = HookSet.Of(GetType());

    public SceneObject Owner { get; internal set; } = null!;
    public Transform Transform => Owner.Transform;
    public override string Name { get => Owner is null ? "" : Owner.Name; set => Owner.Name = value; }

    /// <summary>A disabled component gets no per-frame hooks; its step functions go on.</summary>
    public bool Enabled
    {
        get => EnabledFlag;
        set
        {
            if (EnabledFlag == value) return;
            EnabledFlag = value;
            Owner.RefreshRunning(this);
        }
    }

    public bool ActiveAndEnabled => EnabledFlag && !Gone && Owner.Active;

    public T Add<T>() where T : Component, new() => Owner.Add<T>();
    public T? Get<T>() where T : class => Owner.Get<T>();
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class => Owner.GetInChildren<T>(inactiveToo);
    public T? GetInParents<T>(bool inactiveToo = false) where T : class => Owner.GetInParents<T>(inactiveToo);

    /// <summary>Starts a step function: it runs to its first wait now, then goes on once a frame.</summary>
    public StepFunction Run(IEnumerator steps) => StepFunctions.Start(this, steps);

    /// <summary>Ends a step function; harmless for null and for one that has ended.</summary>
    public void Stop(StepFunction? steps) => steps?.Stop();

    public void StopAllSteps()
    {
        while (FirstStep is not null) FirstStep.Stop();
    }

    /// <summary>
    /// Called when the component has got its object, which may be a template. A component can ask for a certain class of
    /// transform here.
    /// </summary>
    internal virtual void OnAttached() { }

    /// <summary>Once, inside the call that adds, copies or first activates.</summary>
    protected internal virtual void OnCreate() { }
    protected internal virtual void OnEnabled() { }
    /// <summary>Once, before the first frame.</summary>
    protected internal virtual void OnStart() { }
    protected internal virtual void OnPhysicsStep() { }
    /// <summary>A trigger beside this component has met a collider, or a collider beside it a trigger.</summary>
    protected internal virtual void OnAreaEnter(Collider other) { }
    /// <summary>Called in every further physics step of the contact.</summary>
    protected internal virtual void OnAreaStay(Collider other) { }
    /// <summary>The two no longer touch. Not called when one of them was disabled.</summary>
    protected internal virtual void OnAreaExit(Collider other) { }
    protected internal virtual void OnFrame() { }
    /// <summary>After every object's <see cref="OnFrame"/>, the step functions and the animation of the frame.</summary>
    protected internal virtual void OnLateFrame() { }
    /// <summary>A camera is about to draw this object; once for each camera that sees it.</summary>
    protected internal virtual void OnBeforeRender(Camera camera) { }
    /// <summary>The camera on this object is about to draw; all that it will draw has been told.</summary>
    protected internal virtual void OnCameraPreRender() { }
    /// <summary>
    /// The <see cref="Animator"/> beside this component has moved on by root motion. Override this to move the object.
    /// </summary>
    protected internal virtual void OnRootMotion() { }
    protected internal virtual void OnDisabled() { }
    /// <summary>When the component or its object is destroyed; not when it never was active.</summary>
    protected internal virtual void OnRemove() { }
    protected internal virtual void OnAppPause(bool paused) { }
    protected internal virtual void OnAppFocus(bool focused) { }
    protected internal virtual void OnAppQuit() { }
    /// <summary>The parent of this object or of one above it has changed.</summary>
    protected internal virtual void OnParentChanged() { }
}
