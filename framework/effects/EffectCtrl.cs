namespace Quoll;

/// <summary>
/// Sits on every effect and decides when it has ended: after a time, or when its particles, tweens and animation are done.
/// It restarts each time its object is activated.
/// </summary>
public partial class EffectCtrl : QuollComponent, TweenEvent.IHandler, ITweenActionAlphaProcessor
{
    [Saved] public Flag flags = Flag.WaitTime | Flag.WaitParticle | Flag.WaitTween | Flag.WaitAnimator;

    /// <summary>Length in seconds; of a looping effect, where it goes back to <see cref="loopStartTime"/>.</summary>
    [Saved] public float time = 0.1f;

    [Saved] public float loopStartTime;

    /// <summary>Seconds in which repeating alpha tweens fade when a looping effect is stopped.</summary>
    [Saved] public float loopEndTweenAlphaFadeOutTime;

    /// <summary>Switched on, or off, when the effect is stopped.</summary>
    [Saved] public SceneObject[] loopEndObjects = [], loopEndDeactivateObjects = [];

    // What Reset finds below the object
    [Saved] public ParticleSystem[] particles = [];
    [Saved] public TweenComponentBase[] tweens = [];
    [Saved] public TweenGroup[] tweenGroups = [];
    [Saved] public Animator animator;

    [Saved] public ObjectInfo[] objectInfos = [];
    [Saved] public SoundInfo[] soundInfos = [];

    /// <summary>The manager takes the effect back.</summary>
    public Action<EffectCtrl> OnDelete;

    /// <summary>Called once, when the effect has ended.</summary>
    public Action<EffectCtrl> OnEnd;

    public bool isActivateOnUpdate, isUpdatePhysics;

    private float beforeProgress;
    private float _speed = 1;
    private MoveFloat tweenAlphaFade = new(1, 1, 0);
    private LoopSoundWork loopSoundWork;

    // Found when first needed
    private System.Collections.Generic.List<Renderer> renderers;
    private System.Collections.Generic.List<TrailRenderer> trailRenderers;

    [Flags]
    public enum Flag
    {
        // Parts that have to end before the effect does
        WaitTime = 1, WaitParticle = 2, WaitTween = 4, WaitAnimator = 8,

        IsLoop = 0x10000,

        /// <summary>Its sounds are not positional.</summary>
        Is2D = 0x20000,

        /// <summary>Goes on while the game's time stands still.</summary>
        IsRealTime = 0x40000,

        /// <summary>When stopped, the animation goes to its state "END".</summary>
        IsPlayLoopEndState = 0x80000,
    }

    /// <summary>False from the moment it is stopped; it may be seen for some time yet.</summary>
    public bool isPlaying { get; private set; }

    public bool isEnd { get; private set; }
    public float progressTime { get; set; }
    public bool isLoop => Has(Flag.IsLoop);
    public bool is2D { get => Has(Flag.Is2D); set => Set(Flag.Is2D, value); }
    public bool isRealTime { get => Has(Flag.IsRealTime); set => Set(Flag.IsRealTime, value); }

    /// <summary>How fast particles, tweens and animations play; 1 is normal.</summary>
    public float speed
    {
        get => _speed;
        set
        {
            if (_speed == value) return;
            _speed = value;
            foreach (var particle in particles) particle.SimulationSpeed = value;
            foreach (var tween in tweens) tween.tween.speed = value;
            foreach (var group in tweenGroups) group.SetSpeed(value);
            if (animator != null) animator.Speed = value;
        }
    }

    /// <summary>Finds the parts of the effect. Templates that are built with this component need it once.</summary>
    public void Reset()
    {
        particles = FindAll<ParticleSystem>();
        tweens = FindAll<TweenComponentBase>();
        tweenGroups = FindAll<TweenGroup>();
        if (animator == null) animator = Get<Animator>();
    }

    /// <summary>Ends the loop and stops emitting. Visible particles play to their end.</summary>
    public void Stop()
    {
        if (isActivateOnUpdate)
        {
            Activate();
            OnUpdate();
        }
        StopParticles();
        foreach (var shown in loopEndObjects) shown.ActiveSelf = true;
        foreach (var hidden in loopEndDeactivateObjects) hidden.ActiveSelf = false;
        if (Has(Flag.IsPlayLoopEndState) && animator != null) animator.Play("END");
        loopSoundWork.Clear();
        isPlaying = false;
    }

    /// <summary>Stops the effect and gives it back at once.</summary>
    public void Delete()
    {
        isActivateOnUpdate = false;
        Stop();
        OnDelete?.Invoke(this);
    }

    /// <summary>Plays from the beginning. Below a parent that is off, it begins with that.</summary>
    public void ResetPlay()
    {
        isPlaying = true;
        if (!Owner.Active) return;
        Owner.ActiveSelf = false;
        Owner.ActiveSelf = true;
    }

    /// <summary>One step. The manager calls it, or the effect's owner.</summary>
    public void OnUpdate()
    {
        if (isEnd) return;
        if (!Owner.Active)
        {
            // A parent is off. When it is switched on, all effects below it begin anew. Only loops that still play may do so.
            if (!isLoop || !isPlaying) End();
            return;
        }
        // A physics step is shorter than a frame.
        float dt = !isRealTime ? Time.Delta : isUpdatePhysics && Time.Scale > 0 ? Time.Delta / Time.Scale : Time.UnscaledDelta;
        progressTime += dt * speed;
        if (isLoop && isPlaying && progressTime >= time)
        {
            float start = float.Max(loopStartTime, 0);
            // The next round begins as much before its start as this one has run beyond its end.
            progressTime = start - (progressTime - time);
            beforeProgress = start;
            InitializeTimed(isRestart: false);
        }
        PlayObjects();
        PlaySounds();
        beforeProgress = progressTime;
        if (isLoop && isPlaying || IsWaiting(dt)) return;
        bool wasPlaying = isPlaying;
        isPlaying = false;
        if (wasPlaying && particles.Length > 0)
        {
            StopParticles();
            return;
        }
        End();
    }

    /// <summary>-1 leaves the template's.</summary>
    public void SetRenderersLayer(int layer)
    {
        if (layer == -1 || GetTopRenderer() is var top && (top == null || top.Owner.Layer == layer)) return;
        foreach (var renderer in renderers) renderer.Owner.Layer = layer;
    }

    /// <summary>-1 leaves the template's.</summary>
    public void SetRenderersSortingLayerID(int sortingLayerId, int sortingOrder)
    {
        var top = GetTopRenderer();
        if (top == null) return;
        bool isLayerRight = sortingLayerId == -1 || top.SortingLayer == sortingLayerId;
        if (isLayerRight && (sortingOrder == -1 || top.SortingOrder == sortingOrder)) return;
        foreach (var renderer in renderers)
        {
            if (sortingLayerId != -1) renderer.SortingLayer = sortingLayerId;
            if (sortingOrder != -1) renderer.SortingOrder = sortingOrder;
        }
    }

    /// <summary>The first renderer, or null.</summary>
    public Renderer GetTopRenderer()
    {
        var all = GetRenderers();
        return all.Count > 0 ? all[0] : null;
    }

    public System.Collections.Generic.List<Renderer> GetRenderers()
    {
        if (renderers is not null) return renderers;
        renderers = [];
        Owner.GetAllInChildren(renderers, inactiveToo: true);
        return renderers;
    }

    internal void Activate()
    {
        (isActivateOnUpdate, isPlaying, isEnd) = (false, true, false); // also below a parent that is off
        Owner.ActiveSelf = true;
    }

    public virtual void OnTweenEvent(in TweenEvent ev)
    {
        if (!loopSoundWork.OnTweenEvent(in ev) && EngineObject.Exists(TweenEvent.handler)) TweenEvent.handler.OnTweenEvent(in ev);
    }

    /// <summary>Fades what repeats once a loop is stopped.</summary>
    public virtual float ProcessAlpha(float alpha) => alpha * tweenAlphaFade.now;

    protected override void OnEnabled()
    {
        progressTime = beforeProgress = 0;
        isEnd = false;
        isPlaying = true;
        InitializeTimed(isRestart: true);
        foreach (var hidden in loopEndObjects) hidden.ActiveSelf = false;
        foreach (var shown in loopEndDeactivateObjects) shown.ActiveSelf = true;
        InitializeAlphaFade();
        loopSoundWork.Clear();
        foreach (var group in tweenGroups) group.tweenEvents.SetHandler(this, true);
    }

    protected override void OnStart()
    {
        trailRenderers = [];
        Owner.GetAllInChildren(trailRenderers, inactiveToo: true);
    }

    protected override void OnDisabled()
    {
        loopSoundWork.Clear();
        foreach (var info in soundInfos) info.StopLoop();
        if (trailRenderers is null) return;
        foreach (var trail in trailRenderers) trail.Clear();
    }

    protected override void OnRemove() => OnDelete = null;

    private bool Has(Flag flag) => (flags & flag) != 0;

    private void Set(Flag flag, bool on) => flags = on ? flags | flag : flags & ~flag;

    private T[] FindAll<T>() where T : Component
    {
        var found = new System.Collections.Generic.List<T>();
        Owner.GetAllInChildren(found, inactiveToo: true);
        return [.. found];
    }

    private void End()
    {
        (isPlaying, isEnd) = (false, true);
        var onEnd = OnEnd;
        OnEnd = null;
        onEnd?.Invoke(this);
    }

    private void StopParticles()
    {
        foreach (var particle in particles) particle.Stop(withChildren: false);
    }
}
