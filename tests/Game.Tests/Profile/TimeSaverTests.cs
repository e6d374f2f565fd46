/*
 * Checks how the game clock is stored and brought back. The first three tests put a TimeSaver
 * between a clock and a TimeStorageV1 held by a fake profile, and compare the two sides after
 * Serialize or Deserialize. The last one saves a real profile twice and asks a fresh SteadyClock
 * what time it takes from the folder.
 */
using Microsoft.Extensions.Time.Testing;

namespace Ostrevia.Game.Tests;

public class TimeSaverTests
{
    /// <summary>
    /// The stage stands at 20:00 on 30 January 2030. A saved time behind that comes out as that
    /// moment; one 14 hours ahead stays, and one 38 hours ahead comes out 48 hours ahead. The last
    /// column is the day of the month that is announced, or null when the date stays the same, as
    /// from 08:00 to 20:00 on the 30th.
    /// </summary>
    [Theory]
    [InlineData("2030-01-30 08:00", "2030-01-30 20:00", null)]
    [InlineData("2030-01-29 23:00", "2030-01-30 20:00", 30)]
    [InlineData("1970-01-01 00:00", "2030-01-30 20:00", 30)]
    [InlineData("2030-01-31 10:00", "2030-01-31 10:00", null)]
    [InlineData("2030-02-01 10:00", "2030-02-01 20:00", null)]
    public async Task TheSavedClockComesBackAsOfNow(string saved, string expected, int? day)
    {
        var timed = new TimedStage();
        var clock = timed.Clock;
        var storage = new TimeStorageV1 { SessionNum = 4, SessionTime = 99, PauseStartTime = 1000, GameDateTime = Milliseconds(saved) };
        int? told = null;
        // Subscribed before loading, so that a day change is caught whether it is told while
        // loading, enabling or in a frame.
        clock.OnChangeDay += today => told = today;

        await new TimeSaver(clock, new FakeProfile(storage), timed.Stage).Deserialize();
        timed.Stage.Frame(0);
        clock.Enable();
        timed.Stage.Frame(0);

        Assert.Equal(Milliseconds(expected), (clock.GameDateTime - DateTime.UnixEpoch).TotalMilliseconds);
        Assert.Equal(day, told);
        // Loading opens a new session: number 4 becomes 5, the 99 of session time drop to 0 and
        // the id is the current time. The start of the pause is carried over.
        Assert.Equal((5, 0f, clock.NowUtcUnixTime, 1000), (clock.SessionNum, clock.SessionTime, clock.SessionId, clock.PauseStartTime));
    }

    [Fact]
    public async Task TheClockIsSavedToTheMillisecond()
    {
        var timed = new TimedStage();
        var storage = new TimeStorageV1();
        timed.System.Advance(TimeSpan.FromMilliseconds(5123.9));
        timed.Stage.Clock.Skip(TimeSpan.FromMilliseconds(1000));
        await new TimeSaver(timed.Clock, new FakeProfile(storage), timed.Stage).Serialize();
        // 5123.9 ms passed plus 1000 ms skipped make 6123.9, stored as 6123: the fraction is cut
        // off, not rounded. ClockAhead holds the skipped part alone.
        Assert.Equal((TimedStage.Start.ToUnixTimeMilliseconds() + 6123, 1000), (storage.GameDateTime, storage.ClockAhead));
        Assert.True(storage.IsDirty());
    }

    [Fact]
    public async Task AnAbsenceBeginsWithTheLastSaveOrTheRunningPause()
    {
        var timed = new TimedStage();
        long start = timed.Clock.NowUtcUnixTime;
        var storage = new TimeStorageV1();
        var saver = new TimeSaver(timed.Clock, new FakeProfile(storage), timed.Stage);
        timed.Clock.Enable();
        timed.Play(30);
        await saver.Serialize();
        Assert.Equal(start + 30, storage.PauseStartTime, 1.0);

        timed.Minimise(true);
        timed.System.Advance(TimeSpan.FromHours(1));
        await saver.Serialize();
        // The hour passed while the game was minimised, so a second save must keep the moment when
        // the pause began and not move it to the time of saving.
        Assert.Equal(start + 30, storage.PauseStartTime, 1.0);
    }

    [Fact]
    public void AStartKnowsTheTimeOfTheLatestCopyThatCanBeReadBeforeItOpensAny()
    {
        using var game = new SavedGame();
        var time = game.Profile.GetContainer<TimeStorageV1>();
        // Two saves leave two copies: the newer one says 2091, the one before it 2090. Damaging
        // the private file takes away the newer, so the start has to fall back by one.
        foreach (string date in (string[])["2090-01-01 10:00", "2091-01-01 10:00"])
        {
            time.GameDateTime = Milliseconds(date);
            time.PauseStartTime = time.GameDateTime / 1000;
            Assert.True(game.Save());
        }

        Assert.Equal(2091, YearAtStart());
        File.WriteAllText(game.PrivateFile, "damaged");
        Assert.Equal(2090, YearAtStart());

        int YearAtStart()
        {
            // A FakeTimeProvider begins in the year 2000 unless told otherwise, so 2090 or 2091
            // can only come from the folder.
            var clock = new SteadyClock(new FakeTimeProvider());
            clock.GoOnFrom(game.Folder);
            return clock.GetUtcNow().Year;
        }
    }

    /// <summary>
    /// Subtracting dates ignores their kind, so the text counts as UTC whatever the time zone of
    /// the machine.
    /// </summary>
    static long Milliseconds(string date) => (long)(DateTime.Parse(date) - DateTime.UnixEpoch).TotalMilliseconds;
}
