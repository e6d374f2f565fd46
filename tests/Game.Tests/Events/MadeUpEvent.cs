namespace Ostrevia.Game.Tests;

/// <summary>An event of one day that the events service does not know.</summary>
sealed record MadeUpEvent(Entity EventEntity, long StartTime = 0) : IGameEvent
{
    public long FinishTime => StartTime + 24 * 3600;
    public ObservableInt LeftTime { get; } = new();
    public bool IsStarted => true;
    public bool IsFinished => false;

    public T? GetComponent<T>() where T : class => null;
}
