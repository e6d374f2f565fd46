namespace Ostrevia.Game;

/// <summary>The keys of the developers' console and of their menu. They work only in the developer mode.</summary>
public interface IDebugControl
{
    event Action ConsoleToggled;
    event Action ConsoleSubmitted;
    event Action ConsoleClosed;

    /// <summary>Called when the console or the menu opens. Until it closes, mouse and keys do not reach the game.</summary>
    void OnOpen();

    void OnClose();

    event Action MenuToggled;

    /// <summary>Asks the console or the menu to close, whichever is open.</summary>
    void Close();
}

public sealed class DebugControl(PlayerInput input, RootCanvas screen) : IDebugControl
{
    public const int Order = 68795;

    Canvas? _blocker;

    public event Action? ConsoleToggled;
    public event Action? ConsoleSubmitted;
    public event Action? ConsoleClosed;
    public event Action? MenuToggled;

    public void OnOpen()
    {
        if (_blocker is not null) return;
        _blocker = screen.Add(new Canvas { Name = "BlockControls", Order = Order, Inset = 0 });
        _blocker.Add(new Veil(new("000000", 0.95f)) { Inset = 0 });
        input.ConsoleIsOpen = true;
    }

    public void OnClose()
    {
        _blocker?.Destroy();
        _blocker = null;
        input.ConsoleIsOpen = false;
    }

    public void Close() => ConsoleClosed.CallEach();

    /// <summary>Runs after the game has read its keys. So the key that closes the console does nothing else in the same frame.</summary>
    public void Tick(float seconds)
    {
        if (input.ToggleTypingConsole) ConsoleToggled.CallEach();
        if (input.ToggleMenu) MenuToggled.CallEach();
        if (input.SubmitConsole) ConsoleSubmitted.CallEach();
        if (input.CloseConsole) Close();
    }
}
