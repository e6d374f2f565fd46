namespace Ostrevia.Engine;

/// <summary>What the game can ask of the desktop around its window.</summary>
public interface IDesktop
{
    void Minimise();

    /// <summary>
    /// Shows a note to a player who does something else. A click on the note brings the window back. Where the desktop shows no notes, the
    /// window asks for attention instead.
    /// </summary>
    /// <param name="kind">a number of the game's own; a note replaces the earlier one of the same kind</param>
    void Notify(int kind, string title, string text, Picture? picture);

    /// <summary>Takes back all notes that are still shown.</summary>
    void WithdrawNotes();
}

sealed class WindowDesktop : IDesktop, IDisposable
{
    readonly DesktopWindow _window;
    readonly Stage _stage;
    readonly NoteServer? _server;

    public WindowDesktop(DesktopWindow window, Stage stage)
    {
        _window = window;
        _stage = stage;
        if (OperatingSystem.IsLinux()) _server = new(Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS"), window.BringBack);
    }

    public void Minimise() => _window.Minimise();

    public void Notify(int kind, string title, string text, Picture? picture) => Show(kind, title, text, picture).Forget();

    public void WithdrawNotes() => _server?.Withdraw();

    public void Dispose() => _server?.Dispose();

    async Task Show(int kind, string title, string text, Picture? picture)
    {
        if (_server is not null)
        {
            using var icon = WindowIcon.Paint(picture);
            if (await _server.TryShow(kind, title, text, icon)) return;
        }

        if (!_stage.Device.Focused) _window.AskForAttention();
    }
}
