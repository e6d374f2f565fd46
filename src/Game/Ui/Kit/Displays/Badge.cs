namespace Ostrevia.Game;

/// <summary>
/// A small mark at the corner of another view, red unless it gets another surface. The mark shows a number, or it is an empty dot.
/// </summary>
public sealed class Badge : Box
{
    readonly Label _text = new("", Marks.BadgeText);

    public Badge()
    {
        At = Corner.TopRight;
        Pivot = Corner.Middle;
        Surface = Marks.Badge;
        TakesTaps = false;
        Active = false;
        Add(_text);
    }

    /// <summary>The number on the mark. Null hides the mark, and an empty text makes it a dot.</summary>
    public string? Text
    {
        set
        {
            Active = value is not null;
            _text.ShowOrHide(value);
            bool isDot = value is "";
            Height = isDot ? 20 : 34;
            MinSize = new(isDot ? 20 : 34);
            Padding = new(isDot ? 0 : 9, 0);
        }
    }
}
