/*
 * Turns an inventory item into the content of its card. Each Describe method takes the basic card
 * from CardContents, passes it through Stored for the count and the info action, and adds a use
 * button. Buildings and vehicles can also get a sell action, which asks for confirmation before a
 * seller is called. The page filler picks the method by the kind of thing.
 */
namespace Ostrevia.Game;

/// <summary>Describes the cards of stored things, with the buttons that use or sell them.</summary>
public sealed class WarehouseCardBuilder(
    CardContents contents,
    WarehouseUseController useController,
    BuildingDelivery buildings,
    ICityBuilderSeller buildingSeller,
    ITransportSeller transportSeller,
    IWarehouseInvocator badges,
    ILocalizationService texts,
    IMessageService messages)
{
    /// <summary>
    /// Expects an entity with a Building component, since the refund and the permission to sell are
    /// read from it.
    /// </summary>
    public CardContent DescribeBuilding(WindowModel window, IInventoryItem item)
    {
        var building = item.Entity.Get<Building>()!;
        var card = Stored(contents.OfBuilding(item.Entity, buildings.GetLimits(item.Entity), isUpgrade: false), item);
        // A reached limit removes the use button but not the sale, so a player who may build no
        // more can still sell the stored piece.
        return card with
        {
            NamesLimitOfOne = true,
            BuyButton = card.Limits is { IsReached: true } ? null : UseButton(window, item, "btn_build"),
            OnSell = building.CanBeSold ? Sell : null,
        };

        void Sell() => ConfirmSale(
            "text_building_sell_confirm", "building_sell_confirm", building.CoinRefund, () => buildingSeller.TrySellFromWarehouse(item.Entity));
    }

    /// <summary>
    /// Unlike a building, a vehicle has no check of whether it can be sold. The refund is read only
    /// when the player presses sell.
    /// </summary>
    public CardContent DescribeVehicle(WindowModel window, IInventoryItem item) => Stored(contents.OfVehicle(item.Entity), item) with
    {
        BuyButton = UseButton(window, item, "btn_use"),
        OnSell = () => ConfirmSale(
            "text_vehicle_sell_confirm",
            "vehicle_sell_confirm",
            item.Entity.Get<Behavior.Transport>()!.CoinRefund,
            () => transportSeller.TrySellFromWarehouse(item.Entity)),
    };

    /// <summary>
    /// The button goes in as a change that OfBuff applies to a card, while the count is added to
    /// whatever card comes back. No sell action is set here.
    /// </summary>
    public CardContent DescribeBuff(WindowModel window, IInventoryItem item) =>
        Stored(contents.OfBuff(item.Entity, open => open with { BuyButton = UseButton(window, item, "btn_use") }), item);

    public CardContent DescribeItem(WindowModel window, IInventoryItem item) =>
        Stored(contents.OfItem(item.Entity), item) with { BuyButton = UseButton(window, item, "btn_use") };

    /// <summary>Adds the number of pieces to a card, and lets the card's info button remove the mark for new things.</summary>
    CardContent Stored(CardContent card, IInventoryItem item) => card with
    {
        Count = item.Count,
        OnInfo = card.OnInfo + (_ => badges.RaiseOnEntityInformed(item.Entity)),
    };

    /// <summary>
    /// Null, and so no button, when the count is zero or no component accepts the thing. The
    /// controller looks for the component again at the press, so a press does nothing if none
    /// accepts the thing by then.
    /// </summary>
    CardButton? UseButton(WindowModel window, IInventoryItem item, string key) =>
        useController.CanUseItem(item) ? new(ButtonColour.Orange, texts.Localize(key), button => useController.UseItem(window, item, button)) : null;

    /// <summary>
    /// The refund is used only for the question. The seller receives just the entity, so changing
    /// the number here does not change what is paid.
    /// </summary>
    void ConfirmSale(string questionKey, string analyticWindowName, int refund, Action sell)
    {
        string question = texts.LocalizeFormat(questionKey, texts.LocalizeCount(refund).Highlight());
        // The sale hangs on the first button alone; the second gets no action from here.
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(question, new(texts.Localize(GameConst.BTN_SELL), sell), new(), analyticWindowName));
    }
}
