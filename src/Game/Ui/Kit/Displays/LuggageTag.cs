namespace Ostrevia.Game;

/// <summary>A word or a discount on a tag with a hole.</summary>
public sealed class LuggageTag : Box
{
    readonly Label _text;

    public LuggageTag(TagColour colour = TagColour.Amber, string key = "")
    {
        _text = new KeyLabel(key, new(24, TextWeight.Black) { Colour = Marks.InkOf(colour), Wraps = false });
        Surface = Marks.Tag(colour);
        Height = 44;
        Padding = new(32, 0, 16, 0);
        TakesTaps = false;
        Add(_text);
    }

    /// <summary>Shows a text. An empty text hides the tag.</summary>
    public void Show(string text, TagColour colour)
    {
        Active = text != "";
        Surface = Marks.Tag(colour);
        _text.Text = text;
        _text.Tint = Marks.InkOf(colour);
    }
}
