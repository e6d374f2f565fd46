using System.Runtime.InteropServices;

/// <summary>
/// Finds the console for what the game prints. On Windows the game opens none of its own, so its output appears in the console from which it
/// was started, if there is one.
/// </summary>
static partial class WindowsConsole
{
    const int OfParent = -1;

    /// <summary>Joins that console. This must happen before anything is printed.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(OfParent);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
