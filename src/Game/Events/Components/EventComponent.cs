namespace Ostrevia.Game;

/// <summary>The base of an event's components.</summary>
public abstract class EventComponent(GameEvent gameEvent) : RunComponent(gameEvent)
{
    // The order in which components finish. Quests pay their tokens first. Then passes and ratings count these tokens. Only after that the
    // tokens are taken from the player.
    protected const int AfterQuests = 1000, AfterPrizes = 1100;

    protected GameEvent GameEvent { get; } = gameEvent;
    protected Entity Entity => GameEvent.Entity;
}

/// <summary>
/// The base of components that are registered with a service while their event runs. If an event has ended while the game was closed, it
/// restarts first and then finishes.
/// </summary>
public abstract class RegisteredEventComponent(GameEvent gameEvent) : EventComponent(gameEvent), IStartComponent, IReStartComponent, IFinishComponent
{
    public virtual int FinishPriorityIndex => 0;

    public abstract void Start();

    public virtual void ReStart() => Start();

    public abstract void Finish();
}
