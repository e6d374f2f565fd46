using System.Runtime.InteropServices;

/// <summary>
/// Saves the game when its screen is taken away. On Linux a desktop session may do that before any signal comes, and the window system then
/// ends every program that shows something there, in the middle of whatever the program does.
/// </summary>
static unsafe partial class LostScreen
{
    static Action _lastWork = () => { };

    /// <param name="lastWork">what is still to be done; it runs on the window's thread, and no frame follows</param>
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
            // A system without X.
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
