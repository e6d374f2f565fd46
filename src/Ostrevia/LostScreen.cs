using System.Runtime.InteropServices;

/// <summary>
/// Saves the game when its screen is taken away. On Linux, a desktop session may close its screen before it sends any signal. The window system
/// then ends every program that shows something there, whatever the program is doing.
/// </summary>
static unsafe partial class LostScreen
{
    static Action _lastWork = () => { };

    /// <param name="lastWork">the work that is left to do; it runs on the window's thread, and no frame follows</param>
    public static void Prepare(Action lastWork)
    {
        if (!OperatingSystem.IsLinux()) return;
        _lastWork = lastWork;
        try
        {
            SetHandler(&End);
        }
        catch (DllNotFoundException)
        {
            // This system has no X11, so its screen cannot be lost in this way.
        }
    }

    [UnmanagedCallersOnly]
    static int End(nint display)
    {
        try
        {
            _lastWork();
        }
        catch (Exception exception)
        {
            Console.Error.WriteLine(exception);
        }

        return 0;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XSetIOErrorHandler")]
    private static partial nint SetHandler(delegate* unmanaged<nint, int> handler);
}
