/*
 * Checks that a run in the timetable has the same id and entity whether it is asked for on its own
 * day or 20 days ahead.
 */
using System.Text.Json;
using Ostrevia.LocalServer;

namespace Ostrevia.Game.Tests;

public class CalendarTests
{
    const int Hour = 3600, FirstMonday = 4;

    static readonly Calendar Calendar = new([new(21, FirstMonday, 7, 6 * Hour, 159 * Hour, [1]), new(30, 0, 2, 6 * Hour, 47 * Hour, [5, 6, 7])]);

    /// <summary>
    /// The expected ids fit the start day counted from 1970, times 100, plus the entry's first
    /// number: 2026-12-21 is day 20808, which gives 2080821. The first case sits on the last second
    /// of a run, 47 hours after 06:00 on day 20806, and both ends count as present.
    /// </summary>
    [Theory]
    [InlineData("2026-12-21 05:00", 2080630, 7)]
    [InlineData("2026-12-21 06:00", 2080821, 1, 2080830, 5)]
    [InlineData("2026-12-23 05:30", 2080821, 1)]
    [InlineData("2026-12-27 20:00", 2080821, 1, 2081430, 5)]
    [InlineData("2026-12-27 22:00", 2081430, 5)]
    public void ARunKeepsItsIdWhicheverDayAsks(string time, params int[] idsAndEntities)
    {
        var now = DateTimeOffset.Parse($"{time}Z");
        long second = now.ToUnixTimeSeconds();
        foreach (int daysBefore in (int[])[0, 20])
        {
            using var document = JsonDocument.Parse(Calendar.Timetable(now.AddDays(-daysBefore)));
            var present = document.RootElement.GetProperty("timetable").EnumerateArray()
                .Where(run => Number(run, "timestart") <= second && second <= Number(run, "timefinish"));
            Assert.Equal(idsAndEntities, present.SelectMany(run => (int[])[Number(run, "id"), Number(run, "entity_id")]));
        }
    }

    static int Number(JsonElement run, string name) => run.GetProperty(name).GetInt32();
}
