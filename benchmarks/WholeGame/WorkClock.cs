using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Ostrevia.Benchmarks;

/// <summary>Measures the work of the main thread.</summary>
/// <param name="machineIsBusy">whether to count only the time in which the thread had a processor; this works on Linux</param>
sealed class WorkClock(bool machineIsBusy)
{
    public const string Busy = "busy";

    const int ThreadTime = 3;

    public double Milliseconds
    {
        get
        {
            if (!machineIsBusy) return Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;
            ReadClock(ThreadTime, out var time);
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    public double Time(Action work)
    {
        double start = Milliseconds;
        work();
        return Milliseconds - start;
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int ReadClock(int clock, out SystemTime time);

    readonly record struct SystemTime(long Seconds, long Nanoseconds);
}
