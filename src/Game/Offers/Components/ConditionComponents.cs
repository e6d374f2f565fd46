namespace Ostrevia.Game;

// The components in this file delay the start of an offer or a live event, or end it before its time.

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

/// <summary>Ends the run when any of the conditions holds.</summary>
public sealed class DisableConditionsComponent(TimetableRun run, DisableConditionsMetaBeh record, IGameConditionsService conditions)
    : RunComponent(run), ICanFinishComponent
{
    public bool CanFinish() => record.Conditions.Exists(condition => conditions.CheckCondition(Owner.Entity, condition));
}

/// <summary>Ends the run after some time, which counts from its start for this player.</summary>
public sealed class LifeTimeComponent(TimetableRun run, LifeTimeMetaBeh record, ITimeService time) : RunComponent(run), ICanFinishComponent, ITimeLeftComponent
{
    public bool CanFinish() => GetTimeLeft() == 0;

    public int GetTimeLeft() => (int)Math.Clamp(Owner.StartTime + record.Interval - time.NowUtcUnixTime, 0, int.MaxValue);
}
