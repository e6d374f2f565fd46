namespace Ostrevia.Game;

/// <summary>What is saved of the latest run of an offer or a live event.</summary>
public interface IRunSaveData
{
    int EntityId { get; set; }

    bool IsStarted { get; set; }
    bool IsFinished { get; set; }

    /// <summary>The id of the timetable entry for the run.</summary>
    int StartId { get; set; }

    long StartTime { get; set; }
}
