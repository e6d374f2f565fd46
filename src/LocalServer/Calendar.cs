using System.Text.Json;

namespace Ostrevia.LocalServer;

/// <summary>
/// A slot of the calendar, which several offers or events share. They take turns: after a fixed number of days, the next one begins. The time
/// from its start to its end is called a run. Days are counted from 1 January 1970, UTC.
/// </summary>
/// <param name="Start">the time of day at which a run starts, in seconds after midnight</param>
/// <param name="Length">how long a run lasts, in seconds</param>
/// <param name="Tops">
/// for events with a leaderboard: the final score of the best neighbour, or of all the player's team mates together, by the id of the event
/// </param>
public sealed record CalendarSlot(int Number, int FirstDay, int EveryDays, int Start, int Length, int[] Entities, Dictionary<int, int>? Tops = null)
{
    /// <summary>Slots below this number belong to live events, the others to offers.</summary>
    public const int FirstOfOffers = 3;

    /// <summary>
    /// Makes a slot with a single run that never ends. The record of the offer or event itself says how long it lasts for a player.
    /// </summary>
    public static CalendarSlot Always(int number, int entity) => new(number, 0, int.MaxValue, 0, int.MaxValue, [entity]);
}

/// <summary>
/// One run of an offer or event. The player's progress is saved under the id of the run, so the id is the same after every restart.
/// </summary>
public sealed record CalendarRun(int Id, int Entity, long Start, long Finish, int? Top);

/// <summary>Works out the timetable of offers and events for any date.</summary>
public sealed class Calendar(IEnumerable<CalendarSlot> slots)
{
    public const string Asset = "calendar.json";
    public const int DayInSeconds = 86400, MostSlots = 100;

    // How many days the timetable looks back and ahead. The game asks for a timetable only at its start and after a pause, and may then run for
    // days.
    const int DaysBack = 8, DaysAhead = 21;

    public static List<CalendarSlot> ShippedSlots() =>
        JsonSerializer.Deserialize<List<CalendarSlot>>(Assets.Text(Asset) ?? throw new FileNotFoundException($"There is no {Asset}."))!;

    /// <summary>Lists the runs that touch these days, the earliest first.</summary>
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

            // An empty version means every version of the game. Without this line, the run would count only from version 1.0.0 of the game on.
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
