using System.Runtime.InteropServices;

/// <summary>
/// Lets the game print to the console from which it was started, if there is one. On Windows, the game opens no console of its own.
/// </summary>
static partial class WindowsConsole
{
    const int OfParent = -1;

    /// <summary>Joins the console from which the game was started. This must happen before anything is printed.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(OfParent);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
