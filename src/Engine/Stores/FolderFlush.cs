using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Ostrevia.Engine;

/// <summary>A renamed file survives a power cut only once its folder is on the disk. The framework opens no folders.</summary>
static class FolderFlush
{
    const int ReadOnly = 0;

    /// <summary>Does nothing on Windows, whose file system keeps a journal of names, and where a folder cannot be flushed.</summary>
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
