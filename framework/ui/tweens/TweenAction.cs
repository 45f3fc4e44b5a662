namespace Quoll;

/// <summary>
/// A tween that writes its value to a property of an object: a position, a colour, whether it is active. Without a living
/// target it does not play.
/// </summary>
public partial class TweenAction : Tween
{
    [Saved] public EngineObject targetObject;

    public ITweenActionAlphaProcessor alphaProcessor;

    [Saved] private ActionType _actionType;
    [NotSaved] private Action<TweenAction> write;

    public TweenAction() { }

    public TweenAction(ActionType actionType) => this.actionType = actionType;

    /// <summary>Looks for its target on a component's object.</summary>
    public TweenAction(ActionType actionType, Component baseComponent) : this(actionType) => SetupTargetObject(baseComponent);

    public TweenAction(ActionType actionType, EngineObject targetObject) : this(actionType) => this.targetObject = targetObject;

    public TweenAction(TweenAction src) => CopyParams(src);

    public ActionType actionType
    {
        get => _actionType;
        set
        {
            if (value == _actionType && write is not null) return;
            _actionType = value;
            Bind();
        }
    }

    /// <summary>The alpha to write, after the processor has changed it.</summary>
    public float alpha => EngineObject.Exists(alphaProcessor) ? alphaProcessor.ProcessAlpha(value.x) : value.x;

    public void CopyParams(TweenAction src)
    {
        base.CopyParams(src);
        actionType = src.actionType;
        targetObject = src.targetObject;
    }

    /// <summary>Looks on a component's object for the kind of target that the action type needs; null if there is none.</summary>
    public void SetupTargetObject(Component baseComponent)
    {
        if (baseComponent == null || _actionType is <= ActionType.None or > ActionType.SceneObjectActive) return;
        targetObject = _actionType switch
        {
            < ActionType._Transform => baseComponent.Transform,
            < ActionType._RectTransform => baseComponent.Transform as UITransform,
            < ActionType._Graphic => baseComponent.Get<Graphic>(),
            < ActionType._CanvasGroup => baseComponent.GetInParents<CanvasGroup>(inactiveToo: true),
            < ActionType._Image => baseComponent.Get<Image>(),
            < ActionType._RawImage => baseComponent.Get<RawImage>(),
            < ActionType._Renderer => baseComponent.Get<Renderer>(),
            < ActionType._Material => OwnMaterial(baseComponent.Get<Renderer>()),
            _ => baseComponent.Owner,
        };
    }

    /// <summary>Animates a property that has no action type of its own. The type given then only tells the kind of target.</summary>
    public void SetCustomAction(ValueType valueType, Action<TweenAction> write, ActionType actionType)
    {
        _actionType = actionType;
        this.valueType = valueType;
        this.write = write;
    }

    /// <summary>False if the target has been destroyed; the action then stops.</summary>
    public bool CheckTargetObject()
    {
        if (targetObject != null) return true;
        if (isPlaying)
        {
            targetObject = null;
            Stop();
        }
        return false;
    }

    public override void Play()
    {
        if (targetObject == null) return;
        if (write is null) Bind();
        base.Play();
    }

    public override void Reset(bool isApplyDelayed)
    {
        if (targetObject == null) return;
        if (write is null) Bind();
        base.Reset(isApplyDelayed);
    }

    protected override void OnValue()
    {
        if (targetObject != null) write?.Invoke(this);
        base.OnValue();
    }

    private void Bind()
    {
        if (!TweenWrites.Find(_actionType, out var type, out var found)) return;
        valueType = type;
        write = found;
    }

    private EngineObject OwnMaterial(Renderer renderer) => renderer == null ? targetObject : renderer.Material;
}
