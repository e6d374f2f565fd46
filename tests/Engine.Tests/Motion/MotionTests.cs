/*
 * Checks the timing, values and callbacks of tweens by stepping a stage through simulated time.
 * Most moves go through Move, which drives the shared _value at an even pace, so an expected value
 * is simply the elapsed part of the way. Play advances the clock in small frames, and callbacks
 * write to _heard, whose order is compared. Since the test class is built anew for each test, both
 * start out empty.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class MotionTests
{
    readonly Stage _stage = new();
    readonly List<string> _heard = [];
    float _value;

    [Theory]
    [InlineData("runs out", 10, "at 0.5, inner, complete, kill")]
    [InlineData("kill", 2.5f, "kill")]
    [InlineData("complete", 10, "inner, complete, kill")]
    public void EachEndHasItsValueAndCallbacks(string end, float value, string heard)
    {
        var sequence = _stage.Tweens.Sequence()
            .Append(Move(10, 1).OnComplete(() => _heard.Add("inner")))
            .InsertCall(0.5f, () => _heard.Add("at 0.5"));
        sequence.OnComplete(() => _heard.Add("complete")).OnKill(() => _heard.Add("kill"));
        // A quarter of the way to 10 gives the 2.5 at which a killed sequence stays.
        _stage.Frame(0.25f);

        if (end == "kill") sequence.Kill();
        else if (end == "complete") sequence.Complete();
        Play(2);
        // The sequence has ended by now, so this must not report "kill" a second time.
        sequence.Kill();

        Assert.Equal(value, _value, 3);
        Assert.Equal(heard, string.Join(", ", _heard));
    }

    [Fact]
    public void AMoveStartsFromWhereTheLastOneEnded()
    {
        Move(10, 0.5f);
        // The start is read when the delay is over, not here: at 1.25 seconds the move is halfway
        // from 10 to 20. Reading it now would give 0 as the start.
        _stage.Tweens.To(() => _value, value => _value = value, 20, 0.5f).Eased(Eases.Linear).After(1);

        Play(0.75f);
        Assert.Equal(10, _value, 3);
        Play(0.5f);
        Assert.InRange(_value, 14.9f, 15.1f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    public void AMoveWithoutALengthEndsAtOnce(float seconds)
    {
        var move = Move(10, seconds).OnComplete(() => _heard.Add("complete"));
        _stage.Frame(0.01f);

        Assert.Equal(10, _value);
        Assert.False(move.IsRunning);
        Assert.Equal(["complete"], _heard);
    }

    [Fact]
    public void LoopsRepeatTheirInnerMovesAndCalls()
    {
        _stage.Tweens.Sequence().Append(Move(10, 0.5f)).Then(() => _heard.Add("call")).Pause(0.5f).Looped(3);
        // One round lasts 1 second, so after 1.25 the second round is halfway through its move and
        // back at 5.
        Play(1.25f);
        Assert.Equal(5, _value, 3);
        Play(3);
        Assert.Equal(["call", "call", "call"], _heard);

        _heard.Clear();
        _stage.Tweens.Sequence().Append(Move(10, 0.4f)).Then(() => _heard.Add("turn")).Looped(2, backAndForth: true);
        // The call lies at 0.4 seconds, right where the motion turns. The frame from 0.25 to 0.5
        // crosses it going out and coming back, yet it must sound once.
        for (int i = 0; i < 4; i++) _stage.Frame(0.25f);
        Assert.Equal(["turn"], _heard);

        _value = 0;
        Move(10, 1).Looped(2, backAndForth: true);
        Play(1.25f);
        // A quarter of the way back from 10 is 7.5.
        Assert.Equal(7.5f, _value, 3);
        Play(1);
        Assert.Equal(0, _value, 3);
    }

    [Fact]
    public void ADestroyedTargetEndsItsMovesAndEndlessOnesRestWhileItIsOff()
    {
        var node = _stage.Root.Add(new Node());
        var move = Move(10, 1).Looped().On(node).OnKill(() => _heard.Add("kill"));
        node.Active = false;
        Play(0.5f);
        // Time spent switched off does not count, so half a second after switching on the value is
        // 5 and not 10.
        Assert.Equal(0, _value);

        node.Active = true;
        Play(0.5f);
        Assert.Equal(5, _value, 3);

        node.Destroy();
        Play(0.25f);
        Assert.False(move.IsRunning);
        Assert.Equal(["kill"], _heard);
    }

    [Fact]
    public void CallbacksMayStartAndEndOtherMoves()
    {
        var other = Move(10, 5);
        _stage.Tweens.Call(0.1f, () =>
        {
            // Both the ending and the new call happen while the tweens are being stepped, so their
            // list changes under the running loop.
            other.Complete();
            _stage.Tweens.Call(0.1f, () => _heard.Add("later"));
        });
        Play(0.5f);

        Assert.Equal(10, _value);
        Assert.Equal(["later"], _heard);
    }

    /// <summary>The next stage of a show begins when the last one ends, however that happens.</summary>
    [Theory]
    [InlineData("killed before it begins")]
    [InlineData("fails")]
    public void AMoveTellsOnceThatItHasEnded(string how)
    {
        // The setter throws as soon as the move begins. The exception must not escape from the
        // frame, and the motion must still report its end.
        var move = _stage.Tweens.To(() => 0, _ => throw new InvalidOperationException("on purpose"), 1, 1).After(0.5f).OnKill(() => _heard.Add("kill"));
        Play(0.25f);
        if (how != "fails") move.Kill();
        Play(2);
        move.Kill();
        Assert.Equal(["kill"], _heard);
    }

    [Fact]
    public void PunchAndPathReturnAndArrive()
    {
        var place = Vector3.One;
        _stage.Tweens.Punch(() => place, value => place = value, new(0, 1, 0), 0.5f);
        Play(0.05f);
        Assert.True(place.Y > 1.2f);
        Play(1);
        Assert.Equal(Vector3.One, place);

        _stage.Tweens.Path(() => place, value => place = value, [new(2, 0, 0), new(4, 0, 0)], 1).Eased(Eases.Linear);
        Play(0.5f);
        // Both legs take half the time, although the first is about 1.73 long and the second 2.
        Assert.Equal(2, place.X, 2);
        Play(1);
        Assert.Equal(new(4, 0, 0), place);
    }

    [Fact]
    public void AViewMovesOnlyWhileItsMotionIsOnItsWayToAnEnd()
    {
        var view = _stage.Root.Add(new RootCanvas()).Add(new View());
        view.FadeTo(0.5f, 1).Looped();
        view.ScaleTo(2, 0.5f).After(1);

        Play(0.5f);
        // An endless fade does not count as moving, nor does a scaling that still waits for its
        // delay. The scaling runs from 1 to 1.5 seconds.
        Assert.False(_stage.Tweens.AreMovingViews);
        Play(0.75f);
        Assert.True(_stage.Tweens.AreMovingViews);
        Play(0.5f);
        Assert.False(_stage.Tweens.AreMovingViews);
    }

    Motion Move(float to, float seconds) =>
        _stage.Tweens.To(() => _value, value => _value = value, to, seconds).Eased(Eases.Linear);

    void Play(float seconds)
    {
        // The small slack keeps rounding in the summed time from adding one frame too many.
        for (double end = _stage.Now + seconds; _stage.Now < end - 0.001;) _stage.Frame(0.05f);
    }
}
