namespace Ostrevia.Game;

// What holds an offer or a live event back, and what ends it before its run is over.

public sealed class AccessibilityConditionsComponent(TimetableRun run, AccessibilityConditions record, IGameConditionsService conditions)
    : RunComponent(run), ICanStartComponent
{
    public bool CanStart() => conditions.CheckConditions(Owner.Entity, record.Conditions);
}

public sealed class InactiveTutorialConditionsComponent(TimetableRun run, GameState state) : RunComponent(run), ICanStartComponent
{
    public bool CanStart() => !state.TutorialIsActive;
}

public sealed class VisitConditionsComponent(TimetableRun run, IVisitServiceProvider visits) : RunComponent(run), ICanStartComponent
{
    public bool CanStart() => !visits.IsVisiting;
}

/// <summary>Any one of the conditions ends the run.</summary>
public sealed class DisableConditionsComponent(TimetableRun run, DisableConditionsMetaBeh record, IGameConditionsService conditions)
    : RunComponent(run), ICanFinishComponent
{
    public bool CanFinish() => record.Conditions.Exists(condition => conditions.CheckCondition(Owner.Entity, condition));
}

/// <summary>Counts from the second in which the run started for this player.</summary>
public sealed class LifeTimeComponent(TimetableRun run, LifeTimeMetaBeh record, ITimeService time) : RunComponent(run), ICanFinishComponent, ITimeLeftComponent
{
    public bool CanFinish() => GetTimeLeft() == 0;

    public int GetTimeLeft() => (int)Math.Clamp(Owner.StartTime + record.Interval - time.NowUtcUnixTime, 0, int.MaxValue);
}
