/*
 * Checks how LoadingQueue turns finished work and elapsed time into a progress value, and how
 * GameLoading and LoadingService show it on the screen and hold callers until it is done. Both
 * tests count work with Enqueue and Dequeue, then play the shared clock, since progress moves with
 * time too.
 */
namespace Ostrevia.Game.Tests;

public class LoadingTests
{
    readonly TimedStage _timed = new();
    readonly LoadingQueue _queue;

    public LoadingTests() => _queue = new LoadingQueue(_timed.Clock);

    [Fact]
    public void TheBarNeverRunsBackAndEndsWithTheWork()
    {
        var loading = new GameLoading(_timed.Clock, _queue);
        var screen = new GameLoader(_timed.Stage);
        var service = new LoadingService();
        service.Block(loading, screen);
        Assert.Throws<InvalidOperationException>(() => service.Block(loading, screen));

        _timed.Play(2);
        Assert.Equal(0, screen.Progress);
        Assert.True(service.Blocked().IsCompleted);

        _queue.Enqueue("city");
        _queue.Enqueue("city");
        _queue.Dequeue("city");
        _timed.Play(2);
        float progress = screen.Progress;
        // One of two items is done, which counts as 1 / (2 + 1); with the time part full, 0.45 *
        // (1/3 + 1) gives 0.6.
        Assert.Equal(0.45f * (1 / 3f + 1), progress, 0.001f);

        // Fifty more items would push the work part down to 1/53, yet the screen must keep its
        // 0.6.
        for (int i = 0; i < 50; i++) _queue.Enqueue("road");
        _timed.Play(3600);
        Assert.Equal(progress, screen.Progress);
        Assert.False(service.BlockLoading().IsCompleted);

        for (int i = 0; i < 50; i++) _queue.Dequeue("road");
        _queue.Dequeue("city");
        // Both cities are already dequeued, so a third Dequeue has nothing to match.
        Assert.Throws<InvalidOperationException>(() => _queue.Dequeue("city"));
        _timed.Play(0.1f);
        Assert.Equal(1, screen.Progress);
        Assert.True(service.BlockLoading().IsCompleted);
    }

    [Fact]
    public void TheScreenStaysForThreeSeconds()
    {
        _queue.Enqueue("city");
        _queue.Dequeue("city");
        _timed.Play(3);
        // All work is done, but after three seconds the value is still 0.675; it reaches 1 only
        // once four seconds have passed.
        Assert.Equal(0.45f * (1 / 2f + 1), _queue.CalculateProgress(), 0.001f);
        _timed.Play(1.1f);
        Assert.Equal(1, _queue.CalculateProgress());
    }
}
