namespace Ostrevia.Game;

/// <summary>A timer that the clock updates in each frame until the timer is complete.</summary>
public interface ITimer
{
    bool IsComplete { get; }
    void Tick(float deltaTime);
}

/// <summary>Counts <see cref="TimeLeft"/> down to 0 and then raises its event once.</summary>
public class BaseTimer : ITimer
{
    public event Action? OnComplete;

    public virtual bool IsComplete { get; private set; }
    public bool Frozen { get; set; }

    /// <summary>The time that is left, in seconds.</summary>
    public float TimeLeft { get; set; }

    public virtual void Tick(float deltaTime)
    {
        if (Frozen || IsComplete) return;
        TimeLeft -= deltaTime;
        if (TimeLeft > 0) return;
        IsComplete = true;
        OnComplete.CallEach();
    }
}

public interface ITick
{
    void Tick(float deltaTime);
}

/// <summary>Updates several things together, always in the same order. Nothing in the game uses this class at present.</summary>
public sealed class TimeOrderedUpdate(params ITick[] ticks) : ITick
{
    public void Tick(float deltaTime)
    {
        foreach (var tick in ticks) tick.Tick(deltaTime);
    }
}
