namespace Ostrevia.Game;

/// <summary>One fact on a sheet of paper: a picture, a name and a value, side by side on a sunken field. The name may be empty.</summary>
public sealed class Fact : Row
{
    public Fact(string icon = "", string key = "")
    {
        Surface = Backgrounds.Well(13);
        Height = 46;
        Padding = new(10, 0, 14, 0);
        Spacing = 8;
        Icon = new Image(Assets.Picture(icon)) { Size = new(34) };
        Caption = new KeyLabel(key, new(21, TextWeight.Bold) { Colour = Palette.SecondInk, Wraps = false }) { Grow = 1 };
        Add(Icon, Caption, Value);
    }

    public Image Icon { get; }
    public Label Caption { get; }
    public Label Value { get; } = Labels.Value();

    /// <summary>Shows a line about a building or a vehicle.</summary>
    public void Show(ParametersData line)
    {
        ShowIcon(Assets.Picture(line.IconName));
        Caption.Text = line.Name;
        Value.Text = line.Value;
        Value.Tint = line.Color;
    }

    /// <summary>Shows a picture. A symbol gets the colour of the text.</summary>
    public void ShowIcon(Picture? picture)
    {
        Icon.Picture = picture;
        Icon.Tint = picture is { IsSymbol: true } ? Palette.Ink : Colour.White;
    }

    /// <summary>Shows a value. Null or an empty text hides the whole line.</summary>
    public void ShowOrHide(string? value)
    {
        Value.Text = value ?? "";
        Active = !string.IsNullOrEmpty(value);
    }

    /// <summary>Whether the player has too little of what the fact names.</summary>
    public bool IsShort
    {
        set
        {
            Surface = value ? Backgrounds.ShortWell(13) : Backgrounds.Well(13);
            Value.Tint = value ? Palette.Short : null;
        }
    }
}

/// <summary>A line in a list of facts, such as a price, a need or a gain.</summary>
public sealed class UIViewIconTextModel
{
    public ObservableSprite ImageProvider { get; } = new();
    public ObservableString CaptionProvider { get; } = new();
    public ObservableString TextProvider { get; } = new();
    public ObservableBool IsShort { get; } = new();

    /// <summary>Shows a need, such as "3 / 5". The line is red while the player has too little.</summary>
    public UIViewIconTextModel SetupNeed(Entity item, int held, int needed, ILocalizationService texts)
    {
        ImageProvider.Value = item.GetPicture();
        CaptionProvider.Value = item.LocalizeName(texts);
        TextProvider.Value = $"{held.Grouped()} / {needed.Grouped()}";
        IsShort.Value = held < needed;
        return this;
    }
}

public sealed class UIViewIconTextViewModel : ZCViewBinder<UIViewIconTextModel, Fact>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new SpriteBinder(Model.ImageProvider, View.Icon),
        new StringBinder(Model.CaptionProvider, View.Caption),
        new StringBinder(Model.TextProvider, View.Value),
        new ValueBinder<bool>(Model.IsShort, isShort => View.IsShort = isShort),
    ];
}
