namespace Ostrevia.Game;

/// <summary>
/// The large button of a building's window. Each call that shows the button sets everything anew, so nothing remains of the state before.
/// </summary>
public sealed class ButtonBlockModel(ILocalizationService texts)
{
    public ObservableBool BlockVisibility { get; } = new();
    public UiViewComplexButtonModel ComplexButton { get; } = new();

    public void Hide() => BlockVisibility.Value = false;

    public void Show(string key, ButtonColour colour, Action<Button> onClick, string leftSymbol = "") =>
        Show(key, colour, price: null, onClick, left: Assets.Picture(leftSymbol));

    /// <summary>Shows a button that leads to another place in the game.</summary>
    public void ShowWay(string key, Action<Button> onClick) =>
        Show(key, ButtonColour.Orange, price: null, onClick, right: Assets.Picture(GameConst.FORWARD_ARROW_ICON));

    /// <param name="key">the key of the text; empty for a button that shows only the price</param>
    /// <param name="colour">replaces the usual colour of the currency</param>
    public void ShowPrice(string key, IInventoryItem price, Action<Button> onClick, ButtonColour? colour = null) =>
        Show(key, colour ?? price.Entity.GetPriceColour(), price, onClick);

    void Show(string key, ButtonColour colour, IInventoryItem? price, Action<Button> onClick, Picture? left = null, Picture? right = null)
    {
        ComplexButton.Text.Value = key == "" ? "" : texts.Localize(key);
        ComplexButton.Text2.Value = price is null ? "" : texts.LocalizeCount(price.Count);
        ComplexButton.Icon.Value = price?.Entity.GetPicture();
        ComplexButton.LeftIcon.Value = left;
        ComplexButton.RightIcon.Value = right;
        ComplexButton.Background.Value = colour;
        ComplexButton.Button.Setup(onClick);
        BlockVisibility.Value = true;
    }
}

public sealed class ButtonBlockViewModel : ZCViewBinder<ButtonBlockModel, TextButton>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new UiViewButtonBinder().Setup(Model.ComplexButton, View),
        new ObservableBinder<string?>(Model.ComplexButton.Text, _ => View.IgnoreSecondClick()),
        new BoolBinder(Model.BlockVisibility, View),
    ];
}
