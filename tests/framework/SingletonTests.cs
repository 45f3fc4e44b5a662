/*
 * Checks the life of plain singletons and of those that are components. Plain ones write their
 * deletion into the static string deleted, whose order the first test compares; component ones
 * depend on which was added first and on engine destruction.
 */
namespace FrameworkTests;

public sealed class SingletonTests : TestWorld
{
    private static string deleted;

    private class First : Singleton<First>
    {
        /// <summary>
        /// The instance must still be valid while it is told of its deletion; otherwise "too late "
        /// spoils the expected text.
        /// </summary>
        public override void OnSDelete() => deleted += isValid ? "first " : "too late ";
    }

    private sealed class Derived : First;

    private sealed class Second : Singleton<Second>
    {
        /// <summary>
        /// The instance is already set when OnSCreate runs.
        /// </summary>
        public override void OnSCreate() => Assert.Same(this, instance);
        public override void OnSDelete() => deleted += "second ";
    }

    private sealed class Manager : ComponentSingleton<Manager>
    {
        public Transform Place => _transform;
    }

    public SingletonTests()
    {
        // Static, so it outlives a test. This runs after the base constructor and drops what was
        // written until then.
        deleted = "";
    }

    [Fact]
    public void AResetDeletesPlainSingletonsInTheirOrder()
    {
        First.Create();
        First.Create<Derived>();
        Assert.IsNotType<Derived>(First.instance);
        First.Delete();
        First.Delete();
        Second.Create();
        // First is empty again, so Derived may take its place. Second was created earlier and is
        // therefore deleted earlier.
        First.Create<Derived>();
        SingletonBase.DeleteAll();
        SingletonBase.DeleteAll();
        Assert.Equal("first second first ", deleted);
        Assert.False(First.isValid);
        Assert.False(Second.isValid);
    }

    [Fact]
    public void TheFirstManagerStaysUntilItIsDestroyed()
    {
        var holder = new SceneObject("holder");
        var first = holder.Add<Manager>();
        var second = holder.Add<Manager>();
        Assert.True(Manager.isValid);
        Assert.Equal(first, Manager.instance);
        Assert.Equal(holder.Transform, second.Place);

        EngineObject.DestroyNow(first);
        // The second manager does not move up; the place stays empty until another is added.
        Assert.False(Manager.isValid);
        Assert.True(Manager.instance == null);
        var third = holder.Add<Manager>();
        EngineObject.DestroyNow(second);
        Assert.True(Manager.isValid);
        Assert.Equal(third, Manager.instance);

        third.DeleteThis();
        // Invalid at once, while the component itself is gone after the next frame.
        Assert.False(Manager.isValid);
        Runtime.Frame();
        Assert.True(third == null);
        Assert.True(holder != null);
    }
}
