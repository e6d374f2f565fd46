namespace Ostrevia.Game;

/// <summary>One number about the player, with an action that leads him to where the number grows.</summary>
public sealed record StatElementModel(string Icon, string Caption, string Value, Action Redirect);

/// <summary>Shows one number about the player. A tap anywhere on the row does the same as its button.</summary>
public sealed class StatElementView : Button
{
    public readonly Button RedirectButton = Buttons.Square(ButtonColour.Blue, "symbol_caret_right", 52);

    readonly Image _icon = new() { Size = new(52) };
    readonly Label _caption = new("", new(24, TextWeight.Bold) { Wraps = false }) { Grow = 1 };
    readonly Label _value = Labels.Value();

    public StatElementView()
    {
        Skin = new(Backgrounds.Row(), Backgrounds.HoveredRow());
        Height = 76;
        PressedScale = 0.98f;
        Add(new Row(_icon, _caption, _value, RedirectButton) { Inset = new(14, 0), Spacing = 16 });
    }

    public void Show(StatElementModel figure)
    {
        _icon.Picture = Assets.Picture(figure.Icon);
        _icon.Tint = _icon.Picture is { IsSymbol: true } ? Palette.Blue : Colour.White;
        _caption.Text = figure.Caption;
        _value.Text = figure.Value;
    }
}

public sealed class StatElementViewModel : ZCViewBinder<StatElementModel, StatElementView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        var redirect = new Receiver<Button>(_ => Model.Redirect());
        return [new ButtonBinder(View, redirect), new ButtonBinder(View.RedirectButton, redirect)];
    }
}
