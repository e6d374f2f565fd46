namespace Ostrevia.Game;

/// <summary>Counts the work that the loading screen waits for.</summary>
public interface ILoadingQueue
{
    /// <summary>Announces a piece of work of this object; each needs its own <see cref="Dequeue"/>.</summary>
    void Enqueue(object item);

    void Dequeue(object item);

    /// <summary>From 0 to 1; 1 only when nothing is in flight.</summary>
    float CalculateProgress();
}
