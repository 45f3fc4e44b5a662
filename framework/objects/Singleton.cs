namespace Quoll;

/// <summary>An ordinary object of which there is one at most, from <see cref="Create"/> to <see cref="Delete"/>.</summary>
public abstract class Singleton<T> : SingletonBase where T : SingletonBase, new()
{
    public static T instance;

    public static bool isValid => instance is not null;

    public static void Create() => Create<T>();

    /// <summary>Makes the instance an object of a derived class. Nothing happens when there is one already.</summary>
    public static void Create<TDerived>() where TDerived : T, new()
    {
        if (isValid) return;
        instance = new TDerived();
        instanceList.Add(instance);
        instance.OnSCreate();
    }

    public static void Delete()
    {
        if (!isValid) return;
        instance.OnSDelete();
        instanceList.Remove(instance);
        instance = null;
    }

    public override void DeleteThis() => Delete();
    public override void OnSCreate() { }
    public override void OnSDelete() { }
}
