namespace Ostrevia.Game;

/// <summary>
/// The base of all components of offers and live events. A component takes part in a phase of its owner's life by implementing the interface of
/// that phase.
/// </summary>
public abstract class RunComponent(TimetableRun owner)
{
    protected TimetableRun Owner { get; } = owner;
}

/// <summary>Adds one kind of component to a run, if the run needs it.</summary>
public delegate void ComponentFactory(TimetableRun run, ServicesSystem services);

public static class ComponentFactories
{
    /// <summary>
    /// Adds the component to each run whose entity has this record. The constructor of the component gets the run, the record and any services.
    /// </summary>
    public static ComponentFactory With<TRecord, TComponent>() where TRecord : Record where TComponent : RunComponent => (run, services) =>
    {
        if (run.Entity.Get<TRecord>() is { } record) run.AddComponent(services.New<TComponent>(run, record));
    };

    /// <summary>Adds the component to each run that qualifies. The constructor of the component gets the run and any services.</summary>
    public static ComponentFactory When<TComponent>(Func<TimetableRun, bool> qualifies) where TComponent : RunComponent => (run, services) =>
    {
        if (qualifies(run)) run.AddComponent(services.New<TComponent>(run));
    };

    public static ComponentFactory Always<TComponent>() where TComponent : RunComponent => When<TComponent>(_ => true);
}
