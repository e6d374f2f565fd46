using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>
/// The memory that drawing without a graphics card borrows for each draw call. Linux would take it back after each call and clear it for the
/// next one, which would lower the frame rate by a tenth. So the game keeps this memory. While the camera rests, the game gives back what is
/// free.
/// </summary>
sealed class DrawingMemory
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(30);

    double _nextReturn = Pause.TotalSeconds;

    public DrawingMemory()
    {
        const int trimFrom = -1, mapFrom = -3;
        SetAllocation(mapFrom, 32 << 20);
        SetAllocation(trimFrom, 128 << 20);
    }

    /// <param name="now">seconds since the window was opened</param>
    public void GiveBack(double now)
    {
        if (now < _nextReturn) return;
        _nextReturn = now + Pause.TotalSeconds;
        Task.Run(() => Trim(0));
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    static extern int SetAllocation(int setting, int bytes);

    [DllImport("libc.so.6", EntryPoint = "malloc_trim")]
    static extern int Trim(nuint keep);
}
