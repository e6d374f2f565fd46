/*
 * Checks the containers that reuse objects: Pool with its loans, ObjectPool for nodes on a stage,
 * and the ring and double buffers. Each test fills one by hand and compares what comes out, and in
 * which order.
 */
namespace Ostrevia.Game.Tests;

public class PoolTests
{
    [Fact]
    public void AnItemHasOneOwnerHoweverOftenItIsReturned()
    {
        int made = 0;
        var seen = new List<string>();
        var pool = new Pool<string>(() => $"item {++made}", item => seen.Add($"+{item}"), item => seen.Add($"-{item}"));
        var loan = pool.Get(out _);
        loan.Dispose();
        using var second = pool.Get(out string again);
        // This loan ended before item 1 was lent again. Disposing it twice must not take the item
        // from its new owner, so the next Get has to make item 2.
        loan.Dispose();
        pool.Get(out string other);

        Assert.Equal(("item 1", "item 2"), (again, other));
        Assert.Equal(["+item 1", "-item 1", "+item 1", "+item 2"], seen);
    }

    [Fact]
    public void APoolOfViewsReusesTheOldestAndDestroysTheRest()
    {
        using var stage = new Stage();
        var pool = new ObjectPool<Node>(stage.Root);
        Node first = pool.Get(), second = pool.Get();
        pool.Return(second);
        pool.Return(first);
        // If the repeated return were queued, second would be in the pool while also in use, and
        // Clear would destroy it.
        pool.Return(second);

        Assert.Same(second, pool.Get());
        pool.Clear();
        Assert.True(second.Exists);
        Assert.False(first.Exists);
        Assert.NotSame(first, pool.Get());
    }

    [Fact]
    public void BuffersKeepTheLatestAndTheDifference()
    {
        var ring = new RingBuffer<int>(3);
        for (int i = 1; i <= 4; i++) ring.Add(i);
        // The fourth value overwrites the oldest slot, so the array is in slot order and not in
        // order of age.
        Assert.Equal([4, 2, 3], ring.ItemsArray);

        var visible = new DoubleBuffer<string>();
        visible.AddBack("b");
        visible.AddBack("c");
        visible.Switch();
        visible.ClearBack();
        visible.AddBack("a");
        visible.AddBack("b");
        visible.Switch();
        Assert.Equal(["a", "b"], visible.Front());
        // Held while FrontRemoved runs and compared afterwards, so the two results must not
        // overwrite each other. The front went from b, c to a, b.
        var added = visible.FrontAdded();
        Assert.Equal(["c"], visible.FrontRemoved());
        Assert.Equal(["a"], added);
    }
}
