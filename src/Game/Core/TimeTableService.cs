namespace Ostrevia.Game;

public enum TimePeriodType { past, future, present }

/// <summary>A window of time in which an entity, such as an offer or a live event, runs.</summary>
public sealed class Timetable
{
    public int id;

    /// <summary>First second of the window, unix time.</summary>
    public int timestart;

    /// <summary>Last second of the window, unix time.</summary>
    public int timefinish;

    public int entity_type;
    public int entity_id;
    public int color;

    /// <summary>The lowest version of the game that may show it; empty for any.</summary>
    public string version = "";

    /// <summary>The number of a set of platforms; empty for any.</summary>
    public string platform = "";
}

public sealed class TimetableData(Timetable timetable, TimePeriodType period)
{
    public Timetable Timetable { get; } = timetable;
    public TimePeriodType TimePeriodType { get; internal set; } = period;
}

/// <summary>Tells offers and live events when they run.</summary>
public interface ITimeTableService
{
    /// <summary>The whole timetable is new.</summary>
    event Action OnAllTimeTableDataChange;

    /// <summary>A window has opened or closed.</summary>
    event Action<TimetableData> OnTimetableDataChange;

    List<Timetable> GetTimetablesCurrentState();

    IReadOnlyList<TimetableData> GetAllTimetableData();
}
