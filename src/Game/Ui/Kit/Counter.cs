namespace Ostrevia.Game;

/// <summary>A picture and an amount on a dark header, with a plus that leads to where there is more.</summary>
public sealed class Counter : Row
{
    static readonly TextStyle AmountStyle = new(28, TextWeight.Black) { Colour = Colour.White, Shadow = Palette.Shade.Fade(0.6f), Wraps = false };
    static readonly TextStyle LimitStyle = AmountStyle with { Size = 21, Colour = Palette.SecondOnDark };

    public Counter(string icon, bool hasPlus = true)
    {
        Surface = Backgrounds.SunkCounter;
        Height = 52;
        Padding = new(60, 0, hasPlus ? 58 : 24, 0);
        Solid = true;
        Icon = new Image(Assets.Picture(icon)) { At = Corner.Left, Position = new(-12, 0), Size = new(63) };
        Plus = Buttons.Plus();
        Plus.At = Corner.Right;
        Plus.Position = new(2, 0);
        Plus.Active = hasPlus;
        Add(Icon, Amount, Limit, Plus);
    }

    public Image Icon { get; }
    public Label Amount { get; } = new("0", AmountStyle);

    /// <summary>"/200" behind the amount.</summary>
    public Label Limit { get; } = new("", LimitStyle);

    public Button Plus { get; }
}
