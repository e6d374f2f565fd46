using System.Text.Json;

namespace Ostrevia.LocalServer;

/// <summary>Entities that take turns, a run every so many days. Days are counted from 1 January 1970, UTC.</summary>
/// <param name="Start">seconds after midnight</param>
/// <param name="Length">seconds</param>
/// <param name="Tops">by entity, for those with a rating: the tokens with which the best neighbour ends</param>
public sealed record CalendarSlot(int Number, int FirstDay, int EveryDays, int Start, int Length, int[] Entities, Dictionary<int, int>? Tops = null)
{
    /// <summary>The slots below this number are those of the live events.</summary>
    public const int FirstOfOffers = 3;

    /// <summary>One run that never ends. Its entity's lifetime ends it for each player.</summary>
    public static CalendarSlot Always(int number, int entity) => new(number, 0, int.MaxValue, 0, int.MaxValue, [entity]);
}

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
        for (long turn = Math.Max(0, earliest - slot.FirstDay) / slot.EveryDays; slot.FirstDay + turn * slot.EveryDays <= lastDay; turn++)
        {
            int day = (int)(slot.FirstDay + turn * slot.EveryDays);
            if (day < earliest) continue;
            long start = (long)day * DayInSeconds + slot.Start;
            int entity = slot.Entities[turn % slot.Entities.Length];
            int? top = slot.Tops?.TryGetValue(entity, out int tokens) is true ? tokens : null;
            yield return new(day * MostSlots + slot.Number, entity, start, start + slot.Length, top);
        }
    }
}
