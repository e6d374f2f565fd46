namespace Ostrevia.Game;

/// <summary>An event that is a service of its own: one side raises it, the other listens, and neither knows the other.</summary>
public interface IEventProducer<T>
{
    event Action<T> EventRaised;

    void RaiseEvent(T data);
}

public class BaseEventProducer<T> : IEventProducer<T>
{
    public event Action<T>? EventRaised;

    public void RaiseEvent(T data) => EventRaised.CallEach(data);
}
