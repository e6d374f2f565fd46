namespace Ostrevia.Engine;

/// <summary>
/// Something that goes on over time: a <see cref="Tween{T}"/> or a <see cref="Sequence"/>. When its time is over, it shows its end value and
/// calls all callbacks. <see cref="Kill"/> ends it where it is, and calls only the callbacks of <see cref="OnKill"/>. <see cref="Complete"/>
/// lets it jump to its end value and calls the callbacks of <see cref="OnComplete"/>, but leaves out the calls that <see cref="Sequence.Then"/>
/// and <see cref="Sequence.InsertCall"/> have added to a sequence. The callbacks of <see cref="OnKill"/> are called exactly once in every case.
/// </summary>
public abstract class Motion
{
    public const int Endless = -1;

    Ease _ease = Eases.OutQuad;
    Action? _completed;
    Action? _killed;
    float _delay;
    float _time;
    int _loops = 1;
    int _loop;
    bool _backAndForth;
    bool _begun;
    bool _finished;

    public bool IsRunning { get; private set; } = true;

    /// <summary>The length of one loop in seconds, without the delay.</summary>
    public abstract float Duration { get; }

    /// <summary>The time from the start to the end in seconds. For an endless motion, only its first loop counts.</summary>
    public float TotalDuration => _delay + Length * Math.Max(1, _loops);

    internal object? Target { get; private set; }

    /// <summary>Whether the motion is part of a sequence, which then moves it.</summary>
    internal bool IsInner { get; set; }

    /// <summary>Whether the motion is moving a view that is switched on, and will come to an end.</summary>
    internal virtual bool MovesView => IsUnderWay && Target is View { IsOn: true };

    /// <summary>Whether the motion has begun and will come to an end: it neither waits for its start nor goes on for ever.</summary>
    protected bool IsUnderWay => IsRunning && !_finished && _loops != Endless && (IsInner ? _begun : _time >= _delay);

    // The length that is played. A length that was computed from a distance may be 0 or not a number: such a motion ends at once.
    float Length => Duration > 0 && float.IsFinite(Duration) ? Duration : 0;

    /// <summary>
    /// Binds the motion to a target. It can then be ended through the target, and ends when the target is a node that is destroyed.
    /// </summary>
    public Motion On(object target)
    {
        Target = target;
        return this;
    }

    public Motion Eased(Ease ease)
    {
        _ease = ease;
        return this;
    }

    public Motion After(float seconds)
    {
        _delay = seconds > 0 ? seconds : 0;
        return this;
    }

    public Motion Looped(int times = Endless, bool backAndForth = false)
    {
        (_loops, _backAndForth) = (times, backAndForth);
        return this;
    }

    public Motion OnComplete(Action action)
    {
        _completed += action;
        return this;
    }

    public Motion OnKill(Action action)
    {
        _killed += action;
        return this;
    }

    public void Kill()
    {
        if (!IsRunning) return;
        IsRunning = false;
        KillInner();
        _killed.CallEach();
    }

    /// <summary>Jumps to the end. An endless motion is killed.</summary>
    public void Complete()
    {
        if (!IsRunning) return;
        if (_loops != Endless && !_finished) Finish(silently: true);
        Kill();
    }

    /// <summary>Reads the values from which the motion starts. Called when it begins to move.</summary>
    protected abstract void Begin();

    /// <summary>Shows the state after this part of a loop, from 0 to 1. An ease may go beyond these limits.</summary>
    protected abstract void Show(float part, bool silently);

    /// <summary>Called when the next loop begins, unless the motion goes back and forth.</summary>
    protected virtual void Restart() { }
    protected virtual void KillInner() { }

    internal void Advance(float seconds)
    {
        if (!IsRunning) return;
        if (Target is Node { Exists: false }) Kill();
        else if (_loops != Endless || Target is not Node { IsOn: false }) GoTo(_time + seconds, silently: false);
        if (_finished) Kill();
    }

    /// <summary>Moves on, or back, to a time that is counted from the start of the delay.</summary>
    internal void GoTo(float time, bool silently)
    {
        if (!IsRunning) return;
        _time = time;
        float moved = time - _delay;
        if (moved < 0)
        {
            if (_begun) Show(0, silently);
            _finished = false;
            return;
        }

        if (Length == 0 || (_loops != Endless && moved >= Length * _loops))
        {
            if (!_finished) Finish(silently);
            return;
        }

        BeginOnce();
        _finished = false;
        int loop = (int)(moved / Length);
        if (loop > _loop)
        {
            Show(Part(1, _loop), silently);
            if (!_backAndForth)
            {
                Show(0, silently: true);
                Restart();
            }
        }

        _loop = loop;
        Show(Part(moved / Length - loop, loop), silently);
    }

    void Finish(bool silently)
    {
        BeginOnce();
        Show(Part(1, Math.Max(0, _loops - 1)), silently);
        _finished = true;
        _completed.CallEach();
    }

    void BeginOnce()
    {
        if (_begun) return;
        _begun = true;
        Begin();
    }

    float Part(float part, int loop) => _ease(_backAndForth && loop % 2 == 1 ? 1 - part : part);
}
