namespace Ostrevia.Game;

/// <summary>Shows lines of text on a dark ground. Each new line appears at the bottom, and the window scrolls to it.</summary>
public class LogWindow : View
{
    const int MostLines = 300;

    readonly ScrollView _scroll = new(new Column { Stretch = true, Padding = 12 }) { Inset = 0, Direction = ScrollDirection.Vertical };

    public LogWindow() => Add(new Veil(new("10161d", 0.85f)) { Inset = 0 }, _scroll);

    public void Append(string line, Colour colour)
    {
        var lines = _scroll.Content;
        if (lines.Children.Count == MostLines) lines.Children[0].Destroy();
        lines.Add(new Label(line, DebugView.Text with { Colour = colour }));
        _scroll.LayOutNow();
        _scroll.Offset = _scroll.Longest;
    }
}
