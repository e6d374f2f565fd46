/*
 * Confirms and carries out the sale of one kind of cargo. A CargoSaleMessage supplies the item and
 * the amount, from which the model derives the texts, both reward elements and the price. The view
 * model copies the texts into the view once and binds the two buttons. The red one only closes the
 * popup, while the orange one passes itself to Sell, which trades the goods for coins and then
 * closes.
 */
namespace Ostrevia.Game;

/// <summary>Asks the player whether he wants to sell this cargo. Each piece brings one coin.</summary>
public sealed record CargoSaleMessage(Entity Item, int Amount)
{
    public int Price => Amount;
}

public sealed class CargoStorageSalePopupModel(
    CargoSaleMessage sale,
    IDb db,
    IInventoryService inventory,
    IDropSystem drops,
    IMessageService messages,
    ILocalizationService texts) : WindowModel, IAnalyticWindowNameProvider
{
    /// <summary>
    /// The same entity serves for the preview in Coins and for the payment in Sell, so the player
    /// gets the currency he was shown.
    /// </summary>
    readonly Entity _currency = db.GetEntitiesById(GameConst.SOFT_ID)!;

    public string AnalyticWindowName => "cargo_storage_sale";
    public string Caption => sale.Item.LocalizeName(texts);
    public string Description => texts.LocalizeFormat("text_goods_sell_confirm", texts.LocalizeCount(sale.Price).Highlight());
    public RewardElementModel Goods => new RewardElementModel().Setup(sale.Item, sale.Amount, texts, messages);
    public RewardElementModel Coins => new RewardElementModel().Setup(_currency, sale.Price, texts, messages);

    /// <summary>Sells the cargo. The coins fly from the button.</summary>
    public void Sell(Button button)
    {
        // The goods are taken first, and coins drop only if that succeeded. A sale of 40 pieces
        // thus takes 40 and pays 40, while a failed take pays nothing.
        if (inventory.TryTakeItem(sale.Item, sale.Amount, new ItemsInCargoStorageContext()))
            drops.DropWindow([new DropItem { GameItem = _currency, Count = sale.Price }], button, new ItemsInCargoStorageContext());
        else Log.Error($"[CargoStorageWindowController::SaleItemFromCargoStorage] can't sell product {sale.Item.Id}");
        // Runs after a failed take as well, so the popup closes either way.
        CloseWindow();
    }
}

public sealed class CargoStorageSalePopup : WindowView
{
    public readonly Label Description = Labels.Body(align: TextAlign.Centre);
    public readonly RewardElementView Goods = new(iconSize: 100);
    public readonly RewardElementView Coins = new(iconSize: 100);
    public readonly TextButton DenyButton = Buttons.Red(GameConst.BTN_CANCEL);
    public readonly TextButton SaleButton = Buttons.Orange(GameConst.BTN_SELL);

    public CargoStorageSalePopup() : base(Frames.Popup(width: 680))
    {
        DenyButton.Grow = SaleButton.Grow = 1;
        var arrow = new Image(Assets.Picture("symbol_forward")) { Size = new(56), Tint = Palette.SecondInk };
        var trade = new Row(Goods, arrow, Coins) { Surface = Backgrounds.Well(22), Padding = 20, Spacing = 56, Align = Corner.Middle };
        Body.Add(Description, trade, new Row(DenyButton, SaleButton) { Spacing = 20 });
    }
}

public sealed class CargoStorageSalePopupViewModel : ZCViewBinder<CargoStorageSalePopupModel, CargoStorageSalePopup>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Caption;
        View.Description.Text = Model.Description;
        return
        [
            new RewardElementViewModel().Setup(Model.Goods, View.Goods),
            new RewardElementViewModel().Setup(Model.Coins, View.Coins),
            new ButtonBinder(View.DenyButton, Model.CloseReceiver),
            new ButtonBinder(View.SaleButton, new Receiver<Button>(Model.Sell)),
        ];
    }
}
