namespace Quoll;

/// <summary>
/// An inactive root that survives scene loads. Copies below it run no hooks until they move under
/// an active parent.
/// </summary>
public sealed class InactiveObject : Singleton<InactiveObject>
{
    private SceneObject _sceneObject;
    private Transform _transform;

    public static SceneObject sceneObject
    {
        get
        {
            Create();
            return instance._sceneObject;
        }
    }

    public static Transform transform
    {
        get
        {
            Create();
            return instance._transform;
        }
    }

    /// <summary>Moves something under the root; its local placement stays.</summary>
    public static void Inactivate(Transform target) => target.SetParent(transform, keepWorld: false);

    public static void Inactivate(SceneObject target) => Inactivate(target.Transform);

    public static void Inactivate(Component target) => Inactivate(target.Transform);

    public override void OnSCreate()
    {
        _sceneObject = new SceneObject("InactiveRoot") { SurvivesLoads = true, ActiveSelf = false };
        _transform = _sceneObject.Transform;
    }

    public override void OnSDelete()
    {
        EngineObject.Destroy(_sceneObject);
        _sceneObject = null;
        _transform = null;
    }
}
