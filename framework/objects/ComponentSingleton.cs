namespace Quoll;

/// <summary>
/// A manager in the scene. The first component of its class becomes the instance and stays it until it is destroyed;
/// one that stood beside it does not take over. Overrides of the hooks call the base first.
/// </summary>
public abstract class ComponentSingleton<T> : QuollComponent where T : ComponentSingleton<T>
{
    public static T instance;
    public static bool isValid;

    protected Transform _transform;

    /// <summary>Gives up the role and destroys the component, not its scene object.</summary>
    public void DeleteThis()
    {
        LeaveRole();
        Destroy(this);
    }

    protected override void OnCreate()
    {
        InitializeSingleton();
        _transform = Transform;
    }

    protected override void OnRemove() => LeaveRole();

    protected void InitializeSingleton()
    {
        if (instance != null) return;
        instance = (T)this;
        isValid = true;
    }

    private void LeaveRole()
    {
        if (!ReferenceEquals(instance, this)) return;
        instance = null;
        isValid = false;
    }
}
