namespace Quoll;

/// <summary>Creates a copy of a template, either below itself or inactive until it is needed.</summary>
public sealed partial class TemplateLinker : Component
{
    [Saved] public SceneObject templateObject;

    /// <summary>Leaves the copy under the inactive root.</summary>
    [Saved] public bool keepInactive;

    /// <summary>Gives the copy this object's layer.</summary>
    [Saved] public bool needSetLayer;

    /// <summary>From 0 to 1 frame; negative for the usual one.</summary>
    [Saved] public float weight = -1;

    [Saved] public bool isImmediate;

    public SceneObject instantiatedObject;

    /// <summary>Brings the copy here if it still sleeps. Null while there is none.</summary>
    public SceneObject ActivateInstantiatedObject()
    {
        if (instantiatedObject != null && !instantiatedObject.Active)
            instantiatedObject.Transform.SetParent(Transform, keepWorld: false);
        return instantiatedObject;
    }

    protected override void OnCreate()
    {
        if (templateObject == null) return;
        InstantiateManager.Request(this, templateObject, OnComplete, keepInactive ? null : Transform,
            needSetLayer ? Owner.Layer : -1, weight, isImmediate);
    }

    private void OnComplete() => instantiatedObject = InstantiateManager.current.instantiatedSceneObject;
}
