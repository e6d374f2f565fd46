/*
 * Checks that the watchdog counts only time in which the game itself is at work, with a clock that
 * the test moves by hand. No frame runs here, so nothing but the display's flag holds the alarm
 * back.
 */
using Microsoft.Extensions.Time.Testing;

namespace Ostrevia.Engine.Tests;

public sealed class WatchdogTests
{
    [Fact]
    public void OnlyTheGamesOwnTimeCountsAsAHang()
    {
        var clock = new FakeTimeProvider();
        using var stage = new Stage(clock: clock);
        int hangs = 0;
        using var watchdog = new Watchdog(stage, TimeSpan.FromMinutes(1), () => hangs++);

        stage.Display.IsWithSystem = true;
        clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal(0, hangs);

        stage.Display.IsWithSystem = false;
        // The 50 seconds would raise the alarm at once if the hour before them had been counted.
        clock.Advance(TimeSpan.FromSeconds(50));
        Assert.Equal(0, hangs);
        clock.Advance(TimeSpan.FromHours(1));
        // The hour is many times the limit, yet one hang is reported once.
        Assert.Equal(1, hangs);
    }
}
