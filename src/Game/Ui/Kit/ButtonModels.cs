namespace Ostrevia.Game;

/// <summary>
/// What a model says of one of its buttons. All kinds are bound by <see cref="UiViewButtonBinder"/> to a
/// <see cref="TextButton"/>; their names tell what their windows fill in.
/// </summary>
public abstract class UiViewButtonModel
{
    public UIViewButtonReceiver Button { get; } = new();
    public ObservableValue<ButtonColour> Background { get; } = new(ButtonColour.Blue);
    public ObservableString Text { get; } = new();
    public ObservableString Text2 { get; } = new();
    public ObservableSprite LeftIcon { get; } = new();
    public ObservableSprite Icon { get; } = new();
    public ObservableSprite RightIcon { get; } = new();

    /// <summary>Off: the picture stays away, whatever it is.</summary>
    public ObservableBool IconVisibility { get; } = new(true);

    public void Setup(Action action) => Button.Setup(action);

    public void Setup(string text) => Text.Value = text;

    public void Setup(string text, Action action)
    {
        Setup(text);
        Setup(action);
    }

    public void Setup(string text, string text2, Action action)
    {
        Text2.Value = text2;
        Setup(text, action);
    }

    /// <summary>Shows a price behind the text, if there is one.</summary>
    public void SetPrice(Entity currency, int price, ILocalizationService texts)
    {
        Background.Value = currency.GetPriceColour();
        Icon.Value = currency.GetPicture();
        Text2.Value = texts.LocalizeCount(price);
    }
}

public static class PriceColours
{
    /// <summary>Banknotes are green, all else is paid on blue.</summary>
    public static ButtonColour GetPriceColour(this Entity? currency) => currency.HasTag(GameConst.MONEY_HARD_TAG_ID) ? ButtonColour.Green : ButtonColour.Blue;
}

public sealed class UiViewTextButtonModel : UiViewButtonModel;
public sealed class UiViewIconButtonModel : UiViewButtonModel;
public sealed class UiViewIconTextButtonModel : UiViewButtonModel;
public sealed class UiViewIconTextIconButtonModel : UiViewButtonModel;
public sealed class UiViewTextIconTextButtonModel : UiViewButtonModel;
public sealed class UiViewComplexButtonModel : UiViewButtonModel;

public sealed class UiViewButtonBinder : ZCViewBinder<UiViewButtonModel, TextButton>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View, Model.Button),
        new ValueBinder<ButtonColour>(Model.Background, colour => View.Colour = colour),
        new StringBinder(Model.Text, new Receiver<string?>(text => View.Text = text ?? "")),
        new StringBinder(Model.Text2, new Receiver<string?>(text => View.Text2 = text ?? "")),
        new ValueBinder<Picture?>(Model.LeftIcon, icon => View.LeftIcon = icon),
        new ValueBinder<Picture?>(Model.Icon, _ => ShowIcon()),
        new ValueBinder<bool>(Model.IconVisibility, _ => ShowIcon()),
        new ValueBinder<Picture?>(Model.RightIcon, icon => View.RightIcon = icon),
    ];

    void ShowIcon() => View.Icon = Model.IconVisibility.Value ? Model.Icon.Value : null;
}
