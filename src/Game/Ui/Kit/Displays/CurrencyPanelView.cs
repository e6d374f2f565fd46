namespace Ostrevia.Game;

/// <summary>
/// Shows how much the player has of something: a picture and an amount on a dark ground. The plus leads the player to where he gets more.
/// </summary>
public sealed class CurrencyPanelView : Row
{
    static readonly TextStyle AmountStyle = new(28, TextWeight.Black) { Colour = Colour.White, Shadow = Palette.Shade.Fade(0.6f), Wraps = false };
    static readonly TextStyle LimitStyle = AmountStyle with { Size = 21, Colour = Palette.SecondOnDark };

    readonly RunwayBar _bar = new(BarColour.Amber) { Active = false };
    readonly Label _time = new("", AmountStyle with { Size = 18 });
    readonly Box _timer;

    public CurrencyPanelView(string icon = "")
    {
        Surface = Backgrounds.SunkCounter;
        Height = 52;
        Solid = true;
        Icon = new Image(Assets.Picture(icon)) { At = Corner.Left, Position = new(-12, 0), Size = new(63) };
        Plus = Buttons.Plus();
        Plus.At = Corner.Right;
        Plus.Position = new(2, 0);
        _bar.Inset = new(54, 44, 50, -5);
        _timer = new Box(_time) { Surface = Marks.Count, At = Corner.Bottom, Position = new(2, -31), Height = 25, Padding = new(12, 0), Active = false };
        HasPlus = true;
        Add(_bar, _timer, Icon, Amount, Limit, Plus);
    }

    public Image Icon { get; }
    public Label Amount { get; } = new("0", AmountStyle);

    /// <summary>The limit that is written after the amount, such as "/200".</summary>
    public Label Limit { get; } = new("", LimitStyle);

    public Button Plus { get; }

    public bool HasPlus
    {
        set
        {
            Plus.Active = value;
            Padding = new(60, 0, value ? 58 : 24, 0);
        }
    }

    /// <summary>How far the bar along the lower edge is filled. Null hides the bar.</summary>
    public float? Progress
    {
        set
        {
            _bar.Active = value is not null;
            _bar.Part = value ?? 0;
        }
    }

    /// <summary>The time below the counter. An empty text hides it.</summary>
    public string? Timer
    {
        set
        {
            _time.Text = value ?? "";
            _timer.Active = !string.IsNullOrEmpty(value);
        }
    }
}
