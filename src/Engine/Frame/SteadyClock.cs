namespace Ostrevia.Engine;

/// <summary>
/// The time of the computer's clock, except that it never runs back. When somebody puts the computer's clock back, this clock goes on from the
/// latest time that it has shown. It then stays ahead until somebody corrects the computer's clock. When the computer's clock is put forward in
/// any other case, the step counts as time that has passed, unless it is longer than ten years.
/// </summary>
public sealed class SteadyClock(TimeProvider computer) : TimeProvider
{
    /// <summary>
    /// Somebody may put the computer's clock back, and later correct it, but seldom to the second. The clock counts as corrected when less than
    /// this share of the former difference is left.
    /// </summary>
    const double ShareToCatchUp = 0.05;

    static readonly TimeSpan Day = TimeSpan.FromDays(1), LongestAbsence = 3650 * Day;

    /// <summary>When the difference between two clocks is rounded up to whole days, an excess of less than this is ignored.</summary>
    static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    readonly Lock _lock = new();
    DateTimeOffset _latest = computer.GetUtcNow();

    /// <summary>How far this clock is ahead of the computer's. Negative where the computer's clock is many years ahead.</summary>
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
    /// Continues from a time that was shown earlier, perhaps on another computer. Nothing changes if this clock already shows a later time,
    /// unless it is more than ten years later. If this clock then differs from the computer's by more than a day, the difference is rounded up
    /// to whole days, so that midnight stays midnight.
    /// </summary>
    /// <param name="moment">the time that was shown earlier</param>
    /// <param name="ahead">
    /// the value of <see cref="Ahead"/> at that moment; it lets this clock count the time that has passed since then
    /// </param>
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
