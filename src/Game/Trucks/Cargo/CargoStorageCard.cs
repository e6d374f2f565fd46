/*
 * Shows one kind of stored goods with a button to sell them. The model prepares the texts and the
 * sale action, the view lays out the controls, and the view model connects the two.
 */
namespace Ostrevia.Game;

/// <summary>The card of one kind of goods in the cargo storage.</summary>
public sealed class CargoStorageCardModel
{
    /// <param name="goods">the line of the inventory for these goods; its count follows later changes</param>
    public CargoStorageCardModel(IInventoryItem goods, ILocalizationService texts, IMessageService messages)
    {
        Caption = goods.Entity.LocalizeName(texts);
        Goods = new RewardElementModel().Setup(goods.Entity, goods.Count, texts, messages);
        // The count is read when the button is pressed. If 12 goods were there at construction and
        // 5 are left, the message carries 5.
        SaleButton.Setup(() => messages.SendMessage(new CargoSaleMessage(goods.Entity, goods.Count)));
    }

    public string Caption { get; }
    public RewardElementModel Goods { get; }
    public UIViewButtonReceiver SaleButton { get; } = new();
}

public sealed class CargoStorageCardView : Column
{
    public readonly Label Caption = Labels.Body(align: TextAlign.Centre);
    public readonly RewardElementView Goods = new(iconSize: 96);
    public readonly TextButton SaleButton = Buttons.Orange(GameConst.BTN_SELL, 58);

    public CargoStorageCardView()
    {
        Surface = Backgrounds.Row(22);
        Size = new(228, 296);
        Padding = 16;
        Spacing = 6;
        Stretch = true;
        Caption.Height = 62;
        Add(Caption, Goods, SaleButton);
    }
}

public sealed class CargoStorageCardViewModel : ZCViewBinder<CargoStorageCardModel, CargoStorageCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // The caption has no setter, so it is copied once. Only the goods and the button need
        // binders.
        View.Caption.Text = Model.Caption;
        return [new RewardElementViewModel().Setup(Model.Goods, View.Goods), new ButtonBinder(View.SaleButton, Model.SaleButton)];
    }
}
