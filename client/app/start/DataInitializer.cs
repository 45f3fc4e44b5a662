namespace Game;

/// <summary>Loads the tables of the game, which stay on this object when the component has gone.</summary>
public sealed partial class DataInitializer : Component
{
    public DataInitializer() => isCompleted = false;

    public static bool isCompleted { get; private set; }

    protected override void OnStart() => Run(Steps());

    private IEnumerator Steps()
    {
        yield return Owner.GetOrAdd<ContainerLoader>().Wait();
        isCompleted = true;
        Destroy(this);
    }
}
