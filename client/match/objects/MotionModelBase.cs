namespace Game;

/// <summary>A model with motions whose events it acts on.</summary>
public abstract class MotionModelBase : Component, IProceduralEventProcessor
{
    public Transform _transform { get; protected set; }

    /// <summary>The first on the object or below it; null without one, as is the processor.</summary>
    public Animator animator { get; protected set; }
    public AnimEventProcessor animEventProcessor { get; protected set; }

    public bool isInitialized { get; protected set; }

    /// <summary>Tints all of the model.</summary>
    public RendererProperty rendererProperty { get; } = new();

    /// <summary>The layers whose events count; null for the base layer alone.</summary>
    protected virtual int[] eventLayer => null;

    public virtual void Initialize(AnimEventData animEventData) { }

    public virtual bool IsPlayingMotion(int motionHash, int layerIndex) => default;

    /// <summary>The motion that plays or that a change leads to; 0 without an animator.</summary>
    public virtual int GetPlayingMotionHash(int layerIndex) => default;

    public virtual void PlayMotion(int motionHash, float transitionDuration, int layerIndex) { }

    public virtual void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo) { }

    protected virtual void OnChangeMotionCallback(int stateHash, int layerIndex) { }

    /// <summary>A layer has come to its state "end".</summary>
    protected virtual void OnEndMotion(int layerIndex) { }

    protected override void OnCreate() { }

    public static class MotionHashs
    {
        public static readonly int end = Animator.Hash("end");
    }
}
