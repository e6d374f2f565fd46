namespace Ostrevia.Game;

/// <summary>A live event.</summary>
public interface IGameEvent
{
    Entity EventEntity { get; }

    /// <summary>Unix seconds at which it began for this player.</summary>
    long StartTime { get; }

    long FinishTime { get; }

    /// <summary>In seconds; 0 unless it runs.</summary>
    ObservableInt LeftTime { get; }

    bool IsStarted { get; }
    bool IsFinished { get; }

    T? GetComponent<T>() where T : class;
}

public interface IEventsService
{
    /// <summary>An event has started or finished.</summary>
    event Action OnEventsChange;

    /// <summary>Those that have started and not finished, in a new list.</summary>
    List<IGameEvent> ActiveEvents { get; }

    /// <summary>Also one that waits for its start.</summary>
    IGameEvent? GetGameEvent(Entity? eventEntity);
}

/// <summary>No event takes place.</summary>
public sealed class StandInEvents : IEventsService
{
    public event Action OnEventsChange { add { } remove { } }

    public List<IGameEvent> ActiveEvents => [];

    public IGameEvent? GetGameEvent(Entity? eventEntity) => null;
}

public static class EventsServiceRegister
{
    public static void AddEventsService(this ServicesSystem services) => services.Add<IEventsService, StandInEvents>();
}
