/*
 * Checks how pools lend objects, count them and start anew, and how shared objects return once
 * their last owner lets go. Plain and Asset go through ObjectPool directly, while Shared counts
 * its references and is also held through its Var handle. Pools are static and outlive a test, so
 * the constructor, which xUnit runs before every test, deletes them first.
 */
namespace FrameworkTests;

public sealed class PoolTests
{
    private sealed class Plain;

    private sealed class Asset : EngineObject;

    private sealed class Shared : RefCountPoolableObject<Shared>
    {
        public int Value;

        /// <summary>
        /// Value must be 0 again when the object is next handed out;
        /// TheLastOwnerGivesASharedObjectBack relies on it.
        /// </summary>
        protected override void OnPool()
        {
            base.OnPool();
            Value = 0;
        }
    }

    public PoolTests() => ObjectPoolBase.DeleteAllPools();

    [Fact]
    public void LastInIsFirstOut()
    {
        Plain a = ObjectPool<Plain>.Get(), b = ObjectPool<Plain>.Get(), c = ObjectPool<Plain>.Get();
        // Release sets the variable it is given to null, so the objects are remembered here for
        // comparison.
        Plain firstA = a, firstB = b, firstC = c;
        ObjectPool<Plain>.Release(ref a);
        ObjectPool<Plain>.Release(ref b);
        ObjectPool<Plain>.Release(ref c);
        ObjectPool<Plain>.Release(ref c); // cleared by the release before
        // Still 3: releasing a null variable adds nothing and leaves the count of used objects
        // alone.
        Assert.Equal("Plain use=0 pool=3", ObjectPool<Plain>.GetInfo().ToString());
        Assert.Same(firstC, ObjectPool<Plain>.Get());
        Assert.Same(firstB, ObjectPool<Plain>.Get());
        Assert.Same(firstA, ObjectPool<Plain>.Get());
    }

    [Fact]
    public void DeletingAllPoolsStartsThemAnew()
    {
        int others = ObjectPoolBase.getInfoFuncList.count; // of what the reset of the test has used
        var old = ObjectPool<Plain>.Get();
        Shared.Get();
        var kept = old;
        var free = ObjectPool<Plain>.Get();
        ObjectPool<Plain>.Release(ref free);
        // A type registers with its first use, here Plain and Shared, and no second time for
        // further calls.
        Assert.Equal(others + 2, ObjectPoolBase.getInfoFuncList.count);
        ObjectPoolBase.DeleteAllPools();
        int left = ObjectPoolBase.getInfoFuncList.count;
        Assert.InRange(left, 0, others);
        ObjectPool<Plain>.Release(ref old);
        // The new pool takes an object lent by the old one, so its use count goes from 0 to -1.
        // The object freed before the deletion is gone, hence pool=1.
        Assert.Equal("Plain use=-1 pool=1", ObjectPool<Plain>.GetInfo().ToString());
        Assert.Same(kept, ObjectPool<Plain>.Get());
        Assert.Equal(left + 1, ObjectPoolBase.getInfoFuncList.count);
    }

    [Fact]
    public void PooledEngineObjectsAreDestroyedWithTheirPool()
    {
        var asset = new Asset();
        var same = asset;
        ObjectPool<Asset>.Release(ref same);
        ObjectPool<Asset>.DeleteAllObjects();
        // The variable still holds the object: == is the engine's comparison, which treats a
        // destroyed object as null. Assert.Null would look at the bare reference.
        Assert.True(asset == null);
    }

    [Fact]
    public void TheLastOwnerGivesASharedObjectBack()
    {
        var mine = Shared.Get();
        mine.Value = 5;
        // Get counts as the first owner, so there are two now. The first Release brings the count
        // to 1 and leaves Value alone; the second gives the object back.
        mine.IncRefCount();
        var theirs = mine;
        Shared.Release(ref mine);
        Assert.Null(mine);
        Assert.Equal((1, 5), (theirs.GetRefCount(), theirs.Value));
        var same = theirs;
        Shared.Release(ref theirs);
        Assert.Same(same, Shared.Get());
        Assert.Equal((1, 0), (same.GetRefCount(), same.Value));
    }

    [Fact]
    public void AHandleCountsItsReference()
    {
        var handle = new Shared.Var();
        handle.Create();
        var first = handle.obj;
        handle.Create();
        // Whether or not the second Create has handed out the same object again, the handle must
        // end as its one owner.
        handle.obj = first;
        Assert.Same(first, handle.obj);
        Assert.Equal(1, first.GetRefCount());

        var second = new Shared.Var(first);
        Assert.Equal(2, first.GetRefCount());
        handle.Release();
        second.Release();
        Assert.Null(second.obj);
        // Found in the pool again, which shows that the two releases brought the count to zero.
        Assert.Same(first, Shared.Get());
    }
}
