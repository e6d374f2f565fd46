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

    /// <summary>At least half of it is still to come: who begins now can do what it asks for.</summary>
    bool HasTimeToWin { get; }

    bool IsStarted { get; }
    bool IsFinished { get; }

    T? GetComponent<T>() where T : class;
}

/// <summary>One run of a live event.</summary>
public sealed class GameEvent(Entity entity, EventSaveData saveData, EventsStorageV1 storage, ITimeService time)
    : TimetableRun(entity, saveData, storage.SetDirty, time), IGameEvent
{
    public Entity EventEntity => Entity;
    public EventSaveData SaveData { get; } = saveData;

    protected override void Reset()
    {
        base.Reset();
        SaveData.SeenDay = 0;
    }
}
