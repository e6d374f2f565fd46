namespace Ostrevia.Game;

/// <summary>A live event, such as a festival or a race.</summary>
public interface IGameEvent
{
    Entity EventEntity { get; }

    /// <summary>The unix time at which the event began for this player.</summary>
    long StartTime { get; }

    long FinishTime { get; }

    /// <summary>How long the event still lasts, in seconds. 0 when it does not run.</summary>
    ObservableInt LeftTime { get; }

    bool IsStarted { get; }
    bool IsFinished { get; }

    T? GetComponent<T>() where T : class;
}

/// <summary>A live event with the saved state of its present run.</summary>
public sealed class GameEvent(Entity entity, EventSaveData saveData, EventsStorageV1 storage, ITimeService time)
    : TimetableRun(entity, saveData, storage.SetDirty, time), IGameEvent
{
    Task? _lastCount;

    public Entity EventEntity => Entity;
    public EventSaveData SaveData { get; } = saveData;

    /// <summary>Lets the components of an event that is over count what they have left. True when nothing is left.</summary>
    public bool HasCountedLast()
    {
        if (!IsRunning) return true;
        _lastCount ??= Task.WhenAll(All<ILastCountComponent>().Select(component => component.CountLast()));
        return _lastCount.IsCompleted;
    }

    protected override void Reset()
    {
        base.Reset();
        SaveData.SeenDay = -1;
    }
}
