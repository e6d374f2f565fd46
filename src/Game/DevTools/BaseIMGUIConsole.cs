namespace Ostrevia.Game;

/// <summary>
/// What the developers' console and their menu have in common: both run lines of text as commands, and show the answers. Only one of them is
/// open at a time.
/// </summary>
public abstract class BaseIMGUIConsole : Canvas
{
    readonly IDebugControl _control;
    readonly LogWindow _log;
    readonly float _logHeight;

    protected BaseIMGUIConsole(DeveloperCommands commands, IDebugControl control, LogWindow log, float logHeight)
    {
        (Commands, _control, _log, _logHeight) = (commands, control, log, logHeight);
        Order = DebugControl.Order + 1;
        Inset = 0;
        Active = false;
        control.ConsoleClosed += Close;
    }

    /// <summary>The name of a command, and the words that it needs.</summary>
    public virtual string ConsoleInput { get; set; } = "";

    protected DeveloperCommands Commands { get; }

    /// <summary>The place where the log window stands while this console is open.</summary>
    protected Column LogPlace { get; } = new() { Stretch = true, Align = Corner.Bottom };

    public virtual void Toggle()
    {
        if (Active)
        {
            ConsoleInput = "";
            Close();
            return;
        }

        _control.Close();
        LogPlace.Add(_log).FullHeight = _logHeight;
        Active = true;
        _control.OnOpen();
    }

    /// <summary>Runs the input as a command, and clears it.</summary>
    public void HandleInput()
    {
        string[] words = ConsoleInput.Trim().Split(' ');
        ConsoleInput = "";
        if (words is not [""]) _log.Print(Commands.Execute(words[0], words[1..]));
    }

    void Close()
    {
        Active = false;
        _control.OnClose();
    }
}
