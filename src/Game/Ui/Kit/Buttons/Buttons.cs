namespace Ostrevia.Game;

/// <summary>
/// A button with up to two texts and three pictures in a row. The middle picture stands before the last text. Parts without content take no
/// room, and symbols have the colour of the text.
/// </summary>
public sealed class TextButton : Button
{
    readonly Image _left = new(), _icon = new(), _right = new();
    readonly Label _text, _text2;
    readonly float _height;

    public TextButton(ButtonColour colour, string key = "", float height = 72)
    {
        _height = height;
        var style = ButtonFaces.Text(colour, TextSize);
        _text = new KeyLabel(key, style) { Active = key != "", Narrows = true };
        _text2 = new KeyLabel("", style) { Active = false, Narrows = true };
        foreach (var image in (Image[])[_left, _icon, _right])
        {
            image.Active = false;
            image.Size = new(MathF.Round(height * 0.55f));
        }

        Add(new Row(_left, _icon, _text, _text2, _right) { Spacing = 10 });
        Height = height;
        Padding = new(24, 0, 24, 6);
        MinSize = new(height * 2, height);
        Colour = colour;
    }

    public ButtonColour Colour
    {
        get;
        set
        {
            field = value;
            Skin = ButtonFaces.Of(value);
            NeedsAim = value is ButtonColour.Banknotes;
            StateChanged();
        }
    }

    /// <summary>The view of <see cref="LeftIcon"/>, to which rewards can fly.</summary>
    public View LeftIconView => _left;

    public string Text { get => _text.Text; set => _text.ShowOrHide(value); }

    public string Text2
    {
        get => _text2.Text;
        set
        {
            _text2.ShowOrHide(value);
            _icon.SiblingIndex = _text2.Active ? 2 : 1;
        }
    }

    public Picture? LeftIcon { get => _left.Picture; set => Show(_left, value); }
    public Picture? Icon { get => _icon.Picture; set => Show(_icon, value); }
    public Picture? RightIcon { get => _right.Picture; set => Show(_right, value); }

    internal ButtonOverrides Overrides => field ??= new(this);

    float TextSize => MathF.Round(_height * 0.39f);

    protected override void StateChanged()
    {
        bool isEnabled = State is not ControlState.Disabled;
        _text.Style = _text2.Style = ButtonFaces.Text(Colour, TextSize, isEnabled);
        foreach (var image in (Image[])[_left, _icon, _right])
        {
            image.Tint = image.Picture is { IsSymbol: true } ? _text.Style.Colour : Engine.Colour.White;
            (image.Effect, image.Opacity) = isEnabled ? (Effect.None, 1) : (Effect.Grey, 0.55f);
        }
    }

    void Show(Image image, Picture? picture)
    {
        image.ShowOrHide(picture);
        StateChanged();
    }
}

/// <summary>Creates the usual buttons of windows. Use at most one green button on a card, for the most important action.</summary>
public static class Buttons
{
    /// <summary>Creates a button for "start" and "yes".</summary>
    public static TextButton Green(string key = "", float height = 72) => new(ButtonColour.Green, key, height);

    /// <summary>Creates a button for the next step, a second choice, and prices in coins.</summary>
    public static TextButton Blue(string key = "", float height = 72) => new(ButtonColour.Blue, key, height);

    /// <summary>Creates a button for "collect" and "show me".</summary>
    public static TextButton Orange(string key = "", float height = 72) => new(ButtonColour.Orange, key, height);

    /// <summary>Creates a button for "back", "cancel" and "close".</summary>
    public static TextButton White(string key = "", float height = 72) => new(ButtonColour.White, key, height);

    /// <summary>Creates a button for "sell", "delete" and "reject".</summary>
    public static TextButton Red(string key = "", float height = 72) => new(ButtonColour.Red, key, height);

    public static Button Close() => Round(ButtonColour.White, "symbol_close");

    public static Button Plus() => Round(ButtonColour.Green, "symbol_plus", 44);

    public static Button Info() => new() { Surface = Marks.Info, Size = new(38), PressedScale = 0.9f };

    /// <summary>Creates a round button with a single symbol.</summary>
    public static Button Round(ButtonColour colour, string symbol, float size = 56) => OfSymbol(ButtonFaces.Round(colour), colour, symbol, size);

    /// <summary>Creates a square button with a single symbol.</summary>
    public static Button Square(ButtonColour colour, string symbol, float size = 64) => OfSymbol(ButtonFaces.Of(colour), colour, symbol, size);

    /// <summary>Creates an invisible button.</summary>
    public static Button Area() => new() { PressedScale = 1, HasSound = false };

    static Button OfSymbol(Skin skin, ButtonColour colour, string symbol, float size) =>
        new(new Image(Assets.Picture(symbol)) { Size = new(MathF.Round(size * 0.44f)), Tint = ButtonFaces.Text(colour, 1).Colour })
        {
            Skin = skin, Size = new(size), Padding = new(0, 0, 0, size >= 56 ? 6 : 4),
        };
}
