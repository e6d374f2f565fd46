namespace Ostrevia.Game;

/// <summary>
/// Shows how long a trip takes, on a plate in the middle of a dotted line. The plate is green when the vehicle has an upgrade or a bonus that
/// shortens the trip.
/// </summary>
public sealed class TripTime : Row
{
    static readonly Colour Way = new("8FA6C2");

    readonly Image _symbol = Symbol("symbol_time", Colour.White);
    readonly Label _duration = new("", new(23, TextWeight.Black) { Wraps = false });
    readonly Row _plate;
    readonly Picture _usualPlate;
    readonly Colour _usualInk;

    /// <param name="usualPlate">the plate while nothing shortens the trip</param>
    /// <param name="usualInk">the colour of the text on this plate</param>
    public TripTime(string fromSymbol, string toSymbol, Picture usualPlate, Colour usualInk)
    {
        (_usualPlate, _usualInk) = (usualPlate, usualInk);
        Spacing = 10;
        _plate = new Row(_symbol, _duration) { Height = 44, Padding = new(14, 0, 18, 0), Spacing = 8 };
        Add(Symbol(fromSymbol, Way), Dots(), _plate, Dots(), Symbol(toSymbol, Way));
    }

    public void Show(string duration, bool isShortened)
    {
        _duration.Text = duration;
        _plate.Surface = isShortened ? Backgrounds.Green(Backgrounds.Pill) : _usualPlate;
        var ink = isShortened ? Colour.White : _usualInk;
        _symbol.Tint = ink;
        _duration.Tint = ink;
    }

    static Image Symbol(string key, Colour colour) => new(Assets.Picture(key)) { Size = new(28), Tint = colour };

    static Row Dots()
    {
        var dots = new Row { Grow = 1, Spacing = 8, Align = Corner.Middle };
        for (int i = 0; i < 4; i++) dots.Add(new Image(Marks.Word) { Size = new(5), Tint = Way, KeepsProportions = false });
        return dots;
    }
}
