/*
 * Offers command names while a line is typed, and leaves the submitted line to the base console's
 * HandleInput. Each change of the text lists the matches below the field, and Tab replaces the
 * text with the first match. Submitting counts only while this console is active.
 */
namespace Ostrevia.Game;

/// <summary>Shows a log, a line for commands, and the commands that fit what was typed. Tab chooses the first of them.</summary>
public sealed class DeveloperConsole : BaseIMGUIConsole, IUpdated
{
    const int LogHeight = 640, InputHeight = 60, Gap = 12;

    readonly InputField _input = new(Controls.InputLook) { Name = "console_input", Placeholder = "help", LongestText = 500, Height = InputHeight };
    readonly Label _suggestions = new("", DebugView.Text);

    public DeveloperConsole(DeveloperCommands commands, IDebugControl control, LogWindow log) : base(commands, control, log, LogHeight)
    {
        Name = "console";
        LogPlace.Height = LogHeight;
        Add(new Column(LogPlace, _input, _suggestions) { Inset = Gap, Spacing = Gap, Stretch = true });
        _input.Changed += line => _suggestions.Text = string.Join('\n', Suggest(line).Select(command => $"{command.ID} {command.Format}"));
        control.ConsoleToggled += Toggle;
        control.ConsoleSubmitted += () =>
        {
            if (Active) HandleInput();
        };
    }

    public override string ConsoleInput { get => _input.Text; set => _input.Text = value; }

    public void Update(FrameTime time)
    {
        _input.Activate();
        // A space means that the name is finished and arguments have begun, so completing now
        // would overwrite them.
        if (!Stage!.Device.Pressed.Contains(Key.Tab) || _input.Text.Contains(' ')) return;
        if (Suggest(_input.Text).FirstOrDefault() is { } first) _input.Text = first.ID;
    }

    /// <summary>
    /// Every name contains the empty string, so without this check an empty line would list all
    /// commands.
    /// </summary>
    IEnumerable<IDebugCommand> Suggest(string line) => line == "" ? [] : Commands.GetCommandList(line);
}
