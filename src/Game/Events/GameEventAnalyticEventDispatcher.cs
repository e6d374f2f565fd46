namespace Ostrevia.Game;

/// <summary>The start and the end of live events. No table reports them.</summary>
public interface IGameEventAnalyticEventDispatcher
{
    /// <summary>With the status, the id of the event and its type.</summary>
    event Action<string, int, string> GameEventStatusChange;

    void Start(int eventId, string eventType);
    void Finish(int eventId, string eventType);
}

public sealed class GameEventAnalyticEventDispatcher : IGameEventAnalyticEventDispatcher
{
    public event Action<string, int, string>? GameEventStatusChange;

    public void Start(int eventId, string eventType) => GameEventStatusChange.CallEach("started", eventId, eventType);
    public void Finish(int eventId, string eventType) => GameEventStatusChange.CallEach("finished", eventId, eventType);
}
