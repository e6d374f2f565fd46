namespace Ostrevia.Game;

/// <summary>
/// Shows what the commands have answered, below a header with a button that minimises the window. There is one such window, and it stands in
/// the console that is open.
/// </summary>
public sealed class LogWindow : Column
{
    const int HeaderHeight = 40;

    readonly LogLines _lines = new();
    readonly Label _sign = new("-", ButtonFaces.Text(ButtonColour.White, 28));

    public LogWindow()
    {
        Stretch = true;
        var title = new Label("LogWindow:", DebugView.Text with { Wraps = false });
        var minimise = new Button(_sign) { Skin = ButtonFaces.Of(ButtonColour.White), At = Corner.Right, Size = new(HeaderHeight) };
        minimise.Action = () => IsMinimised = !IsMinimised;
        Add(new Row(title, minimise) { Height = HeaderHeight, Padding = new(12, 0, 0, 0), Surface = Backgrounds.Plate(0) }, _lines);
    }

    /// <summary>The height of the window while it is not minimised.</summary>
    public float FullHeight { set => _lines.Height = value - HeaderHeight; }

    bool IsMinimised
    {
        get => !_lines.Active;
        set
        {
            _lines.Active = !value;
            _sign.Text = value ? "+" : "-";
        }
    }

    /// <summary>Adds the answer of a command. The answer may come after the command has ended.</summary>
    public void Print(string? text)
    {
        foreach (string line in text?.Split('\n') ?? []) _lines.Append(line, Colour.White);
    }
}
