namespace Ostrevia.Game;

/// <summary>
/// Shows how much of a total is reached, such as "3 / 5". The amount is red until the total is reached, and then green. Nothing in the game uses
/// this class at present.
/// </summary>
public sealed class UIViewProgressElement : Row
{
    readonly Label _current = MakeLabel(), _delimiter = MakeLabel("/"), _total = MakeLabel();

    public UIViewProgressElement()
    {
        Spacing = 5;
        Add(_current, _delimiter, _total);
    }

    public void Setup(int current, int total)
    {
        _current.Text = current.Grouped();
        _total.Text = total.Grouped();
        _current.Tint = _delimiter.Tint = current < total ? Palette.Short : Palette.Good;
    }

    static Label MakeLabel(string text = "") => new(text, new(22, TextWeight.Black) { Wraps = false });
}
