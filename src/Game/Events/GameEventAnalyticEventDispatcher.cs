namespace Ostrevia.Game;

/// <summary>Tells when live events start and end.</summary>
public interface IGameEventAnalyticEventDispatcher
{
    // Nothing in the game uses the members below.

    void Start(int eventId, string eventType);
    void Finish(int eventId, string eventType);

    /// <summary>Raised with the status, the id of the event and its type.</summary>
    event Action<string, int, string> GameEventStatusChange;
}

public sealed class GameEventAnalyticEventDispatcher : IGameEventAnalyticEventDispatcher
{
    public event Action<string, int, string>? GameEventStatusChange;

    public void Start(int eventId, string eventType) => GameEventStatusChange.CallEach("started", eventId, eventType);
    public void Finish(int eventId, string eventType) => GameEventStatusChange.CallEach("finished", eventId, eventType);
}
