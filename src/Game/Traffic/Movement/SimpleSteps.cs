namespace Ostrevia.Game;

/// <summary>Waits for some seconds of the game's clock.</summary>
public sealed class DelaySequence(float delay) : IVehicleAnimationSequence
{
    float _left;

    public bool IsFinished => _left <= 0;

    public void Exec() => _left = delay;
    public void Update(float dt) => _left -= dt;
    public void Reset() => _left = 0;
}

/// <summary>Calls back once. A sequence that is stopped before this step never calls back.</summary>
public sealed class ExternFuncSequence(Action? callback) : IVehicleAnimationSequence
{
    public bool IsFinished { get; private set; }

    public void Exec()
    {
        callback?.Invoke();
        IsFinished = true;
    }

    public void Update(float dt) { }
    public void Reset() => callback = null;
}

/// <summary>
/// Waits until a point of the road is free, and closes the point to others. If "take" is false, opens the point again instead. A sequence that
/// is stopped opens what it has closed. Nothing in the game uses this class at present.
/// </summary>
public sealed class TakePointSequence(BusyPoints busyPoints, KeyObject keyObject, int pointId, bool take) : IVehicleAnimationSequence
{
    public bool IsFinished { get; private set; }

    public void Exec() => IsFinished = take && busyPoints.TryTake(keyObject, pointId);

    public void Update(float dt)
    {
        if (!take) busyPoints.Release(keyObject, pointId);
        IsFinished = !take || busyPoints.TryTake(keyObject, pointId);
    }

    public void Reset()
    {
        if (take && IsFinished) busyPoints.Release(keyObject, pointId);
    }
}

/// <summary>
/// Waits until a stand is free, and reserves it. A sequence that is stopped releases the stand if it has reserved it. Nothing in the game uses
/// this class at present.
/// </summary>
public sealed class WaitForFreeParkingSequence(Func<bool> getLock, Action<int> setLock, Action<int> setFree, int parkingIndex) : IVehicleAnimationSequence
{
    const float PollSeconds = 0.5f;

    float _wait;

    public bool IsFinished { get; private set; }

    public void Exec() { }

    public void Update(float dt)
    {
        _wait -= dt;
        if (_wait > 0) return;
        _wait = PollSeconds;
        if (!getLock()) return;
        setLock(parkingIndex);
        IsFinished = true;
    }

    public void Reset()
    {
        if (IsFinished) setFree(parkingIndex);
    }
}
