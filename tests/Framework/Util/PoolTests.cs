/*
 * Tests that a pool restores an object on its return and refuses one that it didn't lend or
 * already has back.
 */
namespace Quellin.Framework.Tests;

public class PoolTests
{
    sealed class Record : IPoolable
    {
        public int Restored { get; private set; }
        public void Restore() => Restored++;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pool_takes_back_only_its_own_objects(bool expandable)
    {
        var pool = new Pool<Record>(1, () => new(), expandable);
        var own = pool.GetInstance()!;
        // The pool holds one object, so this gives null or, if expandable, an extra object that
        // the pool won't take back.
        var extra = pool.GetInstance();
        Assert.Equal(expandable, extra != null);
        if (extra != null) Assert.False(pool.ReturnInstance(extra));
        Assert.True(pool.ReturnInstance(own));
        Assert.False(pool.ReturnInstance(own));
        Assert.Equal((1, 0, 1), (own.Restored, extra?.Restored ?? 0, pool.NumInactive));
        Assert.Same(own, pool.GetInstance());
        pool.Clean();
        Assert.False(pool.ReturnInstance(own));
        Assert.Equal(0, pool.NumTotal);
    }
}
