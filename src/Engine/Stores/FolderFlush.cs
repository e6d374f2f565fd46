using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Ostrevia.Engine;

/// <summary>
/// Writes a folder's list of names to the disk. Without this, a power cut could undo the renaming of a file. The framework itself cannot open
/// folders.
/// </summary>
static class FolderFlush
{
    const int ReadOnly = 0;

    /// <summary>
    /// Writes the list of names to the disk. Does nothing on Windows: its file system keeps names safe by itself, and folders cannot be flushed
    /// there.
    /// </summary>
    public static void ToDisk(string folder)
    {
        if (OperatingSystem.IsWindows()) return;
        int descriptor = Open(folder, ReadOnly);
        if (descriptor < 0) return;
        using var handle = new SafeFileHandle(descriptor, ownsHandle: true);
        _ = Sync(descriptor);
    }

    [DllImport("libc", EntryPoint = "open")]
    static extern int Open([MarshalAs(UnmanagedType.LPUTF8Str)] string path, int flags);

    [DllImport("libc", EntryPoint = "fsync")]
    static extern int Sync(int descriptor);
}
