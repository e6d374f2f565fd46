namespace Ostrevia.Game;

/// <summary>What the clock ticks in each frame until it is complete.</summary>
public interface ITimer
{
    bool IsComplete { get; }
    void Tick(float deltaTime);
}

/// <summary>Counts down <see cref="TimeLeft"/>, then says so once.</summary>
public class BaseTimer : ITimer
{
    public event Action? OnComplete;

    public virtual bool IsComplete { get; private set; }
    public bool Frozen { get; set; }

    /// <summary>Seconds.</summary>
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

/// <summary>Ticks several as one, always in this order.</summary>
public sealed class TimeOrderedUpdate(params ITick[] ticks) : ITick
{
    public void Tick(float deltaTime)
    {
        foreach (var tick in ticks) tick.Tick(deltaTime);
    }
}
