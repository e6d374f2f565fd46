using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>
/// The memory that drawing without a graphics card borrows for each draw call. Linux would take it back at once and clear it for the
/// next one, which costs a tenth of the frames. So the game keeps it, and gives back what is free while the camera rests.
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
    public void GiveBack(double now, bool isCameraMoving)
    {
        if (now < _nextReturn || isCameraMoving) return;
        _nextReturn = now + Pause.TotalSeconds;
        Task.Run(() => Trim(0));
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    static extern int SetAllocation(int setting, int bytes);

    [DllImport("libc.so.6", EntryPoint = "malloc_trim")]
    static extern int Trim(nuint keep);
}
