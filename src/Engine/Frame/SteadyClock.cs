namespace Ostrevia.Engine;

/// <summary>
/// The time of the computer's clock, except that it never runs back. When that clock is put back, this one goes on from the latest moment
/// that it has told, and stays ahead by the difference until the other has caught up. A step forward counts as time that has passed,
/// unless it is longer than any absence.
/// </summary>
public sealed class SteadyClock(TimeProvider computer) : TimeProvider
{
    /// <summary>A clock that has made up all but this share of the difference was put right, a little off.</summary>
    const double ShareToCatchUp = 0.05;

    static readonly TimeSpan Day = TimeSpan.FromDays(1), LongestAbsence = 3650 * Day;

    /// <summary>The most by which midnight may come late.</summary>
    static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    readonly Lock _lock = new();
    DateTimeOffset _latest = computer.GetUtcNow();

    /// <summary>How much later it is here than by the computer's clock; negative where that is many years ahead.</summary>
    public TimeSpan Ahead { get; private set; }

    public override TimeZoneInfo LocalTimeZone => computer.LocalTimeZone;
    public override long TimestampFrequency => computer.TimestampFrequency;

    public override DateTimeOffset GetUtcNow()
    {
        lock (_lock)
        {
            var time = computer.GetUtcNow();
            Follow(time);
            return _latest = time + Ahead;
        }
    }

    /// <summary>
    /// Goes on from a moment that was seen before, perhaps on another computer, unless it has passed. Where days lie between the two
    /// clocks, they are whole days, so that midnight stays midnight.
    /// </summary>
    /// <param name="moment">the latest that was told then</param>
    /// <param name="ahead">what <see cref="Ahead"/> was then: while it holds, the time since that moment has passed here, too</param>
    public void GoOnFrom(DateTimeOffset moment, TimeSpan ahead)
    {
        lock (_lock)
        {
            if (IsAbsence(GetUtcNow() - moment)) return;
            (_latest, Ahead) = (moment, ahead);
            Follow(computer.GetUtcNow());
            if (Ahead.Duration() > Day) Ahead = Math.Ceiling((Ahead - Tolerance) / Day) * Day;
        }
    }

    public void Skip(TimeSpan length)
    {
        lock (_lock)
        {
            _latest = GetUtcNow() + length;
            Ahead += length;
        }
    }

    public override long GetTimestamp() => computer.GetTimestamp();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        computer.CreateTimer(callback, state, dueTime, period);

    static bool IsAbsence(TimeSpan step) => step >= TimeSpan.Zero && step < LongestAbsence;

    void Follow(DateTimeOffset time)
    {
        var behind = _latest - time;
        bool wasPutRight = behind > TimeSpan.Zero && behind < Ahead * ShareToCatchUp;
        if (IsAbsence(-behind)) Ahead = TimeSpan.Zero;
        else if (wasPutRight || !IsAbsence(Ahead - behind)) Ahead = behind;
    }
}
