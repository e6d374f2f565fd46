using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>
/// The memory that drawing without a graphics card borrows for each draw call. Linux would take it back after each call and clear it for the
/// next one, which would lower the frame rate by a tenth. So the game keeps this memory, and gives back what is free while the camera rests.
/// </summary>
sealed unsafe class DrawingMemory
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(30);

    double _nextReturn = Pause.TotalSeconds;

    public DrawingMemory()
    {
        const int trimFrom = -1, mapFrom = -3;
        SetAllocation(mapFrom, 32 << 20);
        SetAllocation(trimFrom, 128 << 20);
        AskForLargePages();
    }

    /// <param name="now">seconds since the window was opened</param>
    public void GiveBack(double now)
    {
        if (now < _nextReturn) return;
        _nextReturn = now + Pause.TotalSeconds;
        Task.Run(() => Trim(0));
    }

    /// <summary>
    /// Asks Linux for large pages for the next 248 megabytes, which takes no memory yet. Linux clears memory when it is first written to, and
    /// takes twenty times as long for small pages. A window that needs a new texture would then open late.
    /// </summary>
    static void AskForLargePages()
    {
        const int block = 31 << 20, blocks = 8, smallPage = 4096, largePages = 14;
        var room = new void*[blocks + 1];
        for (int i = 0; i <= blocks; i++)
        {
            room[i] = NativeMemory.Alloc(block);
            Advise((byte*)room[i] + smallPage - (nuint)room[i] % smallPage, block - smallPage, largePages);
        }

        // The last block is neither freed nor written to. It keeps the end of the memory in use. Otherwise Linux would take the free blocks
        // back, and later give them out again with small pages.
        for (int i = 0; i < blocks; i++) NativeMemory.Free(room[i]);
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    static extern int SetAllocation(int setting, int bytes);

    [DllImport("libc.so.6", EntryPoint = "malloc_trim")]
    static extern int Trim(nuint keep);

    [DllImport("libc.so.6", EntryPoint = "madvise")]
    static extern int Advise(void* start, nuint bytes, int advice);
}
