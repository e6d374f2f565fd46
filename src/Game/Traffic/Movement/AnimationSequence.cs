namespace Ostrevia.Game;

/// <summary>One step of a movement: follow a path, wait, call back, take a point of the road.</summary>
public interface IVehicleAnimationSequence
{
    bool IsFinished { get; }

    /// <summary>The sequence has reached this step.</summary>
    void Exec();

    /// <summary>Each frame while this is the current step, and at least once.</summary>
    void Update(float dt);

    /// <summary>The sequence was stopped. Every step is reset, whether it has run or not.</summary>
    void Reset();
}

/// <summary>Steps that run one after another. <see cref="ITripAnimator"/> plays and updates it.</summary>
public sealed class AnimationSequence
{
    int _currentIndex;

    /// <summary>Raised when it no longer plays, so a listener may start the agent's next sequence.</summary>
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

        // A step's callback may have stopped the sequence.
        if (IsPlay && step.IsFinished) Begin(_currentIndex + 1);
    }

    /// <summary>Ends at once and raises <see cref="OnFinish"/>; no step is reset.</summary>
    public void Finish()
    {
        IsPlay = false;
        OnFinish.CallEach();
    }

    /// <summary>Ends without <see cref="OnFinish"/>, and resets the steps from the last to the first.</summary>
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
