/*
 * Drives TimeService with a fake system clock and checks its events, pauses, days, sessions and
 * timers. Play runs frames and moves the clock along with them, while Pause minimises the game,
 * shifts the system clock alone and brings the game back. Moving the system clock without Minimise
 * imitates a computer that slept or was set to another time. The service stands still until Enable
 * is called, so tests subscribe first where the earliest events matter. Handlers write into _seen
 * or local lists, which are compared afterwards.
 */
using Microsoft.Extensions.Time.Testing;

namespace Ostrevia.Game.Tests;

public class TimeServiceTests
{
    static readonly DateTimeOffset Start = TimedStage.Start;

    readonly TimedStage _timed = new();
    readonly Stage _stage;
    readonly FakeTimeProvider _system;
    readonly TimeService _clock;
    readonly List<string> _seen = [];

    public TimeServiceTests()
    {
        _stage = _timed.Stage;
        _system = _timed.System;
        _clock = _timed.Clock;
    }

    [Fact]
    public void ItStandsStillUntilItIsEnabledAndThenTellsEachFrameAndSecond()
    {
        _clock.OnUnscaledUpdate += () => _seen.Add("unscaled");
        _clock.OnFixedUpdate += _ => _seen.Add("fixed");
        _clock.OnFirstSecondEvent += () => _seen.Add("first second");
        _clock.OnPerSecondUpdate += () => _seen.Add("second");
        _clock.OnUtcUnixTimeUpdate += time => _seen.Add($"utc {time - Start.ToUnixTimeSeconds()}");
        _clock.OnLocalUnixTimeUpdated += time => _seen.Add($"local {time - Start.ToUnixTimeSeconds()}");
        _clock.OnFrameUpdate += _ => _seen.Add("frame");
        _clock.OnUpdate += () => _seen.Add("update");
        _clock.OnAnimationFrameUpdate += _ => _seen.Add("animation");
        _clock.OnLateUpdate += () => _seen.Add("late");

        Play(0.02f);
        Assert.Equal(["unscaled"], _seen);
        Assert.Equal(0, _clock.GameTime);

        _clock.Enable();
        Play(0.02f);
        // The slice leaves out the entry from before Enable. One frame of 0.02 seconds holds
        // exactly one fixed step, and the order of events is part of the check.
        Assert.Equal(["fixed", "unscaled", "frame", "update", "animation", "late"], _seen[1..]);

        Play(2);
        // "first second" comes once and ahead of the first ordinary second, and each second is
        // told before its times.
        Assert.Equal(["first second", "second", "utc 1", "local 1", "second", "utc 2", "local 2"],
            _seen.Where(what => what.Contains("second") || what.Contains("utc") || what.Contains("local")));
    }

    [Fact]
    public void SecondsAreOnTimeWhereFramesTakeLong()
    {
        int seconds = 0;
        _clock.OnPerSecondUpdate += () => seconds++;
        _clock.Enable();
        _timed.Play(20, longestFrame: 0.25f);
        // Frames rarely end exactly on a second. What is left over must carry on to the next one,
        // or the delays would add up and seconds would be lost.
        Assert.InRange(seconds, 19, 20);
    }

    [Fact]
    public void TenDaysOfPlayWithPausesAndASystemClockThatJumps()
    {
        int seconds = 0;
        var days = new List<int>();
        var away = new List<int>();
        _clock.OnPerSecondUpdate += () => seconds++;
        _clock.OnChangeDay += days.Add;
        _clock.OnEndPause += away.Add;
        _clock.OnDeserializeFinished();
        _clock.Enable();

        // Each round is exactly one day: 600 + 540 + 2460 + 82800 = 86400 seconds.
        for (int day = 0; day < 10; day++)
        {
            Play(600);
            Pause(TimeSpan.FromMinutes(9));
            Play(41 * 60);
            Pause(TimeSpan.FromHours(23));
        }

        Play(1);
        // The event carries the day of the month, and ten midnights lead from the 31st into the
        // next month.
        Assert.Equal([31, 1, 2, 3, 4, 5, 6, 7, 8, 9], days);
        Assert.Equal(Enumerable.Repeat<int[]>([540, 82800], 10).SelectMany(pair => pair), away);
        // Only played time ticks: 51 minutes a day for ten days, with none of the paused seconds
        // made up.
        Assert.InRange(seconds, 10 * 51 * 60 - 5, 10 * 51 * 60 + 5);
        // The first session and one for each 23-hour pause; nine minutes away do not begin a new
        // one.
        Assert.Equal(11, _clock.SessionNum);
        Assert.Equal(1, _clock.SessionTime, 0.1f);
        Assert.Equal(_system.GetUtcNow().UtcDateTime, _clock.GameDateTime);

        // The clock goes back by two days while the game runs: no day begins again, and pauses are as long as ever.
        var ahead = _clock.GameDateTime;
        _system.AdjustTime(_system.GetUtcNow() - TimeSpan.FromDays(2));
        Play(60);
        Pause(TimeSpan.FromSeconds(30));
        Play(60);
        Pause(TimeSpan.FromSeconds(40));
        Assert.Equal([30, 40], away[^2..]);
        // Game time keeps running from where it was: 60 + 30 + 60 + 40 = 190 seconds, although the
        // system clock is now two days behind it.
        Assert.Equal(ahead + TimeSpan.FromSeconds(190), _clock.GameDateTime, TimeSpan.FromSeconds(0.1));

        // The clock goes back during a pause: nobody was away for less than nothing.
        Pause(TimeSpan.FromHours(-1));
        Play(1);
        Assert.Equal(0, away[^1]);
        Assert.Equal(10, days.Count);

        // The clock goes forwards by five days while the game runs, or the computer slept: both count as a pause.
        _system.Advance(TimeSpan.FromDays(5));
        Play(1);
        // The game was two days and one hour ahead of the system clock, from the two moves back.
        // Of the five days, only the part beyond that lead counts as absence: three days less an
        // hour.
        Assert.Equal(3 * 86400 - 3600, away[^1], 1.0);
        // A jump over several midnights raises a single day event.
        Assert.Equal(11, days.Count);
        Assert.Equal(12, _clock.SessionNum);
        // Once the system clock has overtaken it, game time follows it again.
        Assert.Equal(_system.GetUtcNow().UtcDateTime, _clock.GameDateTime);
    }

    [Fact]
    public void ASleepBeganWithTheLastFrame()
    {
        _clock.Enable();
        long start = 0;
        // The time is read inside the event, because the pause must already be dated back when
        // listeners hear of it. The event for its end leaves the value alone.
        _clock.OnApplicationPauseEvent += pause => start = pause ? _clock.NowUtcUnixTime : start;
        Play(5);
        _system.Advance(TimeSpan.FromHours(8));
        Play(1);

        // The eight hours are noticed only in the first frame after them, yet the pause must start
        // at the last frame before, five seconds in.
        Assert.Equal(Start.ToUnixTimeSeconds() + 5, start, 1.0);
        Assert.Equal(start, _clock.PauseStartTime);
    }

    [Fact]
    public void NoStepComesBetweenASleepAndItsPause()
    {
        _clock.Enable();
        Play(1);
        _clock.OnFixedUpdate += _ => _seen.Add("step");
        _clock.OnApplicationPauseEvent += _ => _seen.Add("pause");
        _system.Advance(TimeSpan.FromHours(8));
        Play(0.05f);
        // Both handlers were added just before the sleep, so a fixed step run first would stand at
        // index 0.
        Assert.Equal("pause", _seen[0]);
    }

    [Fact]
    public void TheNewDayIsToldWhenItHasBegun()
    {
        _clock.Enable();
        int today = _clock.GetDay();
        var days = new List<int>();
        // The handler asks the clock itself, so GetDay must already give the new day when the
        // event is raised.
        _clock.OnChangeDay += _ => days.Add(_clock.GetDay());
        _timed.Minimise(true);
        // Stops two seconds short of midnight, so that the day changes during play and not during
        // the pause.
        _system.Advance(TimeSpan.FromHours(4) - TimeSpan.FromSeconds(2));
        _stage.Device.Minimised = false;
        _stage.Frame(0.2f);
        Play(4);
        Assert.Equal([today + 1], days);
    }

    /// <summary>
    /// The number is how many seconds the game stands still for the network: nothing without a
    /// listener or after a failure, the real delay for a slow answer, and 20 at most.
    /// </summary>
    [Theory]
    [InlineData("nobody listens", 0)]
    [InlineData("answers", 0)]
    [InlineData("fails", 0)]
    [InlineData("answers after three seconds", 3)]
    [InlineData("answers after a minute", 20)]
    [InlineData("never answers", 20)]
    public void ThePauseEndsWhateverTheNetworkDoes(string network, int waits)
    {
        var ended = new List<int>();
        _clock.OnEndPause += ended.Add;
        if (network != "nobody listens") _clock.OnEndPauseForNetwork += (seconds, goOn) =>
        {
            Assert.Equal(30, seconds);
            if (network == "answers") goOn();
            if (network == "fails") throw new InvalidOperationException("on purpose");
            if (network == "answers after three seconds") _stage.Run(() => GoOnAfter(3, goOn).Forget());
            if (network == "answers after a minute") _stage.Run(() => GoOnAfter(60, goOn).Forget());
        };
        _clock.Enable();
        Play(1);
        Pause(TimeSpan.FromSeconds(30));

        float before = _clock.GameTime;
        // Longer than the minute of the late answer, which therefore arrives after the game has
        // gone on and must not end the pause again.
        Play(100);
        // With no answer the game stands for 20 of the 100 seconds, so its time moves by 80.
        Assert.Equal(100 - waits, _clock.GameTime - before, 0.2f);
        Assert.Equal([30], ended);
    }

    [Fact]
    public void TimersAreTickedUntilTheyAreComplete()
    {
        _clock.Enable();
        var frozen = new BaseTimer { TimeLeft = 1, Frozen = true };
        var early = new BaseTimer { TimeLeft = 1 };
        var removed = new BaseTimer { TimeLeft = 1.5f };
        // This handler removes one timer and thaws another while the timers are being ticked, so
        // the service must bear changes in the middle of its round.
        early.OnComplete += () =>
        {
            _seen.Add($"early {_clock.GameTime:0}");
            _clock.RemoveTimer(removed);
            frozen.Frozen = false;
        };
        frozen.OnComplete += () => _seen.Add($"frozen {_clock.GameTime:0}");
        removed.OnComplete += () => _seen.Add("removed");
        _clock.AddTimer(frozen);
        _clock.AddTimer(early);
        _clock.AddTimer(removed);
        // Null must be accepted without disturbing the others.
        _clock.AddTimer(null);

        Play(5);
        // The frozen timer loses nothing in the first second, so its one second runs from 1 to 2.
        // The removed one had half a second left and stays silent.
        Assert.Equal(["early 1", "frozen 2"], _seen);
    }

    /// <summary>
    /// In a window whose ends are swapped nothing is present. At 1001 the finish of 1000 has
    /// passed, which outweighs that the start at 2000 is still to come.
    /// </summary>
    [Theory]
    [InlineData(1000, 2000, 999, TimePeriodType.future)]
    [InlineData(1000, 2000, 1000, TimePeriodType.present)]
    [InlineData(1000, 2000, 2000, TimePeriodType.present)]
    [InlineData(1000, 2000, 2001, TimePeriodType.past)]
    [InlineData(2000, 1000, 1000, TimePeriodType.future)]
    [InlineData(2000, 1000, 1001, TimePeriodType.past)]
    public void AWindowOfTimeIncludesBothItsEnds(int start, int finish, int now, TimePeriodType expected)
    {
        long zero = Start.ToUnixTimeSeconds();
        _system.Advance(TimeSpan.FromSeconds(now));
        Assert.Equal(expected, _clock.GetTimePeriodType(zero + start, zero + finish));
    }

    void Play(float seconds) => _timed.Play(seconds);

    /// <summary>
    /// A length of zero or less goes through AdjustTime, because the fake clock's Advance refuses
    /// negative amounts.
    /// </summary>
    void Pause(TimeSpan length)
    {
        _timed.Minimise(true);
        if (length > TimeSpan.Zero) _system.Advance(length);
        else _system.AdjustTime(_system.GetUtcNow() + length);
        _timed.Minimise(false);
    }

    /// <summary>
    /// Waits in stage time, so the answer comes only as Play runs frames.
    /// </summary>
    async Task GoOnAfter(float seconds, Action goOn)
    {
        await _stage.Tasks.Delay(seconds);
        goOn();
    }
}
