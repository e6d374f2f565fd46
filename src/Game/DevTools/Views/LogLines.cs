namespace Ostrevia.Game;

/// <summary>Shows lines of text on a dark ground. Each new line appears at the bottom, and the view scrolls to it.</summary>
public class LogLines : View
{
    /// <summary>A log may grow without an end. Only the pages in view are drawn, and only the last one is laid out again.</summary>
    const int LinesOfPage = 100;

    readonly ScrollView _scroll = new(new Column { Stretch = true, Padding = 12 }) { Inset = 0, Direction = ScrollDirection.Vertical };

    public LogLines()
    {
        Add(new Veil(DebugView.Ground) { Inset = 0 }, _scroll);
        _scroll.LaidOut += () => _scroll.Offset = _scroll.Longest;
    }

    public void Append(string line, Colour colour)
    {
        var pages = _scroll.Content;
        var page = pages.Children is [.., Column { Children.Count: < LinesOfPage } last] ? last : pages.Add(new Column { Stretch = true, Clips = true });
        page.Add(new Label(line, DebugView.Text with { Colour = colour }));
    }
}
