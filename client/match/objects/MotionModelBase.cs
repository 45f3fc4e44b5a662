namespace Game;

/// <summary>A model with motions whose events it acts on.</summary>
public abstract class MotionModelBase : Component, IProceduralEventProcessor
{
    /// <summary>Tag of renderers that tints leave out.</summary>
    public const string ignoreTag = "IgnoreRendererProperty";

    public Transform _transform { get; private set; }

    /// <summary>The first animator on the object or below it. A model without one also has no event processor.</summary>
    public Animator animator { get; private set; }
    public AnimEventProcessor animEventProcessor { get; private set; }

    public bool isInitialized { get; private set; }

    /// <summary>Tints all of the model.</summary>
    public RendererProperty rendererProperty { get; } = new();

    /// <summary>The layers whose events count; null for the base layer alone.</summary>
    protected virtual int[] eventLayer => null;

    /// <summary>Finds the parts of the model. Called again when the object shows another model.</summary>
    public virtual void Initialize(AnimEventData animEventData)
    {
        animator = GetInChildren<Animator>();
        if (animator != null)
        {
            animator.AppliesRootMotion = false;
            animEventProcessor ??= new AnimEventProcessor { onChangeMotionCallback = OnChangeMotionCallback };
            animEventProcessor.Initialize(this, animEventData, animator, eventLayer);
        }
        else
        {
            animEventProcessor?.Clear();
            animEventProcessor = null;
        }
        FindRenderers();
        isInitialized = true;
    }

    public virtual bool IsPlayingMotion(int motionHash, int layerIndex) =>
        animator != null && GetPlayingMotionHash(layerIndex) == motionHash;

    /// <summary>The motion that plays or that a change leads to; 0 without an animator.</summary>
    public virtual int GetPlayingMotionHash(int layerIndex)
    {
        if (animator == null) return 0;
        int changing = animEventProcessor.GetChangingStateHash(layerIndex);
        if (changing != 0) return changing;
        return (animator.IsFading(layerIndex) ? animator.Next(layerIndex) : animator.Current(layerIndex)).NameHash;
    }

    public virtual void PlayMotion(int motionHash, float transitionDuration, int layerIndex) =>
        animEventProcessor?.ChangeMotion(motionHash, transitionDuration, layerIndex);

    public virtual void OnProceduralEvent(ProceduralEventProcessor processor, ProceduralEventData.EventInfo eventInfo) { }

    protected virtual void OnChangeMotionCallback(int stateHash, int layerIndex)
    {
        if (stateHash == MotionHashs.end) OnEndMotion(layerIndex);
    }

    /// <summary>A layer has come to its state "end".</summary>
    protected virtual void OnEndMotion(int layerIndex) { }

    protected override void OnCreate() => _transform = Transform;

    // Parts that are switched off for now, such as other faces, belong to the model too.
    private void FindRenderers()
    {
        rendererProperty.Clear();
        rendererProperty.renderers.Clear();
        var found = Temporary.rendererList;
        Owner.GetAllInChildren(found, inactiveToo: true);
        Material colored = null;
        foreach (var renderer in found)
        {
            if (renderer is MeshRenderer or SkinnedMeshRenderer && renderer.Owner.Tag != ignoreTag) rendererProperty.renderers.Add(renderer);
            var material = renderer.SharedMaterial;
            if (colored == null && material != null && material.Has(PropertyId.Color)) colored = material;
        }
        found.Clear();
        if (colored != null) rendererProperty.mainColor = colored.Color;
        if (!rendererProperty.isEmpty) rendererProperty.UpdateProperty();
    }

    public static class MotionHashs
    {
        public static readonly int end = Animator.Hash("end");
    }
}
