namespace Ostrevia.Game;

/// <summary>One aspect of a live event.</summary>
public abstract class EventComponent(GameEvent gameEvent) : RunComponent(gameEvent)
{
    // At the end quests pay their tokens first, then pass and ratings count the tokens, and only then are they written off.
    protected const int AfterQuests = 1000, AfterPrizes = 1100;

    protected GameEvent GameEvent { get; } = gameEvent;
    protected Entity Entity => GameEvent.Entity;
}

/// <summary>Is registered with some service while its event runs. An event that ended while the game was closed restarts before it finishes.</summary>
public abstract class RegisteredEventComponent(GameEvent gameEvent) : EventComponent(gameEvent), IStartComponent, IReStartComponent, IFinishComponent
{
    public virtual int FinishPriorityIndex => 0;

    public abstract void Start();

    public virtual void ReStart() => Start();

    public abstract void Finish();
}

/// <summary>Tells the analytics of the event's start and end.</summary>
public sealed class AnalyticComponent(GameEvent gameEvent, IGameEventAnalyticEventDispatcher analytics)
    : EventComponent(gameEvent), IStartComponent, IFinishComponent
{
    const string Kind = "battlepass";

    public void Start() => analytics.Start(Entity.Id, Kind);

    public void Finish() => analytics.Finish(Entity.Id, Kind);
}
