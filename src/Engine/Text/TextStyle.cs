namespace Ostrevia.Engine;

public enum TextWeight { Bold = 700, ExtraBold = 800, Black = 900 }

public enum TextAlign { Left, Centre, Right }

/// <summary>How a text looks. Styles are shared; <c>with</c> makes a variant.</summary>
public sealed record TextStyle(float Size, TextWeight Weight = TextWeight.ExtraBold)
{
    /// <summary>A dark blue, softer than black.</summary>
    public static readonly Colour Ink = new("2F4361");

    public Colour Colour { get; init; } = Ink;

    /// <summary>
    /// Where lines begin inside the width of the block. Lines of a longer text that runs from right to left begin at the right
    /// instead of the left.
    /// </summary>
    public TextAlign Align { get; init; } = TextAlign.Left;

    public float LineHeight { get; init; } = 1.3f;

    /// <summary>A hard copy of the text in this colour, a little below it.</summary>
    public Colour Shadow { get; init; } = Colour.None;
    public float ShadowDrop { get; init; } = 2;

    public Colour Outline { get; init; } = Colour.None;

    /// <summary>Width of the whole stroke, half of which lies under the letters.</summary>
    public float OutlineWidth { get; init; }

    public bool Struck { get; init; }

    /// <summary>Off: the text is one line, however long.</summary>
    public bool Wraps { get; init; } = true;

    /// <summary>Off for everything that people have typed: its tags are shown as they are.</summary>
    public bool ReadsTags { get; init; } = true;
}
