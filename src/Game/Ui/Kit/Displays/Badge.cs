namespace Ostrevia.Game;

/// <summary>A red mark at the corner of something with news: a number, or an empty dot.</summary>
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

    /// <summary>Null hides it, an empty text is a dot.</summary>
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
