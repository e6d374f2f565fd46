using System.Runtime.InteropServices;

/// <summary>On Windows the game opens no console. What it prints appears in the one from which it was started, if any.</summary>
static partial class WindowsConsole
{
    const int OfParent = -1;

    /// <summary>Before anything is printed.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(OfParent);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
