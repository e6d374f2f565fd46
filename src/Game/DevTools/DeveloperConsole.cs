namespace Ostrevia.Game;

/// <summary>Shows a log, a line for commands, and the commands that fit what was typed. Tab chooses the first of them.</summary>
public sealed class DeveloperConsole : Canvas, IUpdated
{
    const int LogHeight = 640, InputHeight = 60, Gap = 12;

    readonly DeveloperCommands _commands;
    readonly IDebugControl _control;
    readonly LogWindow _log = new() { Height = LogHeight };
    readonly InputField _input = new(Controls.InputLook) { Name = "console_input", Placeholder = "help", LongestText = 500, Height = InputHeight };
    readonly Label _suggestions = new("", DebugView.Text);

    public DeveloperConsole(DeveloperCommands commands, IDebugControl control)
    {
        _commands = commands;
        _control = control;
        Name = "console";
        Order = DebugControl.Order + 1;
        Inset = 0;
        Active = false;
        Add(new Column(_log, _input, _suggestions) { Inset = Gap, Spacing = Gap, Stretch = true });
        _input.Changed += line => _suggestions.Text = string.Join('\n', Suggest(line).Select(command => $"{command.ID} {command.Format}"));
        control.ConsoleToggled += Toggle;
        control.ConsoleSubmitted += HandleInput;
        control.ConsoleClosed += Close;
    }

    public void Toggle()
    {
        if (Active)
        {
            _input.Text = "";
            Close();
            return;
        }

        Active = true;
        _control.OnOpen();
    }

    public void Close()
    {
        Active = false;
        _control.OnClose();
    }

    /// <summary>Prints the answer of a command. The answer may come after the command has ended.</summary>
    public void Print(string? text)
    {
        foreach (string line in text?.Split('\n') ?? []) _log.Append(line, Colour.White);
    }

    public void Update(FrameTime time)
    {
        _input.Activate();
        if (!Stage!.Device.Pressed.Contains(Key.Tab) || _input.Text.Contains(' ')) return;
        if (Suggest(_input.Text).FirstOrDefault() is { } first) _input.Text = first.ID;
    }

    IEnumerable<IDebugCommand> Suggest(string line) => line == "" ? [] : _commands.GetCommandList(line);

    void HandleInput()
    {
        string line = _input.Text.Trim();
        _input.Text = "";
        if (line == "") return;

        string[] words = line.Split(' ');
        _log.Append($"> {line}", DebugView.Quiet);
        Print(_commands.Execute(words[0], words[1..]));
    }
}
