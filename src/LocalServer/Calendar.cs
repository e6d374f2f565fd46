using System.Text.Json;

namespace Ostrevia.LocalServer;

/// <summary>Entities that take turns, a run every so many days. Days are counted from 1 January 1970, UTC.</summary>
/// <param name="Start">seconds after midnight</param>
/// <param name="Length">seconds</param>
/// <param name="Top">for a race: the tokens with which the best neighbour ends</param>
public sealed record CalendarSlot(int Number, int FirstDay, int EveryDays, int Start, int Length, int[] Entities, int? Top = null);

/// <summary>Its id is the same after every restart: the players' progress is saved under it.</summary>
public sealed record CalendarRun(int Id, int Entity, long Start, long Finish, int? Top);

/// <summary>Makes the timetable of offers and events for any date.</summary>
public sealed class Calendar(IEnumerable<CalendarSlot> slots)
{
    public const string Asset = "calendar.json";
    public const int DayInSeconds = 86400, MostSlots = 100;

    // The game asks only at its start and after a pause, and its window may stay open for days.
    const int DaysBack = 8, DaysAhead = 21;

    public static List<CalendarSlot> ShippedSlots() => JsonSerializer.Deserialize<List<CalendarSlot>>(Assets.Text(Asset) ?? "[]")!;

    /// <summary>The runs that touch these days, the earliest first.</summary>
    public IEnumerable<CalendarRun> Runs(int firstDay, int lastDay) => slots.SelectMany(slot => Runs(slot, firstDay, lastDay)).OrderBy(run => run.Start);

    public CalendarRun? Find(int runId) => Runs(runId / MostSlots, runId / MostSlots).FirstOrDefault(run => run.Id == runId);

    public byte[] Timetable(DateTimeOffset now)
    {
        int today = (int)(now.ToUnixTimeSeconds() / DayInSeconds);
        var timetable = Runs(today - DaysBack, today + DaysAhead).Where(run => run.Finish <= int.MaxValue).Select(run => new
        {
            id = run.Id,
            timestart = run.Start,
            timefinish = run.Finish,
            entity_type = 0,
            entity_id = run.Entity,
            color = 0,

            // Empty, these fit every build. Left out, they would name one.
            version = "",
            platform = "",
        });
        return JsonSerializer.SerializeToUtf8Bytes(new { timetable });
    }

    static IEnumerable<CalendarRun> Runs(CalendarSlot slot, int firstDay, int lastDay)
    {
        int earliest = firstDay - (slot.Start + slot.Length) / DayInSeconds;
        for (int day = Math.Max(earliest, slot.FirstDay); day <= lastDay; day++)
        {
            var (turn, rest) = Math.DivRem(day - slot.FirstDay, slot.EveryDays);
            if (rest != 0) continue;
            long start = (long)day * DayInSeconds + slot.Start;
            yield return new(day * MostSlots + slot.Number, slot.Entities[turn % slot.Entities.Length], start, start + slot.Length, slot.Top);
        }
    }
}
