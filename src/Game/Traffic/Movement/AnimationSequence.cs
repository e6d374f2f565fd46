namespace Ostrevia.Game;

/// <summary>One step of a movement, such as to follow a path, to wait, or to call back.</summary>
public interface IVehicleAnimationSequence
{
    bool IsFinished { get; }

    /// <summary>Starts the step.</summary>
    void Exec();

    /// <summary>Called in each frame while this is the present step, and at least once.</summary>
    void Update(float dt);

    /// <summary>Called when the sequence was stopped. Every step is reset, even one that has not begun.</summary>
    void Reset();
}

/// <summary>Steps that follow one another. <see cref="ITripAnimator"/> plays them.</summary>
public sealed class AnimationSequence
{
    int _currentIndex;

    /// <summary>Raised when the last step is over. The sequence is no longer played then, so a listener may start another sequence.</summary>
    public event Action? OnFinish;

    public List<IVehicleAnimationSequence> Animations { get; } = [];
    public bool IsPlay { get; private set; }

    public void Play()
    {
        IsPlay = true;
        Begin(0);
    }

    public void Update(float dt)
    {
        if (!IsPlay) return;
        var step = Animations[_currentIndex];
        step.Update(dt);

        // A callback of the step may have stopped the sequence.
        if (IsPlay && step.IsFinished) Begin(_currentIndex + 1);
    }

    /// <summary>Ends the sequence at once and raises <see cref="OnFinish"/>. No step is reset.</summary>
    public void Finish()
    {
        IsPlay = false;
        OnFinish.CallEach();
    }

    /// <summary>Ends the sequence without raising <see cref="OnFinish"/>, and resets its steps from the last to the first.</summary>
    public void Stop()
    {
        IsPlay = false;
        for (int index = Animations.Count - 1; index >= 0; index--) Animations[index].Reset();
    }

    void Begin(int index)
    {
        _currentIndex = index;
        if (index < Animations.Count) Animations[index].Exec();
        else Finish();
    }
}
