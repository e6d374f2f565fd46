/*
 * Gives the interface one shared set of fixed colours, each built once from its hex code and
 * read-only from then on.
 */
namespace Ostrevia.Look;

/// <summary>The colours that more than one part of the interface uses.</summary>
public static class Palette
{
    /// <summary>
    /// Copied from TextStyle when this class is initialised, so the value must be changed there and
    /// not here.
    /// </summary>
    public static readonly Colour Ink = TextStyle.Ink;
    public static readonly Colour SecondInk = new("5B6F8E");
    public static readonly Colour InkOnAmber = new("3A2500");
    public static readonly Colour SecondOnDark = new("B9CBE2");
    public static readonly Colour Good = new("3B7D00");
    public static readonly Colour Short = new("DA1E1E");
    public static readonly Colour Amber = new("FFC34E");
    public static readonly Colour Blue = new("3F80FF");
    public static readonly Colour BlueInk = new("2A60DE");
    public static readonly Colour Deep = new("22334B");
    public static readonly Colour Shade = new("14233C");
}
