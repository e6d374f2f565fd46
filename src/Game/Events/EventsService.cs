namespace Ostrevia.Game;

/// <summary>A live event.</summary>
public interface IGameEvent
{
    Entity EventEntity { get; }

    /// <summary>Unix seconds at which it began for this player.</summary>
    long StartTime { get; }

    long FinishTime { get; }
}

public interface IEventsService
{
    /// <summary>An event has started or finished.</summary>
    event Action OnEventsChange;

    /// <summary>Those that have started and not finished, in a new list.</summary>
    List<IGameEvent> ActiveEvents { get; }
}

/// <summary>No event takes place.</summary>
public sealed class StandInEvents : IEventsService
{
    public event Action OnEventsChange { add { } remove { } }

    public List<IGameEvent> ActiveEvents => [];
}

public static class EventsServiceRegister
{
    public static void AddEventsService(this ServicesSystem services) => services.Add<IEventsService, StandInEvents>();
}
