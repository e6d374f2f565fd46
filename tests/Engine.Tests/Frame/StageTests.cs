/*
 * Pins down what one call of Stage.Frame does: the order of its phases, how listeners and nodes
 * are called, and when awaited work goes on. Each test builds its own Stage, runs frames by hand
 * with a chosen length and then looks at a list or a counter that the callbacks filled. Worker
 * notes its two update calls in such a list, and Card leaves its parent in the middle of a switch.
 */
namespace Ostrevia.Engine.Tests;

public class StageTests
{
    [Fact]
    public void AFrameRunsItsPhasesInOrder()
    {
        // The listeners are added in another order than the expected one, so the result can't come
        // from the order of adding.
        using var stage = new Stage();
        var seen = new List<string>();
        stage.Layout.Add(_ => seen.Add("layout"));
        stage.AfterCamera.Add(_ => seen.Add("glue"));
        stage.CameraUpdate.Add(_ => seen.Add("film"));
        stage.Moving.Add(_ => seen.Add("move"));
        stage.Tweens.Call(0, () => seen.Add("tween"));
        stage.Fixed.Add(_ => seen.Add("fixed"));
        stage.Input.Add(_ => seen.Add("input"));
        stage.Root.Add(new Worker(seen));

        // 0.04 s has room for two fixed steps, which is why "fixed" is expected twice.
        stage.Frame(0.04f);

        Assert.Equal(["input", "fixed", "fixed", "update", "tween", "move", "late", "film", "glue", "layout"], seen);
    }

    [Fact]
    public void AListenerMayLeaveOrFailWithoutStoppingTheOthers()
    {
        using var stage = new Stage();
        int calls = 0;
        Action<FrameTime> second = _ => calls += 10;
        // Removes a listener while the list is being called and before its turn, so it must not
        // run even in this frame. The second frame removes it again, which must do no harm.
        stage.Update.Add(_ => stage.Update.Remove(second));
        stage.Update.Add(_ => throw new InvalidOperationException("on purpose"));
        stage.Update.Add(second);
        stage.Update.Add(_ => calls++);

        stage.Frame(0.01f);
        stage.Frame(0.01f);

        // The last listener adds 1 in each of the two frames. A single call of the removed one
        // would make it 12.
        Assert.Equal(2, calls);
    }

    [Fact]
    public void AwaitsResumeInTheFrames()
    {
        using var stage = new Stage();
        int thread = Environment.CurrentManagedThreadId;
        int resumedOn = 0;

        stage.RunUntilDone(async () =>
        {
            // Leaves the thread of the stage on purpose, so that the awaits have to bring the work
            // back to it.
            await Task.Run(() => { });
            await stage.Tasks.Delay(0.5);
            await stage.Tasks.NextFrame();
            resumedOn = Environment.CurrentManagedThreadId;
        });

        Assert.Equal(thread, resumedOn);
        Assert.True(stage.Now >= 0.5);
    }

    [Fact]
    public void ASwitchedOffSubtreeIsNotCalled()
    {
        using var stage = new Stage();
        var seen = new List<string>();
        var parent = stage.Root.Add(new Node());
        var worker = parent.Add(new Worker(seen));

        parent.Active = false;
        stage.Frame(0.01f);
        Assert.Empty(seen);
        // The worker keeps its own switch; only its parent holds it back, so it runs again as soon
        // as the parent is on.
        Assert.True(worker.Active);

        parent.Active = true;
        stage.Frame(0.01f);
        Assert.Equal(["update", "late"], seen);

        parent.Destroy();
        stage.Frame(0.01f);
        Assert.Equal(2, seen.Count);
        Assert.False(worker.Exists);
    }

    /// <summary>A card that goes back to its pool when it is switched off must not hide the next one from the switch.</summary>
    [Fact]
    public void ChildrenMayLeaveWhileTheirParentIsSwitched()
    {
        using var stage = new Stage();
        var parent = stage.Root.Add(new Node());
        var pool = stage.Root.Add(new Node { Active = false });
        // Both cards move to the pool while the children of their parent are being switched. The
        // plain node behind them shows whether the walk skips one when the list gets shorter.
        Node[] cards = [parent.Add(new Card(pool)), parent.Add(new Card(pool)), parent.Add(new Node())];

        parent.Active = false;

        Assert.All(cards, card => Assert.False(card.IsOn));
        Assert.Equal(2, pool.Children.Count);
    }

    [Fact]
    public void AWaitOfNoTimeLeavesTheFrame()
    {
        using var stage = new Stage();
        int waits = 0;
        stage.Run(() => Wait().Forget());
        for (int i = 0; i < 3; i++) stage.Frame(0.01f);
        Assert.Equal(3, waits);

        async Task Wait()
        {
            // A wait of no time that finished at once would run this loop to its end within one
            // frame. The limit of 100 makes the test fail then instead of hanging.
            for (; waits < 100; waits++) await stage.Tasks.Delay(0);
        }
    }

    sealed class Card(Node pool) : Node
    {
        protected override void SwitchedOff() => pool.Add(this);
    }

    sealed class Worker(List<string> seen) : Node, IUpdated, ILateUpdated
    {
        public void Update(FrameTime time) => seen.Add("update");
        public void LateUpdate(FrameTime time) => seen.Add("late");
    }
}
