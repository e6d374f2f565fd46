namespace Ostrevia.Game;

/// <summary>
/// The base of the models of buttons. <see cref="UiViewButtonBinder"/> binds every such model to a <see cref="TextButton"/>. The derived
/// classes are all alike. Their names only say for what kind of button they are meant. A value that is null leaves its part of the button as
/// the view made it.
/// </summary>
public abstract class UiViewButtonModel
{
    public UIViewButtonReceiver Button { get; } = new();
    public ObservableValue<ButtonColour?> Background { get; } = new(null);
    public ObservableString Text { get; } = new();
    public ObservableString Text2 { get; } = new();
    public ObservableSprite LeftIcon { get; } = new();
    public ObservableSprite Icon { get; } = new();
    public ObservableSprite RightIcon { get; } = new();

    /// <summary>Whether the button may show <see cref="Icon"/>. The left and the right icon are shown in any case.</summary>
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

    /// <summary>Shows a price after the text. The button gets the colour for this currency.</summary>
    public void SetPrice(Entity currency, int price, ILocalizationService texts)
    {
        Background.Value = currency.GetPriceColour();
        Icon.Value = currency.GetPicture();
        Text2.Value = texts.LocalizeCount(price);
    }
}

public static class PriceColours
{
    /// <summary>Returns the colour of a button that takes a price: green for banknotes, blue for everything else.</summary>
    public static ButtonColour GetPriceColour(this Entity? currency) =>
        currency.HasTag(GameConst.MONEY_HARD_TAG_ID) ? ButtonColour.Banknotes : ButtonColour.Blue;
}

public sealed class UiViewTextButtonModel : UiViewButtonModel;
public sealed class UiViewIconButtonModel : UiViewButtonModel;
public sealed class UiViewIconTextButtonModel : UiViewButtonModel;
/// <summary>Nothing in the game uses this class at present.</summary>
public sealed class UiViewIconTextIconButtonModel : UiViewButtonModel;
public sealed class UiViewTextIconTextButtonModel : UiViewButtonModel;
public sealed class UiViewComplexButtonModel : UiViewButtonModel;

public sealed class UiViewButtonBinder : ZCViewBinder<UiViewButtonModel, TextButton>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ButtonBinder(View, Model.Button),
        new ValueBinder<ButtonColour?>(Model.Background, View.Overrides.Colour),
        new StringBinder(Model.Text, View.Overrides.Text),
        new StringBinder(Model.Text2, View.Overrides.Text2),
        new ValueBinder<Picture?>(Model.LeftIcon, View.Overrides.LeftIcon),
        new ValueBinder<Picture?>(Model.Icon, _ => ShowIcon()),
        new ValueBinder<bool>(Model.IconVisibility, _ => ShowIcon()),
        new ValueBinder<Picture?>(Model.RightIcon, View.Overrides.RightIcon),
    ];

    void ShowIcon()
    {
        if (Model.IconVisibility.Value) View.Overrides.Icon.SetContent(Model.Icon.Value);
        else View.Overrides.Icon.Override(null);
    }
}
