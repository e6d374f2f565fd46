namespace Ostrevia.Engine;

public enum TextWeight { Bold = 700, ExtraBold = 800, Black = 900 }

public enum TextAlign { Left, Centre, Right }

/// <summary>How a text looks. Styles are shared; make a variant with <c>with</c>.</summary>
public sealed record TextStyle(float Size, TextWeight Weight = TextWeight.ExtraBold)
{
    /// <summary>The usual colour of texts: a dark blue, softer than black.</summary>
    public static readonly Colour Ink = new("2F4361");

    public Colour Colour { get; init; } = Ink;

    /// <summary>
    /// Where the lines stand. In a text of several lines, <c>Left</c> means the right side for every line that is read from right to left.
    /// </summary>
    public TextAlign Align { get; init; } = TextAlign.Left;

    public float LineHeight { get; init; } = 1.3f;

    /// <summary>The colour of a hard shadow, a copy of the text a little below it.</summary>
    public Colour Shadow { get; init; } = Colour.None;
    public float ShadowDrop { get; init; } = 2;

    public Colour Outline { get; init; } = Colour.None;

    /// <summary>The width of the outline. Half of it lies under the letters.</summary>
    public float OutlineWidth { get; init; }

    public bool Struck { get; init; }

    /// <summary>Whether a line that is too long is broken. If not, only the line breaks in the text itself begin a new line.</summary>
    public bool Wraps { get; init; } = true;

    /// <summary>
    /// Whether tags in the text change its look. If not, the tags are shown as plain letters, as in everything that people have typed.
    /// </summary>
    public bool ReadsTags { get; init; } = true;
}
