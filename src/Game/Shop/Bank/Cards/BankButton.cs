/*
 * Links the model of a purchase button to its view. SetProduct or SetRedirect writes observable
 * values into the BankButtonModel, and the binders that BankButtonViewModel creates carry them
 * over to the TextButton and the struck-out Label of BankButtonView.
 */
namespace Ostrevia.Game;

/// <summary>The button below a pack or an offer. It shows a price, or leads somewhere else.</summary>
public sealed class BankButtonModel : UiViewButtonModel
{
    /// <summary>The former price. Null shows none.</summary>
    public ObservableString StrikethroughText { get; } = new();

    /// <param name="defaultPrice">the former price; 0 shows none</param>
    public void SetProduct(BankProduct product, float defaultPrice, ILocalizationService texts, Action buy)
    {
        SetPrice(product.Currency, product.Price, texts);
        // The former price is rounded up, just as the catalogue rounds the price itself, so 99.2
        // reads as 100. Only a price of exactly 0 becomes null, which ShowOrHide receives through
        // the binder.
        StrikethroughText.Value = defaultPrice == 0 ? null : texts.LocalizeCount((int)MathF.Ceiling(defaultPrice));
        Setup(buy);
    }

    public void SetRedirect(ILocalizationService texts, Action go)
    {
        Background.Value = ButtonColour.Blue;
        RightIcon.Value = Assets.Picture(GameConst.FORWARD_ARROW_ICON);
        Setup(texts.Localize("text_item_info_get_now"), go);
    }
}

public sealed class BankButtonView : Box
{
    public BankButtonView(float height = 80)
    {
        Button = Buttons.Green(height: height);
        Strikethrough = new Label("", ButtonFaces.Text(ButtonColour.Green, MathF.Round(height * 0.33f))) { Narrows = true };
        Strikethrough.Add(new Image(Marks.Word)
        {
            AnchorMin = Corner.Left, AnchorMax = Corner.Right, SizeDelta = new(8, 3), Rotation = 9, Tint = Palette.Deep, KeepsProportions = false,
        });
        Stretch = true;
        Button.Padding = new(14, 0, 14, 6);
        // The former price joins the Row that the button already has, beside its other contents. A
        // button without a Row would fail on the next statement with a null reference.
        var words = Button.Find<Row>()!;
        words.Spacing = 16;
        words.Add(Strikethrough);
        Add(Button);
    }

    public TextButton Button { get; }
    public Label Strikethrough { get; }
}

public sealed class BankButtonViewModel : ZCViewBinder<BankButtonModel, BankButtonView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new UiViewButtonBinder().Setup(Model, View.Button),
        new ValueBinder<string?>(Model.StrikethroughText, View.Strikethrough.ShowOrHide),
    ];
}
