namespace Ostrevia.Game;

/// <summary>What offers and live events both save of their latest run.</summary>
public interface IRunSaveData
{
    int EntityId { get; set; }

    bool IsStarted { get; set; }
    bool IsFinished { get; set; }

    /// <summary>The timetable entry under which it runs.</summary>
    int StartId { get; set; }

    long StartTime { get; set; }
}
